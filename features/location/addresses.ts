/*
 * Turns placemarks into address texts along two paths. A point goes through findPlacemark, which
 * remembers answers, and then into the short form text or the worded map text; if the lookup fails
 * or finds nothing, the coordinates take their place. Typed text goes through searchPlaces into
 * suggestions, is not remembered, and hands a failure back to the caller.
 */
import { useEffect, useState } from 'react'
import { pointOf, type Placemark, type Point } from '../../model/place.ts'
import type { ApiResult } from '../../services/network/call.ts'
import { language, textOf } from '../../ui/texts/texts.ts'
import { getPlace, searchPlaces } from './api.ts'

/** The short address that forms and pages show; without one, the coordinates. */
export async function reverseGeocodeAddress(point: Point): Promise<string> {
  const place = await findPlacemark(point)
  return (place && shortAddress(place)) || formatCoordinates(point)
}

/** The address under the pin of the map. */
export async function findMapAddress(point: Point): Promise<string> {
  const place = await findPlacemark(point)
  return place ? mapAddressText(place, point) : formatCoordinates(point)
}

export interface AddressSuggestion extends Point {
  /** The street, or the city alone. */
  name: string
  /** Where that is. */
  detail: string
  address: string
}

/** What a typed address may mean. */
export async function searchAddress(
  text: string,
  signal: AbortSignal,
): Promise<ApiResult<AddressSuggestion[]>> {
  const result = await searchPlaces(text, language(), signal)
  if (result.status !== 'success') return result
  return { ...result, data: (result.data.items ?? []).map(suggestionOf) }
}

/**
 * With a street, Bonn and Lindenweg 7 give the name "Lindenweg, 7", the detail "Bonn" and the
 * address "Bonn, Lindenweg, 7". Without one, the city is the name, the coordinates are the detail,
 * and a house number is dropped.
 */
function suggestionOf({ lat, lon, ...place }: Placemark): AddressSuggestion {
  const { locality: city, subThoroughfare: house } = place
  const street = streetOf(place)
  const name = street ? [street, house].filter(Boolean).join(', ') : city || textOf('unknown_location')
  const detail = street ? city : formatCoordinates({ lat, lon })
  const parts = street ? [detail, name] : [name, detail]
  return { lat, lon, name, detail, address: parts.filter(Boolean).join(', ') }
}

/** Nothing while it is being looked up. */
export function useAddress(point: Point | undefined): string | undefined {
  // The answer is stored with its point, so that after a change of point the old address isn't
  // shown for the new one.
  const [found, setFound] = useState<Point & { address: string }>()
  const { lat, lon } = point ?? {}
  useEffect(() => {
    // Built from the two numbers, so the effect depends on them and a new object with equal
    // coordinates starts no new lookup.
    const asked = pointOf(lat, lon)
    if (!asked) return
    let isCurrent = true
    void reverseGeocodeAddress(asked).then(address => isCurrent && setFound({ ...asked, address }))
    // A slow answer for an earlier point must not overwrite a later one.
    return () => void (isCurrent = false)
  }, [lat, lon])
  return found && found.lat === lat && found.lon === lon ? found.address : undefined
}

const formatCoordinates = ({ lat, lon }: Point) => `${lat.toFixed(5)}, ${lon.toFixed(5)}`

const known = new Map<string, Placemark | undefined>()

/** Remembered, since pages ask again whenever they come back into view. */
async function findPlacemark(point: Point): Promise<Placemark | undefined> {
  const key = `${language()} ${point.lat} ${point.lon}`
  // Asks for the key, not the value: undefined is a valid entry, meaning that nothing was found
  // there. A failure returns before the entry is set, so the next call asks again.
  if (!known.has(key)) {
    const result = await getPlace(point, language())
    if (result.status !== 'success') return undefined
    known.set(key, result.data.items?.[0])
  }
  return known.get(key)
}

function shortAddress(place: Placemark): string {
  const { subThoroughfare: house } = place
  const street = place.thoroughfare || place.name
  const streetAndHouse = street && house && !street.includes(house) ? `${street}, ${house}` : street
  const parts = [place.locality || place.subAdministrativeArea, place.subLocality, streetAndHouse]
  // The set drops exact repeats: city Bonn, district Bonn and street Markt become "Bonn, Markt".
  return [...new Set(parts)].filter(Boolean).join(', ')
}

function mapAddressText(place: Placemark, point: Point): string {
  const { locality: city, subThoroughfare: house } = place
  const street = streetOf(place)
  if (!street) return [city, formatCoordinates(point)].filter(Boolean).join(', ')
  return [
    city && textOf('address_city', { name: city }),
    textOf('address_street', { name: street }),
    house && textOf('address_house', { name: house }),
  ]
    .filter(Boolean)
    .join(', ')
}

/** The name of a place may stand for its street, unless it only repeats the city or is a postal code. */
function streetOf({ thoroughfare, name, locality, postalCode }: Omit<Placemark, keyof Point>): string {
  const trimmed = name.trim()
  // A name of digits alone counts as a postal code from four digits on, even if postalCode is
  // empty or differs.
  const isStreet = trimmed !== locality && trimmed !== postalCode && !/^\d{4,}$/.test(trimmed)
  return thoroughfare || (isStreet ? trimmed : '')
}
