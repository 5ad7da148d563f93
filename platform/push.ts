import { isPhone } from './phone.ts'

/** Whether the phone lets none of the app's notifications through. What a browser forbids says nothing about that. */
export async function arePushesDenied(): Promise<boolean> {
  if (!isPhone) return false
  const { PushNotifications } = await import('@capacitor/push-notifications')
  return (await PushNotifications.checkPermissions()).receive === 'denied'
}
