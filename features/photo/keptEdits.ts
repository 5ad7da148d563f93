import { deleteFile, readBeside, writeBeside } from '../../platform/files.ts'
import { preferences } from '../../services/preferences.ts'
import { photoKey } from '../../services/uploads.ts'
import type { PhotoEditorSnapshot } from './photoEdit.ts'

/** What an edited photo was made of. */
export interface Origin {
  /** As it was before any edit. */
  photo: Blob
  snapshot: PhotoEditorSnapshot
}

const origins = new WeakMap<Blob, Origin>()

/** Also of a photo that has come back from a draft. */
export const originOf = async (photo: Blob): Promise<Origin | undefined> =>
  origins.get(photo) ?? read(photoKey(photo))

/** It lies beside the photo and goes with it. */
export function keepOrigin(photo: Blob, origin: Origin): Promise<void> {
  origins.set(photo, origin)
  return write(photoKey(photo), origin)
}

/** Each takes a megabyte or two of the device. */
const mostPublished = 30

const nameOf = (imageId: number | string | undefined) => `post image ${imageId}`

/** Nothing of a photo that was published as it came, long ago or from another device. */
export const publishedOrigin = (imageId: number | undefined) => read(nameOf(imageId))

/** Once a photo has arrived, its edits belong to what the backend made of it. The oldest give way to new ones. */
export async function publishOrigin(photo: Blob, imageId: number | undefined): Promise<void> {
  const origin = await originOf(photo)
  const before = preferences.get('editedPostImages') ?? []
  const id = String(imageId)
  if (!origin && !before.includes(id)) return
  if (origin) await write(nameOf(id), origin)
  const ids = [...before.filter(one => one !== id), ...(origin ? [id] : [])].slice(-mostPublished)
  await preferences.set('editedPostImages', ids)
  await Promise.all(before.filter(one => !ids.includes(one)).map(one => deleteFile(nameOf(one))))
}

const read = (name: string) => readBeside(name).catch(fail) as Promise<Origin | undefined>
const write = (name: string, origin: Origin) => writeBeside(name, origin).catch(fail)

/** Without them the photo is all there is, and can be edited as such. */
const fail = (error: unknown) => console.log(`🔴 [keptEdits] ${error}`)
