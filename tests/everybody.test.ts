import type { Page } from 'playwright-core'
import { afterAll, describe, expect, test } from 'vitest'
import { openSignInCard, phone, signIn, startApp } from './app.ts'
import { findFaults } from './findFaults.ts'

type Name = string | RegExp

/** The buttons that lead from each tab, or from a part of it, to its pages, sheets and dialogs. */
const ways: Record<string, Name[][]> = {
  Home: [
    [],
    ['Notifications'],
    ['Wishlist'],
    ['Wishlist', 'More options'],
    ['Wishlist', 'Add wish'],
    ['Wishlist', /^Alocasia/],
    [/^Today, /],
    [/^Today, /, 'Today'],
    [/^Today, /, 'Quick care setup'],
    ['Export to PDF'],
    ['Export to PDF', 'Create PDF'],
    ['Export to Excel'],
    ['Fertilizer calculator'],
    ['Soil mix calculator'],
    [/^AI analysis/],
    [/^AI analysis/, /^Asparagus Fern/],
    [/^AI analysis/, /^Asparagus Fern/, /^Health score/],
    [/^AI analysis/, /^Chinese Money Plant/],
    ['App settings'],
    ['App settings', 'Account'],
    ['App settings', 'Account', 'Change username'],
    ['App settings', 'Account', 'Change profile photo', 'Choose an avatar'],
    ['App settings', 'Account', 'About me'],
    ['App settings', 'Account', 'Delete account', 'Delete account', 'Skip'],
    ['App settings', 'App settings'],
    ['App settings', 'Profile background'],
    ['App settings', 'Profile background', /^Custom color/],
    ['App settings', /^Send feedback/],
    ['App settings', /^Contact us/],
    ['App settings', 'Good to know'],
  ],
  'My plants': [
    [],
    ['Display'],
    [/^My albums/],
    [/^My albums/, /^Bathroom/],
    [/^My albums/, /^Bathroom/, 'Manage', 'Add plants'],
    ['New plant'],
    ['Chinese Money Plant'],
    ['Chinese Money Plant', /comments$/],
    ['Chinese Money Plant', /comments$/, 'More'],
    ['Chinese Money Plant', 'Photo album'],
    ['Chinese Money Plant', 'Photo album', 'Edit'],
    ['Chinese Money Plant', 'Photo album', 'More', 'Photo details'],
    ['Chinese Money Plant', 'Show all'],
    ['Chinese Money Plant', 'Manage'],
    ['Chinese Money Plant', 'Misting'],
    ['Chinese Money Plant', 'No location added'],
    ['Chinese Money Plant', 'No location added', /^Selected place/],
    ['Chinese Money Plant', 'No location added', /^Save this place/],
    ['Chinese Money Plant', 'Care history'],
    ['Chinese Money Plant', 'More', 'Edit'],
    ['Chinese Money Plant', 'More', 'Plant link'],
    ['Chinese Money Plant', 'More', 'Create image'],
    ['Chinese Money Plant', /^Aiko/],
    ['Chinese Money Plant', /^Aiko/, 'More', 'Report'],
  ],
  'My profile': [[], [/ followers$/], ['Add'], ['More']],
  Community: [
    [],
    ['Photo 1'],
    ['More'],
    ['More', 'Report post'],
    ['All'],
    ['All', 'More'],
    [/ comments$/],
    ['New post'],
    ['New post', 'Attach plants'],
    [/^Top collector/],
    [/^Top collector/, /^Collectors are ranked/],
    [/^Plant of the day/],
  ],
  'Community > All collectors': [[], ['More options']],
  'Community > Search': [[]],
  'Community > Plants one by one': [[]],
  Market: [
    [],
    ['More options'],
    ['Saved ads'],
    [/^Boston fern/],
    [/^Boston fern/, /^Swipe to see/],
    [/^My ads/],
    [/^My ads/, 'Create ad'],
    [/^My ads/, /^Selling Aloe/],
    [/^My ads/, /^Selling Aloe/, 'Edit'],
    [/^Shops/],
    [/^Shops/, 'Add your shop'],
  ],
}

const { address, browser, close } = await startApp()
afterAll(close)

const visit = async () => {
  const page = await browser.newPage({ ...phone, reducedMotion: 'reduce' })
  await page.goto(address)
  return page
}

test('everybody can read the way in', async () => {
  const page = await visit()
  await openSignInCard(page)
  expect(await findFaults(page)).toEqual([])
})

describe.concurrent.for(Object.entries(ways))(
  'everybody can read what "%s" leads to, and go there and back by keyboard alone:',
  ([tab, waysFromHere]) => {
    let page: Page | undefined
    for (const way of waysFromHere) {
      test([tab, ...way].join(', '), { concurrent: false }, async () => {
        page ??= await openTab(tab)
        for (const name of way) await enter(page, name)
        await showAll(page)
        const faults = await findFaults(page)
        await page.setViewportSize(phone.viewport!)
        if (way[0]) await comeBack(page, way[0])
        expect(faults).toEqual([])
      })
    }
  },
)

test('the keyboard comes from the tabs to the buttons of a page, and only then to its long list', async () => {
  const page = await openTab('Market')
  const ownAds = button(page, /^My ads/)
  await ownAds.waitFor()
  await page.keyboard.press('Tab')
  await page.locator(':focus').and(ownAds).waitFor()
})

test.for(['#FFFDE7', '#0288D1', '#43051D'])(
  'everybody can read a profile and its posts, also on %s',
  async ground => {
    const page = await browser.newPage({ ...phone, reducedMotion: 'reduce' })
    await page.route(/users\/(me|\d+)/, async route => {
      const response = await route.fetch()
      const user = await response.json()
      if (user.preferences) user.preferences.profile.bg_color = ground
      await route.fulfill({ response, json: user })
    })
    await page.goto(address)
    await signIn(page)
    await button(page, 'My profile').press('Enter')
    await button(page, 'Posts').press('Enter')
    await page.getByText('Pinned').filter({ visible: true }).waitFor()
    await showAll(page)
    expect(await findFaults(page)).toEqual([])
  },
)

async function openTab(name: string) {
  const page = await visit()
  await signIn(page)
  for (const part of name.split(' > ')) await button(page, part).press('Enter')
  return page
}

const reachable = (page: Page) => page.locator('#app > :not([inert])')
const button = (page: Page, name: Name) => reachable(page).getByRole('button', { name, exact: true }).first()

/** Opens what the button leads to. */
async function enter(page: Page, name: Name) {
  const opener = await button(page, name).elementHandle()
  await opener!.press('Enter')
  await page.waitForFunction(one => !one!.checkVisibility() || one!.closest('[inert]'), opener)
}

/** What is out of view is not checked. The lists have filled their new room once some frames add nothing more. */
async function showAll(page: Page) {
  await page.setViewportSize({ width: 390, height: 4000 })
  // A long list goes on below.
  await page.waitForFunction(() =>
    [...document.querySelectorAll('[role=progressbar][aria-label=Loading]')].every(
      sign => !sign.checkVisibility() || sign.getBoundingClientRect().top > innerHeight,
    ),
  )
  await page.waitForFunction(async () => {
    const { length } = document.querySelectorAll('*')
    for (let frame = 0; frame < 5; frame++) await new Promise(requestAnimationFrame)
    return document.querySelectorAll('*').length === length
  })
}

/** Leaves all that is open. The focus is where it was at first. */
async function comeBack(page: Page, name: Name) {
  while ((await reachable(page).getByRole('navigation').count()) === 0) await page.keyboard.press('Escape')
  await page.locator(':focus').and(button(page, name)).waitFor()
}
