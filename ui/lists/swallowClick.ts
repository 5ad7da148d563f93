/** The end of a drag is no tap: the click that a browser makes of it reaches nobody. */
export function swallowClick(): void {
  const stop = (event: Event) => event.stopPropagation()
  addEventListener('click', stop, true)
  setTimeout(() => removeEventListener('click', stop, true))
}
