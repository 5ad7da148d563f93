import { useEffect, useState } from 'react'

/** Whether a view is seen for the first time: what moves as it comes in shall not do so whenever its page comes back. */
export function useIsNew(): boolean {
  const [isNew, setNew] = useState(true)
  // A page that is covered ends its effects.
  useEffect(() => () => setNew(false), [])
  return isNew
}
