import { observer } from 'mobx-react-lite'
import { useDeferredValue, useEffect, useRef } from 'react'
import Leaf from '~icons/material-symbols/spa-rounded'
import { onReturn } from '../../../platform/app.ts'
import { currentUser } from '../../../services/currentUser.ts'
import { shell } from '../../../services/shell.ts'
import { MenuRowView } from '../../../ui/fields/MenuRowView.tsx'
import { open } from '../../../ui/navigation/navigation.ts'
import { TodayCareSummary } from '../../care/TodayCareSummary.tsx'
import { LatestNotification } from '../../notifications/LatestNotification.tsx'
import { notifications } from '../../notifications/notifications.ts'
import { FeaturesGrid } from './FeaturesGrid.tsx'
import { NotebookHeader } from './NotebookHeader.tsx'
import { ProfileStatisticsPanel } from './ProfileStatisticsPanel.tsx'
import { QuickAddCards } from './QuickAddCards.tsx'
import { ShareBanner } from './ShareBanner.tsx'
import { useLater, useSeen } from './useLater.ts'

/** The home page: what is due, the own collection in numbers, every tool, and what is new with others. */
export const NotebookProfileScreen = observer(function NotebookProfileScreen() {
  const page = useRef<HTMLDivElement>(null)
  useEffect(() => shell.attachList(page.current!), [])
  useRefresh()
  // The first picture is who he is, and the tabs. The next one has what fits on the screen, and then comes the rest.
  const isSeen = useSeen()
  const isWhole = useDeferredValue(isSeen, false)
  const News = useLater(loadNews, isWhole)
  return (
    <div ref={page} className="h-full overflow-y-auto pb-120">
      <div
        style={{ backgroundColor: tintAt(new Date().getHours()) }}
        className="flex flex-col gap-15 bg-[linear-gradient(to_bottom_left,transparent,var(--color-pak_GrayLight01Color)_40%)] pt-[calc(var(--inset-top)+16px)] pb-15 transition-[background-color] duration-2000"
      >
        <NotebookHeader />
        {isSeen && (
          <>
            <QuickAddCards />
            <ShareBanner />
            <Due />
          </>
        )}
        {isWhole && (
          <>
            <ProfileStatisticsPanel />
            <FeaturesGrid />
          </>
        )}
      </div>
      {News && <News />}
    </div>
  )
})

/** What others did last, and today's care, or the way to a first plant. */
const Due = observer(function Due() {
  const { profile, preferences } = currentUser
  const isNew = profile.cnt_all_plants === 0
  const hasCare = !isNew && preferences.app?.show_services_block
  const hasNews = notifications.latest !== undefined
  return (
    <>
      {isNew && (
        <section className="px-side">
          <div className="card">
            <MenuRowView
              title="add_first_plant_title"
              subtitle="add_first_plant_description"
              icon={Leaf}
              iconClassName="bg-pak_GreenLight04Color"
              hasArrow
              onPress={() => void open('/plantForm')}
            />
          </div>
        </section>
      )}
      {(hasNews || hasCare) && (
        <section className="px-side">
          <div className="flex flex-col gap-14 p-15 card">
            <LatestNotification />
            {hasCare && <TodayCareSummary />}
          </div>
        </section>
      )}
    </>
  )
})

/** The user's numbers follow what he did elsewhere. At the start the shell asks for them. */
function useRefresh() {
  const isNew = useRef(true)
  useEffect(() => {
    const refresh = () => void currentUser.refresh()
    if (!isNew.current) refresh()
    isNew.current = false
    void notifications.list.refresh()
    return onReturn(refresh)
  }, [])
}

const loadNews = async () => (await import('./NotebookNews.tsx')).NotebookNews

/** Morning, day, evening and night have a colour each. */
function tintAt(hour: number): string {
  if (hour < 6 || hour > 20) return 'light-dark(#ebebf2, #181824)'
  if (hour < 12) return 'light-dark(#fff5d1, #3a3420)'
  return hour < 18 ? 'light-dark(#e8f6f8, #1e2b2b)' : 'light-dark(#ffe8d9, #422818)'
}
