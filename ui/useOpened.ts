import { useEffect, useEffectEvent, useRef } from 'react'

/** Runs `begin` when a page is opened, but not when one comes back to it: effects run then too. */
export function useOpened(begin: () => void): void {
  const isNew = useRef(true)
  const open = useEffectEvent(begin)
  useEffect(() => {
    if (isNew.current) open()
    isNew.current = false
  }, [])
}
