/*
 * Checks the texts made from placemarks, with only fetch replaced, so request, parsing and
 * formatting run as they do in the app. The language and the remembered answers are module state
 * that outlives a single test, which is why each test loads its language first and the first table
 * gives each row a point of its own.
 */
import { beforeEach, expect, test, vi } from 'vitest'
import { loadTranslations } from '../../ui/texts/texts.ts'
import { findMapAddress, reverseGeocodeAddress, searchAddress } from './addresses.ts'

beforeEach(() => {
  vi.stubGlobal('document', { documentElement: {} })
  // Vitest runs the returned function after each test, which also removes the fetch that the test
  // itself has stubbed.
  return () => vi.unstubAllGlobals()
})

const onMap = { lat: 1.5, lon: -2 }
const coordinates = '1.50000, -2.00000'
const street = { thoroughfare: 'Lindenweg', subThoroughfare: '7' }

// Columns: title, fields of the placemark, form text, map text. 53111 shows the difference: the
// form takes any name, while the map refuses a row of four or more digits as a street and adds
// coordinates.
test.each([
  ['a house', { locality: 'Bonn', ...street }, 'Bonn, Lindenweg, 7', 'г. Bonn, ул. Lindenweg, д. 7'],
  [
    'a house number in the street',
    { thoroughfare: 'Lindenweg 7', subThoroughfare: '7' },
    'Lindenweg 7',
    'ул. Lindenweg 7, д. 7',
  ],
  [
    'a district named as its city',
    { locality: 'Bonn', subLocality: 'Bonn', thoroughfare: 'Markt' },
    'Bonn, Markt',
    'г. Bonn, ул. Markt',
  ],
  ['a name in place of a street', { locality: 'Bonn', name: 'Zoo' }, 'Bonn, Zoo', 'г. Bonn, ул. Zoo'],
  ['a name that repeats the city', { locality: 'Bonn', name: 'Bonn' }, 'Bonn', `Bonn, ${coordinates}`],
  ['a postal code as the name', { locality: 'Bonn', name: '53111' }, 'Bonn, 53111', `Bonn, ${coordinates}`],
  ['only a district', { subAdministrativeArea: 'Eifel' }, 'Eifel', coordinates],
  ['a place without names', {}, coordinates, coordinates],
  ['nothing near', undefined, coordinates, coordinates],
])('puts %s into words, for a form and for the map', async (_, place, inForm, overMap) => {
  vi.stubGlobal('fetch', async () => Response.json({ items: place ? [{ ...onMap, ...place }] : [] }))
  await loadTranslations('ru')
  // Answers are remembered by their point.
  const point = { ...onMap, lat: onMap.lat + Math.random() / 1e7 }
  // The added fraction is below 0.0000001, so it changes the key but not the five decimals. The
  // second call is answered from what the first one remembered.
  const texts = [await reverseGeocodeAddress(point), await findMapAddress(point)]
  expect(texts.map(text => text.replaceAll('\u00a0', ' '))).toEqual([inForm, overMap])
})

test('asks again after a failure, and in another language', async () => {
  const asked: (string | null)[] = []
  const answers = [{ status: 500 }, {}, {}]
  vi.stubGlobal('fetch', async (address: string) => {
    asked.push(new URL(address).searchParams.get('lang'))
    // The city is the number of the request, so a text tells which answer it came from. The failed
    // one carries "1", which must not show up.
    return Response.json({ items: [{ ...onMap, locality: `${asked.length}` }] }, answers.shift())
  })
  const found: string[] = []
  for (const language of ['en', 'en', 'en', 'de']) {
    await loadTranslations(language)
    found.push(await reverseGeocodeAddress(onMap))
  }
  // Four lookups, three requests: the first fails and isn't remembered, the second succeeds, the
  // third reuses it, and German needs its own.
  expect(found).toEqual([coordinates, '2', '2', '3'])
  expect(asked).toEqual(['en', 'en', 'de'])
})

test.each([
  ['a house', { locality: 'Bonn', ...street }, ['Lindenweg, 7', 'Bonn', 'Bonn, Lindenweg, 7']],
  ['a street without a city', { thoroughfare: 'Lindenweg' }, ['Lindenweg', '', 'Lindenweg']],
  ['a city', { locality: 'Bonn', name: 'Bonn' }, ['Bonn', coordinates, `Bonn, ${coordinates}`]],
  ['a place without names', {}, ['Unknown place', coordinates, `Unknown place, ${coordinates}`]],
])('a search finds %s', async (_, place, [name, detail, address]) => {
  vi.stubGlobal('fetch', async () => Response.json({ items: [{ ...onMap, ...place }] }))
  await loadTranslations('en')
  const result = await searchAddress('any', new AbortController().signal)
  expect(result).toMatchObject({ data: [{ ...onMap, name, detail, address }] })
})
