import { useEffect, useState } from 'react'

/** Renders anew every so many seconds while it can be seen: for times that would go stale. */
export function useClock(seconds: number): void {
  const [, setTick] = useState(0)
  useEffect(() => {
    const clock = setInterval(() => setTick(tick => tick + 1), seconds * 1000)
    return () => clearInterval(clock)
  }, [seconds])
}
