import type { Plant, ServicesType } from '../../model/plant.ts'

/** All that is known of a plant, for whoever judges how it is. */
export interface Condition {
  plant: Plant
  /** When it last got each kind of care. */
  lastCare: Partial<Record<ServicesType, number>>
  /** How often it got any in the last 90 days. */
  recentCare: number
  now: number
  timezone: string | undefined
  language: string
}

/** Photos and care since then are recent. */
export const recentSince = (now: number) => now - 90 * 86_400

/** A day as people write it. */
export const dayIn = ({ language, timezone }: Condition, moment: number): string =>
  new Intl.DateTimeFormat(`${language}-u-ca-gregory`, { dateStyle: 'long', timeZone: timezone }).format(
    moment * 1000,
  )
