/** Ends the typing, wherever it is, and so closes the keyboard. */
export function leaveField(): void {
  const field = document.activeElement
  if (field instanceof HTMLElement && field.matches(':read-write')) field.blur()
}
