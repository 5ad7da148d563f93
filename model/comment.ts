import { page } from './page.ts'
import {
  int,
  isObject,
  objectOrNothing,
  orElse,
  parseBool,
  record,
  text,
  type Reader,
  type RecordOf,
} from './record.ts'
import { userProfile } from './user.ts'

/** A comment on a plant or a post. Threads have one level: the parent of a reply is never a reply itself. */
export const comment = record({
  comment_id: int,
  text_content: text,
  created_at_unix: int,
  author: objectOrNothing(userProfile),
  is_mine: parseBool,
  can_delete: parseBool,
  /** Whether the writer owns the plant that is talked about. */
  is_plant_owner: parseBool,
  parent_id: int,
  replies_count: orElse(int, 0),
})
export interface Comment extends RecordOf<typeof comment> {}

/** One comment that can't be read doesn't hide the others. */
const readableComment: Reader<Comment | undefined> = value => {
  if (!isObject(value)) return undefined
  try {
    return comment(value)
  } catch (error) {
    console.log(`🔴 CommentsListModel: skip broken comment item: ${error}`)
    return undefined
  }
}

export const commentsPage = page(readableComment)

/** How many comments a plant or a post has left after one was deleted. */
export const commentsCount = record({ comments_count: int })
export interface CommentsCount extends RecordOf<typeof commentsCount> {}
