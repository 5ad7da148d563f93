import { observer } from 'mobx-react-lite'
import { Activity, useEffect, useRef, useState, type ComponentType } from 'react'
import { BannedAccountScreen } from '../features/account/signIn/BannedAccountScreen.tsx'
import { currentUser } from '../services/currentUser.ts'
import { shell } from '../services/shell.ts'
import { RetryPlaceholder } from '../ui/page/placeholders.tsx'
import { textOf, type TextKey } from '../ui/texts/texts.ts'
import { HomePage } from './HomePage.tsx'
import { TabBar, tabNames } from './TabBar.tsx'

/** Each user begins on the home page, with nothing of the one before. */
export function openShell() {
  shell.reset()
  return <Shell />
}

/** The five pages, kept alive side by side, and the bar that chooses among them. */
const Shell = observer(function Shell() {
  const isNew = useRef(true)
  useEffect(() => {
    // Effects run again whenever a page that covered the shell closes.
    if (!isNew.current) return
    isNew.current = false
    // The next page is there by the time that its tab is tapped.
    void currentUser.refresh().then(() => loadCollection().catch(() => {}))
  }, [])
  return (
    <div className="absolute inset-0">
      {tabNames.map((name, tab) => (
        <Activity key={name} mode={tab === shell.currentTab ? 'visible' : 'hidden'}>
          <main className="absolute inset-0 overflow-hidden">{pageOf(tab)}</main>
        </Activity>
      ))}
      <TabBar />
    </div>
  )
})

function pageOf(tab: number) {
  if (tab === 0) return currentUser.profile.is_ban ? <BannedAccountScreen /> : <HomePage />
  return tab === 1 ? <CollectionPage /> : <TabPage name={tabNames[tab]!} />
}

const loadCollection = async () =>
  (await import('../features/collection/PlantCollectionScreen.tsx')).PlantCollectionScreen

/** Not part of what the first page waits for. */
function CollectionPage() {
  const [loaded, setLoaded] = useState<{ Page?: ComponentType }>()
  const load = () =>
    loadCollection().then(
      Page => setLoaded({ Page }),
      () => setLoaded({}),
    )
  useEffect(() => void load(), [])
  if (!loaded) return null
  return loaded.Page ? <loaded.Page /> : <RetryPlaceholder onRetry={load} />
}

function TabPage({ name }: { name: TextKey }) {
  const page = useRef<HTMLDivElement>(null)
  useEffect(() => shell.attachList(page.current!), [])
  return (
    <div ref={page} className="h-full overflow-y-auto px-side pt-[calc(var(--inset-top)+16px)]">
      <h1 className="font-oswald font-bold uppercase type-28">{textOf(name)}</h1>
    </div>
  )
}
