import { isPhone } from './phone.ts'
import { toJpeg } from './jpeg.ts'

/** What `takePhoto` fails with when the user doesn't let the app use the camera. */
export const cameraAccessDenied = 'camera_access_denied'

/** One photo from the camera, or none when it was left. In place of one that can't be read stands nothing. */
export async function takePhoto(): Promise<(Blob | undefined)[]> {
  const files = isPhone
    ? await takeOnPhone()
    : await chooseFiles(input => input.setAttribute('capture', 'environment'))
  return ready(files.slice(0, 1))
}

/** The same with photos of the gallery. */
export const pickPhotos = async (limit: number): Promise<(Blob | undefined)[]> =>
  ready(await pickFiles(limit))

/** One picture to lay on a photo. What is clear in it stays so, as a JPEG would not keep it. */
export async function pickPicture(): Promise<(Blob | undefined)[]> {
  const files = await pickFiles(1)
  return /png|webp/.test(files[0]?.type ?? '') ? files : ready(files)
}

async function pickFiles(limit: number): Promise<Blob[]> {
  const files = isPhone ? await pickOnPhone(limit) : await chooseFiles(input => (input.multiple = limit > 1))
  return files.slice(0, limit)
}

const ready = (files: Blob[]) => Promise.all(files.map(file => toJpeg(file, { longest: 1920, quality: 85 })))

function chooseFiles(prepare: (input: HTMLInputElement) => unknown): Promise<File[]> {
  const input = document.createElement('input')
  input.type = 'file'
  input.accept = 'image/*'
  prepare(input)
  return new Promise(resolve => {
    input.onchange = input.oncancel = () => resolve([...(input.files ?? [])])
    input.click()
  })
}

const errors = {
  noCameraAccess: 'OS-PLUG-CAMR-0003',
  photoCancelled: 'OS-PLUG-CAMR-0006',
  choiceCancelled: 'OS-PLUG-CAMR-0020',
}

async function takeOnPhone() {
  const { Camera } = await import('@capacitor/camera')
  return fromPhone(async () => [await Camera.takePhoto({})])
}

async function pickOnPhone(limit: number) {
  const { Camera, MediaTypeSelection } = await import('@capacitor/camera')
  return fromPhone(async () => {
    const { results } = await Camera.chooseFromGallery({
      mediaType: MediaTypeSelection.Photo,
      allowMultipleSelection: limit > 1,
      limit,
    })
    return results
  })
}

async function fromPhone(ask: () => Promise<{ webPath?: string }[]>): Promise<Blob[]> {
  try {
    const photos = await ask()
    return await Promise.all(photos.map(async ({ webPath }) => (await fetch(webPath!)).blob()))
  } catch (error) {
    const { code } = error as { code?: string }
    if (code === errors.photoCancelled || code === errors.choiceCancelled) return []
    throw code === errors.noCameraAccess ? new Error(cameraAccessDenied) : error
  }
}
