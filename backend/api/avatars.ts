import { notFound } from '../../model/refusals.ts'
import type { AvatarUrls } from '../../model/user.ts'
import { Refusal } from '../answers.ts'
import { reads, routes, writes } from '../calls.ts'
import { update } from '../database.ts'
import { defaultAvatars } from '../defaultAvatars.ts'
import type { User } from '../people.ts'
import { avatarUrls } from '../pictures.ts'

routes.get(
  '/users/default-avatars',
  reads(() => ({ items: defaultAvatars.map(id => ({ id, ...avatarUrls(id) })) })),
)

routes.put(
  '/users/me/avatar/default',
  writes(({ user, body }) => chooseAvatar(user, body.id)),
)

export function chooseAvatar(user: User, id: unknown): AvatarUrls {
  const avatar = defaultAvatars.find(avatar => avatar === id)
  if (!avatar) throw new Refusal(404, notFound)
  update('users', user.id, { avatar })
  return avatarUrls(avatar)
}
