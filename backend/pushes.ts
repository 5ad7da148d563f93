import type { PushMessage } from '../model/notification.ts'
import { all } from './database.ts'
import { textIn, type TextKey } from './texts.ts'

type Listener = (message: PushMessage) => void

const listeners = new Map<string, Set<Listener>>()

/** Gives a device its messages until the returned function is called. */
export function listenForPushes(token: string, listener: Listener): () => void {
  const ofDevice = listeners.get(token) ?? new Set()
  listeners.set(token, ofDevice.add(listener))
  return () => {
    ofDevice.delete(listener)
    if (ofDevice.size === 0) listeners.delete(token)
  }
}

/** Who would get a message now. */
export const reachableUsers = (): number[] =>
  all<{ user_id: number }>(
    'SELECT DISTINCT user_id FROM devices WHERE push_token IN (SELECT value FROM json_each(?))',
    JSON.stringify([...listeners.keys()]),
  ).map(({ user_id }) => user_id)

type TextOf = (key: TextKey, values?: Record<string, string | number>) => string

/** Sends a message to each device of a user in its own language. What nobody listens to is lost. */
export function push(userId: number, write: (text: TextOf) => PushMessage): void {
  const devices = all<{ push_token: string; language: string }>(
    "SELECT push_token, language FROM devices JOIN users ON users.id = user_id WHERE user_id = ? AND ban IS NOT 'closed'",
    userId,
  )
  for (const { push_token, language } of devices) {
    for (const listener of listeners.get(push_token) ?? [])
      listener(write((key, values) => textIn(language, key, values)))
  }
}
