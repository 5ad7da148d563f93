import { base64 } from './base64.ts'
import { download } from './outgoing.ts'
import { isPhone, platform } from './phone.ts'

const albumName = 'Frondaria'

/** Puts a picture among the photos of the phone; a browser downloads it. Fails when the user doesn't allow it. */
export async function savePicture(picture: Blob, name: string): Promise<void> {
  if (!isPhone) {
    const extension = picture.type.replace('image/', '')
    return download(new File([picture], `${name}.${extension}`, { type: picture.type }))
  }
  const { Media } = await import('@capacitor-community/media')
  const path = `data:${picture.type};base64,${await base64(picture)}`
  const albumIdentifier = await findAlbum()
  await Media.savePhoto({ path, fileName: name, ...(albumIdentifier && { albumIdentifier }) })
}

/** Android wants an album. On an iPhone, to look for one would need access to all photos. */
async function findAlbum() {
  if (platform !== 'android') return undefined
  const { Media } = await import('@capacitor-community/media')
  const find = async () => (await Media.getAlbums()).albums.find(({ name }) => name === albumName)?.identifier
  const found = await find()
  if (found) return found
  await Media.createAlbum({ name: albumName })
  return find()
}
