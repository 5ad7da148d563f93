import { wipeSecrets } from '../platform/secureStore.ts'
import { tokens } from './network/tokens.ts'
import { preferences } from './preferences.ts'

/**
 * A phone's keychain outlives the app. What an earlier installation left there must not sign anybody in, so it is
 * wiped when the preferences show that this one is new. In doubt everything stays.
 */
export async function clearIfFreshInstall(): Promise<void> {
  if (preferences.has('isFirstRun') && preferences.get('isFirstRun') === undefined) {
    console.log('clearIfFreshInstall: isFirstRun unreadable, keep session')
  } else if (preferences.get('isFirstRun') !== false) {
    if (!preferences.holdsMoreThan('isFirstRun')) {
      await wipeSecrets().catch(error => console.log(`clearIfFreshInstall: keychain wipe failed: ${error}`))
    }
    await preferences
      .set('isFirstRun', false)
      .catch(error => console.log(`clearIfFreshInstall: flag repair failed, keep session: ${error}`))
  }
  await tokens.load()
}
