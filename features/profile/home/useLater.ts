import { startTransition, useEffect, useLayoutEffect, useState, type ComponentType } from 'react'

/** Whether the first picture of a page has been seen: what it can do without follows it at once. */
export function useSeen(): boolean {
  const [isSeen, setSeen] = useState(false)
  useLayoutEffect(() => afterPicture(() => setSeen(true)), [])
  return isSeen
}

/**
 * A view whose code comes after the first picture. Without a connection it is asked for again when the page comes back
 * into view.
 */
export function useLater(load: () => Promise<ComponentType>, isWanted = true): ComponentType | undefined {
  const [View, setView] = useState<ComponentType>()
  useEffect(() => {
    if (!isWanted) return
    const begin = () =>
      load().then(
        view => startTransition(() => setView(() => view)),
        () => {},
      )
    return afterPicture(begin)
  }, [load, isWanted])
  return View
}

/** What an effect does itself still comes before the picture that it belongs to. */
function afterPicture(act: () => unknown): () => void {
  const frame = requestAnimationFrame(() => setTimeout(act))
  return () => cancelAnimationFrame(frame)
}
