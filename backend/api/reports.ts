import { reportReasons, reportTargetTypes } from '../../model/report.ts'
import { notFound } from '../../model/refusals.ts'
import { Refusal } from '../answers.ts'
import { routes, writes } from '../calls.ts'
import { insert, one } from '../database.ts'
import { complete, count, name, oneOf, text } from '../input.ts'

const tables = {
  plant: 'plants',
  user: 'users',
  comment: 'comments',
  market_ad: 'ads',
  post: 'posts',
  post_comment: 'comments',
}

/** Complaints, which the operator reads in the database. */
routes.post(
  '/reports',
  writes(({ user, body, now }) => {
    const report = complete(body, {
      target_type: oneOf(...reportTargetTypes),
      target_id: count(1),
      reason: (value: unknown) => (value == null ? null : oneOf(...reportReasons)(value)),
      text: text(4000),
      source: name(1, 50),
    })
    if (!one(`SELECT 1 FROM ${tables[report.target_type]} WHERE id = ?`, report.target_id)) {
      throw new Refusal(404, notFound)
    }
    insert('reports', { ...report, user_id: user.id, created_at: now })
  }),
)
