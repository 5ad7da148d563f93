import { type Dice, svg } from './paper.ts'

/** Light, base and shadow of one material. */
export type Tones = [light: string, base: string, shadow: string]

export const greens = {
  sage: ['#96C1A8', '#71B798', '#568C74'],
  forest: ['#6FA98A', '#4C8A6C', '#336650'],
  lime: ['#C9DA8C', '#A7C46C', '#7F9F52'],
  blue: ['#A9CFC6', '#7CB0A8', '#54857F'],
  olive: ['#B4BF86', '#8FA065', '#6B7C49'],
  plum: ['#A77C8E', '#7D5567', '#573A4A'],
  silver: ['#B9D6BC', '#93BC9B', '#46705C'],
} satisfies Record<string, Tones>

export const cream: Tones = ['#FCFEF4', '#F0F2DC', '#D6DCBC']
const blush: Tones = ['#FFE4EC', '#FFCDE2', '#EFA9C4']

/** Half a leaf from its base at 0,0 to its tip at 0,-100, and what is drawn on it. */
export interface Leaf {
  half: string
  /** White parts that follow its cuts. */
  whites?: string[]
  marks?: (tones: Tones) => string
  /** Colour of the midrib, when it stands out. */
  rib?: string
}

const veins = (path: string) => (tones: Tones) =>
  `<path d="${path}" fill="none" stroke="${tones[2]}" stroke-width="1.2" stroke-linecap="round" opacity=".5"/>`

export const leaves = {
  oval: {
    half: 'M0 0C36-12 46-64 0-100Z',
    marks: veins('M0-14Q14-20 24-32M0-30Q14-38 26-50M0-46Q12-56 22-66M0-62Q8-72 14-80'),
  },
  heart: {
    half: 'M0 0C6 16 42 18 47-14C50-46 18-74 0-100Z',
    marks: veins('M0 0Q16 2 28 8M0-8Q20-10 40-8M0-26Q18-32 34-38M0-46Q12-54 20-62'),
  },
  arrow: {
    half: 'M0 0L15 25C25 27 36 17 38 2C44-4 42-14 39-20C42-28 38-38 34-43C34-52 28-62 24-66C20-78 10-90 0-98Z',
    marks: () =>
      '<path d="M0 2Q8 10 16 20M0-4Q18-2 35 3M0-17Q18-19 36-18M0-32Q16-36 32-41M0-47Q12-54 24-63M0-62Q7-71 14-79" fill="none" stroke="#F8FFFF" stroke-width="1.7" stroke-linecap="round"/>',
    rib: '#F8FFFF',
  },
  monstera: {
    half: 'M0 0C6 14 30 19 46 8C52 4 56-2 57-8Q40-14 20-13Q42-20 60-17C62-26 61-33 59-39Q40-36 19-30Q38-44 55-49C52-58 47-65 42-70Q30-60 16-49Q26-68 34-78C26-87 12-95 0-100ZM7-21Q14-26 13-18Q9-15 7-21ZM7-39Q15-46 13-37Q9-33 7-39ZM6-58Q13-66 11-57Q8-52 6-58Z',
    whites: [
      'M0-16L20-13Q42-20 60-17C62-26 61-33 59-39Q40-36 19-30L0-34ZM7-21Q14-26 13-18Q9-15 7-21Z',
      'M0-34L19-30Q38-44 55-49C52-58 47-65 42-70Q30-60 16-49L0-53ZM7-39Q15-46 13-37Q9-33 7-39Z',
      'M0-53L16-49Q26-68 34-78C26-87 12-95 0-100ZM6-58Q13-66 11-57Q8-52 6-58Z',
    ],
  },
  round: {
    half: 'M0 0C34 0 52-22 52-50C52-80 28-100 0-100Z',
    marks: veins('M0-42Q18-40 34-26M0-42Q20-52 40-56M0-42Q12-62 22-80M0-42Q8-26 12-12'),
  },
  painted: {
    half: 'M0 0C34-4 52-60 0-100Z',
    marks: tones =>
      `<path d="M0-10Q14-12 25-26Q12-24 0-19ZM0-27Q16-30 30-46Q14-44 0-37ZM0-46Q14-50 27-65Q12-62 0-56ZM0-65Q9-69 17-80Q8-78 0-74Z" fill="${tones[2]}"/>`,
  },
  wing: {
    half: 'M0 0C4 14 36 22 44-6C50-40 26-78 0-104Z',
    marks: () => {
      const dots = [
        [12, 2, 3],
        [26, 4, 2.6],
        [11, -14, 2.6],
        [24, -12, 3.4],
        [36, -14, 2.4],
        [13, -31, 3.2],
        [27, -32, 2.6],
        [10, -50, 2.6],
        [21, -51, 2.8],
        [9, -68, 2.4],
      ]
      return dots.map(([x, y, r]) => `<circle cx="${x}" cy="${y}" r="${r}" fill="#F8FFFF"/>`).join('')
    },
  },
} satisfies Record<string, Leaf>

/** The leaf of each kind whose single leaves are worth a picture, and the colours that it comes in. */
export const looks = {
  monstera: { shape: leaves.monstera, tones: [greens.forest, greens.sage] },
  philodendron: { shape: leaves.heart, tones: [greens.lime, greens.forest, greens.plum, greens.sage] },
  alocasia: { shape: leaves.arrow, tones: [greens.forest, greens.sage, greens.blue] },
  ficus: { shape: leaves.oval, tones: [greens.forest, greens.plum, greens.olive] },
  calathea: { shape: leaves.painted, tones: [greens.sage, greens.lime, greens.silver] },
  pothos: { shape: leaves.heart, tones: [greens.sage, greens.lime, greens.forest] },
  begonia: { shape: leaves.wing, tones: [greens.forest, greens.olive, greens.blue] },
  anthurium: { shape: leaves.heart, tones: [greens.forest, greens.sage] },
} satisfies Record<string, { shape: Leaf; tones: Tones[] }>

/** White parts of a variegated leaf; they stay inside every broad one. */
const splashes = [
  'M0-7Q10-8 19-20Q11-15 0-15ZM0-20Q10-24 20-36Q9-28 0-25ZM0-38Q14-44 26-58Q15-47 0-50ZM0-66Q6-70 13-80Q5-74 0-73ZM22-36L28-43L25-35Z',
  'M0-5Q9-6 17-17Q9-12 0-12ZM0-25Q14-29 27-43Q19-30 0-38ZM0-43Q7-46 14-54Q6-48 0-47ZM0-54Q10-59 19-70Q10-61 0-64ZM16-22L25-30L20-21Z',
  'M0-13Q14-16 25-29Q17-17 0-26ZM0-30Q8-34 15-42Q7-36 0-34ZM0-47Q12-52 23-63Q13-51 0-60ZM20-40L27-49L24-40ZM0-74Q5-77 9-84L0-80Z',
]

/** The colours of a plant: leaf by leaf, for a variegated one never the same. */
export type Paint = () => { tones: Tones; white?: Tones; isHalfWhite?: boolean; splashes?: [number, number] }

export function paintOf(dice: Dice, tones: Tones, variegated: boolean): Paint {
  const white = dice.chance(0.25) ? blush : cream
  return () => {
    if (!variegated || dice.chance(0.15)) return { tones }
    if (dice.chance(0.35)) return { tones, white, isHalfWhite: true }
    return { tones, white, splashes: [dice.pick([0, 1, 2]), dice.pick([0, 1, 2])] }
  }
}

interface Place {
  x: number
  y: number
  /** Where the tip points, in degrees from upright. */
  angle: number
  length: number
  /** How far the leaf is turned away, from -1 to 1: one half gets narrower. */
  turn?: number
  /** In the shade of other leaves. */
  deep?: boolean
}

export function leaf(
  { half, marks, whites = splashes, rib }: Leaf,
  { x, y, angle, length, turn = 0, deep = false }: Place,
  paint: Paint,
) {
  const { tones, white = cream, isHalfWhite, splashes: parts } = paint()
  const facesLeft = Math.sin(((angle + 12) * Math.PI) / 180) > 0
  const side = (sign: number) => {
    const lit = facesLeft === sign < 0
    const tone = ((lit ? 0 : 1) + (deep ? 1 : 0)) as 0 | 1 | 2
    const wide = sign * (1 - sign * turn * 0.5)
    const drawn = isHalfWhite && sign > 0 ? white : tones
    const splash = parts
      ? `<path fill-rule="evenodd" d="${whites[parts[sign > 0 ? 0 : 1]]}" fill="${white[tone]}"/>`
      : ''
    return svg`<g transform="scale(${wide} 1)"><path fill-rule="evenodd" d="${half}" fill="${drawn[tone]}"/>${marks?.(drawn) ?? ''}${splash}</g>`
  }
  return svg`<g transform="translate(${x} ${y})rotate(${angle})scale(${length / 100})">${side(1)}${side(-1)}<path d="M0 1V-92" stroke="${rib ?? tones[deep ? 2 : 1]}" stroke-width="1.6" stroke-linecap="round"/></g>`
}

/** Kinds of which a single leaf or a cutting makes a picture. */
export const leafKinds = Object.keys(looks) as (keyof typeof looks)[]

/** Draws leaves of one plant, all in its colours. */
export function leavesOf(kind: keyof typeof looks, dice: Dice, variegated: boolean) {
  const { shape, tones } = looks[kind]
  const paint = paintOf(dice, dice.pick<Tones>(tones), variegated)
  return (...places: Place[]) => places.map(place => leaf(shape, place, paint)).join('')
}
