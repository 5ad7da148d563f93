import { useState } from 'react'
import { expect, test } from 'vitest'
import { page } from 'vitest/browser'
import { render } from '../../tests/render.tsx'
import { Picture } from './Picture.tsx'

const dot = 'data:image/svg+xml,<svg xmlns="http://www.w3.org/2000/svg" width="1" height="1"/>'

test('shows the second address when the first fails, then the placeholder, and a new address at once', async () => {
  function Photo() {
    const [addresses, setAddresses] = useState<[string, string?]>(['/missing-1.png', dot])
    return (
      <>
        <Picture
          address={addresses[0]}
          fallback={addresses[1]}
          alt="Fern"
          placeholder="No photo"
          className="size-40"
        />
        <button type="button" onClick={() => setAddresses(['/missing-2.png'])}>
          Lose
        </button>
        <button type="button" onClick={() => setAddresses([dot])}>
          Find
        </button>
      </>
    )
  }
  await render(<Photo />)
  const photo = page.getByAltText('Fern')
  const placeholder = page.getByText('No photo')
  await expect.element(photo).toHaveAttribute('src', dot)
  await expect.element(placeholder).not.toBeInTheDocument()
  await page.getByRole('button', { name: 'Lose' }).click()
  await expect.element(photo).not.toBeInTheDocument()
  await expect.element(placeholder).toBeVisible()
  await page.getByRole('button', { name: 'Find' }).click()
  await expect.element(photo).toBeVisible()
  await expect.element(placeholder).not.toBeInTheDocument()
})

test('a picture with nothing in its place is seen too', async () => {
  await render(<Picture address={dot} alt="Fern" className="size-40" />)
  await expect.element(page.getByAltText('Fern')).toHaveStyle({ opacity: '1' })
})
