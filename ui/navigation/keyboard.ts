/**
 * Keeps in --keyboard how much of the screen's foot the open keyboard covers. What stands there rises by it, and the
 * field that is typed in comes back into view.
 */
export function followKeyboard(): (() => void) | undefined {
  const viewport = window.visualViewport
  if (!viewport) return undefined
  const measure = () => {
    // A page that is zoomed in shows less as well.
    const isZoomed = viewport.scale > 1.01
    const covered = document.documentElement.clientHeight - viewport.offsetTop - viewport.height
    document.documentElement.style.setProperty('--keyboard', `${isZoomed ? 0 : Math.max(0, covered)}px`)
    if (covered > 0 && !isZoomed) document.activeElement?.scrollIntoView({ block: 'nearest' })
  }
  viewport.addEventListener('resize', measure)
  return () => viewport.removeEventListener('resize', measure)
}
