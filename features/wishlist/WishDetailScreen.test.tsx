/*
 * Runs the page of a wish with a real WishlistModel, a fake network and a picked photo that needs
 * no camera. The variables below steer the network during a test: isDown makes saving fail, saving
 * holds it back, and finishUpload lets the photo through with a status. The tests cover saving a
 * name, leaving during a request, and a wish that is gone.
 */
import { beforeEach, expect, test, vi } from 'vitest'
import { page } from 'vitest/browser'
import { pickPhotos } from '../../platform/camera.ts'
import { goBack, open } from '../../ui/navigation/navigation.ts'
import { renderStack, says } from '../../tests/render.tsx'
import WishDetailScreen from './WishDetailScreen.tsx'
import { WishlistModel } from './WishlistModel.ts'

// Keeps the module as it is but makes its functions spies, so that pickPhotos can be given a
// result below.
vi.mock('../../platform/camera.ts', { spy: true })

let isDown: boolean
let saving: Promise<void> | undefined
/** Lets the photo arrive. */
let finishUpload: (status?: number) => void
let wishlist: WishlistModel
let closed: Promise<unknown>

beforeEach(async () => {
  isDown = false
  saving = undefined
  const upload = Promise.withResolvers<number>()
  finishUpload = (status = 200) => upload.resolve(status)
  // Photos are answered before isDown is looked at, so that switch affects saving alone. An edit
  // comes back as it was sent, with the id added.
  vi.stubGlobal('fetch', async (address: string, init: RequestInit) => {
    if (address.endsWith('/images')) {
      return Response.json({ image_id: 1, photo_url: '/a.jpg' }, { status: await upload.promise })
    }
    if (init.method === 'DELETE') return Response.json({}, { status: 404 })
    if (isDown) return Response.json({}, { status: 400 })
    await saving
    return Response.json({ wish_id: 7, ...(await new Request(address, init).json()) })
  })
  vi.mocked(pickPhotos).mockResolvedValue([new Blob(['a'], { type: 'image/jpeg' })])
  await renderStack()
  wishlist = new WishlistModel()
  const wish = {
    wish_id: 7,
    name: 'Hoya',
    date_added_unix: 1,
    is_checked: false,
    is_available: true,
    images: [],
  }
  // Must come before the page opens, which closes itself when its wish isn't in the list.
  wishlist.add(wish)
  closed = open(WishDetailScreen, { wishlist, wish })
})

const button = (name: string) => page.getByRole('button', { name, exact: true })
const name = page.getByRole('textbox', { name: 'Name' })

/**
 * Returns while the photo is still on its way, so the test decides what happens before
 * finishUpload is called.
 */
async function addPhoto() {
  await page.getByRole('button', { name: /^Add photo/ }).click()
  await button('Choose from gallery').click()
  await expect.element(page.getByText('Uploading…')).toBeVisible()
}

test('a name can be saved when it differs, also after a failure', async () => {
  const save = button('Save')
  await expect.element(save).toBeDisabled()
  // Spaces at the end are no change, and spaces alone are no name.
  for (const same of ['Hoya  ', '  ']) {
    await name.fill(same)
    await expect.element(save).toBeDisabled()
  }
  isDown = true
  await name.fill('Hoya kerrii ')
  await says('Something went wrong', save.click())
  isDown = false
  // Works without typing again, as the text stays in the field after the failure.
  await save.click()
  await expect.element(save).toBeDisabled()
  expect(wishlist.get(7)?.name).toBe('Hoya kerrii')
})

test('whoever goes back while a name is being saved is not asked whether to discard it', async () => {
  const { promise, resolve: finishSaving } = Promise.withResolvers<void>()
  saving = promise
  await name.fill('Hoya kerrii')
  await button('Save').click()
  // While the save is pending, going back is refused. Once it is done, the same call succeeds
  // without a question.
  expect(await goBack()).toBe(false)
  finishSaving()
  await expect.element(button('Save')).toBeDisabled()
  await expect.poll(goBack).toBe(true)
  await closed
})

// The photo must reach the model, since the page that asked for it is no longer there.
test('a photo that arrives after the page was left is in the list', async () => {
  await addPhoto()
  await goBack()
  finishUpload()
  await expect.poll(() => wishlist.get(7)?.images).toHaveLength(1)
})

test('a wish that was deleted elsewhere closes its page and leaves the list', async () => {
  await addPhoto()
  finishUpload(404)
  await closed
  expect(wishlist.get(7)).toBeUndefined()
})
