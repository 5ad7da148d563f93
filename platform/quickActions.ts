import { isPhone } from './phone.ts'

interface QuickAction {
  id: string
  title: string
  description: string
  /** The name of a picture in the phone's own project. */
  icon: string
}

/** What the app's icon offers when it is held. The one that started the app is told, too. */
export async function setQuickActions(
  actions: QuickAction[],
  onPick: (id: string) => unknown,
): Promise<void> {
  if (!isPhone) return
  const { AppShortcuts } = await import('@capawesome/capacitor-app-shortcuts')
  await AppShortcuts.addListener('click', ({ shortcutId }) => void onPick(shortcutId))
  const shortcuts = actions.map(({ icon, ...action }) => ({ ...action, androidIcon: icon, iosIcon: icon }))
  await AppShortcuts.set({ shortcuts })
}
