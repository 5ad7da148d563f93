import { makeAutoObservable, when } from 'mobx'
import { wipeFiles } from '../platform/files.ts'
import { setPlantsCollectionCount } from '../platform/native.ts'
import { removeSecret, writeSecret } from '../platform/secureStore.ts'
import { currentUser } from './currentUser.ts'
import { onSignInEnded, tokens, type TokenPair } from './network/tokens.ts'
import { preferences } from './preferences.ts'

/** What lies under every page: the check at the start, the introduction, its sign-in card, or the five tabs. */
export type Place = 'start' | 'onboarding' | 'signIn' | 'shell'

class Session {
  place: Place = 'start'

  constructor() {
    makeAutoObservable(this)
  }
}

export const session = new Session()

const farewells = new Set<() => unknown>()
const resets = new Set<() => unknown>()

/** What the backend has to hear while the token still holds. It gets three seconds. */
export function beforeSignOut(farewell: () => unknown): void {
  farewells.add(farewell)
}

/**
 * Whatever belongs to a user gives its reset here, wherever it lies. The resets run once no answer can reach him any
 * more, so that none fills again what was emptied.
 */
export function onSignOut(reset: () => unknown): void {
  resets.add(reset)
}

/** Shows the user of the last start at once, from what the device keeps. */
export function restoreSignedInUser(): void {
  if (tokens.isSignedIn) currentUser.restore()
}

export async function storeSignIn(provider: 'google' | 'apple', pair: TokenPair): Promise<void> {
  await writeSecret('isAuth', provider)
  await tokens.store(pair)
}

/** The end of every successful sign-in: the shell, and nothing left that belongs to somebody else. */
export function goToTabBarScreen(): void {
  tokens.isLoggingOut = false
  tokens.isAuthInProgress = false
  void when(() => currentUser.id !== undefined).then(claimDevice)
  session.place = 'shell'
}

/** Ends the sign-in and shows the sign-in card. Each step goes on when another has failed. */
export async function navigateToLogin(): Promise<void> {
  if (tokens.isLoggingOut) return
  const isShellUp = session.place === 'shell'
  if (tokens.isAuthInProgress && !isShellUp) {
    console.log('🚫 navigateToLogin skipped: auth in progress')
    return
  }
  tokens.isAuthInProgress = false
  tokens.isLoggingOut = true
  const timeIsUp = new Promise(resolve => setTimeout(resolve, 3000))
  await Promise.race([Promise.all([...farewells].map(attempt)), timeIsUp])
  await attempt(() => tokens.clear())
  await Promise.all([...resets].map(attempt))
  // Photos on their way, also when no page has loaded yet what keeps them.
  void attempt(async () => (await import('./drafts.ts')).photoUploads.clear())
  await attempt(() => removeSecret('isAuth'))
  await attempt(() => currentUser.clear())
  await attempt(() => setPlantsCollectionCount(0))
  session.place = session.place === 'onboarding' ? 'onboarding' : 'signIn'
}

onSignInEnded(navigateToLogin)

async function attempt(step: () => unknown) {
  try {
    await step()
  } catch (error) {
    console.log(`Ошибка при логауте: ${error}`)
  }
}

/** Drafts and searches wait for the same user, but nobody else may find them. */
function claimDevice() {
  const owner = preferences.get('lastUserId')
  if (currentUser.id === undefined || owner === currentUser.id) return
  if (owner !== undefined) forgetPersonalThings()
  void preferences.set('lastUserId', currentUser.id)
}

/** Also when the account itself is gone. */
export function forgetPersonalThings(): void {
  preferences.removePersonal()
  // The photos of the drafts.
  void wipeFiles()
}
