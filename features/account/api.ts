import { userProfile } from '../../model/user.ts'
import type { Identity, Provider } from '../../platform/signIn.ts'
import { call } from '../../services/network/call.ts'
import { tokenPair } from '../../services/network/tokens.ts'

/** Exchanges the provider's token for one of ours. A tap repeats it, nothing else does. */
export const postAuth = (provider: Provider, { idToken, nonce, name }: Identity) =>
  call('postAuth', {
    method: 'POST',
    path: `auth/${provider}`,
    body: { id_token: idToken, nonce, username: name || undefined },
    read: tokenPair,
    repeat: 'never',
    guest: true,
  })

export const acceptTerms = () =>
  call('acceptTerms', {
    method: 'POST',
    path: 'users/me/accept-terms',
    read: userProfile,
    empty: undefined,
  })
