import type { Comment } from '../model/comment.ts'
import type { Page } from '../model/page.ts'
import { notFound, userBanned } from '../model/refusals.ts'
import { Refusal } from './answers.ts'
import { all, insert, one, run, value } from './database.ts'
import { check, complete, int, words } from './input.ts'
import { notify } from './notifications.ts'
import { page } from './page.ts'
import { people, type User } from './people.ts'
import { findVisiblePlant } from './plants.ts'
import { findVisiblePost } from './posts.ts'

/** What is talked about. Its owner may delete every comment. */
export interface Subject {
  kind: 'plant' | 'post'
  id: number
  user_id: number
}

/** Only what a user may see can he talk about. */
export const findSubject = (user: User, kind: Subject['kind'], id: number): Subject => ({
  kind,
  ...(kind === 'plant' ? findVisiblePlant : findVisiblePost)(user, id),
})

/** One page of the comments that begin a thread, newest first, or of the replies in one, oldest first. */
export function commentsPage(
  subject: Subject,
  viewer: User,
  asked: number,
  parent: number | null,
): Page<Comment> {
  const direction = parent === null ? 'DESC' : 'ASC'
  const found = page<{ id: number }, number>(
    asked,
    `SELECT id FROM visible_comments WHERE ${subject.kind}_id = :subject AND parent_id IS :parent
     ORDER BY created_at ${direction}, id ${direction}`,
    [{ subject: subject.id, parent }],
    row => row.id,
  )
  return { ...found, items: commentRecords(found.items, subject, viewer) }
}

/** Adds a comment and gives its id. */
export function addComment(user: User, subject: Subject, body: Record<string, unknown>, now: number): number {
  if (user.ban) throw new Refusal(403, userBanned)
  const { text_content, parent_id } = complete(body, { text_content: words(1, 500), parent_id: int() })
  const answered = parent_id === null ? undefined : findAnswered(subject, parent_id)
  const { kind, id: subjectId, user_id: owner } = subject
  const comment = insert('comments', {
    [`${kind}_id`]: subjectId,
    // Threads have one level.
    parent_id: answered && (answered.parent_id ?? answered.id),
    user_id: user.id,
    text_content,
    created_at: now,
  })
  const cause = { from: user.id, [kind]: subjectId, comment }
  if (answered)
    notify({ ...cause, to: answered.user_id, event: kind === 'plant' ? 'reply' : 'post_reply' }, now)
  // Whoever hears of the answer needn't hear of the comment, too.
  if (owner !== answered?.user_id) {
    notify({ ...cause, to: owner, event: kind === 'plant' ? 'comment' : 'post_comment' }, now)
  }
  return comment
}

/** Deletes a comment with its replies and tells how many are left where it stood. */
export function deleteComment(user: User, id: number): number {
  const comment = one<{ plant_id: number | null; post_id: number | null }>(
    `SELECT comments.plant_id, comments.post_id FROM comments
     LEFT JOIN plants ON plants.id = comments.plant_id LEFT JOIN posts ON posts.id = comments.post_id
     WHERE comments.id = :id AND :user IN (comments.user_id, plants.user_id, posts.user_id)`,
    { id, user: user.id },
  )
  if (!comment) throw new Refusal(404, notFound)
  run('DELETE FROM comments WHERE id = ?', id)
  return value('SELECT count(*) FROM visible_comments WHERE plant_id = :plant_id OR post_id = :post_id', {
    ...comment,
  })
}

/** Comments on one subject as the app gets them, in the order of the ids. */
export function commentRecords(ids: number[], subject: Subject, viewer: User): Comment[] {
  const rows = all<Comment & { user_id: number }>(
    `SELECT comments.id AS comment_id, text_content, created_at AS created_at_unix, parent_id, user_id,
       (SELECT count(*) FROM visible_comments AS replies WHERE replies.parent_id = comments.id) AS replies_count
     FROM json_each(:ids) AS listed JOIN comments ON comments.id = listed.value ORDER BY listed.key`,
    { ids: JSON.stringify(ids) },
  )
  const authors = people(
    rows.map(row => row.user_id),
    viewer.id,
  )
  return rows.map(({ user_id, ...comment }, index) => ({
    ...comment,
    author: authors[index],
    is_mine: user_id === viewer.id,
    can_delete: user_id === viewer.id || subject.user_id === viewer.id,
    ...(subject.kind === 'plant' && { is_plant_owner: user_id === subject.user_id }),
  }))
}

/** The comment that is answered. Not a 404 when it is gone: plant or post are still there. */
function findAnswered(subject: Subject, id: number) {
  const comment = one<{ id: number; parent_id: number | null; user_id: number }>(
    `SELECT id, parent_id, user_id FROM visible_comments WHERE id = ? AND ${subject.kind}_id = ?`,
    id,
    subject.id,
  )
  return check(comment, comment !== undefined, 'a comment that is still there')!
}
