/*
 * Runs sign-ins and logouts through the session module together with the tokens, preferences and
 * secrets it writes, then checks what is left. signInAs takes the same path as a finished sign-in,
 * and navigateToLogin undoes it. The modules keep their state from test to test: the steps
 * registered in the first test, failing ones included, run again in each later logout that gets
 * past the guards.
 */
import { beforeEach, expect, test, vi } from 'vitest'
import * as native from '../platform/native.ts'
import * as secrets from '../platform/secureStore.ts'
import { currentUser } from './currentUser.ts'
import { clearIfFreshInstall } from './freshInstall.ts'
import { tokens } from './network/tokens.ts'
import { plants } from './plants.ts'
import { preferences } from './preferences.ts'
import {
  beforeSignOut,
  goToTabBarScreen,
  navigateToLogin,
  onSignOut,
  session,
  storeSignIn,
} from './session.ts'

const pair = { access_token: 'a', refresh_token: 'r' }

beforeEach(async () => {
  await preferences.open()
  // navigateToLogin leaves this flag up, and goToTabBarScreen lowers it. The test of a running
  // sign-in never calls the latter, so a flag left over would make its logouts return at once.
  tokens.isLoggingOut = false
})

async function signInAs(id: number) {
  await storeSignIn('google', pair)
  currentUser.update({ pri_user_id: id, username: `User ${id}`, is_shop: false })
  goToTabBarScreen()
  // The device is claimed in a promise callback, after goToTabBarScreen has returned. Waiting for
  // the id also means that a former owner's things are already removed, as that happens just
  // before the id is written.
  await expect.poll(() => preferences.get('lastUserId')).toBe(id)
}

test('a logout runs once, clears everything and survives a failing step', async () => {
  const count = vi.spyOn(native, 'setPlantsCollectionCount')
  const farewell = vi.fn()
  const fail = () => {
    throw new Error('no network')
  }
  beforeSignOut(fail)
  // Reads the token only when the farewell runs, so the 'a' expected below shows that farewells
  // come before the tokens are cleared.
  beforeSignOut(() => farewell(tokens.access))
  // An answer that was on its way when the logout began.
  beforeSignOut(() => plants.keep([{ plant_id: 1 }]))
  onSignOut(fail)
  await signInAs(1)
  // The first call raises isLoggingOut before its first await, so the second returns at once and
  // the farewell is heard a single time.
  await Promise.all([navigateToLogin(), navigateToLogin()])
  expect(farewell.mock.calls).toEqual([['a']])
  expect(session.place).toBe('signIn')
  expect(tokens.isSignedIn).toBe(false)
  expect(await secrets.readSecret('isAuth')).toBeUndefined()
  expect(currentUser.id).toBeUndefined()
  expect(plants.active).toEqual([])
  expect(preferences.get('cachedUserProfile')).toBeUndefined()
  expect(count).toHaveBeenLastCalledWith(0)
})

test('drafts, but no uploads, wait for the same user, and nobody else finds them', async () => {
  await signInAs(2)
  await preferences.set('plantDraft', '{}')
  await preferences.set('photoUploads', '{}')
  await navigateToLogin()
  // The logout doesn't wait for the uploads to be cleared, so they may still be there when it
  // resolves.
  await expect.poll(() => preferences.has('photoUploads')).toBe(false)
  await signInAs(2)
  expect(preferences.get('plantDraft')).toBe('{}')
  await navigateToLogin()
  await signInAs(3)
  expect(preferences.get('plantDraft')).toBeUndefined()
})

test('while a sign-in runs nothing logs out, unless the shell already stands', async () => {
  // Outside the shell a running sign-in blocks the logout. With the shell up the same flag is
  // ignored and lowered.
  session.place = 'onboarding'
  await storeSignIn('google', pair)
  tokens.isAuthInProgress = true
  await navigateToLogin()
  expect(tokens.isSignedIn).toBe(true)
  session.place = 'shell'
  await navigateToLogin()
  expect(tokens.isSignedIn).toBe(false)
})

test.each<[string, Record<string, string>, survives: boolean]>([
  ['nothing stored', {}, false],
  ['only the flag, set', { isFirstRun: 'true' }, false],
  ['a later start', { isFirstRun: 'false' }, true],
  ['other values without the flag', { isRegionRu: 'true' }, true],
  ['a flag that can not be read', { isFirstRun: 'perhaps' }, true],
])('secrets of an earlier installation: %s', async (_, stored, survives) => {
  // Values left by the tests above would count as traces of an earlier start, and the first two
  // cases need a device without any.
  for (const key of ['isFirstRun', 'isRegionRu', 'lastUserId', 'cachedUserProfile', 'plantDraft'] as const) {
    await preferences.remove(key)
  }
  await tokens.store(pair)
  for (const [key, text] of Object.entries(stored)) await preferences.set(key as 'plantDraft', text)
  await clearIfFreshInstall()
  expect(tokens.isSignedIn).toBe(survives)
})
