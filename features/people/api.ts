import { userProfile } from '../../model/user.ts'
import { call } from '../../services/network/call.ts'

/** What somebody shows of himself. */
export const getUserProfile = (userId: number) =>
  call('getUserProfile', { path: `users/${userId}`, read: userProfile })
