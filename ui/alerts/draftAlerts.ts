import type { Draft } from '../../services/drafts.ts'
import { textOf, type TextKey } from '../texts/texts.ts'
import { showCustomAlert } from './alert.tsx'
import { showNotice } from './notice.tsx'

type Rows = Partial<Record<TextKey, string | number | undefined>>

/**
 * Whether to take up the draft that a form has found. It is told by its rows, of which those without a text are left
 * out, and the number of its photos.
 */
export async function showDraftFoundDialog(
  rows: Rows,
  photos: number,
): Promise<'restore' | 'discard' | undefined> {
  const told = Object.entries({ ...rows, check_photos: photos || '' })
    .map(([label, value]) => [textOf(label as TextKey), String(value ?? '').trim()])
    .filter(([, value]) => value)
  const pressed = await showCustomAlert('draft_found_title', {
    icon: '✨',
    details: Object.fromEntries(told),
    buttons: ['draft_found_discard', 'draft_found_restore'],
  })
  return pressed === undefined ? undefined : pressed === 1 ? 'restore' : 'discard'
}

/**
 * Asks what becomes of a form with changes when it is left. False when it can't be: the question could not be asked, or
 * the draft not be stored.
 */
export async function confirmFormExit(draft: Pick<Draft<object>, 'saveNow' | 'clear'>): Promise<boolean> {
  const pressed = await showCustomAlert('draft_exit_title', {
    buttons: ['draft_exit_without_saving', 'draft_exit_with_saving'],
  })
  if (pressed === undefined) return false
  const isDone = await (pressed === 1 ? draft.saveNow() : draft.clear())
  if (!isDone) showNotice('alert_error')
  return isDone
}
