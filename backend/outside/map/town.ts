import places from '../places.json' with { type: 'json' }
import { bend, chance, isSeen, lineOf, placeOf, straighten, type Spot, type View } from './grid.ts'
import { water } from './world.ts'

const park = '#d3e8c8'
const tree = '#b5d7a8'
const house = '#e9e3d7'
const kerb = '#dcd5c6'

/** By rank: every fourth street is a larger one, every fourth of these larger still. Some stretches are missing. */
const streets = [
  { color: '#fff', edge: kerb, gaps: 0.2 },
  { color: '#fff', edge: kerb, gaps: 0.1 },
  { color: '#ffedb8', edge: '#ecd9a0', gaps: 0.12 },
  { color: '#ffe09c', edge: '#ecc877', gaps: 0.25 },
  { color: '#ffd07a', edge: '#e9b457', gaps: 0 },
]

/** Parks, houses and streets, in the same places however near one looks. */
export function drawTown(view: View): string {
  if (view.zoom < 9) return ''
  const isNear = view.zoom > 15
  return drawParks(view) + (isNear ? drawTrees(view) + drawHouses(view) : '') + drawStreets(view)
}

/** The invented towns have streets with names. */
const namedStreets = places.towns.flatMap(({ streets }) =>
  streets.map(({ name, line }) => ({
    name,
    line: line.map(([lat, lon]) => placeOf({ lat: lat!, lon: lon! })),
  })),
)

export function drawStreetNames(view: View): string {
  if (view.zoom < 16) return ''
  const blocksApart = Math.ceil(200 / view.scale)
  return namedStreets
    .flatMap(({ name, line }) =>
      line.slice(1).map((end, index) => {
        const [from, to] = [view.onTile(line[index]!), view.onTile(end)]
        const [x, y] = [(from[0] + to[0]) / 2, (from[1] + to[1]) / 2]
        if (index % blocksApart > 0 || !isSeen([x, y], 80)) return ''
        const angle = (Math.atan((to[1] - from[1]) / (to[0] - from[0])) * 180) / Math.PI
        return `<text font-size="11" transform="translate(${x} ${y}) rotate(${angle})" y="4">${name}</text>`
      }),
    )
    .join('')
}

const cities = [...places.cities, ...places.towns].map(city => straighten(placeOf(city)))

/**
 * Whether trees grow there rather than houses: in parks, and in woods far from the cities. From afar, when so many blocks
 * are drawn as one, only woods are large enough.
 */
function isGreen(x: number, y: number, width = 1): boolean {
  const isNearCity = (within: number) =>
    cities.some(city => Math.abs(city[0] - x) < within && Math.abs(city[1] - y) < within)
  const isPark = width <= 2 && growth(x, y) > 1.5 && !isNearCity(9)
  return isPark || (growth(x / 16, y / 16) > 1.2 && !isNearCity(90))
}

const growth = (x: number, y: number) =>
  Math.sin(x / 3.1 + 1.7 * Math.sin(y / 5.3)) +
  Math.sin(y / 3.7 + 1.9 * Math.sin(x / 6.1)) +
  0.9 * Math.sin((x + 2 * y) / 23)

function drawParks(view: View) {
  const width = widthOfAtLeast(8, 2, view)
  const squares: string[] = []
  const ponds: string[] = []
  for (const [x, y] of cellsOf(view, width)) {
    if (!isGreen(x + width / 2, y + width / 2, width)) continue
    squares.push(rectangle(view, x, y, width, width))
    if (hasPond(x, y)) {
      const shore = Array.from({ length: 7 }, (_, corner): Spot => {
        const angle = (corner / 7) * 2 * Math.PI
        const reach = (0.12 + 0.18 * chance(x, y, 10 + corner)) * width
        return [x + width / 2 + reach * Math.cos(angle), y + width / 2 + reach * Math.sin(angle)]
      })
      ponds.push(shape(view, shore))
    }
  }
  // Thick edges with round corners make them look grown.
  const soft = (color: string, edge: number) =>
    `fill="${color}" stroke="${color}" stroke-width="${edge}" stroke-linejoin="round"`
  const pondEdge = 0.2 * width * view.scale
  return `<path d="${squares.join('')}" ${soft(park, 12)}/><path d="${ponds.join('')}" ${soft(water, pondEdge)}/>`
}

const hasPond = (x: number, y: number) => chance(x, y, 1) < 0.05

function drawTrees(view: View) {
  const trees = cellsOf(view, 1)
    .filter(([x, y]) => isGreen(x + 0.5, y + 0.5) && !hasPond(x, y))
    .flatMap(([x, y]) =>
      Array.from({ length: 9 }, (_, index) => {
        const within = (salt: number) => 0.12 + 0.76 * chance(x, y, 10 * salt + index)
        const [left, top] = view.onTile(bend([x + within(1), y + within(2)]))
        return `<circle cx="${left}" cy="${top}" r="${view.scale * (0.02 + 0.04 * within(3))}"/>`
      }),
    )
  return `<g fill="${tree}">${trees.join('')}</g>`
}

/** Up to eight around each block, and a yard in the middle. */
function drawHouses(view: View) {
  const houses = cellsOf(view, 1)
    .filter(([x, y]) => !isGreen(x + 0.5, y + 0.5))
    .flatMap(([x, y]) =>
      lots.map(([column, row], lot) => {
        if (chance(x, y, 100 + lot) < 0.12) return ''
        const width = 0.16 + 0.07 * chance(x, y, 120 + lot)
        const depth = 0.14 + 0.09 * chance(x, y, 140 + lot)
        const left = x + [0.12, 0.4, 0.88 - width][column]!
        const top = y + [0.12, 0.4, 0.88 - depth][row]!
        return rectangle(view, left, top, width, depth)
      }),
    )
  return `<path d="${houses.join('')}" fill="${house}" stroke="${kerb}" stroke-width="0.6"/>`
}

// prettier-ignore
const lots: Spot[] = [[0, 0], [1, 0], [2, 0], [0, 1], [2, 1], [0, 2], [1, 2], [2, 2]]

function drawStreets(view: View) {
  const width = widthOfAtLeast(view.zoom > 12 ? 20 : 50, 4, view)
  const paths = streets.map(() => '')
  for (const [x, y] of cellsOf(view, width)) {
    // The block's left and upper side.
    for (const isUpright of [true, false]) {
      const [line, start] = isUpright ? [x, y] : [y, x]
      const rank = rankOf(line)
      const stretch = Math.max(width, 4 ** rank)
      if (chance(line, Math.floor(start / stretch), isUpright ? 2 : 3) < streets[rank]!.gaps) continue
      const on = (along: number, beside = 0): Spot =>
        isUpright ? [line + beside, start + along * width] : [start + along * width, line + beside]
      if (rank < 2 && isGreen(...on(0.5, 0.5)) && isGreen(...on(0.5, -0.5))) continue
      paths[rank] += lineOf([0, 0.25, 0.5, 0.75, 1].map(along => view.onTile(bend(on(along)))))
    }
  }
  for (const { line } of namedStreets) {
    const spots = line.map(view.onTile)
    if (width === 1 && spots.some(spot => isSeen(spot, 2 * view.scale))) paths[0] += lineOf(spots)
  }
  const lowest = rankOf(width)
  const thickness = (rank: number) =>
    Math.max(1.3, 0.09 * view.scale) * (1 + 0.4 * Math.max(0, rank - lowest))
  const draw = (rank: number, color: string, more: number) =>
    `<path d="${paths[rank]}" stroke="${color}" stroke-width="${thickness(rank) + more}"/>`
  return `<g fill="none" stroke-linecap="round" stroke-linejoin="round">
    ${streets.map(({ edge }, rank) => draw(rank, edge, 1.4)).join('')}
    ${streets.map(({ color }, rank) => draw(rank, color, 0)).join('')}</g>`
}

function rankOf(line: number) {
  let rank = 0
  while (rank < streets.length - 1 && line % 4 ** (rank + 1) === 0) rank++
  return rank
}

/** How many blocks have to be drawn as one, a power of the given factor, to be at least so many pixels wide. */
const widthOfAtLeast = (pixels: number, factor: number, { scale }: View) =>
  factor ** Math.max(0, Math.ceil(Math.log(pixels / scale) / Math.log(factor)))

/** The upper left corners of all squares of the grid that the tile shows. */
function cellsOf({ from, to }: View, width: number): Spot[] {
  const cells: Spot[] = []
  for (let x = Math.floor(from[0] / width) * width; x < to[0]; x += width) {
    for (let y = Math.floor(from[1] / width) * width; y < to[1]; y += width) cells.push([x, y])
  }
  return cells
}

const rectangle = (view: View, left: number, top: number, width: number, height: number) =>
  shape(view, [
    [left, top],
    [left + width, top],
    [left + width, top + height],
    [left, top + height],
  ])

const shape = (view: View, corners: Spot[]) => `${lineOf(corners.map(corner => view.onTile(bend(corner))))}Z`
