import { when } from 'mobx'
import { observer } from 'mobx-react-lite'
import { Activity, useState } from 'react'
import { BannedAccountScreen } from '../features/account/signIn/BannedAccountScreen.tsx'
import { todayTasks } from '../features/care/careTasks.ts'
import { NotebookProfileScreen } from '../features/profile/home/NotebookProfileScreen.tsx'
import { currentUser } from '../services/currentUser.ts'
import { tokens } from '../services/network/tokens.ts'
import { shell } from '../services/shell.ts'
import { stayThere } from '../ui/navigation/stayThere.ts'
import { useOpened } from '../ui/useOpened.ts'
import { TabBar } from './TabBar.tsx'
import { TabPage, TabPageView } from './TabPage.tsx'
import { tabs } from './tabs.ts'

/** Each user begins on the home page, with nothing of the one before. */
export function openShell() {
  shell.reset()
  return <Shell />
}

/** The five pages, kept alive side by side, and the bar that chooses among them. */
const Shell = observer(function Shell() {
  const [pages] = useState(() => tabs.map(tab => new TabPage(tab)))
  useOpened(() => void loadOthers(pages.slice(1)))
  return (
    <div className="absolute inset-0">
      <TabBar />
      {pages.map(page => (
        <Activity key={page.tab.name} mode={page.tab.name === shell.currentTab ? 'visible' : 'hidden'}>
          <main ref={stayThere} className="absolute inset-0 isolate overflow-hidden">
            {page.tab.name === 'home' ? <Home /> : <TabPageView page={page} view={page.view} />}
          </main>
        </Activity>
      ))}
    </div>
  )
})

/** Whoever is blocked sees nothing else, also while he leaves and is nobody any more. */
const Home = observer(function Home() {
  const { id, profile } = currentUser
  const isBanned = profile.is_ban === true
  const [isBlocked, setBlocked] = useState(isBanned)
  if (id !== undefined && isBlocked !== isBanned) setBlocked(isBanned)
  return isBlocked ? <BannedAccountScreen /> : <NotebookProfileScreen />
})

/** They need no connection to work, so they are here before it is gone. The table of routes would come with the shell. */
const offlinePages = [
  () => import('../features/analysis/FertilizerCalculatorScreen.tsx'),
  () => import('../features/analysis/SubstrateCalculatorScreen.tsx'),
]

/** The other pages come once the home page has what it asked for, or knows that it won't get it. */
async function loadOthers(pages: TabPage[]) {
  const { logouts } = tokens
  await currentUser.refresh()
  await when(() => !todayTasks.isLoading)
  await new Promise(resolve => setTimeout(resolve, 250))
  // He may have left meanwhile.
  if (tokens.logouts === logouts) for (const page of pages) void page.load()
  for (const load of offlinePages) load().catch(() => {})
}
