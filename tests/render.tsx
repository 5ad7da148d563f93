import type { ReactNode } from 'react'
import { flushSync } from 'react-dom'
import { createRoot } from 'react-dom/client'
import { expect, onTestFinished } from 'vitest'
import { page } from 'vitest/browser'
import { Notices } from '../ui/alerts/notice.tsx'
import { closeAll } from '../ui/navigation/navigation.ts'
import { Stack } from '../ui/navigation/Stack.tsx'
import { loadTranslations } from '../ui/texts/texts.ts'
import '../ui/theme.css'

/** Shows a view in the app's frame, with the English texts, until the test has ended. Nothing stays open after it. */
export async function render(view: ReactNode): Promise<void> {
  await loadTranslations('en')
  const frame = document.createElement('div')
  frame.id = 'app'
  document.body.append(frame)
  const root = createRoot(frame)
  flushSync(() => root.render(view))
  onTestFinished(async () => {
    // React complains when it has to stop a page on its way.
    await document.activeViewTransition?.ready.catch(() => {})
    closeAll()
    root.unmount()
    frame.remove()
  })
}

/** The stack on which pages open, and what is said over them. */
export const renderStack = (page: ReactNode = null): Promise<void> =>
  render(
    <>
      <Stack>{page}</Stack>
      <Notices />
    </>,
  )

/**
 * Does something and sees what is said about it. A message goes by itself, and a busy machine may take that long to
 * answer one tap, so it is looked for from the start.
 */
export async function says(message: string | RegExp, action: Promise<unknown>): Promise<void> {
  const bar = page.getByRole('status').or(page.getByRole('alert'))
  await Promise.all([expect.element(bar.getByText(message)).toBeVisible(), action])
}
