import { isPhone } from './phone.ts'

interface Bridge {
  setPlantsCollectionCount(options: { count: number }): Promise<void>
  activateAnalytics(options: { key: string }): Promise<void>
  supportsAlternateIcons(): Promise<{ value: boolean }>
  getAlternateIconName(): Promise<{ value: string | null }>
  setAlternateIconName(options: Record<string, string | boolean>): Promise<void>
}

let registered: Promise<{ bridge: Bridge }> | undefined

/** The phone app's own part. In an object: a promise takes a plugin for another promise, and waits for ever. */
export const ownPlugin = () =>
  (registered ??= import('@capacitor/core').then(({ registerPlugin }) => ({
    bridge: registerPlugin<Bridge>('bridge_frondaria_app'),
  })))

/** The home screen's widgets show how many plants there are. */
export const setPlantsCollectionCount = (count: number) =>
  tell(bridge => bridge.setPlantsCollectionCount({ count }))

export const activateAnalytics = (key: string) => tell(bridge => bridge.activateAnalytics({ key }))

/** Nothing waits for the phone to hear it. */
function tell(say: (bridge: Bridge) => Promise<void>): void {
  if (isPhone)
    ownPlugin()
      .then(({ bridge }) => say(bridge))
      .catch(error => console.log(`Error: ${error}`))
}
