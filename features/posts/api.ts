import {
  comment,
  commentsCount,
  commentsPage,
  type Comment,
  type CommentsCount,
} from '../../model/comment.ts'
import { communityPost, postImage, type CommunityPost, type PostImage } from '../../model/post.ts'
import { attachedPlantRefused, postLimitCode, profilePrivate } from '../../model/refusals.ts'
import { isObject } from '../../model/record.ts'
import type { UnfinishedPost } from '../../services/drafts.ts'
import { call, type ApiResult } from '../../services/network/call.ts'
import { posts } from '../../services/posts.ts'
import { uploadPhoto } from '../../services/uploads.ts'

/** Whoever writes a post has a button to try again, so the call doesn't repeat itself. */
export const createPost = (
  { text, post_type, attached_plants, attached_market_ad }: UnfinishedPost,
  key: string,
): Promise<ApiResult<CommunityPost>> =>
  call('createPost', {
    method: 'POST',
    path: 'posts',
    body: {
      text_content: text.trim(),
      post_type,
      attached_plant_ids: attached_plants.map(plant => plant.plant_id),
      attached_market_ad_id: attached_market_ad?.ad_id,
    },
    read: communityPost,
    statuses: (code, detail) =>
      isObject(detail) && detail.code === postLimitCode
        ? 'postLimitReached'
        : detail === profilePrivate
          ? 'profileMustBePublic'
          : detail === attachedPlantRefused
            ? 'plantUnavailable'
            : // The form sees to all else that can be wrong.
              code === 422 && attached_market_ad
              ? 'adUnavailable'
              : undefined,
    repeat: 'never',
    key,
  })

export const patchPost = (id: number, text: string): Promise<ApiResult<CommunityPost>> =>
  call('patchPost', {
    method: 'PATCH',
    path: `posts/${id}`,
    body: { text_content: text.trim() },
    read: communityPost,
    repeat: 'never',
  })

export const uploadPostImage = (id: number, photo: Blob): Promise<ApiResult<PostImage>> =>
  uploadPhoto('uploadPostImage', photo, { path: `posts/${id}/images`, read: postImage })

/** In the place of one that is published, of which nothing is left. */
export async function replacePostImage(
  id: number,
  imageId: number,
  photo: Blob,
): Promise<ApiResult<PostImage>> {
  const result = await uploadPhoto('replacePostImage', photo, {
    method: 'PUT',
    path: `posts/${id}/images/${imageId}`,
    read: postImage,
  })
  const { images = [] } = posts.get(id) ?? {}
  if (result.status === 'success')
    posts.change(id, { images: images.map(image => (image.image_id === imageId ? result.data : image)) })
  return result
}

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
