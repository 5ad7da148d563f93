import { reads, routes, writes } from '../calls.ts'
import { addComment, commentRecords, commentsPage, deleteComment, findSubject } from '../comments.ts'
import { int } from '../input.ts'

for (const kind of ['plant', 'post'] as const) {
  routes.get(
    `/${kind}s/:id/comments`,
    reads(({ user, params, query, page }) =>
      commentsPage(findSubject(user, kind, params.id), user, page, int()(query.parent_id)),
    ),
  )
  routes.post(
    `/${kind}s/:id/comments`,
    writes(({ user, params, body, now }) => {
      const subject = findSubject(user, kind, params.id)
      return commentRecords([addComment(user, subject, body, now)], subject, user)[0]!
    }),
  )
}

for (const path of ['/comments/:id', '/posts/comments/:id'] as const) {
  routes.delete(
    path,
    writes(({ user, params }) => ({ comments_count: deleteComment(user, params.id) })),
  )
}
