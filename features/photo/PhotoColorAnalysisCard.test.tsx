/*
 * Checks the card in a real browser, from a tap to the notice and the swatches. A small component
 * holds the colour that the card reports and prints it as text, so the test can read what was
 * chosen. A canvas of one colour serves as the first avatar and a text blob as the second.
 */
import { useState } from 'react'
import { expect, test } from 'vitest'
import { page } from 'vitest/browser'
import { render, says } from '../../tests/render.tsx'
import { currentUser } from '../../services/currentUser.ts'
import { Notices } from '../../ui/alerts/notice.tsx'
import { colorToHexText, type Color } from '../../ui/colors.ts'
import { Stack } from '../../ui/navigation/Stack.tsx'
import { PhotoColorAnalysisCard } from './PhotoColorAnalysisCard.tsx'

function Picker() {
  const [color, setColor] = useState<Color>()
  return (
    <Stack>
      <output>{color && colorToHexText(color)}</output>
      <PhotoColorAnalysisCard color={color} onChanged={setColor} />
    </Stack>
  )
}

test('the own avatar gives its colours, and one that cannot be read takes the earlier ones away', async () => {
  const canvas = new OffscreenCanvas(64, 64)
  const context = canvas.getContext('2d')!
  context.fillStyle = '#2E7D32'
  context.fillRect(0, 0, 64, 64)
  const useAvatar = async (avatar: Blob) => {
    // The card reads the profile when it is tapped, so the new address has to be there before the
    // click.
    currentUser.update({ pri_user_id: 1, is_shop: false, avatar_url: URL.createObjectURL(avatar) })
    await page.getByRole('button', { name: /^Colors from photos/ }).click()
    await page.getByRole('button', { name: 'Use my profile photo' }).click()
  }
  await render(
    <>
      <Picker />
      <Notices />
    </>,
  )
  await says('We found matching colors', useAvatar(await canvas.convertToBlob()))
  await expect.element(page.getByText('#2E7D32')).toBeVisible()
  await page.getByRole('button', { name: /^#/ }).nth(2).click()
  await expect.element(page.getByRole('button', { name: /^#/, pressed: true })).toBeVisible()
  // The printed colour is now the tapped shade, so the text of the first one is gone.
  expect(page.getByText('#2E7D32').elements()).toEqual([])

  await says('Something went wrong', useAvatar(new Blob(['a text'])))
  expect(page.getByRole('button', { name: /^#/ }).elements()).toEqual([])
})
