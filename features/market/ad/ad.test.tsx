/*
 * Checks the seller card, the ad screen and its view model in a browser, with fetch replaced
 * before each test. Tests that load something set answer first, and asked collects the requested
 * ids in order, which shows how many views were counted. The card is rendered by itself, the
 * screen is opened through the navigation, and the last two tests drive the view model without any
 * page. The stores are shared between tests, so beforeEach has to put them back.
 */
import { beforeEach, expect, test, vi } from 'vitest'
import { page } from 'vitest/browser'
import { nowUnixSeconds } from '../../../model/dates.ts'
import { marketAd, type MarketSeller } from '../../../model/market.ts'
import { currentUser } from '../../../services/currentUser.ts'
import { preferences } from '../../../services/preferences.ts'
import { render, renderStack } from '../../../tests/render.tsx'
import { open } from '../../../ui/navigation/navigation.ts'
import { ads, adList } from '../ads.ts'
import { MarketAdViewModel } from './MarketAdViewModel.ts'
import { SellerCardView } from './SellerCardView.tsx'
import SingleAdScreen from './SingleAdScreen.tsx'

/**
 * Seller 9 isn't the current user, who is 1, so an ad belongs to somebody else unless more says
 * otherwise.
 */
const ad = (ad_id: number, more = {}) => marketAd({ ad_id, pri_user_id: 9, title: `Ad ${ad_id}`, ...more })
const seller = { username: 'Jonas', contacts: { contact_link: 'jonas.example.org' } }
const button = (name: string) => page.getByRole('button', { name, exact: true })

let answer: (id: number) => Response
let asked: number[]

beforeEach(async () => {
  await preferences.open()
  // Marks the hint as seen; otherwise its overlay would cover the screen as soon as a list of
  // several ads is opened.
  await preferences.set('ad_swipe_plug_hint', true)
  currentUser.profile = { pri_user_id: 1, is_shop: false }
  for (const id of [1, 2, 3]) ads.hide(id)
  asked = []
  vi.stubGlobal('fetch', async (address: string) => {
    // The last part of the path is taken as the id, whatever the request is for.
    const id = Number(address.split('/').at(-1))
    asked.push(id)
    return answer(id)
  })
})

// The moments are fixed when the table is built, before the tests run. 895 leaves four seconds for
// that: even at 899 the seller is still online. At 900 the limit is already reached, and a delay
// only adds to it.
test.each([
  ['899 seconds ago', { last_activity_unix: nowUnixSeconds() - 895 }, 'Online'],
  ['15 minutes ago', { last_activity_unix: nowUnixSeconds() - 900 }, 'Last seen 15 min. ago'],
  ['in the future, by his clock', { last_activity_unix: nowUnixSeconds() + 99 }, 'Online'],
  ['never', {}, undefined],
])('a seller who was there %s', async (_, seen, text) => {
  await render(<SellerCardView seller={{ username: 'Jonas', ...seen }} sellerId={9} />)
  await expect.element(page.getByText('Jonas')).toBeVisible()
  // Looks for both wordings, so an empty list proves that a seller without any known activity gets
  // neither.
  const words = ['Online', /^Last seen/].flatMap(word => page.getByText(word).elements())
  expect(words.map(element => element.textContent)).toEqual(text ? [text] : [])
})

test.each<[string, string | undefined, boolean]>([
  ['a web page', 'shop.example.org', true],
  ['nothing', undefined, false],
  ['an empty text', '', false],
  ['half an address', 'www.', false],
  ['code', 'javascript:alert(1)', false],
])('a seller whose link is %s', async (_, contact_link, canBeReached) => {
  const given: MarketSeller = { username: 'Jonas', contacts: { contact_link, contact_text: 'Ring twice' } }
  await render(<SellerCardView seller={given} sellerId={9} />)
  // Waits until the card is drawn, because elements() below looks only once and would also find
  // nothing on an empty page.
  await expect.element(page.getByText('Ring twice')).toBeVisible()
  expect(button('Contact seller').elements()).toHaveLength(canBeReached ? 1 : 0)
  expect(page.getByText('Check the plant and the seller', { exact: false }).elements()).toHaveLength(
    canBeReached ? 1 : 0,
  )
  // A link that can't be opened must still be readable, only outside of a button. Undefined and
  // the empty text leave nothing to look for.
  if (contact_link) {
    const link = page.getByText(contact_link, { exact: true }).element()
    expect(link.closest('button') !== null).toBe(canBeReached)
  }
})

/**
 * Makes a new Response for each call, since a body can be read only once.
 */
const found = (more = {}) => Response.json({ ad: ad(1, more), seller })

// Each row gives the answer of the server, the buttons that must appear and those that must not. A
// 404 is final and offers no second try, whereas a 400 does.
test.each([
  ['another’s', () => found(), ['Contact seller', 'Report', 'Save'], ['Edit']],
  [
    'the user’s own',
    () => found({ pri_user_id: 1 }),
    ['Edit', 'Delete', 'Write a post about this ad'],
    ['Report'],
  ],
  ['gone', () => Response.json({}, { status: 404 }), [], ['Try again', 'Share']],
  ['out of reach', () => Response.json({}, { status: 400 }), ['Try again'], ['Share']],
])('an ad that is opened by its number and is %s', async (what, given, offered, missing) => {
  answer = given
  await renderStack()
  void open(SingleAdScreen, { adId: 1 })
  // A missing ad has no expected button to wait for. Without this wait the absence of buttons
  // would be confirmed before the answer had come.
  if (what === 'gone') await expect.element(page.getByText('This ad is no longer available')).toBeVisible()
  for (const name of offered) await expect.element(button(name).first()).toBeInTheDocument()
  for (const name of missing) expect(button(name).elements()).toEqual([])
})

test('an ad that is gone when somebody saves it is not shown any more', async () => {
  // Loading the ad succeeds, since its address ends in 1; other requests, the saving among them,
  // get a 404.
  answer = id => (id === 1 ? found() : Response.json({}, { status: 404 }))
  await renderStack()
  void open(SingleAdScreen, { adId: 1 })
  await expect.element(button('Contact seller')).toBeInTheDocument()
  await button('Save').last().click()
  await expect.poll(() => button('Contact seller').elements()).toEqual([])
  await expect.element(page.getByText('This ad is no longer available').first()).toBeVisible()
})

test('one reads on to the next ad and past the last page of the list, and each ad counts one view', async () => {
  const list = adList(async number => ({
    status: 'success',
    code: 200,
    data: { items: number === 1 ? [ad(1), ad(2)] : [ad(3)], total_pages: 2 },
  }))
  // Loads ads 1 and 2 only. With two ids, index 0 already satisfies the view model's condition for
  // fetching more, so ad 3 is requested as soon as the screen opens.
  await list.more()
  answer = id => Response.json({ ad: ad(id), seller })
  await renderStack()
  void open(SingleAdScreen, { adId: 1, list })
  const title = (name: string) => page.getByRole('heading', { name, exact: true })
  await expect.element(title('Ad 1')).toBeInViewport()
  // An ad that is passed before its page has started isn't seen.
  await expect.poll(() => asked).toEqual([1])
  // The event bubbles from the heading to the key handler of the strip. Ad 1 is still mounted as a
  // neighbour when ad 2 is current, so both presses can start from it.
  const press = (key: string) =>
    title('Ad 1')
      .element()
      .dispatchEvent(new KeyboardEvent('keydown', { key, bubbles: true }))
  press('ArrowRight')
  await expect.element(title('Ad 2')).toBeInViewport()
  // Ad 3 comes with the second page; without it the next key press would be ignored.
  await expect.poll(() => list.isComplete).toBe(true)
  press('ArrowRight')
  await expect.element(title('Ad 3')).toBeInViewport()
  // With ad 3 current the page of ad 1 is no longer mounted, so the key is sent from ad 2.
  title('Ad 2')
    .element()
    .dispatchEvent(new KeyboardEvent('keydown', { key: 'ArrowLeft', bubbles: true }))
  await expect.element(title('Ad 2')).toBeInViewport()
  // Going back to ad 2 adds no second request, as the model remembers the ids it has asked for.
  expect(asked).toEqual([1, 2, 3])
})

test('one reads on from the last ad of a list whose next page was already on its way', async () => {
  // Holds back the second page until the test lets it go. The first brings ads 2 and 3, the second
  // 4 and 5.
  const nextPage = Promise.withResolvers<void>()
  const list = adList(async number => {
    if (number === 2) await nextPage.promise
    return {
      status: 'success',
      code: 200,
      data: { items: [ad(number * 2), ad(number * 2 + 1)], total_pages: 2 },
    }
  })
  await list.more()
  // Puts the second page on its way before the model exists, so the model has to wait for
  // isLoading to end before it can join the new ids.
  void list.more()
  answer = id => Response.json({ ad: ad(id), seller })
  const model = new MarketAdViewModel({ adId: 3, list })
  model.start()
  expect(model.canTurn(1)).toBe(false)
  nextPage.resolve()
  await expect.poll(() => model.canTurn(1)).toBe(true)
})

test('an ad that turns out to be gone while another page covers it is not shown again', async () => {
  answer = id => Response.json({ ad: ad(id), seller })
  const model = new MarketAdViewModel({ adId: 77 })
  model.start()
  // The seller is set after the ad has been kept, so from here on the store has the ad.
  await expect.poll(() => model.sellers.has(77)).toBe(true)
  model.start()
  expect(model.failures.size).toBe(0)
  // Takes the ad from the store while the model still remembers having asked for it. From these
  // two facts the next start concludes that it is gone.
  ads.remove(77)
  model.start()
  expect(model.failures.get(77)).toBe('notFound')
})
