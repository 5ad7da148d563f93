import { isPhone } from './phone.ts'

/** Whether the user has forbidden the app to notify him. */
export async function arePushesDenied(): Promise<boolean> {
  if (!isPhone) return (await navigator.permissions.query({ name: 'notifications' })).state === 'denied'
  const { PushNotifications } = await import('@capacitor/push-notifications')
  return (await PushNotifications.checkPermissions()).receive === 'denied'
}
