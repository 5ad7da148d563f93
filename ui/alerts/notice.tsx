import { useSyncExternalStore } from 'react'
import Check from '~icons/material-symbols/check-circle-rounded'
import Warning from '~icons/material-symbols/warning-rounded'
import { copyText } from '../../platform/clipboard.ts'
import { impact, vibrate } from '../../platform/haptics.ts'
import type { ApiFailure } from '../../services/network/call.ts'
import type { Icon } from '../icon.ts'
import { textOf, type TextKey } from '../texts/texts.ts'

interface Notice {
  id: number
  text: string
  kind: 'done' | 'error'
  icon: Icon
  onUndo: (() => unknown) | undefined
}

let notice: Notice | undefined
let end: ReturnType<typeof setTimeout> | undefined
let toasts: readonly { id: number; text: string }[] = []
let lastId = 0
const listeners = new Set<() => void>()

/**
 * The message bar at the foot of the screen. It takes the place of the one before. With `onUndo` it stays longer and
 * offers to take back what it tells.
 */
export function showNotice(
  text: TextKey | (string & {}),
  kind: Notice['kind'] = text === 'alert_error' ? 'error' : 'done',
  {
    icon = kind === 'error' ? Warning : Check,
    onUndo,
    seconds = onUndo ? 6 : 2,
  }: { icon?: Icon; onUndo?: () => unknown; seconds?: number } = {},
): void {
  if (kind === 'error') vibrate()
  else impact('medium')
  notice = { id: ++lastId, text: textOf(text as TextKey), kind, icon, onUndo }
  changed()
  clearTimeout(end)
  end = setTimeout(hideNotice, seconds * 1000)
}

type Words = Partial<Record<ApiFailure['status'], TextKey>>

/** Says that something didn't work, if so: in the words given for this refusal, else in the usual ones. */
export function tellFailure(
  result: { status: ApiFailure['status'] | 'success' } | undefined,
  words: Words = {},
) {
  if (!result || result.status === 'success') return
  showNotice(words[result.status] ?? usualWords[result.status] ?? 'alert_error', 'error')
}

const usualWords: Words = { noConnection: 'no_connection', banned: 'not_while_blocked' }

function hideNotice() {
  notice = undefined
  changed()
}

/** A short message under the top edge. Several stand in a column. */
export function showToast(text: TextKey | (string & {})): void {
  const toast = { id: ++lastId, text: textOf(text as TextKey) }
  toasts = [...toasts, toast]
  changed()
  setTimeout(() => {
    toasts = toasts.filter(one => one !== toast)
    changed()
  }, 2000)
}

export async function copyTextToClipboard(text: string, message: TextKey = 'link_copied'): Promise<void> {
  if (await copyText(text)) showNotice(message)
  else showNotice('alert_error')
}

/**
 * Lie over everything else in the frame; the bar stays above the open keyboard. Only what can be undone lies under sheets
 * and dialogs: it stays long, and would take the taps on their buttons.
 */
export function Notices() {
  const bar = useSyncExternalStore(subscribe, () => notice)
  const column = useSyncExternalStore(subscribe, () => toasts)
  return (
    <>
      <div
        role="status"
        className="pointer-events-none absolute inset-x-[20px] top-[calc(var(--inset-top)+20px)] z-50 flex flex-col gap-8"
      >
        {column.map(toast => (
          <p
            key={toast.id}
            className="rounded-[12px] border border-white/12 bg-pak_BlackDarkStatic01Color/95 px-16 py-12 text-center text-[14px] font-semibold text-white transition-[opacity,translate] duration-200 starting:-translate-y-8 starting:opacity-0"
          >
            {toast.text}
          </p>
        ))}
      </div>
      <div
        role={bar?.kind === 'error' ? 'alert' : 'status'}
        // It keeps clear of the tabs and of the main button of a page or sheet, which is often the next to be tapped.
        className={`pointer-events-none absolute inset-x-15 bottom-[calc(max(var(--inset-bottom),var(--keyboard,0px),var(--foot,0px))+var(--spacing)*5)] supports-[bottom:anchor(--foot_top)]:[--foot:anchor(--foot_top,0px)] ${bar?.onUndo && bar.kind === 'done' ? '' : 'z-50'}`}
      >
        {bar && (
          <div
            // Whoever ticks ten plants shall not see ten bars come; a second error shall be seen.
            key={bar.kind === 'error' ? bar.id : bar.text}
            className="flex items-center gap-16 border-[1.5px] border-pak_BlackDark01Color/20 bg-pak_WhiteColor p-12 shadow-[0_8px_20px_rgb(0_0_0/0.08)] round-15 transition-[opacity,translate] duration-250 ease-out-cubic starting:translate-y-20 starting:opacity-0"
          >
            <span
              className={`rounded-full p-10 ${bar.kind === 'error' ? 'bg-pak_RedLight05Color/12 text-pak_RedLight05Color' : 'bg-pak_GreenLight03Color/12 text-pak_GreenLight03Color'}`}
            >
              <bar.icon className="size-22" />
            </span>
            <p className="font-bold type-14">{bar.text}</p>
            {/* Not at the right edge: there are the boxes, and whoever taps one twice shall not undo it. */}
            {bar.onUndo && (
              <button
                type="button"
                // Whoever comes here by keyboard may take his time.
                onFocus={() => clearTimeout(end)}
                onBlur={hideNotice}
                onClick={() => {
                  hideNotice()
                  bar.onUndo!()
                }}
                className="pointer-events-auto -my-12 px-16 py-20 font-bold text-link press type-14"
              >
                {textOf('label_undo')}
              </button>
            )}
          </div>
        )}
      </div>
    </>
  )
}

function subscribe(listener: () => void) {
  listeners.add(listener)
  return () => listeners.delete(listener)
}

const changed = () => listeners.forEach(listener => listener())
