import { beforeEach, expect, test, vi } from 'vitest'
import { getDeviceTimezone } from './client.ts'
import { currentUser, patchPreferences } from './currentUser.ts'
import { tokens } from './network/tokens.ts'
import { preferences } from './preferences.ts'

let respond: () => Response | Promise<Response>
let bodies: unknown[]

beforeEach(async () => {
  bodies = []
  vi.stubGlobal('fetch', async (_: string, { body }: RequestInit) => {
    bodies.push(JSON.parse(String(body)))
    return respond()
  })
  await preferences.open()
  currentUser.clear()
  currentUser.update({
    pri_user_id: 1,
    username: 'Mira',
    cnt_posts: 5,
    is_shop: false,
    preferences: {
      app: { currency: 'USD', is_sound_enabled: true },
      contacts: { contact_link: 'https://a.b' },
    },
  })
})

test('a partial record empties nothing, but a count of 0 is a count', () => {
  currentUser.update({
    username: '',
    cnt_posts: 0,
    is_shop: false,
    preferences: { app: { currency: 'EUR' } },
  })
  expect(currentUser.profile).toMatchObject({ username: 'Mira', cnt_posts: 0 })
  expect(currentUser.preferences).toEqual({
    app: { currency: 'EUR' },
    contacts: { contact_link: 'https://a.b' },
  })
  const before = currentUser.profile
  currentUser.update(before)
  expect(currentUser.profile).toBe(before)
})

test('a setting shows at once and sends only itself', async () => {
  respond = () => Response.json({})
  const change = patchPreferences({ app: { currency: 'EUR' }, contacts: { contact_link: null } })
  expect(currentUser.preferences).toEqual({
    app: { currency: 'EUR', is_sound_enabled: true },
    contacts: { contact_link: undefined },
  })
  expect(await change).toMatchObject({ status: 'success' })
  expect(bodies).toEqual([{ preferences: { app: { currency: 'EUR' }, contacts: { contact_link: null } } }])
  currentUser.profile = { is_shop: false }
  expect(currentUser.restore()).toBe(true)
  expect(currentUser.preferences.app?.currency).toBe('EUR')
})

test('a setting that is changed again before the answer shows the last choice, and at the end what holds', async () => {
  const choose = (...currencies: string[]) => {
    const changes = currencies.map(currency => patchPreferences({ app: { currency } }))
    expect(currentUser.preferences.app?.currency).toBe(currencies.at(-1))
    return Promise.all(changes)
  }
  respond = () => Response.json({})
  await choose('EUR', 'PLN', 'CHF')
  expect(currentUser.preferences.app?.currency).toBe('CHF')
  expect(bodies.at(-1)).toEqual({ preferences: { app: { currency: 'CHF' } } })

  respond = () => Response.json({}, { status: bodies.length === 4 ? 200 : 400 })
  await choose('EUR', 'PLN')
  expect(currentUser.preferences.app?.currency).toBe('EUR')
})

test('a profile that is read while a setting changes brings no old value back', async () => {
  const stored = { currency: 'USD', timezone: getDeviceTimezone() }
  vi.stubGlobal('fetch', async (_: string, { body }: RequestInit) => {
    const profile = { pri_user_id: 1, preferences: { app: { ...stored }, consent: { terms_accepted_at: 1 } } }
    await new Promise(resolve => setTimeout(resolve, body ? 20 : 10))
    if (body) stored.currency = JSON.parse(String(body)).preferences.app.currency ?? stored.currency
    return Response.json(profile)
  })
  const refreshed = currentUser.refresh()
  void patchPreferences({ app: { currency: 'EUR' } })
  expect(await refreshed).toBe(true)
  expect(currentUser.preferences.app?.currency).toBe('EUR')
  void patchPreferences({ app: { currency: 'PLN' } })
  await currentUser.refresh()
  expect(currentUser.preferences.app?.currency).toBe('PLN')
})

test('a refused setting goes back, and leaves others that changed meanwhile', async () => {
  respond = () => {
    currentUser.change({ app: { is_sound_enabled: false } })
    return Response.json({ detail: 'no link' }, { status: 422 })
  }
  expect(await patchPreferences({ app: { currency: 'EUR' } })).toMatchObject({ status: 'notValidHttps' })
  expect(currentUser.preferences.app).toEqual({ currency: 'USD', is_sound_enabled: false })
})

test('a setting whose answer comes after the logout leaves nothing to the next user', async () => {
  respond = async () => {
    await tokens.clear()
    currentUser.clear()
    return Response.json({})
  }
  await patchPreferences({ contacts: { contact_link: 'https://c.d' } })
  expect(currentUser.preferences).toEqual({})
})
