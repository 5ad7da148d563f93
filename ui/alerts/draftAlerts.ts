import { textOf, type TextKey } from '../texts/texts.ts'
import { showCustomAlert } from './alert.tsx'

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

/** What becomes of a form with changes when it is left. Nothing when the question could not be asked. */
export async function confirmFormExit(): Promise<'save' | 'discard' | undefined> {
  const pressed = await showCustomAlert('draft_exit_title', {
    buttons: ['draft_exit_without_saving', 'draft_exit_with_saving'],
  })
  return pressed === undefined ? undefined : pressed === 1 ? 'save' : 'discard'
}
