import { pushMessage, type PushMessage } from '../model/notification.ts'
import { onLeave, onReturn } from './app.ts'
import { readAll, remove, write } from './keyValues.ts'
import { isPhone, platform } from './phone.ts'
import { randomText } from './random.ts'

interface Receiver {
  /** Where an open app hears what is sent to its token. */
  streamOf(token: string): string
  /** Messages to this token arrive from now on, or again. Earlier ones may be lost. */
  onReady(token: string): void
  /** One came while the app is open. */
  onMessage(message: PushMessage): void
  /** One was tapped, perhaps to start the app. */
  onTap(message: PushMessage): void
}

/** Asks for the permission, where one is needed, and listens until `stopPush`. */
export const startPush = (receiver: Receiver): Promise<void> =>
  (hasService ? startService : startStream)(receiver)

/** Forgets the token: what is still sent to it reaches nobody. */
export async function stopPush(): Promise<void> {
  stopListening()
  stopListening = () => {}
  if (!hasService) return remove(tokenKey)
  const { PushNotifications } = await plugin()
  await PushNotifications.removeAllListeners()
  await PushNotifications.unregister()
}

/** Whether the phone lets none of the app's notifications through. What a browser forbids says nothing about that. */
export async function arePushesDenied(): Promise<boolean> {
  if (!isPhone) return false
  const { PushNotifications } = await plugin()
  return (await PushNotifications.checkPermissions()).receive === 'denied'
}

/** Browsers want a tap before they ask. A phone is asked at the start. */
export function askToShowOutside(): void {
  const canAsk = !isPhone && 'Notification' in globalThis && Notification.permission === 'default'
  if (canAsk) Notification.requestPermission().catch(() => {})
}

const plugin = () => import('@capacitor/push-notifications')
const tokenKey = 'pushToken'
let stopListening = () => {}

/** Only phones have one, and only builds that know it: without, Android would end the app as soon as it registers. */
const hasService = Boolean(import.meta.env?.VITE_PUSH?.includes(platform))

/** The service wakes a phone; an app that is open hears the backend itself, and what only the service sends. */
async function startService(receiver: Receiver) {
  const { onMessage, onTap } = receiver
  const { PushNotifications } = await plugin()
  await PushNotifications.addListener('registration', ({ value }) => {
    stopListening()
    listen(value, receiver)
  })
  await PushNotifications.addListener('pushNotificationReceived', pushed => onMessage(pushMessage(pushed)))
  await PushNotifications.addListener('pushNotificationActionPerformed', ({ notification }) =>
    onTap(pushMessage(notification)),
  )
  // Only Android has channels.
  await PushNotifications.createChannel({
    id: 'high_importance_channel',
    name: 'High Importance Notifications',
    description: 'This channel is used for important notifications.',
    importance: 5,
    vibration: true,
  }).catch(() => {})
  const { receive } = await PushNotifications.checkPermissions()
  if (receive.startsWith('prompt')) await PushNotifications.requestPermissions()
  await PushNotifications.register()
}

async function startStream(receiver: Receiver) {
  const kept = (await readAll()).get(tokenKey)
  const token = kept ?? randomText()
  if (!kept) await write(tokenKey, token)
  listen(token, receiver)
}

function listen(token: string, { streamOf, onReady, onMessage, onTap }: Receiver) {
  let stream: EventSource | undefined
  let wasLastInFront = false
  const isHidden = () => document.visibilityState === 'hidden'
  const close = () => stream?.close()
  const open = () => {
    close()
    stream = new EventSource(streamOf(token))
    stream.onopen = () => onReady(token)
    stream.onmessage = ({ data }: MessageEvent<string>) => {
      const message = pushMessage(JSON.parse(data))
      if (isHidden()) showOutside(message, onTap)
      else onMessage(message)
    }
    if (wasLastInFront) return
    wasLastInFront = true
    navigator.locks
      ?.request('push', { steal: true }, () => new Promise(() => {}))
      .catch(() => {
        wasLastInFront = false
        if (isHidden()) close()
      })
  }
  // A browser has few connections to one host for all of its tabs, so of the hidden ones only that goes on to listen which
  // was in front last, and only if it may say what it hears.
  const leave = () => {
    if (!wasLastInFront || !mayShowOutside()) close()
  }
  const stops = [onReturn(open), onLeave(leave), close]
  stopListening = () => stops.forEach(stop => stop())
  if (!isHidden()) open()
}

const mayShowOutside = () => 'Notification' in globalThis && Notification.permission === 'granted'

function showOutside(message: PushMessage, onTap: Receiver['onTap']) {
  const { id = '', title = '', body = '' } = message
  try {
    const shown = new Notification(title, { body, tag: id })
    shown.onclick = () => {
      window.focus()
      shown.close()
      onTap(message)
    }
  } catch {
    // Browsers of phones can't.
  }
}
