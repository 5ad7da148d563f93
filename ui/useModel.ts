import { useEffect, useState } from 'react'

/**
 * Makes a screen's view-model, once. It keeps its state while the page is covered; `start`, if it has one, runs each time
 * the page comes into view.
 */
export function useModel<T extends object>(make: () => T): T {
  const [model] = useState(make)
  useEffect(() => void (model as { start?(): void }).start?.(), [model])
  return model
}
