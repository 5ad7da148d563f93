import { Activity, useState } from 'react'
import { expect, test } from 'vitest'
import { page } from 'vitest/browser'
import { render } from '../tests/render.tsx'
import { useModel } from './useModel.ts'

test('a model is made once, and starts whenever its page comes into view, also when that takes a while', async () => {
  const told: string[] = []
  const make = () => {
    told.push('made')
    return { start: async () => void told.push('started') }
  }
  function Plant() {
    useModel(make)
    return <h1>Plant</h1>
  }
  let cover!: (isCovered: boolean) => void
  function Frame() {
    const [isCovered, setCovered] = useState(false)
    cover = setCovered
    return (
      <Activity mode={isCovered ? 'hidden' : 'visible'}>
        <Plant />
      </Activity>
    )
  }
  await render(<Frame />)
  const title = page.getByText('Plant')
  await expect.element(title).toBeVisible()
  cover(true)
  await expect.element(title).not.toBeVisible()
  cover(false)
  await expect.element(title).toBeVisible()
  await expect.poll(() => told).toEqual(['made', 'started', 'started'])
})
