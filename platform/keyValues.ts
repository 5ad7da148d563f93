import { isPhone } from './phone.ts'

const memory = new Map<string, string>()
const browserStore = findBrowserStore()

const plugin = () => import('@capacitor/preferences')

/** A browser may refuse it, as when cookies are blocked. */
function findBrowserStore(): Storage | undefined {
  try {
    return (globalThis as { localStorage?: Storage }).localStorage ?? undefined
  } catch {
    return undefined
  }
}

export async function readAll(): Promise<Map<string, string>> {
  if (isPhone) {
    const { Preferences } = await plugin()
    const { keys } = await Preferences.keys()
    const values = await Promise.all(keys.map(key => Preferences.get({ key })))
    return new Map(keys.map((key, index) => [key, values[index]?.value ?? '']))
  }
  return browserStore ? new Map(Object.entries(browserStore)) : new Map(memory)
}

export async function write(key: string, text: string): Promise<void> {
  if (isPhone) await (await plugin()).Preferences.set({ key, value: text })
  else if (browserStore) browserStore.setItem(key, text)
  else memory.set(key, text)
}

export async function remove(key: string): Promise<void> {
  if (isPhone) await (await plugin()).Preferences.remove({ key })
  else if (browserStore) browserStore.removeItem(key)
  else memory.delete(key)
}

/** Tells what another tab of the browser has written, or removed. */
export function onOtherTab(handler: (key: string, text: string | undefined) => void): void {
  addEventListener('storage', ({ key, newValue }) => key !== null && handler(key, newValue ?? undefined))
}
