import { useSyncExternalStore } from 'react'
import { onReturn } from '../platform/app.ts'

/** When the day began that it is here. What tells of it is drawn anew if the app comes back on another one. */
export const useToday = () => new Date(useSyncExternalStore(onReturn, () => new Date().setHours(0, 0, 0, 0)))
