import { startOfDay } from '../../model/calendar.ts'
import type { LeaderboardEntry, LeaderboardPage } from '../../model/people.ts'
import { reads, routes, type Asked } from '../calls.ts'
import { all } from '../database.ts'
import { entriesPerPage, pageOf } from '../page.ts'
import { avatarUrls } from '../pictures.ts'

const period_days = 30

routes.get('/leaderboard', reads(rankByFollowers))

/** Who won the most followers, of those that are still there. Today is the last day of the period. */
function rankByFollowers({ user, page, now }: Asked<''>): LeaderboardPage {
  const today = startOfDay(now)
  const ranking = all<Standing>(
    `WITH won AS (
       SELECT user_id, count(*) AS followers_period, count(*) FILTER (WHERE created_at >= :today) AS followers_today
       FROM follows
       WHERE created_at >= :since AND follower_id NOT IN (SELECT id FROM users WHERE ban IS NOT NULL)
       GROUP BY user_id)
     SELECT id AS pri_user_id, username, is_shop, avatar, followers_period, followers_today
     FROM won JOIN visible_users ON id = user_id
     ORDER BY followers_period DESC, followers_today DESC, id`,
    { today, since: today - (period_days - 1) * 86_400 },
  )
  const found = pageOf(page, ranking)
  const rank = ranking.findIndex(({ pri_user_id }) => pri_user_id === user.id) + 1
  const own = ranking[rank - 1]
  return {
    ...found,
    items: found.items.map(({ avatar, ...entry }, index) => ({
      rank: (page - 1) * entriesPerPage + index + 1,
      ...entry,
      ...avatarUrls(avatar),
    })),
    my_status: {
      is_public: user.is_public && user.ban === null,
      has_followers: own !== undefined,
      my_rank: own && rank,
      my_followers_period: own?.followers_period ?? 0,
      my_followers_today: own?.followers_today ?? 0,
    },
    period_days,
  }
}

type Standing = Omit<LeaderboardEntry, 'rank'> & { avatar: string | null }
