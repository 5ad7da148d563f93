import { beforeEach, expect, test, vi } from 'vitest'
import { startPush, stopPush } from './push.ts'

class Stream {
  static open: Stream[] = []
  onopen?: () => void
  onmessage?: (event: { data: string }) => void
  readonly address: string

  constructor(address: string) {
    this.address = address
    Stream.open.push(this)
  }

  close() {
    Stream.open = Stream.open.filter(one => one !== this)
  }
}

const page = Object.assign(new EventTarget(), { visibilityState: 'visible' })
const turn = (visibilityState: string) => {
  page.visibilityState = visibilityState
  page.dispatchEvent(new Event('visibilitychange'))
}
const notes: { title: string; onclick?: () => void }[] = []
class Note {
  static permission = 'granted'
  onclick?: () => void
  readonly title: string

  constructor(title: string) {
    this.title = title
    notes.push(this)
  }

  close() {}
}

const receiver = { streamOf: (token: string) => token, onReady: vi.fn(), onMessage: vi.fn(), onTap: vi.fn() }

beforeEach(() => {
  vi.stubGlobal('document', page)
  vi.stubGlobal('window', { focus() {} })
  vi.stubGlobal('EventSource', Stream)
  vi.stubGlobal('Notification', Note)
  return () => vi.unstubAllGlobals()
})

test('a hidden tab lets go, or says outside of the page what it hears', async () => {
  await startPush(receiver)
  const say = (title: string) => Stream.open[0]!.onmessage!({ data: JSON.stringify({ id: '1', title }) })
  say('in front')
  expect(receiver.onMessage.mock.lastCall![0]).toMatchObject({ title: 'in front' })

  turn('hidden')
  say('behind')
  expect(receiver.onMessage).toHaveBeenCalledOnce()
  notes[0]!.onclick!()
  expect(receiver.onTap.mock.lastCall![0]).toMatchObject({ title: 'behind' })

  turn('visible')
  Note.permission = 'denied'
  turn('hidden')
  expect(Stream.open).toEqual([])
  turn('visible')
  expect(Stream.open).toHaveLength(1)
  await stopPush()
})

test('after a sign-out nobody listens, and the next user has a token of his own', async () => {
  const tokens = []
  for (let user = 0; user < 2; user++) {
    await startPush(receiver)
    tokens.push(...Stream.open.map(({ address }) => address))
    await stopPush()
    turn('visible')
    expect(Stream.open).toEqual([])
  }
  expect(new Set(tokens).size).toBe(2)
})
