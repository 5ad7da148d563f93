import { beforeEach, expect, test, vi } from 'vitest'
import { appInfo } from '../platform/app.ts'
import { getAppBuildNumber, loadUserAgent } from './client.ts'
import { preferences } from './preferences.ts'

vi.mock('../platform/app.ts', () => ({ appInfo: vi.fn() }))
vi.mock('../platform/device.ts', () => ({ deviceInfo: async () => ({ id: '1', release: '14' }) }))

beforeEach(async () => {
  await preferences.open()
  await preferences.remove('cachedAppBuildNumber')
  await preferences.set('cachedUserAgent', 'Frondaria/1.4.2 (Android 13)')
})

test.each([
  ['the same version', { version: '1.4.2', build: '77' }, 'Frondaria/1.4.2 (Android 13)', 77],
  ['a new version', { version: '1.4.20', build: 'abc' }, 'Frondaria/1.4.20 (Android 14)', 1000],
  ['one that can not tell', undefined, 'Frondaria/Unknown (Unknown)', 1000],
])('what the app calls itself: %s', async (_, info, userAgent, build) => {
  vi.mocked(appInfo).mockImplementation(async () => info ?? Promise.reject(new Error('no package')))
  expect(await loadUserAgent()).toBe(userAgent)
  expect(await getAppBuildNumber()).toBe(build)
})
