import places from '../places.json' with { type: 'json' }
import land from './land.json' with { type: 'json' }
import { blocks, isSeen, lineOf, placeOf, tileSize, type Spot, type View } from './grid.ts'

export const water = '#b4dcec'
export const ground = '#f5f2ea'

/**
 * The coasts of Natural Earth, which are free for everybody, in coarse outlines: each corner as steps right and down from
 * the one before, in parts of the earth's width. Rounded they look like coasts again.
 */
const coasts = land.map(outline => {
  const steps = outline.split(' ').map(step => (Number(step) * blocks) / 2 ** 14)
  let [x, y] = [0, 0]
  const corners: Spot[] = []
  for (let index = 0; index < steps.length; index += 2) {
    corners.push([(x += steps[index]!), (y += steps[index + 1]!)])
  }
  return round(round(corners))
})

const named = ({ name, ...point }: (typeof places.cities | typeof places.towns)[number]) => ({
  name,
  place: placeOf(point),
})
const cities = places.cities.map(named)
const towns = places.towns.map(named)

/** In blocks. So near a city there is land, where the coarse coast may say otherwise. */
const cityGround = 130

/** The shapes of all land on the tile. */
export function landOf(view: View): string {
  const shapes = coasts.map(coast => {
    const seen = cut(coast.map(view.onTile))
    return seen.length > 2 ? `${lineOf(seen)}Z` : ''
  })
  const radius = cityGround * view.scale
  const grounds = cities
    .map(({ place }) => view.onTile(place))
    .filter(spot => view.zoom > 6 && isSeen(spot, radius))
    .map(([x, y]) => `<circle cx="${x}" cy="${y}" r="${radius}"/>`)
  return `<path d="${shapes.join('')}" fill-rule="evenodd" clip-rule="evenodd"/>${grounds.join('')}`
}

/** The larger cities come first and keep others from writing over them. */
export function drawPlaceNames(view: View): string {
  if (view.zoom > 14) return ''
  const taken: Spot[] = []
  let names = ''
  for (const { name, place } of view.zoom > 8 ? [...cities, ...towns] : cities) {
    const [x, y] = view.onTile(place)
    if (taken.some(other => Math.abs(other[0] - x) < 90 && Math.abs(other[1] - y) < 26)) continue
    taken.push([x, y])
    if (isSeen([x, y], 100)) {
      names += `<text x="${x}" y="${y + 4}" font-size="${view.zoom > 8 ? 15 : 11}">${name}</text>`
    }
  }
  return names
}

/** Cuts off each corner of a shape. */
function round(corners: Spot[]): Spot[] {
  return corners.flatMap(([x, y], index) => {
    const [nextX, nextY] = corners[(index + 1) % corners.length]!
    return [
      [0.75 * x + 0.25 * nextX, 0.75 * y + 0.25 * nextY],
      [0.25 * x + 0.75 * nextX, 0.25 * y + 0.75 * nextY],
    ] satisfies Spot[]
  })
}

/** The part of a shape that lies on the tile, with a margin in which the cut edges don't show. */
function cut(shape: Spot[]): Spot[] {
  for (const axis of [0, 1]) {
    shape = cutAt(shape, spot => spot[axis]! + 8)
    shape = cutAt(shape, spot => tileSize + 8 - spot[axis]!)
  }
  return shape
}

/** Keeps what lies inside of one edge. */
function cutAt(shape: Spot[], inside: (spot: Spot) => number): Spot[] {
  return shape.flatMap((spot, index) => {
    const previous = shape.at(index - 1)!
    const [before, now] = [inside(previous), inside(spot)]
    if (before >= 0 === now >= 0) return now >= 0 ? [spot] : []
    const share = before / (before - now)
    const crossing: Spot = [
      previous[0] + share * (spot[0] - previous[0]),
      previous[1] + share * (spot[1] - previous[1]),
    ]
    return now >= 0 ? [crossing, spot] : [crossing]
  })
}
