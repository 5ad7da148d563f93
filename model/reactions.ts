import { int, parseBool, record, type RecordOf } from './record.ts'

/** What liking a plant or a post, or taking the like back, has led to. */
export const likeState = record({ likes_count: int, is_liked: parseBool })
export interface LikeState extends RecordOf<typeof likeState> {}

/** The same for saving a post. */
export const bookmarkState = record({ bookmarks_count: int, is_bookmarked: parseBool })
export interface BookmarkState extends RecordOf<typeof bookmarkState> {}
