/** Chance that always falls the same way for the same seed. */
export interface Dice {
  between(low: number, high: number): number
  pick<T>(list: readonly T[]): T
  chance(share: number): boolean
}

export function diceFrom(seed: number): Dice {
  let state = Math.imul(seed + 1, 0x9e3779b1)
  const roll = () => {
    state = (state + 0x6d2b79f5) | 0
    let mixed = Math.imul(state ^ (state >>> 15), 1 | state)
    mixed = (mixed + Math.imul(mixed ^ (mixed >>> 7), 61 | mixed)) ^ mixed
    return ((mixed ^ (mixed >>> 14)) >>> 0) / 2 ** 32
  }
  return {
    between: (low, high) => low + roll() * (high - low),
    pick: list => at(list, Math.floor(roll() * list.length)),
    chance: share => roll() < share,
  }
}

/** An item of a list that starts again at its end. */
export const at = <T>(list: readonly T[], index: number) => list[index % list.length]!

/** SVG text whose numbers are cut to what the eye can tell apart. */
export const svg = (texts: TemplateStringsArray, ...values: (string | number)[]) =>
  String.raw(
    { raw: texts },
    ...values.map(value => (typeof value === 'number' ? Math.round(value * 100) / 100 : value)),
  )

export const repeat = (count: number, draw: (index: number) => string) =>
  Array.from({ length: Math.round(count) }, (_, index) => draw(index)).join('')

export type Point = [x: number, y: number]
export type Curve = [Point, Point, Point, Point]

export const pathOf = ([start, first, second, end]: Curve) =>
  svg`M${start[0]} ${start[1]}C${first[0]} ${first[1]} ${second[0]} ${second[1]} ${end[0]} ${end[1]}`

/** Where a curve is at `t` from 0 to 1, and its direction in degrees; 0 is up, 90 is right. */
export function along([start, first, second, end]: Curve, t: number) {
  const rest = 1 - t
  const place = (axis: 0 | 1) =>
    rest ** 3 * start[axis] +
    3 * rest * rest * t * first[axis] +
    3 * rest * t * t * second[axis] +
    t ** 3 * end[axis]
  const slope = (axis: 0 | 1) =>
    rest * rest * (first[axis] - start[axis]) +
    2 * rest * t * (second[axis] - first[axis]) +
    t * t * (end[axis] - second[axis])
  return { x: place(0), y: place(1), angle: (Math.atan2(slope(0), -slope(1)) * 180) / Math.PI }
}

/** The point that lies `distance` from a point in a direction in degrees. */
export function from(x: number, y: number, angle: number, distance: number): Point {
  const radians = (angle * Math.PI) / 180
  return [x + Math.sin(radians) * distance, y - Math.cos(radians) * distance]
}
