import { askIdentity, type Provider } from '../../../platform/signIn.ts'
import { fetchAndApplyAppSettings } from '../../../services/appConfig.ts'
import { build } from '../../../services/build.ts'
import { currentUser } from '../../../services/currentUser.ts'
import { tokens } from '../../../services/network/tokens.ts'
import { goToTabBarScreen, storeSignIn } from '../../../services/session.ts'
import { acceptTerms, postAuth } from '../api.ts'

/** The whole road from the tap on a provider's button into the shell. */
export async function signIn(provider: Provider): Promise<'signedIn' | 'left' | 'failed'> {
  tokens.isAuthInProgress = true
  try {
    const identity = await askIdentity(provider, { base: build.globalApiBaseUrl })
    if (!identity) return 'left'
    const answer = await postAuth(provider, identity)
    if (answer.status !== 'success' || !answer.data) return 'failed'
    await storeSignIn(provider, answer.data)
    // The sign-in stands, whatever these two say: the shell learns whether the terms are still owed.
    const [terms] = await Promise.all([acceptTerms(), fetchAndApplyAppSettings()])
    if (terms.status === 'success') currentUser.termsAccepted(terms.data)
    goToTabBarScreen()
    return 'signedIn'
  } catch (error) {
    console.log(`🔴 [signIn] error: ${error}`)
    return 'failed'
  } finally {
    tokens.isAuthInProgress = false
  }
}
