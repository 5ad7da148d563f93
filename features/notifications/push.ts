import { notificationEventTypes, type PushMessage } from '../../model/notification.ts'
import { appInfo } from '../../platform/app.ts'
import { deviceInfo } from '../../platform/device.ts'
import { platform } from '../../platform/phone.ts'
import { startPush, stopPush } from '../../platform/push.ts'
import { build } from '../../services/build.ts'
import { beforeSignOut, onSignOut } from '../../services/session.ts'
import { hideBanner, showBanner } from '../../ui/alerts/banner.tsx'
import { language } from '../../ui/texts/texts.ts'
import { deleteToken, postRegister } from './api.ts'
import { eventKinds } from './EventText.tsx'
import { notifications } from './notifications.ts'

export type PushData = Record<string, string>

/** Under which the backend knows this device, or has perhaps heard of it. */
let token: string | undefined
let isRegistered = false

/** The signed-in user hears on this device what happens to him, until he signs out. */
export async function startPushNotificationManager(openPush: (data: PushData) => void): Promise<void> {
  const start = Date.now()
  try {
    await startPush({
      streamOf: current => `${build.globalApiBaseUrl}push/${current}`,
      async onReady(current) {
        if (current !== token || !isRegistered) await registerDevice(current)
        // Something may have come while nobody listened. At the start, though, the home page has just asked.
        const isStart = Date.now() - start < 5000
        if (!isStart || notifications.list.state === 'failed') await notifications.list.reload()
      },
      onMessage(message) {
        void notifications.list.reload()
        tell(message, () => openPush(pushData(message)))
      },
      onTap: message => openPush(pushData(message)),
    })
  } catch (error) {
    // Everything else goes on without them.
    console.log(`❌ push: ${error}`)
  }
}

beforeSignOut(() => token && deleteToken(token))

onSignOut(() => {
  token = undefined
  isRegistered = false
  hideBanner()
  // Not awaited: without a connection a phone takes long for it.
  stopPush().catch(error => console.log(`❌ push: ${error}`))
})

async function registerDevice(current: string) {
  token = current
  const [{ id }, { build: version }] = await Promise.all([deviceInfo(), appInfo()])
  const result = await postRegister({
    device_id: id,
    push_token: current,
    platform,
    language: language(),
    app_build_version: version,
  })
  isRegistered = result.status === 'success'
}

function tell(message: PushMessage, onPress: () => void) {
  const { id = '', data = {}, title = data.title ?? '', body = data.body ?? '' } = message
  if (!title && !body) return
  const kind = notificationEventTypes.find(type => type === data.action_type) ?? 'unknown'
  showBanner({ id, title, text: body, icon: eventKinds[kind].icon, color: eventKinds[kind].color, onPress })
}

/** Where a push leads. One without data is about care when it speaks of it. */
function pushData({ data = {}, title = '', body = '' }: PushMessage): PushData {
  if (Object.keys(data).length > 0) return data
  return /полит|water|опрыск|удобр|пересад|уход|сервис|задач/i.test(`${title} ${body}`)
    ? { type: 'care' }
    : {}
}
