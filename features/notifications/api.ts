import { notificationEvent, type DeviceRegistration } from '../../model/notification.ts'
import { page } from '../../model/page.ts'
import { call, callToDelete } from '../../services/network/call.ts'

const events = page(notificationEvent)

export const getNotifications = (number: number) =>
  call('getNotifications', { path: 'notifications', query: { page: number }, read: events })

/** From now on this device hears what happens to the signed-in user, and nobody else does there. */
export const postRegister = (device: DeviceRegistration) =>
  call('postRegister', { method: 'POST', path: 'devices/register', body: { ...device } })

export const deleteToken = (token: string) => callToDelete('deleteToken', `devices/token/${token}`)
