import { pickPicture } from '../../platform/camera.ts'
import { impact } from '../../platform/haptics.ts'
import { showBusy } from '../../ui/alerts/busy.tsx'
import { showNotice } from '../../ui/alerts/notice.tsx'
import { loadPicture } from './drawEdit.ts'

/** A picture from the gallery to lay on the photo. Only one that can be drawn is given on. */
export async function choosePicture(lay: (picture: Blob) => void): Promise<void> {
  try {
    const chosen = await showBusy(pickPicture())
    if (chosen.length === 0) return
    await loadPicture(chosen[0]!)
    impact('light')
    lay(chosen[0]!)
  } catch {
    showNotice('alert_error')
  }
}
