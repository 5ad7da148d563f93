import { page } from './page.ts'
import { flag, int, list, orElse, record, text, type RecordOf } from './record.ts'
import { userProfile } from './user.ts'

export const usersPage = page(userProfile)

export const leaderboardEntry = record({
  rank: int,
  pri_user_id: int,
  username: text,
  avatar_url: text,
  avatar_url_small: text,
  is_shop: flag,
  followers_period: int,
  followers_today: int,
})
export interface LeaderboardEntry extends RecordOf<typeof leaderboardEntry> {}

/** Where the signed-in user stands. */
const leaderboardMyStatus = record({
  is_public: flag,
  /** Whether he won any within the period. */
  has_followers: flag,
  my_rank: int,
  my_followers_period: int,
  my_followers_today: int,
})
export interface LeaderboardMyStatus extends RecordOf<typeof leaderboardMyStatus> {}

/** Who won the most followers in the last days. */
export const leaderboardPage = record({
  items: orElse(list(leaderboardEntry), []),
  my_status: leaderboardMyStatus,
  total_pages: int,
  current_page: int,
  total_count: int,
  period_days: int,
})
export interface LeaderboardPage extends RecordOf<typeof leaderboardPage> {}
