/*
 * Runs the account screens in a real browser against a fetch that only records what it is sent and
 * answers with a chosen status. Each test opens a screen through the app's navigation, works it by
 * role and name as a user would, and then compares the recorded bodies, the state in currentUser
 * and what is on the page. The variables status and bodies are shared by all tests and set anew
 * before each. Since the answers arrive later than the clicks, most checks poll instead of looking
 * once.
 */
import { beforeEach, expect, test, vi } from 'vitest'
import { page, userEvent } from 'vitest/browser'
import { renderStack, says } from '../../tests/render.tsx'
import { arePushesDenied } from '../../platform/push.ts'
import { currentUser } from '../../services/currentUser.ts'
import { preferences } from '../../services/preferences.ts'
import { open } from '../../ui/navigation/navigation.ts'
import AvatarEditorScreen from './avatar/AvatarEditorScreen.tsx'
import AccountScreen from './details/AccountScreen.tsx'
import { UsernameEditor } from './details/UsernameEditor.tsx'
import ProfileMenuScreen from './ProfileMenuScreen.tsx'
import AppSettingsScreen from './settings/AppSettingsScreen.tsx'

// With spy the module keeps its real functions, but each can be watched or given another answer,
// as the test about denied notifications does.
vi.mock('../../platform/push.ts', { spy: true })

/**
 * The stub reads this at the moment it answers, so a test can change it between two requests.
 */
let status: number
let bodies: unknown[]

beforeEach(async () => {
  status = 200
  bodies = []
  // Every answer is an empty object, so only the status tells success from failure. A request
  // without a JSON body makes JSON.parse throw: it fails like a lost connection and leaves nothing
  // in bodies.
  vi.stubGlobal('fetch', async (_: string, { body }: RequestInit) => {
    bodies.push(JSON.parse(String(body)))
    return Response.json({}, { status })
  })
  await preferences.open()
  // Clearing comes before the update, so that no setting chosen in an earlier test is left. The
  // tests below count on settings that were never chosen.
  currentUser.clear()
  currentUser.update({ pri_user_id: 1, username: 'Mira', is_shop: false })
  await renderStack()
})

test('each setting sends itself alone', async () => {
  void open(AppSettingsScreen)
  // Looks for the row's region by its exact name, since another row's name may contain the same
  // words, and then picks the value from the choices that have opened.
  const choose = async (row: string, value: string | RegExp) => {
    await page.getByRole('region', { name: row, exact: true }).getByRole('button').click()
    await page.getByRole('button', { name: value }).click()
  }
  await choose('Currency', /EUR/)
  await choose('Adding a plant', 'Photos first')
  // The switches are clicked in the order of the page, which the expected list below follows. None
  // was set before, so each value sent is the opposite of its default: likes, comments, wishes and
  // followers begin switched on, the other five off.
  for (const control of page.getByRole('switch').all()) await control.click()
  // The slider counts hours, and the 7 must be sent as "07:00".
  await userEvent.fill(page.getByRole('slider'), '7')
  await choose('Region', 'Russia')
  // The region goes last and has a body of another shape. Once it has arrived, the bodies before
  // it can be compared in one go, without polling.
  await expect.poll(() => bodies.at(-1)).toEqual({ is_region_ru: true })
  expect(bodies.slice(0, -1).map(body => (body as { preferences: unknown }).preferences)).toEqual([
    { app: { currency: 'EUR' } },
    { plants_view: { add_plant_flow: 'photo_first' } },
    { plants_view: { new_photo_as_main: true } },
    { app: { show_services_block: true } },
    { app: { show_community_block: true } },
    { notifications: { reminders_enabled: true } },
    { notifications: { news_enabled: true } },
    { notifications: { likes_enabled: false } },
    { notifications: { comments_enabled: false } },
    { notifications: { wishes_enabled: false } },
    { notifications: { followers_enabled: false } },
    { notifications: { reminder_time: '07:00' } },
  ])
})

test('a refused setting shows its old value again at once, also one that was never chosen', async () => {
  void open(AppSettingsScreen)
  status = 503
  const wishes = page.getByRole('switch', { name: 'Wishes for your plants' })
  await says(/That didn’t work/, wishes.click())
  await expect.element(wishes).toBeChecked()
  // A single body also shows that the refused change was not sent a second time.
  expect(bodies).toHaveLength(1)

  // Several rows may read "Not set". The last one is the region's, as the body sent afterwards
  // proves.
  await page.getByRole('button', { name: 'Not set' }).last().click()
  await page.getByRole('button', { name: 'Russia' }).click()
  await expect.poll(() => bodies.at(-1)).toEqual({ is_region_ru: true })
  await expect.element(page.getByRole('button', { name: 'Not set' }).last()).toBeVisible()
  // It must be undefined again and not false, which would mean that the user had chosen.
  expect(currentUser.preferences.region?.is_region_ru).toBeUndefined()
})

test('while the phone lets no notifications through, they can only be allowed there', async () => {
  // Set before the screen opens, so that its first question already gets this answer.
  const areDenied = vi.mocked(arePushesDenied).mockResolvedValue(true)
  void open(AppSettingsScreen)
  const likes = page.getByRole('switch', { name: 'Likes' })
  await expect.element(page.getByRole('switch', { name: 'Notifications' })).not.toBeChecked()
  // Absence would also hold for a screen that isn't drawn yet, so the switch above has to be
  // awaited first.
  await expect.element(likes).not.toBeInTheDocument()
  areDenied.mockResolvedValue(false)
  // Stands for coming back from the phone's settings: the screen must ask again without being
  // reopened.
  document.dispatchEvent(new Event('visibilitychange'))
  await expect.element(likes).toBeVisible()
})

test('a link is checked before it is sent, and stays open until it is taken', async () => {
  void open(AccountScreen)
  const link = page.getByRole('textbox', { name: 'My link' })
  const save = page.getByRole('button', { name: 'My link: Save' })
  await page.getByRole('button', { name: 'My link: Edit' }).click()
  await link.fill('shop.flowers')
  await says(/https/, save.click())
  // Nothing was sent, so the missing https was noticed before any request.
  expect(bodies).toEqual([])

  status = 422
  await link.fill('https://shop.flowers')
  await save.click()
  await expect.poll(() => bodies).toHaveLength(1)
  // After the refusal the field keeps what was typed, while the stored preferences stay without a
  // link. The same text can then be saved again.
  await expect.element(link).toHaveValue('https://shop.flowers')
  expect(currentUser.preferences.contacts?.contact_link).toBeUndefined()

  status = 200
  await save.click()
  await page.getByRole('button', { name: 'My link: Edit' }).click()
  // A link of nothing but spaces counts as removed and is sent as null, not as an empty string.
  await link.fill(' ')
  await save.click()
  await expect.element(link).not.toBeInTheDocument()
  expect(bodies.at(-1)).toEqual({ preferences: { contacts: { contact_link: null } } })
})

test('a name takes symbols at the cursor, refuses other letters and stays until it is saved', async () => {
  const closed = vi.fn()
  void open(UsernameEditor).then(closed)
  const field = page.getByRole('textbox')
  await expect.element(field).toHaveFocus()
  // Puts the cursor between "Mir" and "a". The symbol goes in there and moves the cursor behind
  // itself, so the x typed next gives "Mir✿xa".
  await userEvent.keyboard('{End}{ArrowLeft}')
  await page.getByRole('button', { name: '✿' }).click()
  await userEvent.keyboard('x')
  // A change of the profile from elsewhere must not overwrite the draft. The update names no
  // username, yet the old one is still expected further down: the given fields are merged into the
  // profile.
  currentUser.update({ cnt_followers: 9, is_shop: false })
  await expect.element(field).toHaveValue('Mir✿xa')
  await says('Use Latin letters only', field.fill('Мира'))
  await expect.element(field).toHaveValue('Mir✿xa')

  status = 400
  // Enter saves as the button does. A refusal leaves both the draft and the stored name as they
  // were.
  await says('Something went wrong', userEvent.keyboard('{Enter}'))
  await expect.element(field).toHaveValue('Mir✿xa')
  expect(currentUser.profile.username).toBe('Mira')

  status = 200
  await page.getByRole('button', { name: 'Save' }).click()
  await expect.poll(() => currentUser.profile.username).toBe('Mir✿xa')
  await expect.poll(() => closed).toHaveBeenCalled()
})

test('the picture grows when the list under it is pulled, and only from its top', async () => {
  void open(ProfileMenuScreen)
  // The locator searches anew at each use, so it finds the button only while the picture is small.
  const picture = page.getByRole('button', { name: 'Mira', expanded: false })
  await expect.element(picture).toBeVisible()
  const row = page.getByRole('button', { name: 'Profile background' }).element()
  // Sent from a row inside the list, these bubble up to whatever listens around it, as a finger's
  // touches would.
  const move = (type: string, clientY: number) => {
    const touch = new Touch({ identifier: 1, target: row, clientY })
    row.dispatchEvent(new TouchEvent(type, { touches: [touch], bubbles: true }))
  }
  const list = row.closest('.overflow-y-auto')!
  // One pixel of scrolling is enough to be away from the top. Counted from 300, the move to 450
  // would be a pull of 150 pixels, but the picture must stay small, because the way up to 400 was
  // made while the list was scrolled. Only the further move to 470 opens it.
  list.scrollTop = 1
  move('touchstart', 300)
  move('touchmove', 400)
  list.scrollTop = 0
  move('touchmove', 450)
  await expect.element(picture).toBeVisible()
  move('touchmove', 470)
  await expect.element(page.getByRole('button', { name: 'Mira', expanded: true })).toBeVisible()
  // A new touch that goes up by 20 pixels makes the picture small again.
  move('touchstart', 300)
  move('touchmove', 280)
  await expect.element(picture).toBeVisible()
})

test('on a colour of middle brightness all can be read, on the cards and beside them', async () => {
  currentUser.change({ profile: { bg_color: '24B371' } })
  void open(UsernameEditor)
  const colorOf = (name: string) =>
    getComputedStyle(page.getByRole('button', { name, exact: true }).element()).color
  // The colours below are read once and without polling, so the buttons must be there first.
  await expect.element(page.getByRole('button', { name: '✿' })).toBeVisible()
  // One chosen colour has to lead to two colours of text, since the ground beside the cards is
  // darker than the cards.
  expect([colorOf('✿'), colorOf('Close')]).toEqual(Array(2).fill('rgb(255, 255, 255)'))
  expect(colorOf('Save')).not.toBe('rgb(255, 255, 255)')
})

test('a picture that is being cut fills its window also after the phone was turned', async () => {
  const canvas = new OffscreenCanvas(60, 60)
  // A canvas that never had a context can't be turned into a blob: convertToBlob would reject.
  canvas.getContext('2d')
  void open(AvatarEditorScreen, { picture: await canvas.convertToBlob() })
  await expect.element(page.getByRole('presentation')).toBeVisible()
  // An image with an empty alt has the role of presentation.
  const image = page.getByRole('presentation').element()
  await expect.poll(() => image.clientHeight).toBeGreaterThan(0)
  const { right, bottom } = image.parentElement!.getBoundingClientRect()
  // A strong turn of the wheel at the lower right corner zooms in there, which brings the
  // picture's edge close to the window's. Turning the phone then changes the window's size, and
  // the right edge must not end up inside it.
  const corner = { clientX: right, clientY: bottom, deltaY: -9999, bubbles: true, cancelable: true }
  image.dispatchEvent(new WheelEvent('wheel', corner))
  await page.viewport(844, 390)
  try {
    const frame = image.parentElement!.parentElement!
    await expect
      .poll(() => image.getBoundingClientRect().right - frame.getBoundingClientRect().right)
      .toBeGreaterThanOrEqual(0)
  } finally {
    // The tests share one page, so the upright size has to come back even if the check fails.
    await page.viewport(390, 844)
  }
})

test('a picture that can’t be read leads back at once', async () => {
  const closed = vi.fn()
  // The blob can be loaded but not decoded, so the failure shows only in the image's error event.
  void open(AvatarEditorScreen, { picture: new Blob(['no picture']) }).then(closed)
  await expect.element(page.getByText('Something went wrong')).toBeVisible()
  await expect.poll(() => closed).toHaveBeenCalled()
})
