import { userProfile } from '../../model/user.ts'
import { call } from '../../services/network/call.ts'

/** What somebody shows of himself. */
export const getUserProfile = (userId: number) =>
  call('getUserProfile', { path: `users/${userId}`, read: userProfile })

/** 201 for a new one, 200 when he was followed already. */
export const postFollow = (userId: number) =>
  call('postFollow', { method: 'POST', path: `users/${userId}/follow`, statuses: { 403: 'banned' } })

export const deleteFollow = (userId: number) =>
  call('deleteFollow', { method: 'DELETE', path: `users/${userId}/follow` })
