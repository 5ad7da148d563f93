import { observable, when } from 'mobx'
import { firstLink, forgetFirstLink, onLink } from '../platform/links.ts'
import { setQuickActions } from '../platform/quickActions.ts'
import { currentUser } from '../services/currentUser.ts'
import { handleDeepLink, readOwnLink } from '../ui/navigation/links.ts'
import { open } from '../ui/navigation/navigation.ts'
import { textOf } from '../ui/texts/texts.ts'

/** What came from outside last, a link or a tapped push, and hasn't been opened yet. */
const awaited = observable.box<(() => unknown) | undefined>(undefined, { deep: false })
let last = { link: '', time: 0 }

/** From the start on, and also while nobody is signed in. */
export async function receiveLinks(): Promise<void> {
  onLink(receive)
  try {
    const link = await firstLink()
    if (link) receive(link)
  } catch (error) {
    console.log(`Ошибка получения InitialLink: ${error}`)
  }
}

function receive(link: string) {
  // The phone may deliver the same link twice in a row, and the answer of a sign-in comes this way too.
  const isRepeated = link === last.link && Date.now() - last.time < 2000
  if (isRepeated || !readOwnLink(link)) return
  last = { link, time: Date.now() }
  awaited.set(() => {
    forgetFirstLink()
    handleDeepLink(link)
  })
}

/** Nothing opens over terms that are still to be accepted. */
const isUserReady = () => currentUser.id !== undefined && !currentUser.owesTerms

/** Runs while the shell stands. */
export function openAwaited(): void {
  const openIt = awaited.get()
  if (!openIt || !isUserReady()) return
  awaited.set(undefined)
  openIt()
}

/** Begins each time that the shell appears, behind its first picture. */
export const receivePushes = (): (() => void) => when(isUserReady, () => void startPushes().catch(() => {}))

async function startPushes() {
  const { startPushNotificationManager } = await import('../features/notifications/push.ts')
  const { routePushPayload } = await import('../features/notifications/routePushPayload.ts')
  await startPushNotificationManager(data => awaited.set(() => routePushPayload(data)))
}

/** Whoever is about to delete the app can write to us instead, signed in or not. */
export function offerSupport(): void {
  const support = {
    id: 'action_support_email',
    title: textOf('deleting_tell_us_why'),
    description: textOf('send_feedback_before_delete'),
    icon: 'icon_mail',
  }
  setQuickActions([support], id => id === support.id && open('/support')).catch(error =>
    console.log(`❌ quick actions: ${error}`),
  )
}
