import { observable } from 'mobx'
import { firstLink, forgetFirstLink, onLink } from '../platform/links.ts'
import { currentUser } from '../services/currentUser.ts'
import { handleDeepLink, readOwnLink } from '../ui/navigation/links.ts'

/** The last link that came from outside and hasn't been opened yet. */
const awaited = observable.box<string | undefined>()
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
  awaited.set(link)
}

/** Runs while the shell stands. Nothing opens over terms that are still to be accepted. */
export function openAwaitedLink(): void {
  const link = awaited.get()
  if (!link || currentUser.id === undefined || currentUser.owesTerms) return
  awaited.set(undefined)
  forgetFirstLink()
  handleDeepLink(link)
}
