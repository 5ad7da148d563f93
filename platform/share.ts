import { download, lendFile } from './outgoing.ts'
import { isPhone } from './phone.ts'

interface Shared {
  text?: string
  files?: File[]
}

/**
 * Opens the share sheet. A browser without one, or that finds the tap too long ago, downloads the files instead. False
 * when nothing worked: a text alone can still be copied.
 */
export async function share({ text, files = [] }: Shared): Promise<boolean> {
  // An empty entry would be refused, or sent as an empty message.
  const given = { ...(text && { text }), ...(files.length > 0 && { files }) }
  try {
    if (isPhone) await shareOnPhone(given)
    else await navigator.share(given)
    return true
  } catch (error) {
    // Whoever has closed the sheet wants nothing else instead.
    const { name, message } = error as Error
    if (name === 'AbortError' || message === 'Share canceled') return true
    if (isPhone) return false
    files.forEach(download)
    return files.length > 0
  }
}

async function shareOnPhone({ files, ...text }: Shared) {
  const { Share } = await import('@capacitor/share')
  await Share.share({ ...text, ...(files && { files: await Promise.all(files.map(lendFile)) }) })
}
