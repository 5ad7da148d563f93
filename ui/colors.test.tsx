import { expect, test } from 'vitest'
import { render } from '../tests/render.tsx'
import { colorExtensionValue, colorToHexText } from './colors.ts'

test('reads entries of the palette in both themes, also those that no class names', async () => {
  await render(null)
  const read = (theme: string) => {
    document.documentElement.style.colorScheme = theme
    return (['pak_WhiteColor', 'pak_CyanLight03Color'] as const).map(colorExtensionValue).map(colorToHexText)
  }
  expect(read('light')).toEqual(['#FFFFFF', '#82FFFF'])
  expect(read('dark')).toEqual(['#262624', '#82FFFF'])
  document.documentElement.style.colorScheme = ''
})
