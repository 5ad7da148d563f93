import { observer } from 'mobx-react-lite'
import { Activity, useEffect, useRef } from 'react'
import { PlantCollectionScreen } from '../features/collection/PlantCollectionScreen.tsx'
import { currentUser } from '../services/currentUser.ts'
import { navigateToLogin } from '../services/session.ts'
import { shell } from '../services/shell.ts'
import { showCustomAlert } from '../ui/alerts/alert.tsx'
import { Animation } from '../ui/pictures/Animation.tsx'
import { UserAvatar } from '../ui/pictures/UserAvatar.tsx'
import { textOf, type TextKey } from '../ui/texts/texts.ts'
import { TabBar, tabNames } from './TabBar.tsx'

/** The five pages, kept alive side by side, and the bar that chooses among them. */
export const Shell = observer(function Shell() {
  useEffect(() => {
    shell.reset()
    void currentUser.refresh()
  }, [])
  return (
    <div className="absolute inset-0">
      {tabNames.map((name, tab) => (
        <Activity key={name} mode={tab === shell.currentTab ? 'visible' : 'hidden'}>
          <main className="absolute inset-0 overflow-hidden">
            {tab === 0 ? <HomePage /> : tab === 1 ? <PlantCollectionScreen /> : <TabPage name={name} />}
          </main>
        </Activity>
      ))}
      <TabBar />
    </div>
  )
})

const HomePage = observer(function HomePage() {
  const { profile } = currentUser
  const leave = async () => {
    const pressed = await showCustomAlert('logout_alert_text', {
      buttons: ['cancel', 'account_log_out'],
      danger: true,
    })
    if (pressed === 1) await navigateToLogin()
  }
  return (
    <div className="flex h-full flex-col px-side pt-[calc(var(--inset-top)+16px)]">
      <header className="flex items-center gap-12">
        <UserAvatar address={profile.avatar_url_small} size={52} isShop={profile.is_shop} />
        <h1 className="flex-1 truncate font-extrabold type-22">{profile.username}</h1>
        <button
          type="button"
          onClick={() => void leave()}
          className="rounded-full bg-pak_WhiteColor px-16 py-10 font-bold press type-14"
        >
          {textOf('account_log_out')}
        </button>
      </header>
      <Animation name="plant_1" className="m-auto w-4/5 pb-80" />
    </div>
  )
})

function TabPage({ name }: { name: TextKey }) {
  const page = useRef<HTMLDivElement>(null)
  useEffect(() => shell.attachList(page.current!), [])
  return (
    <div ref={page} className="h-full overflow-y-auto px-side pt-[calc(var(--inset-top)+16px)]">
      <h1 className="font-oswald font-bold uppercase type-28">{textOf(name)}</h1>
    </div>
  )
}
