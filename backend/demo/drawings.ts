import { within } from '../../model/numbers.ts'
import { leafKinds, leavesOf } from './leaves.ts'
import { at, type Dice, diceFrom, pathOf, repeat, svg } from './paper.ts'
import { grow, type PlantKind, plantKinds } from './plants.ts'
import { pot, type RoomKind, roomFor, type Thing, twoThings } from './rooms.ts'

export type { PlantKind }

const trailing = new Set<PlantKind>(['pothos', 'stringOfHearts'])
const standingRooms: RoomKind[] = ['table', 'windowsill', 'floor', 'shelf']

/** How near the photographer comes: small plants fill the picture too. */
const nearness: Record<PlantKind, number> = {
  monstera: 1.04,
  philodendron: 1.14,
  alocasia: 1.08,
  ficus: 1.24,
  calathea: 1.36,
  pothos: 1.3,
  cactus: 1.46,
  succulent: 1.54,
  orchid: 1.28,
  fern: 1.26,
  palm: 1.2,
  snakePlant: 1.4,
  aloe: 1.56,
  stringOfHearts: 1.34,
  begonia: 1.32,
  pilea: 1.32,
  anthurium: 1.3,
}

/** Photos that aren't upright: their size, how much of the room is in them, and where plants stand, from the middle. */
const formats = {
  square: { width: 960, height: 960, scale: 1, places: [0] },
  wide: { width: 1200, height: 800, scale: 1.25, places: [-490, 490, 0] },
}
export type Format = keyof typeof formats

/** A picture that stands for a photo of a plant, 960 × 1200; the same seed gives the same picture. */
export function plantDrawing(
  seed: number,
  {
    plant,
    variegated = false,
    format,
  }: { plant?: PlantKind; variegated?: boolean; format?: Format | undefined } = {},
) {
  const dice = diceFrom(seed)
  if (plant && format) return groupDrawing(plant, dice, format)
  // Steps without a common divisor, so that neighbours differ in plant and in place.
  const kind = plant ?? at(plantKinds, seed * 5)
  const leafKind = leafKinds.find(each => each === kind)
  const view = seed % 7
  const scene =
    leafKind && view === 3
      ? closeUp(leafKind, dice, variegated)
      : leafKind && view === 5
        ? cutting(leafKind, dice, variegated)
        : potted(kind, seed, dice, variegated)
  const tint = dice.pick(['#FFB36B', '#6BA8FF', '#FFE2A8', '#F5B5C8'])
  return svg`<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 960 1200"><g transform="translate(480 600)rotate(${dice.between(-1.4, 1.4)})scale(1.045)translate(-480 -600)">${scene}</g><path d="M0 0H960V1200H0Z" fill="${tint}" opacity=".06"/></svg>`
}

function potted(kind: PlantKind, seed: number, dice: Dice, variegated: boolean) {
  const place = trailing.has(kind) ? at(['shelf', 'hanging'] as const, seed) : at(standingRooms, seed * 3)
  const { back, ground, shade } = roomFor(place, dice)
  const { behind, before = '' } = grow(kind, dice, variegated)
  const vessel = pot(dice)
  const x = 480 + dice.between(-60, 60)
  const mouth = ground - vessel.height
  const cords =
    place === 'hanging'
      ? svg`<path d="M${x} -400L${x - 124} ${mouth + 20}Q${x - 110} ${ground} ${x} ${ground + 8}Q${x + 110} ${ground} ${x + 124} ${mouth + 20}ZM${x} ${ground}v74" fill="none" stroke="#F1E2D4" stroke-width="9" stroke-linejoin="round"/>`
      : ''
  const shadow = svg`<g transform="translate(${x + 64} ${mouth + 34})" opacity="${shade}">${inOneColour(behind)}</g>`
  const near = Math.max(1.02, nearness[kind] * dice.between(0.94, 1.08))
  // The room must reach all edges of the picture.
  const left = within(480 - x * near + dice.between(-40, 40), 960 * (1 - near), 0)
  const top = within((trailing.has(kind) ? ground * 0.94 : 1070) - ground * near, 1200 * (1 - near), 0)
  return svg`<g transform="translate(${left} ${top})scale(${near})">${back}${shade ? shadow : ''}${cords ? '' : beside(dice, x, ground)}<g transform="translate(${x} ${mouth})">${behind}</g>${standing(vessel, x, ground, cords ? 0 : 0.16)}${cords}<g transform="translate(${x} ${mouth})">${before}</g></g>`
}

/** A plant in its room; in a wide picture with another one to each side. */
function groupDrawing(kind: PlantKind, dice: Dice, format: Format) {
  const { width, height, scale, places } = formats[format]
  const { back, ground, shade } = roomFor(trailing.has(kind) ? 'shelf' : dice.pick(['table', 'shelf']), dice)
  const others = Math.floor(dice.between(0, potPlants.length))
  const plants = places.map((place, index) => {
    const { behind, before = '' } = grow(place ? at(potPlants, others + index * 3) : kind, dice, false)
    const vessel = pot(dice, `pot-${index}`)
    const x = 960 + place + dice.between(-24, 24)
    const mouth = ground - vessel.height
    return svg`<g transform="translate(${x + 64} ${mouth + 34})" opacity="${shade}">${inOneColour(behind)}</g><g transform="translate(${x} ${mouth})">${behind}</g>${standing(vessel, x, ground)}<g transform="translate(${x} ${mouth})">${before}</g>`
  })
  const left = 960 - (width * scale) / 2
  const top = Math.max(0, ground + 110 - height * scale)
  // Twice as wide as for one plant, the room repeats itself.
  return svg`<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 ${width} ${height}"><g transform="scale(${1 / scale})translate(${-left} ${-top})">${back}<g transform="translate(960)">${back}</g>${plants.join('')}</g></svg>`
}

const inOneColour = (drawing: string) => drawing.replaceAll(/#[0-9A-F]{6}/g, '#232323')

const standing = ({ drawing, width }: Thing, x: number, y: number, shade = 0.16) =>
  svg`<g transform="translate(${x} ${y})"><ellipse cx="10" rx="${width * 0.56}" ry="12" fill="#232323" opacity="${shade}"/>${drawing}</g>`

/** Small things to one or both sides of the plant. */
function beside(dice: Dice, x: number, ground: number) {
  const side = dice.pick([-1, 1])
  return twoThings(dice)
    .slice(0, dice.pick([0, 1, 1, 2]))
    .map((thing, index) =>
      standing(thing, x + (index ? -side : side) * dice.between(240, 310), ground - dice.between(14, 26)),
    )
    .join('')
}

/** One leaf that fills the picture, others in its shade. */
function closeUp(kind: (typeof leafKinds)[number], dice: Dice, variegated: boolean) {
  const { back } = roomFor(dice.pick(standingRooms), dice)
  const lean = dice.pick([-1, 1]) * dice.between(8, 30)
  const others = [
    { x: 130, y: 1080, angle: -lean - 34, length: 780 },
    { x: 880, y: 1130, angle: -lean + 40, length: 740 },
  ]
  const main = { x: 480 - lean * 7, y: 1010, angle: lean, length: 900, turn: lean / 90 }
  const draw = leavesOf(kind, dice, variegated)
  return svg`<g transform="translate(-480 -700)scale(2)">${back}</g>${draw(...others)}<path d="M0 0H960V1200H0Z" fill="#232323" opacity=".24"/>${stem(main.x, main.y, main.x - lean * 6, 1300)}${draw(main)}${dice.chance(0.5) ? drops(dice) : ''}`
}

const stem = (x: number, y: number, footX: number, footY: number) =>
  svg`<path d="M${x} ${y}Q${x} ${(y + footY) / 2} ${footX} ${footY}" fill="none" stroke="#568C74" stroke-width="20" stroke-linecap="round"/>`

const drops = (dice: Dice) =>
  repeat(
    9,
    () =>
      svg`<g transform="translate(${dice.between(300, 660)} ${dice.between(360, 900)})scale(${dice.between(0.6, 1.4)})"><ellipse cx="3" cy="5" rx="14" ry="17" fill="#232323" opacity=".14"/><ellipse rx="14" ry="17" fill="#EAF8FF" opacity=".75"/><circle cx="-4" cy="-6" r="4" fill="#FFFFFF"/></g>`,
  )

/** A cutting that makes roots in a glass of water. */
function cutting(kind: (typeof leafKinds)[number], dice: Dice, variegated: boolean) {
  const room = roomFor(dice.pick(['table', 'windowsill'] as const), dice)
  const x = 480 + dice.between(-80, 80)
  const lean = dice.pick([-1, 1])
  const places = [
    { x: lean * 44, y: -590, angle: lean * 16, length: 280, turn: lean * 0.2 },
    { x: lean * -6, y: -410, angle: lean * -66, length: 240, turn: lean * -0.4 },
    { x: lean * 14, y: -470, angle: lean * 84, length: 220, turn: lean * 0.4 },
  ]
  const roots = repeat(6, index =>
    pathOf([
      [0, -110],
      [(index - 2.5) * 10, -80],
      [(index - 2.5) * 26, -70],
      [(index - 2.5) * dice.between(16, 24), dice.between(-46, -18)],
    ]),
  )
  return svg`${room.back}${beside(dice, x, room.ground)}<g transform="translate(${x} ${room.ground})"><ellipse cx="10" rx="110" ry="12" fill="#232323" opacity=".14"/><path d="M-84-210H84L76-16Q75 0 60 0H-60Q-75 0-76-16Z" fill="#92D7FF" opacity=".45"/><path d="${roots}" fill="none" stroke="#FFF8EC" stroke-width="5" stroke-linecap="round"/><path d="M0-104Q${lean * -14} -330 ${lean * 44} -590" fill="none" stroke="#568C74" stroke-width="13" stroke-linecap="round"/>${leavesOf(kind, dice, variegated)(...places)}<path d="M-94-280H94L76-16Q75 0 60 0H-60Q-75 0-76-16Z" fill="#FFFFFF" opacity=".22"/><path d="M-74-256L-60-40" stroke="#FFFFFF" stroke-width="10" stroke-linecap="round" opacity=".7"/><path d="M-94-280H94" stroke="#FFFFFF" stroke-width="6" stroke-linecap="round" opacity=".8"/></g>`
}

const grounds = [
  '#F0C742',
  '#E3ACA8',
  '#6E9BC0',
  '#475E58',
  '#F1E2D4',
  '#D98E6A',
  '#C3B0DC',
  '#96C1A8',
  '#465168',
  '#E8736F',
  '#BFE0F2',
]

const potPlants: PlantKind[] = [
  'cactus',
  'succulent',
  'snakePlant',
  'pilea',
  'anthurium',
  'aloe',
  'orchid',
  'fern',
]

/** Petals around a heart: how many, half of one from the middle outwards, and the colours. */
const flowers: { count: number; half: string; light: string; base: string; heart: string }[] = [
  { count: 12, half: 'M0-20C14-30 22-92 0-112Z', light: '#FFFFFF', base: '#EFE9F5', heart: '#F0C742' },
  {
    count: 5,
    half: 'M0 0C40-20 66-70 40-100Q18-118 0-104Z',
    light: '#F7B7CF',
    base: '#E98DB0',
    heart: '#F0C742',
  },
  { count: 16, half: 'M0-20C12-50 16-90 0-124Z', light: '#F8D65C', base: '#E9B52F', heart: '#6B4A35' },
  { count: 6, half: 'M0 0C30-24 40-74 0-120Z', light: '#B9A2F2', base: '#9F90FD', heart: '#F8D65C' },
  {
    count: 5,
    half: 'M0 0C50-14 72-62 50-94C34-112 12-108 0-90Z',
    light: '#F08C7E',
    base: '#D84E4E',
    heart: '#FFF1E7',
  },
  {
    count: 8,
    half: 'M0 0C34-30 36-80 22-104Q10-112 0-110Z',
    light: '#92D7FF',
    base: '#5FB4E3',
    heart: '#FFFFFF',
  },
  {
    count: 4,
    half: 'M0 0C58-10 84-58 58-96C36-116 14-108 0-92Z',
    light: '#F6A56B',
    base: '#E58443',
    heart: '#42352B',
  },
  { count: 10, half: 'M0-10C26-40 28-84 0-116Z', light: '#FFCDE2', base: '#EFA9C4', heart: '#A7C46C' },
]

/** A ready-made avatar, 512 × 512: in turn a leaf, a plant in its pot and a flower on a coloured ground. */
export function avatarDrawing(index: number) {
  const dice = diceFrom(index)
  const turn = Math.floor(index / 3)
  const motif = at(
    [
      () => largeLeaf(at(leafKinds, turn), dice, turn % 2 === 1),
      () => smallPlant(at(potPlants, turn), dice),
      () => flower(at(flowers, turn)),
    ],
    index,
  )
  return svg`<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 512 512"><path d="M0 0H512V512H0Z" fill="${at(grounds, index * 3)}"/>${motif()}</svg>`
}

function largeLeaf(kind: (typeof leafKinds)[number], dice: Dice, variegated: boolean) {
  const lean = dice.pick([-1, 1]) * 18
  const place = { x: 256 - lean * 2.4, y: 376, angle: lean, length: 290 }
  return svg`${stem(place.x, place.y, place.x - lean * 3, 540)}${leavesOf(kind, dice, variegated)(place)}`
}

function smallPlant(kind: PlantKind, dice: Dice) {
  const vessel = pot(dice)
  const size = (210 * nearness[kind]) / (vessel.height + 290)
  return svg`<g transform="translate(256 420)scale(${size})"><g transform="translate(0 ${-vessel.height})">${grow(kind, dice, false).behind}</g>${standing(vessel, 0, 0)}</g>`
}

function flower({ count, half, light, base, heart }: (typeof flowers)[number]) {
  const petals = repeat(count, index => {
    const angle = (index * 360) / count
    return svg`<g transform="rotate(${angle})"><path d="${half}" fill="${angle < 180 ? base : light}"/><path transform="scale(-1 1)" d="${half}" fill="${angle < 180 ? light : base}"/></g>`
  })
  return svg`<g transform="translate(256 256)scale(1.5)">${petals}<circle r="27" fill="${heart}"/><circle cx="-4" cy="-4" r="17" fill="#FFFFFF" opacity=".25"/></g>`
}
