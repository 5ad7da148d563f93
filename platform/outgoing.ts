import { base64 } from './base64.ts'

/** Leaves a file where the browser keeps all downloads. */
export function download(file: File): void {
  const link = document.createElement('a')
  link.href = URL.createObjectURL(file)
  link.download = file.name
  link.click()
  // The browser reads it a little later.
  setTimeout(() => URL.revokeObjectURL(link.href), 60_000)
}

/** Other apps of a phone read a file from here. Gives its address. */
export async function lendFile(file: File): Promise<string> {
  const { Directory, Filesystem } = await import('@capacitor/filesystem')
  const { uri } = await Filesystem.writeFile({
    path: file.name,
    data: await base64(file),
    directory: Directory.Cache,
  })
  return uri
}
