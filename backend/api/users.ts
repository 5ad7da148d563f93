import { userBanned } from '../../model/refusals.ts'
import { Refusal } from '../answers.ts'
import { reads, routes, uploads, writes } from '../calls.ts'
import { afterwards, emptyJournal, run, update } from '../database.ts'
import { flag, given, name } from '../input.ts'
import { findUser, me, type User } from '../people.ts'
import { avatarUrls, storePicture } from '../pictures.ts'
import { preferenceChanges } from '../preferences.ts'

routes.get(
  '/users/me',
  reads(({ user, now }) => me(user, now)),
)

routes.patch(
  '/users/me',
  writes(({ user, body, now }) => {
    changeUser(user, body, now)
    return me(findUser(user.id)!, now)
  }),
)

routes.put(
  '/users/me/region',
  writes(({ user, body }) => changePreferences(user.id, { region: given(body, { is_region_ru: flag }) })),
)

routes.post(
  '/users/me/accept-terms',
  writes(({ user, now }) => {
    acceptTerms(user.id, now)
    return me(findUser(user.id)!, now)
  }),
)

routes.patch(
  '/users/me/photo',
  uploads(
    () => {},
    ({ user, picture }) => {
      const avatar = storePicture(picture)
      update('users', user.id, { avatar })
      return avatarUrls(avatar)
    },
  ),
)

// Everything that hangs on the account goes with it.
routes.delete(
  '/users/me',
  writes(({ user }) => {
    run('DELETE FROM users WHERE id = ?', user.id)
    afterwards(emptyJournal)
  }),
)

/** Changes name, settings and whether the profile is public, as far as the body holds them. */
export function changeUser(user: User, body: Record<string, unknown>, now: number): void {
  const { preferences, ...changes } = given(body, {
    username: name(2, 50),
    is_public: flag,
    preferences: preferenceChanges,
  })
  if (changes.is_public && user.ban) throw new Refusal(403, userBanned)
  update('users', user.id, changes)
  if (preferences) changePreferences(user.id, preferences)
  if (changes.is_public && !user.preferences.consent.profile_made_public_at) {
    changePreferences(user.id, { consent: { profile_made_public_at: now } })
  }
}

export const acceptTerms = (userId: number, now: number) =>
  changePreferences(userId, { consent: { terms_accepted_at: now } })

function changePreferences(userId: number, changes: object) {
  run(
    'UPDATE users SET preferences = json_patch(preferences, ?) WHERE id = ?',
    JSON.stringify(changes),
    userId,
  )
}
