/** Ends the typing, wherever it is, and so closes the keyboard. */
export function leaveField(): void {
  const field = document.activeElement
  if (field instanceof HTMLElement && field.matches(':read-write')) field.blur()
}

/** Whoever pulls the page wants to see it; within a field he may be choosing words. */
export function leaveFieldBeside({ target }: { target: EventTarget }): void {
  if (target !== document.activeElement) leaveField()
}
