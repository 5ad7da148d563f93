import { useEffect, useRef } from 'react'
import type { PagedList } from '../../services/PagedList.ts'

/** Loads a list anew when its page is opened, but not when one comes back to it from an item. */
export function useFreshList<T extends object>(list: PagedList<T>): void {
  const isNew = useRef(true)
  useEffect(() => {
    if (isNew.current) void list.reload()
    isNew.current = false
  }, [list])
}
