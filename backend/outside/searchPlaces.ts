import type { Placemark } from '../../model/place.ts'
import { cities, cityAddress, houseAddress, houses, towns } from './addresses.ts'

const most = 4

/**
 * Addresses for what somebody types, for machines without a geocoder. Each word has to begin a word of the address, and
 * a number is that of a house.
 */
export function searchPlaces(search: string, language: string): Placemark[] {
  const wanted = wordsOf(search)
  if (wanted.length === 0) return []
  const fits = (address: Placemark) => {
    const { name, locality, country, postalCode } = address
    const words = wordsOf([name, locality, country, postalCode].join(' '))
    return wanted.every(start =>
      words.some(word => (isNumber(start) ? word === start : word.startsWith(start))),
    )
  }
  // Without a number the street itself is meant, whose middle stands for it.
  const withNumber = wanted.some(isNumber)
  const streets = withNumber ? houses : middles()
  return [
    ...[...cities, ...towns].map(city => cityAddress(city, language)),
    ...streets.map(house => houseAddress(house, language)),
  ]
    .filter(fits)
    .slice(0, most)
}

const isNumber = (word: string) => /^\d+$/.test(word)

function middles() {
  const ofStreet = Map.groupBy(houses, ({ town, street }) => `${town.name} ${street}`).values()
  return [...ofStreet].map(houses => ({ ...houses[houses.length >> 1]!, number: '' }))
}

/** Small letters without accents. */
const wordsOf = (text: string) =>
  text
    .normalize('NFD')
    .replace(/\p{M}/gu, '')
    .toLowerCase()
    .split(/[^\p{L}\p{N}]+/u)
    .filter(word => word !== '')
