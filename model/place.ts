import { decimal, isObject, orElse, record, text, type Reader, type RecordOf } from './record.ts'

export interface Point {
  lat: number
  lon: number
}

/** Half a point is none. */
export function pointOf(lat: number | null | undefined, lon: number | null | undefined): Point | undefined {
  return typeof lat === 'number' && typeof lon === 'number' && Number.isFinite(lat + lon)
    ? { lat, lon }
    : undefined
}

/** Metres between two points along the surface of the earth. */
export function distance(a: Point, b: Point): number {
  const radians = (degrees: number) => (degrees * Math.PI) / 180
  const halfChord =
    Math.sin(radians(b.lat - a.lat) / 2) ** 2 +
    Math.cos(radians(a.lat)) * Math.cos(radians(b.lat)) * Math.sin(radians(b.lon - a.lon) / 2) ** 2
  return 2 * 6_378_137 * Math.asin(Math.min(1, Math.sqrt(halfChord)))
}

const name = orElse(text, '')
const placemarkNames = record({
  name,
  street: name,
  isoCountryCode: name,
  country: name,
  postalCode: name,
  administrativeArea: name,
  subAdministrativeArea: name,
  /** The city. */
  locality: name,
  /** Its district. */
  subLocality: name,
  /** The street without a house number, which follows. */
  thoroughfare: name,
  subThoroughfare: name,
})
/** What is known of a place. Unknown names are empty. */
export interface Placemark extends Point, RecordOf<typeof placemarkNames> {}

export const placemark: Reader<Placemark> = value => ({ ...placemarkNames(value), ...point(value) })

/** As the device stores them. */
export const locationTags = { meetingPoint: 0, custom: 1 } as const
export type LocationTag = (typeof locationTags)[keyof typeof locationTags]

/** A place that the user keeps on his device. */
export interface SavedLocation extends Point {
  address: string
  tag: LocationTag
  customName?: string | undefined
}

const savedFields = record({
  address: text,
  tag: (value => Object.values(locationTags).find(tag => tag === value)) as Reader<LocationTag | undefined>,
  customName: text,
})

export const savedLocation: Reader<SavedLocation> = value => {
  const { address, tag, customName } = savedFields(value)
  if (address === undefined || tag === undefined) throw new TypeError('expected a place with address and tag')
  return { ...point(value), address, tag, customName }
}

/** Unlike other values these two can't be missing. */
function point(value: unknown): Point {
  const { lat, lon } = isObject(value) ? value : {}
  return { lat: decimal(lat), lon: decimal(lon) }
}
