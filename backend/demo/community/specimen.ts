import { units } from '../../../model/schedules.ts'
import type { Format, PlantKind } from '../drawings.ts'

/** How often, and how many days ago it was done last. */
export type Rhythm = [frequency: number, unit: keyof typeof rhythms, last: number]

/** How each is kept, and how many days lie between two times. */
export const rhythms = {
  days: { type: 'each', howOften: units.day, days: 1 },
  weeks: { type: 'each', howOften: units.week, days: 7 },
  months: { type: 'each', howOften: units.month, days: 30 },
  years: { type: 'each', howOften: units.year, days: 365 },
  'times a week': { type: 'repeat_count', howOften: units.week, days: 7 },
  'times a month': { type: 'repeat_count', howOften: units.month, days: 30 },
} as const

/** What a photo shows, and the number that it is drawn from: the same one gives the same room and light. */
export type Shot = [kind: PlantKind, seed: number, look?: 'variegated' | Format]

export interface Photo {
  seed: number
  /** Days since it was taken. */
  ago: number
  description?: string
  is_private?: true
}

/** A plant in somebody's collection. All times are days ago. */
export interface Specimen {
  name: string
  variety?: string
  is_variegated?: true
  custom_identifier?: string
  public_note?: string
  price_purchase?: number
  since: number
  bought?: { ago: number; at: [lat: number, lon: number] }
  planted?: number
  archived?: number
  kind?: PlantKind
  photos?: (number | Photo)[]
  /** What its owner wrote down, the last one stays as the plant's note. */
  notes?: [ago: number, text: string][]
  analysis?: { ago: number; question?: string }
  watering?: Rhythm
  spraying?: Rhythm
  fertilizer?: Rhythm
  transfer?: Rhythm
}
