import { chooseAvatar } from '../api/avatars.ts'
import { follow } from '../api/follows.ts'
import { acceptTerms, changeUser } from '../api/users.ts'
import { update } from '../database.ts'
import { defaultAvatars } from '../defaultAvatars.ts'
import { findUser } from '../people.ts'
import { storePicture } from '../pictures.ts'
import { accountOf } from '../signIn/accounts.ts'
import { blocked, featured, followers, hidden, people, shops, type Name } from './community/people.ts'
import type { Story } from './story.ts'

const names = Object.keys(people) as Name[]

/** Signs everybody in for the first time. */
export function moveIn(story: Story): void {
  for (const name of names) {
    const { username, joined, avatar, colour, about, timezone, currency, contacts = {} } = people[name]
    const subject = username.toLowerCase().replaceAll(/\W+/g, '.')
    const since = story.timeOf(joined)
    const identity = { subject, name: username, email: `${subject}@example.org` }
    const id = accountOf('google', identity, null, since)
    const preferences = { profile: { about, bg_color: colour }, app: { currency, timezone }, contacts }
    acceptTerms(id, since)
    changeUser(findUser(id)!, { is_public: name !== hidden, preferences }, since)
    if (typeof avatar === 'number') chooseAvatar(findUser(id)!, defaultAvatars[avatar - 1])
    story.keep(name, id)
  }
}

export function tellAvatars(story: Story): void {
  for (const name of names) {
    const { avatar, joined } = people[name]
    if (typeof avatar !== 'object') continue
    story.tell(
      name,
      joined,
      (user, _, picture) => update('users', user.id, { avatar: storePicture(picture) }),
      avatar,
    )
  }
}

export function tellFollows(story: Story): void {
  for (const [followed, fans] of Object.entries(followers)) {
    for (const [fan, ago] of Object.entries(fans)) {
      story.tell(fan as Name, ago, (user, now) => void follow(user, story.find(followed), now))
    }
  }
}

/** What the operator does. */
export function judge(story: Story): void {
  for (const shop of shops) {
    update('users', story.find(shop), { is_shop: true, is_featured: shop === featured })
  }
  update('users', story.find(blocked), { ban: 'blocked', is_public: false })
}
