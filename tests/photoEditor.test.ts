/*
 * Edits the photo of a post in three rounds: before publishing, from the draft after a reload, and
 * from the published post after another. Each round reopens the editor and finds the text still a
 * piece of its own, not melted into the picture. The tests' helpers read the canvas and the form
 * on one shared page.
 */
import { afterAll, expect, test } from 'vitest'
import { openApp } from './app.ts'
import { findFaults } from './findFaults.ts'

const { page, tap, close } = await openApp()
afterAll(close)

const photo = 'lib/Resources/Images/JPEG/my_plant1.jpeg'
/** There are others on the pages below. */
const photoInForm = page.getByRole('button', { name: 'Photo 1' }).filter({ visible: true })
const canvas = page.locator('[data-canvas]')
const text = page.getByRole('button', { name: 'three years!' })
/**
 * Width by height, so a square photo gives 1. A 300 by 200 one would give 1.5.
 */
const shape = () => photoInForm.evaluate(({ clientWidth, clientHeight }) => clientWidth / clientHeight)

test('a photo of a post is cut, coloured, written and stuck on, and a day later the text can still be moved', async () => {
  // What fades in could not be read yet.
  await page.emulateMedia({ reducedMotion: 'reduce' })
  await tap('Community')
  await tap('New post')
  await tap('Add photo')
  const chooser = page.waitForEvent('filechooser')
  await tap('Choose from gallery')
  await (await chooser).setFiles(photo)
  await photoInForm.click()

  await tap('Warm')
  await tap('Crop')
  await tap('Square')
  await tap('Text')
  await tap('Add text')
  await page.keyboard.type('three years!')
  await tap('Apply')
  await tap('Caveat')
  for (const tool of ['Color', 'Style', 'Draw', 'Stickers']) {
    // Looks before it taps, so each round checks what the previous tap has opened. A failure named
    // Style is about the panel of Color.
    expect(await findFaults(page), tool).toEqual([])
    await tap(tool)
  }
  await tap('🌿')
  await tap('Done')
  await expect.poll(shape).toBeCloseTo(1, 1)

  // The draft keeps the edits.
  await page.getByRole('textbox').fill('Look at it')
  // Time for the draft to be kept before the reload.
  await page.waitForTimeout(1500)
  await page.reload()
  await tap('Community')
  await tap('New post')
  await tap('Continue')
  await photoInForm.click()
  await moveText()
  await tap('Done')
  await canvas.waitFor({ state: 'detached' })
  await tap('Publish')

  // So does the device that published them.
  const post = page.getByRole('article').filter({ hasText: 'Look at it' })
  await post.waitFor()
  await page.reload()
  await tap('Community')
  const picture = () => post.locator('li img').getAttribute('src')
  // The address of the picture is remembered, because a saved edit must lead to another one.
  const before = await picture()
  await post.getByRole('button', { name: 'More' }).click()
  await tap('Edit post')
  await page.getByRole('textbox').waitFor()
  await photoInForm.click()
  await moveText()
  await page.getByRole('button', { name: '🌿' }).press('Delete')
  await tap('Done')
  await canvas.waitFor({ state: 'detached' })
  await tap('Save')
  await expect.poll(picture).not.toBe(before)
})

/** By keyboard, as its turning and its size. */
async function moveText() {
  // The middle, since turning or growing changes the box around it: from y 100 and height 20 to y
  // 95 and height 30 it stays at 110.
  const middle = async () => {
    const { y, height } = (await text.boundingBox())!
    return y + height / 2
  }
  const before = await middle()
  await text.press('ArrowDown')
  await text.press('Shift+ArrowRight')
  expect(await middle()).toBeGreaterThan(before)
}
