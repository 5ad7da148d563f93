/*
 * Loses photos during their upload, finds them again after a reload and sends them, then sorts,
 * describes and deletes them. Requests are aborted on purpose and let through again, and each step
 * needs the photos that the one before has left.
 */
import { afterAll, test } from 'vitest'
import { openApp, says } from './app.ts'

const { page, tap, close } = await openApp()
afterAll(close)

const title = (text: string) => page.getByRole('heading', { name: text }).waitFor()

async function choose(action: string) {
  const sheet = page.getByRole('dialog', { name: 'Actions' })
  await sheet.getByRole('button', { name: action }).click()
  // Otherwise the next tap could meet the sheet that is still closing.
  await sheet.waitFor({ state: 'hidden' })
}

test('photos that were lost on their way wait on the page of their plant, also in a closed app, and can all be looked after', async () => {
  await tap('My plants')
  await tap('Mystery cutting')
  // The first upload sees 1 and passes, the later ones see 0 or less and are aborted.
  let passing = 1
  await page.route('**/photos?*', route => (passing-- > 0 ? route.continue() : route.abort()))
  await tap('Add photo')
  const chooser = page.waitForEvent('filechooser')
  await choose('Choose from gallery')
  // Not awaited here: Back is tapped as soon as the files are handed over.
  const chosen = (await chooser).setFiles(Array(3).fill('lib/Resources/Images/PNG/png_alocasia_leaf.png'))
  await says(
    page,
    'No connection',
    chosen.then(() => tap('Back')),
  )
  await page.unrouteAll()
  await page.reload()

  await tap('My plants')
  await tap('Mystery cutting')
  await tap('Try again: Photo 1')
  await choose('Try again')
  await page.getByRole('button', { name: 'photo 3' }).waitFor()
  await tap('Show all')
  await page.getByText('3 / 30').waitFor()
  await tap('Photo 1')

  await title('1 / 3')
  await tap('More')
  await choose('Set as main photo')
  await tap('More')
  await choose('Hide from everyone')
  await tap('Hide anyway')
  await tap('More')
  await choose('Make public')

  await tap('Edit')
  await page.getByRole('textbox', { name: 'Description' }).fill('A new leaf')
  await page.getByRole('button', { name: 'Event date' }).click()
  // One day earlier than the chosen one, which moves the photo from 1 / 3 to 3 / 3 below.
  await page.getByRole('region').getByRole('button', { pressed: true }).press('ArrowLeft')
  await page.keyboard.press('Enter')
  await tap('Done')
  await page.route('**/photos/*', route => route.abort())
  await says(page, 'No connection', tap('Save'))
  await page.unrouteAll()
  // Saved again without typing anew, so the form must have kept its entries.
  await tap('Save')
  await title('3 / 3')
  await page.getByText('A new leaf').waitFor()

  // What the title shows after each deletion. The third leaves no photo to count, so it stands
  // apart.
  for (const left of ['2 / 2', '1 / 1']) {
    await tap('More')
    await choose('Delete')
    await title(left)
  }
  await tap('More')
  await choose('Delete')
  await page.getByText('No photos yet').waitFor()
})
