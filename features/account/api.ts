/*
 * Describes the account's requests, one function for each, and leaves the sending and the reading
 * of answers to call. The paths with "me" carry no user id, so they act on whoever is signed in,
 * while the two marked as guest serve people who aren't. Values that may be missing become
 * undefined, which JSON leaves out of the body.
 */
import { list, record } from '../../model/record.ts'
import { avatarUrls, defaultAvatar, userProfile } from '../../model/user.ts'
import type { Identity, Provider } from '../../platform/signIn.ts'
import { call } from '../../services/network/call.ts'
import { tokenPair } from '../../services/network/tokens.ts'

/** Exchanges the provider's token for one of ours. A tap repeats it, nothing else does. */
export const postAuth = (provider: Provider, { idToken, nonce, name }: Identity) =>
  call('postAuth', {
    method: 'POST',
    path: `auth/${provider}`,
    body: { id_token: idToken, nonce, username: name || undefined },
    read: tokenPair,
    repeat: 'never',
    guest: true,
  })

export const acceptTerms = () =>
  call('acceptTerms', {
    method: 'POST',
    path: 'users/me/accept-terms',
    read: userProfile,
    empty: undefined,
  })

/**
 * Sends the name as it is given. The rule about Latin letters is not applied here.
 */
export const patchUserInfoUsername = (username: string) =>
  call('patchUserInfoUsername', { method: 'PATCH', path: 'users/me', body: { username } })

/**
 * The region has a path of its own and is not part of the preferences. Like the sign-in, it is
 * never repeated by itself.
 */
export const putRegion = (isRussian: boolean) =>
  call('putRegion', {
    method: 'PUT',
    path: 'users/me/region',
    body: { is_region_ru: isRussian },
    repeat: 'never',
  })

export const deleteUser = () => call('deleteUser', { method: 'DELETE', path: 'users/me' })

/** A message to support from somebody who isn't signed in. */
export const postGuestFeedback = (contact: string, text: string) =>
  call('postGuestFeedback', {
    method: 'POST',
    path: 'app/guest_feedback',
    body: { text, contact: contact || undefined },
    guest: true,
  })

export const getDefaultAvatars = () =>
  call('getDefaultAvatars', {
    path: 'users/default-avatars',
    read: record({ items: list(defaultAvatar) }),
  })

export const putDefaultAvatar = (id: string) =>
  call('putDefaultAvatar', {
    method: 'PUT',
    path: 'users/me/avatar/default',
    body: { id },
    read: avatarUrls,
    empty: {},
  })

/**
 * The only body here that holds a Blob, and the only request with its own timeout.
 */
export const patchUserAvatar = (photo: Blob) =>
  call('patchUserAvatar', {
    method: 'PATCH',
    path: 'users/me/photo',
    body: { photo },
    read: avatarUrls,
    timeout: 35_000,
  })
