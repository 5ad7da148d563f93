import { nowUnixSeconds } from '../../model/dates.ts'
import { acceptTerms, changeUser } from '../api/users.ts'
import { transaction } from '../database.ts'
import { findUser } from '../people.ts'
import { accountOf } from '../signIn/accounts.ts'

const day = 86_400

/** Who lives in the demo community. The first one is the one to sign in as. */
const people = [
  {
    name: 'Mira Fernwood',
    joined: 400,
    about: 'Ferns on every shelf. Always up for a swap.',
    bg_color: '96C1A8',
  },
  { name: 'Jonas Lindqvist', joined: 310, about: 'Variegated things and their moods.', bg_color: 'E8D181' },
  { name: 'Aiko Tanabe', joined: 120, about: 'Small flat, big monstera.', bg_color: '92D7FF' },
]

/** Brings a community to life through the functions that the calls use. All of it is there, or nothing. */
export async function fillDemo(): Promise<void> {
  const now = nowUnixSeconds()
  transaction(() => {
    for (const { name, joined, about, bg_color } of people) {
      const subject = name.toLowerCase().replace(' ', '.')
      const since = now - joined * day
      const id = accountOf('google', { subject, name, email: `${subject}@example.org` }, null, since)
      const preferences = { profile: { about, bg_color }, app: { currency: 'EUR' } }
      acceptTerms(id, since)
      changeUser(findUser(id)!, { is_public: true, preferences }, since)
    }
  })
}
