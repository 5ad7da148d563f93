import type { ReactNode } from 'react'
import { createRoot } from 'react-dom/client'
import { onTestFinished } from 'vitest'
import { loadTranslations } from '../ui/texts/texts.ts'
import '../ui/theme.css'

/** Shows a view in the app's frame, with the English texts, until the test has ended. */
export async function render(view: ReactNode): Promise<void> {
  await loadTranslations('en')
  const frame = document.createElement('div')
  frame.id = 'app'
  document.body.append(frame)
  const root = createRoot(frame)
  root.render(view)
  onTestFinished(() => {
    root.unmount()
    frame.remove()
  })
}
