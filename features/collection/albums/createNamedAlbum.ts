import type { PlantAlbum } from '../../../model/album.ts'
import { showBusy } from '../../../ui/alerts/busy.tsx'
import { tellFailure } from '../../../ui/alerts/notice.tsx'
import { open } from '../../../ui/navigation/navigation.ts'
import { createAlbum } from '../api.ts'

/** Makes an album of the name that the user gives it. When that fails, the name is there for the next try. */
export async function createNamedAlbum(text?: string): Promise<PlantAlbum | undefined> {
  const name = await open('/albumName', { title: 'create_album', button: 'create_album', text })
  if (!name) return undefined
  const result = await showBusy(createAlbum(name))
  if (result.status === 'success') return result.data
  tellFailure(result, { maxLimit: 'album_limit_reached' })
  if (result.status === 'maxLimit') return undefined
  return createNamedAlbum(name)
}
