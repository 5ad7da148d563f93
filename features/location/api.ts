import { placemark, type Point } from '../../model/place.ts'
import { list, record } from '../../model/record.ts'
import { build } from '../../services/build.ts'
import { call } from '../../services/network/call.ts'

const placemarks = record({ items: list(placemark) })

/** What is at a point, in the given language. */
export const getPlace = ({ lat, lon }: Point, lang: string) =>
  call('getPlace', {
    path: 'places',
    query: { lat, lon, lang },
    read: placemarks,
    repeat: 'never',
    signal: AbortSignal.timeout(5000),
  })

/** Addresses for what somebody types, complete and four at most. */
export const searchPlaces = (text: string, lang: string, signal: AbortSignal) =>
  call('searchPlaces', {
    path: 'places/search',
    query: { q: text, lang },
    read: placemarks,
    repeat: 'never',
    signal,
  })

export const tileUrl = (zoom: number | string, column: number | string, row: number | string) =>
  `${build.globalApiBaseUrl}tiles/${zoom}/${column}/${row}.png`
