/*
 * Checks the arithmetic behind both calculators without rendering them: the fertilizer dose, the
 * volume of pots, the rounding of litres and the text of a shared recipe. The first three are
 * tables of cases, and the last compares the whole text line by line.
 */
import { expect, test, vi } from 'vitest'
import { loadTranslations } from '../../ui/texts/texts.ts'
import { computeFertilizerDose } from './fertilizerDose.ts'
import { buildRecipeShareText, fixedText, mixVolumeLitres, type Pots } from './substrateMix.ts'

// In the strong case 10 ml for 2 litres make 5 ml per litre, so a can of 1000 ml takes 5 ml, which
// is 100 drops or 1 teaspoon. The warning starts above 3.5 ml per litre, not at it, and 0 litres
// of water count as 1.
test.each([
  ['as the page opens', [1, 1, 1000, 1], { amountMl: 1, drops: 20, teaspoons: 0.2, burnWarning: false }],
  ['strong', [10, 2, 1000, 1], { amountMl: 5, drops: 100, teaspoons: 1, burnWarning: true }],
  ['half as strong', [10, 2, 1000, 0.5], { amountMl: 2.5, drops: 50, teaspoons: 0.5, burnWarning: false }],
  ['just weak enough', [3.5, 1, 1000, 1], { amountMl: 3.5, drops: 70, burnWarning: false }],
  ['more water than the slider has', [100, 100, 3000, 1], { amountMl: 3, burnWarning: false }],
  ['nothing', [0, 1, 1000, 1], { amountMl: 0, burnWarning: false }],
  ['no water', [4, 0, 1000, 1], { amountMl: 4, burnWarning: true }],
] as const)('the dose of fertilizer: %s', (_, [dose, water, can, intensity], expected) => {
  // Compares only the listed fields, so a case may leave out drops or teaspoons.
  expect(computeFertilizerDose(dose, water, can, intensity)).toMatchObject(expected)
})

const pots: Pots = { shape: 'round', width: 12, length: 20, height: 10, count: 1 }

// The square gives 12 × 12 × 10 / 1000 = 1.44 although a length of 20 is set, which shows that the
// length is ignored there.
test.each([
  [{}, 1.13097],
  [{ shape: 'oval' }, 1.88496],
  [{ shape: 'square' }, 1.44],
  [{ shape: 'rectangular' }, 2.4],
  [{ width: 20, height: 18, count: 3 }, 16.9646],
  [{ count: 0 }, 0],
] as const)('pots of %o hold %f litres', (changes, litres) => {
  expect(mixVolumeLitres({ ...pots, ...changes })).toBeCloseTo(litres, 4)
})

// Exact halves go to the even digit: 0.25 becomes 0.2 and 0.75 becomes 0.8. 1.35 has no exact
// binary form, so it is no half and is rounded as usual.
test.each([
  [0.25, 1, '0.2'],
  [0.75, 1, '0.8'],
  [0.125, 2, '0.12'],
  [0.375, 2, '0.38'],
  [2.25, 1, '2.2'],
  [1.35, 1, '1.4'],
  [0, 2, '0.00'],
])('%f with %i decimals is %s', (value, decimals, text) => {
  expect(fixedText(value, decimals)).toBe(text)
})

test('a recipe can be read as a table', async () => {
  vi.stubGlobal('document', { documentElement: {} })
  await loadTranslations('en')
  const line = '_'.repeat(32)
  const part = (name: string, percentage: number) => ({ id: percentage, name, percentage, color: '' })
  // One name to be padded, one of exactly 12 letters, one that is cut to 10 letters and two dots,
  // and an empty one. They add up to 155 percent, as the text takes each share as it is.
  const parts = [part('Perlite', 30), part('Orchid bark ', 20), part('Sphagnum moss long', 100), part('', 5)]
  expect(buildRecipeShareText(pots, parts).split('\n')).toEqual([
    '✨ Soil mix recipe',
    '-'.repeat(32),
    '📍 Pot: Round',
    '📦 Total volume: 1.1 L',
    '',
    '📋 Mix:',
    line,
    'Perlite      | 30%   | (0.34 L)',
    line,
    'Orchid bark  | 20%   | (0.23 L)',
    line,
    'Sphagnum m.. | 100%  | (1.13 L)',
    line,
    '             | 5%    | (0.06 L)',
    line,
    '',
    'Made with Frondaria',
  ])
})
