import { isPhone } from './phone.ts'

/** Whether the user has forbidden the app to notify him. A browser gets no notifications, and has nothing to forbid. */
export async function arePushesDenied(): Promise<boolean> {
  if (!isPhone) return false
  const { PushNotifications } = await import('@capacitor/push-notifications')
  return (await PushNotifications.checkPermissions()).receive === 'denied'
}
