/*
 * Holds the ranking shared by the screen and its parts. The list asks for its pages through this
 * object, which takes the user's standing and the period out of each successful answer before
 * handing it on.
 */
import { makeAutoObservable, observableRef, runInAction } from 'mobx'
import type { LeaderboardEntry, LeaderboardMyStatus } from '../../../model/people.ts'
import { PagedList } from '../../../services/PagedList.ts'
import { onSignOut } from '../../../services/session.ts'
import { getLeaderboard } from '../api.ts'

/** Who won the most followers in the last days, and how the user stands among them. */
class Leaderboard {
  readonly list: PagedList<LeaderboardEntry>
  standing: LeaderboardMyStatus | undefined = undefined
  periodDays = 30

  constructor() {
    this.list = new PagedList(
      page => this.ask(page),
      entry => entry.pri_user_id,
    )
    // The standing is replaced as a whole, so just the reference is watched.
    makeAutoObservable(this, { list: false, standing: observableRef })
  }

  /** The first, the second and the third. */
  get winners(): (LeaderboardEntry | undefined)[] {
    // The first three items may come in any order: ranks 3, 1, 2 give 1, 2, 3. A place nobody
    // holds gives undefined.
    const first = this.list.items.slice(0, 3)
    return [1, 2, 3].map(place => first.find(({ rank }) => rank === place))
  }

  clear(): void {
    this.list.clear()
    this.standing = undefined
  }

  private async ask(page: number) {
    const result = await getLeaderboard(page)
    if (result.status === 'success') {
      // After an await the action is over; this makes both changes one step for observers.
      runInAction(() => {
        this.standing = result.data.my_status
        this.periodDays = result.data.period_days ?? this.periodDays
      })
    }
    return result
  }
}

export const leaderboard = new Leaderboard()

onSignOut(() => leaderboard.clear())
