import { useEffect, useState } from 'react'

/**
 * Makes a screen's view-model, once. It keeps its state while the page is covered; `start` runs each time the page
 * comes into view.
 */
export function useModel<T extends { start?(): void }>(make: () => T): T {
  const [model] = useState(make)
  useEffect(() => void model.start?.(), [model])
  return model
}
