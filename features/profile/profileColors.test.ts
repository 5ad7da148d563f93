/*
 * Checks that the text on a profile keeps a contrast of at least 4.5 to both the ground and its
 * shade, for the offered colours and for 2000 computed ones. Unusable or missing colours must give
 * the same result as the theme's own.
 */
import { expect, test } from 'vitest'
import { colorFromHex, colorToHexText, fromHsv, type Color } from '../../ui/colors.ts'
import { palettes } from '../../ui/pickers/ColorSwatchRows.tsx'
import { profileColors } from './profileColors.ts'

const profile = (bg_color: string | undefined) => ({ is_shop: false, preferences: { profile: { bg_color } } })
const texts: Record<string, string> = {
  'var(--color-pak_WhiteDefaultColor)': '#FFFFFF',
  'var(--color-pak_BlackDarkStatic01Color)': '#232323',
}

/** As the accessibility guidelines measure it. */
function contrast(...pair: [string, string]) {
  // Sorting puts the darker one first, so the order of the arguments doesn't matter and the ratio
  // is at least 1. White on black gives 1.05 / 0.05 = 21.
  const [dark, light] = pair.map(text => brightness(colorFromHex(text)!)).toSorted((a, b) => a - b)
  return (light! + 0.05) / (dark! + 0.05)
}

function brightness({ red, green, blue }: Color) {
  const [r, g, b] = [red, green, blue].map(part =>
    part <= 10 ? part / 3294 : ((part / 255 + 0.055) / 1.055) ** 2.4,
  )
  return 0.2126 * r! + 0.7152 * g! + 0.0722 * b!
}

test('small text can be read on every colour that can be chosen, and on its shade', () => {
  const offered = Object.values(palettes).flatMap(({ rows }) => rows.flatMap(row => row.split(' ')))
  // The steps run out of phase, so the mixtures vary: index 25 gives hue 95, saturation 0.3 and
  // value 1.
  const own = Array.from({ length: 2000 }, (_, index) =>
    colorToHexText(
      fromHsv({ hue: (index * 47) % 360, saturation: (index % 11) / 10, value: (index % 13) / 12 }),
    ),
  )
  for (const chosen of [...offered, ...own]) {
    // Taking out the text colour leaves the ground and the shade, and both are measured against
    // it.
    const { color, ...grounds } = profileColors(profile(chosen))
    for (const ground of Object.values(grounds))
      expect(contrast(ground, texts[color]!), `${chosen}: ${ground}`).toBeGreaterThanOrEqual(4.5)
  }
})

test('a colour that nobody can read, or none, leaves the page as the theme has it', () => {
  const usual = profileColors(profile(undefined))
  expect(profileColors({ is_shop: false })).toEqual(usual)
  expect(profileColors(profile('green'))).toEqual(usual)
})
