import { call } from '../../services/network/call.ts'

/** 201 for a new one, 200 when he was followed already. */
export const postFollow = (userId: number) =>
  call('postFollow', { method: 'POST', path: `users/${userId}/follow`, statuses: { 403: 'banned' } })

export const deleteFollow = (userId: number) =>
  call('deleteFollow', { method: 'DELETE', path: `users/${userId}/follow` })
