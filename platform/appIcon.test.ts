import { expect, test, vi } from 'vitest'
import { isNightIcon } from './appIcon.ts'

const phone = vi.hoisted(() => ({
  supportsAlternateIcons: async () => ({ value: true }),
  getAlternateIconName: async (): Promise<{ value: string | null }> => ({ value: null }),
}))
vi.mock('./phone.ts', () => ({ isPhone: true }))
vi.mock('./native.ts', () => ({ ownPlugin: async () => ({ bridge: phone }) }))

test.each([
  [null, false],
  ['app.frondaria.icon_default', false],
  ['app.frondaria.icon_night', true],
  ['app.frondaria.beta.icon_night', true],
])('an icon named %s is the one for the night: %s', async (value, expected) => {
  phone.getAlternateIconName = async () => ({ value })
  expect(await isNightIcon()).toBe(expected)
})

test.each([
  ['has only one icon', async () => ({ value: false })],
  ['does not know the question', () => Promise.reject(new Error('not implemented'))],
])('a phone that %s offers no choice', async (_, answer) => {
  phone.supportsAlternateIcons = answer
  expect(await isNightIcon()).toBeUndefined()
})
