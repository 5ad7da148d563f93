import { isPhone } from './phone.ts'

/** Opens the share sheet. False where there is none, or when the browser finds that the tap was too long ago. */
export async function shareText(text: string): Promise<boolean> {
  try {
    if (isPhone) await (await import('@capacitor/share')).Share.share({ text })
    else await navigator.share({ text })
    return true
  } catch (error) {
    // Whoever has closed the sheet wants nothing else instead.
    const { name, message } = error as Error
    return name === 'AbortError' || message === 'Share canceled'
  }
}
