import { isPhone } from './phone.ts'

interface Bridge {
  setPlantsCollectionCount(options: { count: number }): Promise<void>
  activateAnalytics(options: { key: string }): Promise<void>
}

let bridge: Promise<Bridge> | undefined

const plugin = () =>
  (bridge ??= import('@capacitor/core').then(({ registerPlugin }) =>
    registerPlugin<Bridge>('bridge_frondaria_app'),
  ))

/** The home screen's widgets show how many plants there are. */
export async function setPlantsCollectionCount(count: number): Promise<void> {
  if (isPhone) await (await plugin()).setPlantsCollectionCount({ count })
}

export async function activateAnalytics(key: string): Promise<void> {
  if (isPhone) await (await plugin()).activateAnalytics({ key })
}
