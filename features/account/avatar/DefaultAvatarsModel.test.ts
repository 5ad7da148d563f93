import { expect, test, vi } from 'vitest'
import { currentUser } from '../../../services/currentUser.ts'
import { preferences } from '../../../services/preferences.ts'
import { DefaultAvatarsModel } from './DefaultAvatarsModel.ts'

const consent = { terms_accepted_at: 1 }

test.each([
  ['refused', { status: 404, body: '{}' }, false, 'old'],
  ['accepted with its address', { status: 200, body: '{"avatar_url":"new"}' }, true, 'new'],
  ['accepted without a word', { status: 200, body: '' }, true, 'read again'],
])('a ready-made picture that is %s', async (_, { status, body }, isDone, shown) => {
  vi.stubGlobal('fetch', async (address: string) =>
    address.endsWith('avatar/default')
      ? new Response(body, { status })
      : Response.json({ avatar_url: 'read again', preferences: { consent } }),
  )
  await preferences.open()
  currentUser.clear()
  currentUser.update({ pri_user_id: 1, avatar_url: 'old', is_shop: false })
  expect(await new DefaultAvatarsModel().apply({ id: 'fern' })).toBe(isDone)
  expect(currentUser.profile.avatar_url).toBe(shown)
})
