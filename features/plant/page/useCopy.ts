import { useEffect, useState } from 'react'
import { copyText } from '../../../platform/clipboard.ts'
import { selectionClick } from '../../../platform/haptics.ts'
import { showNotice } from '../../../ui/alerts/notice.tsx'

/** Copies a text, and tells for some seconds that it did. */
export function useCopy(seconds: number): [isCopied: boolean, copy: (text: string) => Promise<void>] {
  const [copies, setCopies] = useState(0)
  useEffect(() => {
    const timer = setTimeout(() => setCopies(0), seconds * 1000)
    return () => clearTimeout(timer)
  }, [copies, seconds])
  const copy = async (text: string) => {
    if (!(await copyText(text))) return showNotice('alert_error')
    selectionClick()
    setCopies(count => count + 1)
  }
  return [copies > 0, copy]
}
