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
    if (answer.status !== 'success' || !answer.data.access_token || !answer.data.refresh_token)
      return 'failed'
    const { access_token, refresh_token } = answer.data
    await storeSignIn(provider, { access_token, refresh_token })
    // The sign-in stands, whatever these two say: the terms are asked for again when they were not taken down.
    const [terms] = await Promise.all([acceptTerms(), fetchAndApplyAppSettings()])
    if (terms.status === 'success') currentUser.termsAccepted(terms.data)
    else void currentUser.refresh()
    goToTabBarScreen()
    return 'signedIn'
  } catch (error) {
    console.log(`🔴 [signIn] error: ${error}`)
    return 'failed'
  } finally {
    tokens.isAuthInProgress = false
  }
}
