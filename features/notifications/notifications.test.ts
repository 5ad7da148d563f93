/*
 * Tests the notifications store and the push manager against a stubbed `fetch`, with the push
 * platform and the banner mocked. `events` decides how the backend answers: a list is sent back,
 * undefined means no network. The store is one instance for all the tests, so a test that needs an
 * empty list clears it itself.
 */
import { beforeEach, expect, test, vi } from 'vitest'
import type { NotificationEvent, PushMessage } from '../../model/notification.ts'
import { startPush, stopPush } from '../../platform/push.ts'
import { tokens } from '../../services/network/tokens.ts'
import { preferences } from '../../services/preferences.ts'
import { navigateToLogin } from '../../services/session.ts'
import { showBanner } from '../../ui/alerts/banner.tsx'
import { notifications } from './notifications.ts'
import { startPushNotificationManager } from './push.ts'

// Mocked modules record their calls, which is how the tests get at the handlers given to
// `startPush` and `showBanner`.
vi.mock('../../platform/push.ts')
vi.mock('../../ui/alerts/banner.tsx')

let requests: string[]
let events: Partial<NotificationEvent>[] | undefined

beforeEach(async () => {
  vi.mocked(stopPush).mockResolvedValue()
  tokens.isLoggingOut = false
  await tokens.store({ access_token: 'a', refresh_token: 'r' })
  requests = []
  vi.stubGlobal('fetch', async (address: string, { method, body }: RequestInit) => {
    const { pathname } = new URL(address)
    const { push_token = '' } = JSON.parse((body as string) ?? '{}') as { push_token?: string }
    // Loads are left out. `trim` removes the space that remains when the body has no token, as
    // with a DELETE, which carries it in the path.
    if (method !== 'GET') requests.push(`${method} ${pathname} ${push_token}`.trim())
    // An empty array is truthy and so is a successful answer without events.
    if (events) return Response.json({ items: events })
    throw new TypeError('no network')
  })
  return () => vi.unstubAllGlobals()
})

/**
 * In Unix seconds this is January 1970, far behind the real clock, so these cases stay clear of
 * events from the future.
 */
const now = 1_000_000

// An event is unread only if it is strictly newer than the stored time: 1,000,001 against
// 1,000,000 is, an equal time isn't.
test.each([
  ['nothing was seen yet', undefined, now, true],
  ['it is older than what was seen', now, now - 1, false],
  ['it was seen', now, now, false],
  ['it is newer', now, now + 1, true],
  ['its time is unknown', undefined, undefined, false],
])('when %s, the newest event is unread or not', async (_, seen, created_at_unix, unread) => {
  events = [{ id: 1, event_type: 'like', created_at_unix }]
  await notifications.list.refresh()
  // Changed after the load, so `unread` has to follow the stored time and not something worked out
  // while loading.
  if (seen === undefined) await preferences.remove('notificationsLastSeenCreatedAtUnix')
  else await preferences.set('notificationsLastSeenCreatedAtUnix', seen)
  expect(notifications.unread).toBe(unread)
})

test('what a clock behind the backend calls the future counts as seen, and stays when a load fails', async () => {
  // An hour ahead of the local clock. If `markSeen` stored just the local time, this event would
  // be 3600 seconds newer and stay unread.
  events = [{ id: 1, created_at_unix: Date.now() / 1000 + 3600 }].map(event => ({
    ...event,
    created_at_unix: Math.round(event.created_at_unix),
  }))
  await notifications.list.refresh()
  notifications.markSeen()
  events = undefined
  await notifications.list.refresh()
  expect([notifications.latest?.id, notifications.unread]).toEqual([1, false])
})

test('the newest event of the last start stands in until the list has come, and for nobody else', async () => {
  events = [{ id: 1, event_type: 'like' }]
  await notifications.list.refresh()
  // As at the next start.
  notifications.list.clear()
  expect(notifications.latest).toMatchObject({ id: 1, event_type: 'like' })
  await navigateToLogin()
  expect(notifications.latest).toBeUndefined()

  tokens.isLoggingOut = false
  await notifications.list.refresh()
  // An empty answer must also wipe the kept event, or id 1 would return after the next `clear`.
  events = []
  await notifications.list.refresh()
  notifications.list.clear()
  expect(notifications.latest).toBeUndefined()
})

test('a device belongs to whoever is signed in, and is registered once it can be', async () => {
  const openPush = vi.fn()
  // Starts the manager and returns the handlers it gave to `startPush`, so the test can play the
  // platform's part.
  const receiver = async () => {
    await startPushNotificationManager(openPush)
    return vi.mocked(startPush).mock.lastCall![0]
  }
  const first = await receiver()
  // The first registration fails for want of a network, so the same token is sent again. Once that
  // has succeeded, the third call sends nothing, and a changed token is sent anew: four calls,
  // three requests.
  events = undefined
  await first.onReady('one')
  events = []
  await first.onReady('one')
  await first.onReady('one')
  await first.onReady('renewed')
  expect(requests.splice(0)).toEqual([
    'POST /devices/register one',
    'POST /devices/register one',
    'POST /devices/register renewed',
  ])
  await navigateToLogin()
  // `splice(0)` emptied the log above, so only what signing out sends is left. It removes the
  // latest token, not the first.
  expect(requests.splice(0)).toEqual(['DELETE /devices/token/renewed'])
  expect(stopPush).toHaveBeenCalledOnce()

  tokens.isLoggingOut = false
  await tokens.store({ access_token: 'b', refresh_token: 'r' })
  await (await receiver()).onReady('of the next')
  expect(requests).toEqual(['POST /devices/register of the next'])
})

test('what came while nobody listened is asked for, but not twice at the start', async () => {
  notifications.list.clear()
  events = [{ id: 1 }]
  await notifications.list.refresh()
  await startPushNotificationManager(vi.fn())
  const { onReady } = vi.mocked(startPush).mock.lastCall![0]
  events = [{ id: 2 }]
  await onReady('one')
  // The list was loaded just before, so the first `onReady` doesn't load it again and id 2 isn't
  // seen yet.
  expect(notifications.latest?.id).toBe(1)
  // Puts just the next reading of the clock a minute ahead, which is enough for `onReady` to load
  // anew.
  vi.spyOn(Date, 'now').mockReturnValueOnce(Date.now() + 60_000)
  await onReady('one')
  expect(notifications.latest?.id).toBe(2)

  // Here the load at the start fails, so `onReady` has to load at once, with no minute gone by.
  notifications.list.clear()
  events = undefined
  await notifications.list.refresh()
  await startPushNotificationManager(vi.fn())
  events = [{ id: 3 }]
  await vi.mocked(startPush).mock.lastCall![0].onReady('one')
  expect(notifications.latest?.id).toBe(3)
})

// The last column is what `openPush` receives when the banner is pressed; undefined means there
// was no banner. With empty data, words about watering still give `{ type: 'care' }`, and other
// words an empty object.
test.each<[string, Omit<PushMessage, 'id'>, object | undefined]>([
  ['with data', { title: 'Likes', body: 'Jonas', data: { plant_id: '3' } }, { plant_id: '3' }],
  ['without data that speaks of care', { title: 'Пора', body: 'Полить фикус', data: {} }, { type: 'care' }],
  ['without data', { title: 'Hello', body: 'World', data: {} }, {}],
  ['with its words in the data', { title: undefined, body: undefined, data: { body: 'Hi' } }, { body: 'Hi' }],
  ['without words', { title: undefined, body: undefined, data: { plant_id: '3' } }, undefined],
])('a push %s is a banner that leads on, or none', async (_, message, opened) => {
  // Forgets the banners of earlier cases; otherwise the case without words would press the one
  // before it.
  vi.mocked(showBanner).mockClear()
  events = []
  const openPush = vi.fn()
  await startPushNotificationManager(openPush)
  vi.mocked(startPush).mock.lastCall![0].onMessage({ id: '1', ...message })
  vi.mocked(showBanner).mock.lastCall?.[0].onPress()
  expect(openPush.mock.lastCall?.[0]).toEqual(opened)
})
