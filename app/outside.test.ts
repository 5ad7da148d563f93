/*
 * Drives one link from its arrival through the waiting box to its page, with a stubbed platform
 * and a fake clock.
 */
import { autorun } from 'mobx'
import { expect, test, vi } from 'vitest'
import { currentUser } from '../services/currentUser.ts'
import { setLinkPages } from '../ui/navigation/links.ts'
import { openAwaited, receiveLinks } from './outside.ts'

let arrive: (link: string) => void
vi.mock('../platform/links.ts', () => ({
  // `receiveLinks` registers its handler here, which lets the test deliver links by hand.
  firstLink: async () => 'frondaria://p/1',
  forgetFirstLink() {},
  onLink: (handler: typeof arrive) => (arrive = handler),
}))

test('a link waits for the user and his consent, and opens once however often the phone delivers it', async () => {
  vi.useFakeTimers()
  const plant = vi.fn()
  setLinkPages({ p: plant })
  await receiveLinks()
  // The answer of a sign-in isn't meant for anybody here.
  arrive('frondaria://sign-in?code=1')
  autorun(openAwaited)
  // Set before the user arrives, so that his id alone can't release the link.
  currentUser.owesTerms = true
  currentUser.update({ pri_user_id: 7, is_shop: false })
  expect(plant).not.toHaveBeenCalled()
  currentUser.termsAccepted()
  expect(plant.mock.calls).toEqual([[1]])

  arrive('frondaria://p/1')
  expect(plant).toHaveBeenCalledOnce()
  // This passes the 2000 ms within which an equal link counts as a repetition.
  vi.advanceTimersByTime(3000)
  arrive('frondaria://p/1')
  expect(plant).toHaveBeenCalledTimes(2)
})
