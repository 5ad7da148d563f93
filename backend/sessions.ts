import { createHash, createHmac, randomBytes, timingSafeEqual } from 'node:crypto'
import {
  accountClosed,
  invalidRefreshToken,
  invalidToken,
  noCredentials,
  tokenExpired,
} from '../model/refusals.ts'
import { insert, one, run } from './database.ts'
import { keys } from './keys.ts'
import { Refusal } from './answers.ts'
import { settings } from './settings.ts'

export interface TokenPair {
  access_token: string
  refresh_token: string
}

/** Signs a user in on one more device. */
export function openSession(userId: number, now: number): TokenPair {
  refuseClosed(userId)
  run('DELETE FROM sessions WHERE user_id = ? AND used_at < ?', userId, oldestUse(now))
  const id = randomBytes(16).toString('base64url')
  const refreshToken = randomBytes(32).toString('base64url')
  insert('sessions', { id, user_id: userId, refresh_hash: hash(refreshToken), used_at: now })
  return { access_token: accessToken(id, now), refresh_token: refreshToken }
}

/**
 * Gives the next pair. Each refresh token follows from the one before, so an app whose answer got lost, or whose other
 * tab was faster, asks again with the old one and gets the same.
 */
export function refreshSession(refreshToken: string, now: number): TokenPair {
  const session = one<{ id: string; user_id: number }>(
    'SELECT id, user_id FROM sessions WHERE (refresh_hash = :hash OR previous_hash = :hash) AND used_at >= :oldest',
    { hash: hash(refreshToken), oldest: oldestUse(now) },
  )
  if (!session) throw new Refusal(401, invalidRefreshToken)
  refuseClosed(session.user_id)
  const next = sign(`refresh ${refreshToken}`)
  run('UPDATE sessions SET refresh_hash = :next, previous_hash = :sent, used_at = :now WHERE id = :id', {
    next: hash(next),
    sent: hash(refreshToken),
    now,
    id: session.id,
  })
  return { access_token: accessToken(session.id, now), refresh_token: next }
}

/** The id of the user who sends this header, or the refusal that he gets where a user is needed. */
export function userOf(authorization: string | undefined, now: number): number | Refusal {
  const token = /^Bearer\s+(.+)$/i.exec(authorization ?? '')?.[1]?.trim()
  if (!token || token === 'null') return new Refusal(401, noCredentials)
  const [session = '', end, signature = ''] = token.split('.')
  if (!isSame(signature, sign(`access ${session}.${end}`))) return new Refusal(401, invalidToken)
  const user = one<{ id: number; ban: string | null }>(
    'SELECT id, ban FROM users WHERE id = (SELECT user_id FROM sessions WHERE id = ?)',
    session,
  )
  if (!user) return new Refusal(401, invalidToken)
  if (user.ban === 'closed') throw new Refusal(403, accountClosed)
  return now < Number(end) ? user.id : new Refusal(401, tokenExpired)
}

function refuseClosed(userId: number) {
  if (one("SELECT 1 FROM users WHERE id = ? AND ban = 'closed'", userId))
    throw new Refusal(403, accountClosed)
}

function accessToken(session: string, now: number) {
  const content = `${session}.${Math.floor(now + settings.accessMinutes * 60)}`
  return `${content}.${sign(`access ${content}`)}`
}

const oldestUse = (now: number) => Math.floor(now - settings.refreshDays * 86_400)
const hash = (token: string) => createHash('sha256').update(token).digest('base64url')
const sign = (content: string) => createHmac('sha256', keys.secret).update(content).digest('base64url')

function isSame(given: string, expected: string) {
  const [a, b] = [Buffer.from(given), Buffer.from(expected)]
  return a.length === b.length && timingSafeEqual(a, b)
}
