import { startTransition, useEffect, useState, type ComponentType } from 'react'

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
    // An effect of the first drawing still runs before it is seen.
    const frame = requestAnimationFrame(() => setTimeout(begin))
    return () => cancelAnimationFrame(frame)
  }, [load, isWanted])
  return View
}
