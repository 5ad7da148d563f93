import { notFound, tooManyRequests } from '../../model/refusals.ts'
import { Refusal } from '../answers.ts'
import { messageIn, ownRules, sharedSettings } from '../appSettings.ts'
import { guestReads, guestWrites, routes, writes } from '../calls.ts'
import { insert } from '../database.ts'
import { complete, text, words } from '../input.ts'
import { isWithinLimit } from '../limit.ts'

routes.get(
  '/app/settings',
  guestReads(() => sharedSettings),
)

routes.get(
  '/app/notification',
  guestReads(({ query }) => found(messageIn('notification', query.lang))),
)

routes.get(
  '/app/plug_version',
  guestReads(({ query }) => found(messageIn('plug_version', query.lang))),
)

routes.get(
  '/app/update_banner',
  guestReads(() => found(sharedSettings.update_banner ? {} : undefined)),
)

/** Messages to the operator, who reads them in the database. */
routes.post(
  '/app/send_msg',
  writes(({ user, body, now }) => {
    insert('messages', { ...complete(body, { text: words(1, 4000) }), user_id: user.id, created_at: now })
  }),
)

routes.post(
  '/app/guest_feedback',
  guestWrites(({ body, address, now }) => {
    if (ownRules.guest_feedback === false) throw new Refusal(404, notFound)
    const feedback = complete(body, { text: words(10, 2000), contact: text(100) })
    if (!isWithinLimit(`feedback ${address}`, 5, 3600)) throw new Refusal(429, tooManyRequests)
    insert('messages', { ...feedback, created_at: now })
  }),
)

function found(answer: object | undefined): object {
  if (answer) return answer
  throw new Refusal(404, notFound)
}
