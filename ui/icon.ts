import type { ComponentType } from 'react'

/** A drawn sign, as imported from "~icons/…". */
export type Icon = ComponentType<{ className?: string }>
