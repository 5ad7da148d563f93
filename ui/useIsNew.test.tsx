import { Activity, useState } from 'react'
import { expect, test } from 'vitest'
import { page } from 'vitest/browser'
import { render } from '../tests/render.tsx'
import { useIsNew } from './useIsNew.ts'

test('a view that comes back with its page is no longer new', async () => {
  let cover!: (isCovered: boolean) => void
  const View = () => <p>{useIsNew() ? 'comes in' : 'is there'}</p>
  function Covered() {
    const [isCovered, setCovered] = useState(false)
    cover = setCovered
    return (
      <Activity mode={isCovered ? 'hidden' : 'visible'}>
        <View />
      </Activity>
    )
  }
  await render(<Covered />)
  await expect.element(page.getByText('comes in')).toBeVisible()
  cover(true)
  await expect.element(page.getByText(/./)).not.toBeVisible()
  cover(false)
  await expect.element(page.getByText('is there')).toBeVisible()
})
