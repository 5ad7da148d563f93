/** Pictures that this device has just uploaded, by the addresses that the backend gave them. */
const uploaded = new Map<string, string>()

/** Shows an uploaded picture at once, without loading it back. */
export function rememberImage(image: Blob, ...addresses: (string | undefined)[]): void {
  const source = URL.createObjectURL(image)
  for (const address of addresses) if (address) uploaded.set(address, source)
}

/** Where to take a picture from: the device when it has the bytes, else its address. */
export const imageSource = (address: string): string => uploaded.get(address) ?? address

/** Has a picture come before its page is opened. */
export function loadAhead(address: string | undefined): void {
  if (!address) return
  const image = new Image()
  // As the page will ask for it, or it would load twice.
  image.crossOrigin = 'anonymous'
  image.src = imageSource(address)
}

/** The bytes themselves, to save, send or attach them. On a dead line a browser would wait for minutes. */
export async function imageBytes(address: string): Promise<Blob | undefined> {
  try {
    const response = await fetch(imageSource(address), { signal: AbortSignal.timeout(30_000) })
    return response.ok ? await response.blob() : undefined
  } catch {
    return undefined
  }
}
