import { nowUnixSeconds } from '../../model/dates.ts'
import { readBody, routes } from '../calls.ts'
import { transaction } from '../database.ts'
import { complete, name, text } from '../input.ts'
import { openSession, refreshSession } from '../sessions.ts'
import { providerNames } from '../settings.ts'
import { accountOf } from '../signIn/accounts.ts'
import { checkIdentity } from '../signIn/identity.ts'
import { providerOf } from '../signIn/issuer.ts'

// The tokens aren't kept for a repeat: signing in or refreshing twice does no harm.

for (const provider of providerNames) {
  routes.post(`/auth/${provider}`, async context => {
    const body = complete(await readBody(context), {
      id_token: name(1, 20_000),
      nonce: text(200),
      username: text(200),
    })
    const now = nowUnixSeconds()
    const identity = await checkIdentity(providerOf(provider), body.id_token, body.nonce, now)
    return context.json(
      transaction(() => openSession(accountOf(provider, identity, body.username, now), now)),
    )
  })
}

routes.post('/auth/refresh', async context => {
  const { refresh_token } = complete(await readBody(context), { refresh_token: name(1, 200) })
  return context.json(transaction(() => refreshSession(refresh_token, nowUnixSeconds())))
})
