import { beforeEach, expect, test, vi } from 'vitest'

const listeners = new Map<string, (event: unknown) => void>()
const plugin = {
  addListener: async (name: string, listener: (event: unknown) => void) => listeners.set(name, listener),
  // An iPhone has none.
  createChannel: () => Promise.reject(new Error('not implemented')),
  checkPermissions: vi
    .fn()
    .mockResolvedValueOnce({ receive: 'prompt' })
    .mockResolvedValue({ receive: 'denied' }),
  requestPermissions: vi.fn(),
  register: vi.fn(),
  removeAllListeners: vi.fn(() => listeners.clear()),
  unregister: vi.fn(),
}
vi.mock('./phone.ts', () => ({ isPhone: true, platform: 'android' }))
vi.mock('./keyValues.ts', () => ({ readAll: async () => new Map(), write() {} }))
vi.mock('@capacitor/push-notifications', () => ({ PushNotifications: plugin }))

const streams: Stream[] = []
class Stream {
  onopen?: () => void
  readonly address: string

  constructor(address: string) {
    this.address = address
    streams.push(this)
  }

  close() {}
}

const receiver = { streamOf: String, onReady: vi.fn(), onMessage: vi.fn(), onTap: vi.fn() }

beforeEach(() => {
  vi.resetModules()
  vi.stubGlobal('EventSource', Stream)
  vi.stubGlobal('document', Object.assign(new EventTarget(), { visibilityState: 'visible' }))
})

test('a phone without a push service hears while the app is open, and never registers', async () => {
  vi.stubEnv('VITE_PUSH', 'ios')
  const { startPush } = await import('./push.ts')
  await startPush(receiver)
  expect(streams).toHaveLength(1)
  expect(plugin.register).not.toHaveBeenCalled()
})

test('a phone is asked once, hands on what was tapped, and forgets its token at the sign-out', async () => {
  vi.stubEnv('VITE_PUSH', 'android')
  const { startPush, stopPush } = await import('./push.ts')
  for (let start = 0; start < 2; start++) await startPush(receiver)
  expect(plugin.requestPermissions).toHaveBeenCalledOnce()
  expect(plugin.register).toHaveBeenCalledTimes(2)

  listeners.get('registration')!({ value: 'token' })
  expect(streams.at(-1)!.address).toBe('token')
  streams.at(-1)!.onopen!()
  expect(receiver.onReady).toHaveBeenCalledWith('token')
  const notification = { id: '0:1%2', data: { plant_id: 3, target_screen: 'plant_detail' } }
  listeners.get('pushNotificationActionPerformed')!({ actionId: 'tap', notification })
  expect(receiver.onTap.mock.lastCall![0].data).toEqual({ plant_id: '3', target_screen: 'plant_detail' })

  await stopPush()
  expect(listeners.size).toBe(0)
  expect(plugin.unregister).toHaveBeenCalledOnce()
})
