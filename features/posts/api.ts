import {
  comment,
  commentsCount,
  commentsPage,
  type Comment,
  type CommentsCount,
} from '../../model/comment.ts'
import { call, type ApiResult } from '../../services/network/call.ts'

/** What is talked about. */
export type Subject = { plantId: number } | { postId: number }

const pathOf = (subject: Subject) =>
  'postId' in subject ? `posts/${subject.postId}/comments` : `plants/${subject.plantId}/comments`

/** Those that begin a thread, newest first; with a parent the replies in it, oldest first. */
export const getComments = (subject: Subject, page: number, parentId?: number) =>
  call('getComments', { path: pathOf(subject), query: { page, parent_id: parentId }, read: commentsPage })

export const createComment = (
  subject: Subject,
  { text_content, parent_id }: Comment,
): Promise<ApiResult<Comment>> =>
  call('createComment', {
    method: 'POST',
    path: pathOf(subject),
    body: { text_content, parent_id },
    read: comment,
  })

/** Tells how many are left, if the backend does. */
export async function deleteComment(subject: Subject, id: number): Promise<ApiResult<CommentsCount>> {
  const result = await call('deleteComment', {
    method: 'DELETE',
    path: 'postId' in subject ? `posts/comments/${id}` : `comments/${id}`,
    read: commentsCount,
    empty: {},
  })
  // Gone already, by another device or a call whose answer was lost.
  return result.status === 'notFound' ? { status: 'success', data: {}, code: 404 } : result
}
