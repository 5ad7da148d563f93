/*
 * Shows the ranking as a paged list with the period and the podium as its header, and the user's
 * own standing in a bar over its lower end. All data comes from the shared leaderboard object:
 * opening the page refreshes its list, and the observers here draw anew when the answer changes
 * what they read. The first three are taken out of the rows, since the podium shows them already.
 */
import { observer } from 'mobx-react-lite'
import Question from '~icons/material-symbols/help-outline-rounded'
import type { LeaderboardEntry } from '../../../model/people.ts'
import { currentUser } from '../../../services/currentUser.ts'
import { showCustomAlert } from '../../../ui/alerts/alert.tsx'
import { PagedListView } from '../../../ui/lists/PagedListView.tsx'
import { CustomAppBar } from '../../../ui/page/CustomAppBar.tsx'
import { formatIntegerThousands } from '../../../ui/texts/numbers.ts'
import { plural, textOf } from '../../../ui/texts/texts.ts'
import { useOpened } from '../../../ui/useOpened.ts'
import { DriftingPlants } from './DriftingPlants.tsx'
import { leaderboard } from './leaderboard.ts'
import { LeaderboardPodium } from './LeaderboardPodium.tsx'
import { LeaderboardRow } from './LeaderboardRow.tsx'
import { LeaderboardStandingBar } from './LeaderboardStandingBar.tsx'

/** Who won the most followers in the last days. */
export default observer(function LeaderboardScreen() {
  const { list } = leaderboard
  // What the community's card has loaded stands there at once.
  useOpened(() => void list.refresh())
  // After a failure the header is left out, so that no podium without names stands over it. If the
  // list is merely empty, the podium stays with its three plain cards, and no text is needed for
  // that case.
  return (
    <CustomAppBar title={textOf('leaderboard_screen_title')} trailing={<HelpButton />} className="">
      <div className="absolute inset-0 bg-pak_GrayLight01Color">
        <DriftingPlants />
        <PagedListView
          list={list}
          header={
            list.state !== 'failed' && (
              <>
                <Period days={leaderboard.periodDays} />
                <LeaderboardPodium winners={leaderboard.winners} />
              </>
            )
          }
          empty={null}
          className="pt-[calc(var(--inset-top)+var(--spacing)*106)] pb-[calc(var(--inset-bottom)+var(--spacing)*180)]"
        >
          {row}
        </PagedListView>
        <div className="top-fade" />
        <LeaderboardStandingBar />
      </div>
    </CustomAppBar>
  )
})

/**
 * Defined outside the screen, so the list gets the same function at every render.
 */
const row = (entry: LeaderboardEntry) => <RowUnderPodium entry={entry} />

/**
 * An observer of its own, so a row can appear or vanish when the winners change, without the whole
 * screen being drawn. The comparison is by identity: it works because winners picks its objects
 * out of list.items, and would miss an equal copy.
 */
const RowUnderPodium = observer(function RowUnderPodium({ entry }: { entry: LeaderboardEntry }) {
  return leaderboard.winners.includes(entry) ? null : <LeaderboardRow entry={entry} />
})

/** "Last 30 days", with the number large. */
function Period({ days }: { days: number }) {
  // Splits the translated text at the number: "Last 30 days" becomes "Last " and " days", and the
  // trimmed parts stand on both sides of the large 30. A language may put the number first or
  // last, which leaves one part empty. The text has to contain the number in plain digits.
  const [before, after] = plural(days, 'leaderboard_days', { withCount: true }).split(String(days))
  return (
    <p className="mx-auto mb-10 flex w-fit items-center gap-8 bg-pak_WhiteColor px-14 py-8 font-bold round-15 type-16">
      {before?.trim()}
      <span className="bg-accent px-12 py-4 font-oswald leading-none font-bold text-on-accent round-10 type-24">
        {days}
      </span>
      {after?.trim()}
    </p>
  )
}

/**
 * Rendered anew along with the screen, which reads periodDays for its header, so the label follows
 * the period.
 */
const HelpButton = () => (
  <button
    type="button"
    aria-label={textOf('leaderboard_help_text', { count: leaderboard.periodDays })}
    onClick={showHelp}
    className="-mr-10 grid size-44 place-items-center press"
  >
    <Question className="size-26" />
  </button>
)

/**
 * Reads the numbers when pressed. The total is from the user's own profile, the two gains are from
 * his standing in the ranking.
 */
function showHelp() {
  const { periodDays: count, standing } = leaderboard
  // Before an answer has brought a standing, both gains are shown as +0.
  const { my_followers_period: inPeriod = 0, my_followers_today: today = 0 } = standing ?? {}
  void showCustomAlert(
    `${textOf('leaderboard_help_text', { count })}\n\n${textOf('leaderboard_help_stat_you')}`,
    {
      buttons: ['good_alert_button'],
      icon: <Question />,
      dismissible: true,
      details: {
        [textOf('leaderboard_help_stat_total')]: formatIntegerThousands(
          currentUser.profile.cnt_followers ?? 0,
        ),
        [textOf('leaderboard_help_stat_period', { count })]: `+${inPeriod}`,
        [textOf('leaderboard_help_stat_today')]: `+${today}`,
      },
    },
  )
}
