import { isPhone, platform } from './phone.ts'

interface QuickAction {
  id: string
  title: string
  description: string
  /** The name of a picture in the phone's own project. */
  icon: string
}

let offered: QuickAction[] = []

/** What the app's icon offers when it is held. The one that started the app is told, too. */
export async function setQuickActions(
  actions: QuickAction[],
  onPick: (id: string) => unknown,
): Promise<void> {
  if (!isPhone) return
  const { AppShortcuts } = await import('@capawesome/capacitor-app-shortcuts')
  await AppShortcuts.addListener('click', ({ shortcutId }) => void onPick(shortcutId))
  offered = actions
  await offerQuickActions()
}

/** Android ties them to the icon that the app wears just then. */
export async function offerQuickActions(): Promise<void> {
  // It also ties the link to them that has started the app, and would open it again with each. They stay from earlier.
  if (platform === 'android') {
    const { App } = await import('@capacitor/app')
    if ((await App.getLaunchUrl())?.url) return
  }
  const { AppShortcuts } = await import('@capawesome/capacitor-app-shortcuts')
  const shortcuts = offered.map(({ icon, ...action }) => ({ ...action, androidIcon: icon, iosIcon: icon }))
  await AppShortcuts.set({ shortcuts })
}
