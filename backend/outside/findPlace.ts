import { distance, type Placemark, type Point } from '../../model/place.ts'
import { cities, cityAddress, houseAddress, houses } from './addresses.ts'

/** The address of a point, for machines without a geocoder: that of the next house, or the city around it. */
export function findPlace(point: Point, language: string): Placemark | undefined {
  const house = nearest(houses, point, 300)
  if (house) return houseAddress(house, language)
  const city = nearest(cities, point, 60_000)
  return city && { ...cityAddress(city, language), ...point }
}

function nearest<Place extends Point>(places: Place[], point: Point, within: number): Place | undefined {
  let found: Place | undefined
  for (const place of places) {
    const metres = distance(place, point)
    if (metres <= within) [found, within] = [place, metres]
  }
  return found
}
