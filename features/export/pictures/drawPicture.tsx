import type { ReactNode } from 'react'
import { flushSync } from 'react-dom'
import { createRoot } from 'react-dom/client'
import { imageSource } from '../../../services/images.ts'

/**
 * Draws a view as a PNG: as wide as told and as high as it is, in the light theme and the sizes of the designs, whatever
 * the screen.
 */
export async function drawPicture(card: ReactNode, { width = 390, scale = 3 } = {}): Promise<Blob> {
  const [{ domToBlob }, { scriptFontRules }] = await Promise.all([
    import('modern-screenshot'),
    import('../pdf/fontFiles.ts'),
  ])
  // Out of sight, but drawn: what is hidden has no size.
  const place = document.createElement('div')
  place.inert = true
  place.style.cssText = 'position: fixed; top: 0; left: 200vw'
  document.body.append(place)
  const root = createRoot(place)
  try {
    const style = { width, '--spacing': '1px', colorScheme: 'light' }
    flushSync(() =>
      root.render(
        <div style={style} className="grid text-pak_BlackDarkStatic01Color">
          {card}
        </div>,
      ),
    )
    // Names may be in any script, and not every device has them all.
    const rules = document.createElement('style')
    rules.textContent = scriptFontRules(place.textContent)
    place.append(rules)
    // The browser asks for a font once it has placed the text.
    place.getBoundingClientRect()
    await Promise.all([...place.querySelectorAll('img')].map(image => image.decode().catch(() => {})))
    await document.fonts.ready
    // Part of a pixel would be an edge that one sees through.
    const frame = place.firstElementChild as HTMLElement
    frame.style.height = `${Math.ceil(frame.getBoundingClientRect().height)}px`
    return await domToBlob(frame, { scale, onCloneEachNode: keepClamp })
  } finally {
    root.unmount()
    place.remove()
  }
}

/** Browsers tell another "display" for a text with a line limit, and with that one its cut has no "…". */
function keepClamp(copy: Node) {
  if (copy instanceof HTMLElement && Number(copy.style.webkitLineClamp) > 0)
    copy.style.display = '-webkit-box'
}

/** The first pictures of a list that can be had. */
export async function loadPictures(addresses: (string | undefined)[], most: number): Promise<string[]> {
  const waiting = addresses.map(address => address?.trim()).filter(Boolean) as string[]
  const loaded: string[] = []
  while (loaded.length < most && waiting.length > 0) {
    const next = waiting.splice(0, most - loaded.length)
    const sources = await Promise.all(next.map(loadPicture))
    loaded.push(...sources.filter(source => source !== undefined))
  }
  return loaded
}

/** One that takes longer is left out, like one that can't be had. */
const patience = 10_000

export async function loadPicture(address: string | undefined): Promise<string | undefined> {
  if (!address) return undefined
  const image = new Image()
  // Else it could not be drawn.
  image.crossOrigin = 'anonymous'
  image.src = imageSource(address)
  const loaded = image.decode().then(
    () => image.src,
    () => undefined,
  )
  const late = new Promise<undefined>(resolve => setTimeout(resolve, patience))
  return Promise.race([loaded, late])
}
