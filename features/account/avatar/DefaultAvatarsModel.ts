import { makeAutoObservable } from 'mobx'
import type { DefaultAvatar } from '../../../model/user.ts'
import { currentUser } from '../../../services/currentUser.ts'
import { getDefaultAvatars, putDefaultAvatar } from '../api.ts'

/** The ready-made pictures for a profile. */
export class DefaultAvatarsModel {
  avatars: DefaultAvatar[] | undefined
  hasFailed = false
  /** The one that is becoming the profile's. */
  applied: DefaultAvatar | undefined

  constructor() {
    makeAutoObservable(this)
  }

  async start(): Promise<void> {
    this.hasFailed = false
    const result = await getDefaultAvatars()
    if (result.status === 'success') this.avatars = result.data.items?.filter(({ id }) => id)
    this.hasFailed = !this.avatars
  }

  /** Tells whether the profile has the picture now. */
  async apply(avatar: DefaultAvatar): Promise<boolean> {
    if (this.applied) return false
    this.applied = avatar
    const result = await putDefaultAvatar(avatar.id!)
    let isDone = result.status === 'success'
    if (result.status === 'success') {
      const { avatar_url, avatar_url_small } = result.data
      if (avatar_url || avatar_url_small) currentUser.update({ ...currentUser.profile, ...result.data })
      // Accepted without a word about where it is.
      else isDone = await currentUser.refresh()
    }
    this.applied = undefined
    return isDone
  }
}
