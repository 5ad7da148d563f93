import { showNotice } from '../../ui/alerts/notice.tsx'
import { open } from '../../ui/navigation/navigation.ts'
import { keepOrigin, type Origin } from './keptEdits.ts'

/**
 * Lets a photo be edited, and gives the new one. One that was edited before starts again from the unedited picture, with
 * all that was done to it. The name is that under which it flies to the editor.
 */
export async function editPhoto(
  { photo, snapshot }: Partial<Origin> & Pick<Origin, 'photo'>,
  name: string,
): Promise<Blob | undefined> {
  try {
    // Before the editor is seen. It brings its fonts, so only whoever edits loads it.
    const { prepareLayer } = await import('./drawEdit.ts')
    const [decoded] = await Promise.all([
      createImageBitmap(photo),
      ...(snapshot?.layers ?? []).map(prepareLayer),
    ])
    const edited = await open('/photoEditor', { photo, decoded, snapshot, name })
    if (edited?.snapshot) void keepOrigin(edited.photo, { photo, snapshot: edited.snapshot })
    return edited?.photo
  } catch {
    showNotice('alert_error')
    return undefined
  }
}
