import { int, parseBool, record, type RecordOf } from './record.ts'

/** What liking a plant or a post, or taking the like back, has led to. */
export const likeState = record({ likes_count: int, is_liked: parseBool })
export interface LikeState extends RecordOf<typeof likeState> {}

/** The same for saving a post. */
export const bookmarkState = record({ bookmarks_count: int, is_bookmarked: parseBool })
export interface BookmarkState extends RecordOf<typeof bookmarkState> {}

/** Until the backend answers, nothing is counted beyond it. */
const mostReactions = 999_999

/** What changes in a record once the user has turned his like or mark on or off, which counts among those of others. */
export const reacted = <T extends object>(
  record: T | undefined,
  flag: keyof T,
  count: keyof T,
  isOn: boolean,
): Partial<T> => {
  const others = Number(record?.[count] ?? 0) - Number(record?.[flag] ?? false)
  return { [flag]: isOn, [count]: Math.min(Math.max(others, 0) + Number(isOn), mostReactions) } as Partial<T>
}
