import { readBeside, writeBeside } from '../../platform/files.ts'
import { photoKey } from '../../services/uploads.ts'
import { open } from '../../ui/navigation/navigation.ts'
import type { PhotoEditorSnapshot } from './photoEdit.ts'

/** What an edited photo was made of. */
interface Origin {
  photo: Blob
  snapshot: PhotoEditorSnapshot
}

const origins = new WeakMap<Blob, Origin>()

/**
 * Lets a photo be edited, and gives the new one. Whoever edits that again, also when it comes back from a draft on another
 * day, goes on with the unedited picture and all that was done to it.
 */
export async function editPhoto(photo: Blob): Promise<Blob | undefined> {
  const stored = readBeside(photoKey(photo)).catch(() => undefined)
  const origin = origins.get(photo) ?? ((await stored) as Origin | undefined)
  const unedited = origin?.photo ?? photo
  const edited = await open('/photoEditor', { photo: unedited, snapshot: origin?.snapshot })
  if (edited?.snapshot) {
    const made = { photo: unedited, snapshot: edited.snapshot }
    origins.set(edited.photo, made)
    await writeBeside(photoKey(edited.photo), made).catch(error => console.log(`🔴 [photoEdit] ${error}`))
  }
  return edited?.photo
}
