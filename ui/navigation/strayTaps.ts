/** Whoever taps twice means what was there at first, and not what has come in its place. */
export function ignoreStrayTaps(): () => void {
  let tapped: Element = document.body
  const check = (event: MouseEvent) => {
    const target = event.target as Element
    if (event.detail < 2 || canBeTapped(tapped)) {
      // What is drawn on a button may change with the tap.
      tapped = target.closest('button, a, label') ?? target
    } else {
      event.stopPropagation()
      event.preventDefault()
    }
  }
  addEventListener('click', check, { capture: true })
  return () => removeEventListener('click', check, { capture: true })
}

const canBeTapped = (element: Element) => element.checkVisibility() && !element.closest('[inert]')
