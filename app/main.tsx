import type { ReactNode } from 'react'
import { createRoot } from 'react-dom/client'
import '../ui/theme.css'
import { passOnAnswer } from '../platform/signIn.ts'
import { activateAnalytics } from '../platform/native.ts'
import { build } from '../services/build.ts'
import { App, firstPage } from './App.tsx'
import { start } from './start.ts'

const show = (page: ReactNode) => createRoot(document.getElementById('app')!).render(page)

if (location.pathname === '/sign-in') {
  // The provider's window has come back: it hands the answer to the page that waits, and closes.
  passOnAnswer()
} else if (import.meta.env.DEV && location.pathname === '/kit') {
  const { KitPage } = await import('../ui/kit/KitPage.tsx')
  await start()
  show(<KitPage />)
} else {
  // Not awaited: what loads meanwhile must not wait for this file.
  void start().then(
    async () => {
      show(<App first={await firstPage()} />)
      if (build.analyticsKey) activateAnalytics(build.analyticsKey)
    },
    // Not even the texts could be loaded.
    error => {
      console.log(`❌ start: ${error}`)
      show(<ReloadButton />)
    },
  )
}

function ReloadButton() {
  return (
    <button
      type="button"
      aria-label="Reload"
      onClick={() => location.reload()}
      className="size-full text-[48px]"
    >
      ↻
    </button>
  )
}
