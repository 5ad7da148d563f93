import { showNotice } from '../../ui/alerts/notice.tsx'
import { open, waitToOpen } from '../../ui/navigation/navigation.ts'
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
    const decoded = await waitToOpen(prepare(photo, snapshot))
    if (!decoded) return undefined
    const edited = await open('/photoEditor', { photo, decoded, snapshot, name })
    if (edited?.snapshot) void keepOrigin(edited.photo, { photo, snapshot: edited.snapshot })
    return edited?.photo
  } catch {
    showNotice('alert_error')
    return undefined
  }
}

/** Before the editor is seen. It brings its fonts, so only whoever edits loads it. */
async function prepare(photo: Blob, snapshot: Origin['snapshot'] | undefined): Promise<ImageBitmap> {
  const { prepareLayer } = await import('./drawEdit.ts')
  const layers = (snapshot?.layers ?? []).map(prepareLayer)
  const [decoded] = await Promise.all([createImageBitmap(photo), ...layers])
  return decoded
}
