import { observable, when } from 'mobx'
import { firstLink, forgetFirstLink, onLink } from '../platform/links.ts'
import { currentUser } from '../services/currentUser.ts'
import { handleDeepLink, readOwnLink } from '../ui/navigation/links.ts'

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
