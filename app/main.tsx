import type { ReactNode } from 'react'
import { createRoot } from 'react-dom/client'
import '../ui/theme.css'
import { passOnAnswer } from '../platform/signIn.ts'
import { App } from './App.tsx'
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
  await start().then(
    () => show(<App />),
    // Not even the texts could be loaded.
    () => show(<ReloadButton />),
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
