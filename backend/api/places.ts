import { pointOf, type Placemark } from '../../model/place.ts'
import { reads, routes } from '../calls.ts'
import { check, complete, latitude, longitude } from '../input.ts'
import { findPlace } from '../outside/findPlace.ts'
import { searchPlaces } from '../outside/searchPlaces.ts'
import { languageOf } from '../texts.ts'

routes.get(
  '/places',
  reads(({ query }): { items: Placemark[] } => {
    const { lat, lon } = complete(query, { lat: latitude, lon: longitude })
    const point = pointOf(lat, lon)
    const place = findPlace(check(point!, point !== undefined, 'lat and lon'), languageOf(query.lang))
    return { items: place ? [place] : [] }
  }),
)

routes.get(
  '/places/search',
  reads(({ query }): { items: Placemark[] } => ({
    items: searchPlaces(query.q ?? '', languageOf(query.lang)),
  })),
)
