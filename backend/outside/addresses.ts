import { placemark, type Placemark } from '../../model/place.ts'
import places from './places.json' with { type: 'json' }

interface City {
  name: string
  country: string
  postalCode?: string
  lat: number
  lon: number
}

/** The largest first. */
export const cities: City[] = places.cities

/** Small invented towns, the only ones whose streets are known. */
export const towns: City[] = places.towns

export const houses = places.towns.flatMap(({ streets, ...town }) =>
  streets.flatMap(street =>
    Array.from({ length: street.houses }, (_, index) => ({
      town,
      street: street.name,
      number: String(index + 1),
      ...along(street.line, (index + 0.5) / street.houses),
    })),
  ),
)

/** What a geocoder tells of a city. */
export const cityAddress = ({ country, ...city }: City, language: string): Placemark =>
  placemark({
    ...city,
    locality: city.name,
    isoCountryCode: country,
    country: new Intl.DisplayNames([language, 'en'], { type: 'region' }).of(country),
  })

/** What it tells of a house, or of the street alone. */
export function houseAddress({ town, street, number, lat, lon }: (typeof houses)[number], language: string) {
  const name = `${street} ${number}`.trim()
  const house = { lat, lon, name, street: name, thoroughfare: street, subThoroughfare: number }
  return { ...cityAddress(town, language), ...house }
}

/** The point that lies at a share of a line. */
function along(line: number[][], share: number) {
  const way = share * (line.length - 1)
  const [from, to] = [line[Math.floor(way)]!, line[Math.floor(way) + 1]!]
  const [lat, lon] = from.map((start, axis) => start + (way % 1) * (to[axis]! - start)) as [number, number]
  return { lat, lon }
}
