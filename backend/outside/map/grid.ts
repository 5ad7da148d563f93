import type { Point } from '../../../model/place.ts'

/** Pixels along each side. */
export const tileSize = 256

/** Blocks of houses around the earth. Those of one town are some hundred metres wide. */
export const blocks = 2 ** 18

export type Spot = [x: number, y: number]

/** What one tile shows. */
export interface View {
  zoom: number
  /** Pixels that a block is wide. */
  scale: number
  /** Where a place on the map, counted in blocks, lies on the tile. */
  onTile(place: Spot): Spot
  /** The corners of the straight grid that the tile shows, with what reaches into it. */
  from: Spot
  to: Spot
}

export function viewOf(zoom: number, column: number, row: number): View {
  const scale = (tileSize * 2 ** zoom) / blocks
  const half = tileSize / scale / 2
  const [x, y] = straighten([(2 * column + 1) * half, (2 * row + 1) * half])
  const reach = 1.8 * half + 1
  return {
    zoom,
    scale,
    onTile: ([x, y]) => [x * scale - column * tileSize, y * scale - row * tileSize],
    from: [x - reach, y - reach],
    to: [x + reach, y + reach],
  }
}

/** Where a point of the earth lies on the map, in blocks. */
export function placeOf({ lat, lon }: Point): Spot {
  const north = Math.asinh(Math.tan((lat * Math.PI) / 180)) / (2 * Math.PI)
  return [(lon / 360 + 0.5) * blocks, (0.5 - north) * blocks]
}

/** Whether something of that many pixels around a spot shows on the tile. */
export const isSeen = ([x, y]: Spot, reach: number) =>
  Math.min(x, y) > -reach && Math.max(x, y) < tileSize + reach

/** Long waves bend the grid a lot and short ones a little, but never so much that streets meet. */
const waves = [9, 37, 150, 900, 7000].map((length, index) => {
  const direction = 1.3 * index + 0.4
  const turns = (2 * Math.PI) / length
  return {
    height: 0.025 * length,
    direction,
    x: turns * Math.cos(direction),
    y: turns * Math.sin(direction),
  }
})

/** Where a spot of the straight grid lies on the map. */
export function bend([x, y]: Spot): Spot {
  let [right, down] = [x, y]
  for (const wave of waves) {
    right += wave.height * Math.sin(y * wave.x - x * wave.y + wave.direction)
    down += wave.height * Math.sin(x * wave.x + y * wave.y + 2 * wave.direction)
  }
  return [right, down]
}

/** The way back, which each step finds more closely. */
export function straighten([x, y]: Spot): Spot {
  let straight: Spot = [x, y]
  for (let step = 0; step < 30; step++) {
    const [right, down] = bend(straight)
    straight = [straight[0] + x - right, straight[1] + y - down]
  }
  return straight
}

/** A number from 0 to 1 that always falls the same way for a place in the grid. */
export function chance(x: number, y: number, salt: number): number {
  let mixed = Math.imul(x, 0x27d4eb2d) ^ Math.imul(y, 0x165667b1) ^ Math.imul(salt, 0x9e3779b1)
  mixed = Math.imul(mixed ^ (mixed >>> 15), 0x2c1b3c6d)
  mixed = Math.imul(mixed ^ (mixed >>> 13), 0x297a2d39)
  return ((mixed ^ (mixed >>> 16)) >>> 0) / 2 ** 32
}

/** A line through the spots, for the path of a drawing. */
export const lineOf = (spots: Spot[]) =>
  `M${spots.map(([x, y]) => `${x.toFixed(1)} ${y.toFixed(1)}`).join('L')}`
