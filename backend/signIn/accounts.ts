import { insert, one, update } from '../database.ts'
import { inOneLine } from '../input.ts'
import { settings, type ProviderName } from '../settings.ts'
import type { Identity } from './identity.ts'

/** The issuer of the backend's own identities, whose address changes with the port. */
const here = 'local'

/** The account behind an identity. Who comes for the first time gets a new, private one. */
export function accountOf(
  provider: ProviderName,
  identity: Identity,
  username: string | null,
  now: number,
): number {
  const { subject, email, name } = identity
  const issuer = settings.providers[provider]?.issuer ?? here
  const known = one<{ user_id: number }>(
    `UPDATE identities SET provider = :provider, email = coalesce(:email, email)
     WHERE issuer = :issuer AND subject = :subject RETURNING user_id`,
    { provider, email, issuer, subject },
  )
  if (known) return known.user_id
  const user_id = insert('users', { username: '', created_at: now })
  update('users', user_id, { username: usable(username) ?? usable(name) ?? `Grower ${user_id}` })
  insert('identities', { issuer, subject, provider, user_id, email, name })
  return user_id
}

function usable(name: string | null | undefined) {
  const cut = inOneLine(inOneLine(name ?? '').slice(0, 50))
  return cut.length < 2 ? undefined : cut
}
