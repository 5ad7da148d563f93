import { useEffect, useState } from 'react'
import { onReturn } from '../../../platform/app.ts'

/** What the device answers, asked again after each return to the app: its own settings may have changed meanwhile. */
export function useDeviceState<T>(ask: () => Promise<T>) {
  const [state, setState] = useState<T>()
  useEffect(() => {
    const read = () => void ask().then(setState)
    read()
    return onReturn(read)
  }, [ask])
  return [state, setState] as const
}
