import { labelled, textOf, type TextKey } from '../../ui/texts/texts.ts'

export const potShapes = ['round', 'oval', 'square', 'rectangular'] as const
export type PotShape = (typeof potShapes)[number]

/** In centimetres. */
export interface Pots {
  shape: PotShape
  /** Of a round pot its diameter. */
  width: number
  /** Only of oval and rectangular ones. */
  length: number
  height: number
  count: number
}

export interface SubstrateComponent {
  id: number
  name: string
  percentage: number
  color: string
}

export const hasLength = (shape: PotShape) => shape === 'oval' || shape === 'rectangular'

/** How much all pots hold. */
export const mixVolumeLitres = (pots: Pots): number => (baseArea(pots) * pots.height * pots.count) / 1000

function baseArea({ shape, width, length }: Pots) {
  const depth = hasLength(shape) ? length : width
  return shape === 'round' || shape === 'oval' ? (Math.PI * width * depth) / 4 : width * depth
}

export const percentSum = (components: readonly SubstrateComponent[]): number =>
  components.reduce((sum, { percentage }) => sum + percentage, 0)

export const componentLitres = (volume: number, percentage: number): number => (volume * percentage) / 100

/** With so many decimals; a number exactly between two goes to the even one, so that not every half is rounded up. */
export function fixedText(value: number, decimals: number): string {
  const text = value.toFixed(decimals)
  const isHalfway = (value * 2 ** (decimals + 1)) % 2 === 1
  return isHalfway && Number(text.at(-1)) % 2 === 1 ? (value - 1e-9).toFixed(decimals) : text
}

/** With a point, as a shared recipe has it in every language. */
export const litresText = (litres: number, decimals: number): string =>
  `${fixedText(litres, decimals)} ${textOf('liter_unit')}`

/** To be read by somebody else, in a message of his. */
export function buildRecipeShareText(pots: Pots, components: readonly SubstrateComponent[]): string {
  const volume = mixVolumeLitres(pots)
  const line = '_'.repeat(32)
  const rows = components.flatMap(({ name, percentage }) => [
    `${cell(name, 12)} | ${cell(`${percentage}%`, 5)} | (${litresText(componentLitres(volume, percentage), 2)})`,
    line,
  ])
  return [
    `✨ ${textOf('share_recipe_header')}`,
    '-'.repeat(32),
    `📍 ${labelled(textOf('share_recipe_pot'), textOf(potNames[pots.shape]))}`,
    `📦 ${labelled(textOf('share_recipe_total'), litresText(volume, 1))}`,
    '',
    `📋 ${textOf('share_recipe_composition')}:`,
    line,
    ...rows,
    '',
    textOf('report_was_generated_in_the_app'),
  ].join('\n')
}

export const potNames: Record<PotShape, TextKey> = {
  round: 'round_pot',
  oval: 'oval_pot',
  square: 'square_pot',
  rectangular: 'rectangular_pot',
}

/** As wide as the others, where all letters are. */
function cell(text: string, width: number) {
  const letters = Array.from(text)
  const shown = letters.length > width ? `${letters.slice(0, width - 2).join('')}..` : text
  return shown + ' '.repeat(Math.max(0, width - Array.from(shown).length))
}
