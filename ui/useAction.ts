import { useRef, useState } from 'react'

/** An action that takes no second tap while it runs, however it ends. */
export function useAction<A extends unknown[]>(
  action: ((...args: A) => unknown) | undefined,
): [run: (...args: A) => Promise<void>, isBusy: boolean] {
  const running = useRef(false)
  const [isBusy, setBusy] = useState(false)
  const run = async (...args: A) => {
    if (running.current || !action) return
    running.current = true
    try {
      const result = action(...args)
      if (result instanceof Promise) {
        setBusy(true)
        await result
      }
    } finally {
      running.current = false
      setBusy(false)
    }
  }
  return [run, isBusy]
}
