import type { LeaderboardEntry, LeaderboardPage } from '../../model/people.ts'
import { reads, routes, type Asked } from '../calls.ts'
import { all } from '../database.ts'
import { startOfDay } from '../days.ts'
import { pageOf } from '../page.ts'
import { avatarUrls } from '../pictures.ts'

const period_days = 30

routes.get('/leaderboard', reads(rankByFollowers))

/** Who won the most followers, of those that are still there. Today is the last day of the period. */
function rankByFollowers({ user, page, now }: Asked<''>): LeaderboardPage {
  const today = startOfDay(now)
  const ranking = all<LeaderboardEntry & { avatar: string | null }>(
    `SELECT visible_users.id AS pri_user_id, username, is_shop, avatar,
       count(*) AS followers_period, sum(visible_follows.created_at >= :today) AS followers_today
     FROM visible_follows JOIN visible_users ON visible_users.id = user_id
     WHERE visible_follows.created_at >= :since
     GROUP BY user_id ORDER BY followers_period DESC, followers_today DESC, user_id`,
    { today, since: today - (period_days - 1) * 86_400 },
  ).map(({ avatar, ...entry }, index) => ({ rank: index + 1, ...entry, ...avatarUrls(avatar) }))
  const own = ranking.find(({ pri_user_id }) => pri_user_id === user.id)
  return {
    ...pageOf(page, ranking),
    my_status: {
      is_public: user.is_public && user.ban === null,
      has_followers: own !== undefined,
      my_rank: own?.rank,
      my_followers_period: own?.followers_period ?? 0,
      my_followers_today: own?.followers_today ?? 0,
    },
    period_days,
  }
}
