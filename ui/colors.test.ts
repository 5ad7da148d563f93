import { expect, test } from 'vitest'
import {
  colorFromHex,
  colorToHexText,
  contrastTextColor,
  darkenColor,
  fromHsv,
  shiftLightness,
  toHsv,
  type Color,
} from './colors.ts'

const color = (text: string) => colorFromHex(text)!
const grey = (part: number): Color => ({ red: part, green: part, blue: part, alpha: 1 })

test('reads colours of six and of eight digits, and nothing else', () => {
  const green = { red: 76, green: 175, blue: 80 }
  expect(colorFromHex('#4CAF50')).toEqual({ ...green, alpha: 1 })
  expect(colorFromHex('804caf50')).toEqual({ ...green, alpha: 128 / 255 })
  for (const text of [undefined, '', '#FFF', '#12345G', 'green', '0x4CAF50', '#4CAF5', '4CAF50FF0'])
    expect(colorFromHex(text), text).toBeUndefined()
})

test('writes six digits in capitals, also for dark colours', () => {
  for (const text of ['#002F6C', '#A5D6A7', '#000000', '#FFFFFF'])
    expect(colorToHexText(color(text))).toBe(text)
  expect(colorToHexText(color('80a5d6a7'))).toBe('#A5D6A7')
})

test('puts dark text on light grounds and white text on the others', () => {
  expect(contrastTextColor(grey(255))).toBe('pak_BlackDarkStatic01Color')
  expect(contrastTextColor(grey(138))).toBe('pak_BlackDarkStatic01Color')
  expect(contrastTextColor(grey(137))).toBe('pak_WhiteDefaultColor')
})

test('takes a colour apart and puts it together again', () => {
  expect(toHsv(color('#FFFFFF'))).toEqual({ hue: 0, saturation: 0, value: 1 })
  expect(toHsv(color('#000000'))).toEqual({ hue: 0, saturation: 0, value: 0 })
  expect(toHsv(color('#FF00FF')).hue).toBe(300)
  expect(colorToHexText(fromHsv({ hue: 360, saturation: 1, value: 1 }))).toBe('#FF0000')
  for (const text of ['#3FA2C8', '#D81B60', '#F9A825', '#1B5E20', '#263238', '#7F7F7F'])
    expect(colorToHexText(fromHsv(toHsv(color(text))))).toBe(text)
})

test('darkens and lightens up to black and white, and keeps hue and opacity', () => {
  expect(colorToHexText(darkenColor(color('#FFFFFF'), 0.18))).toBe('#D1D1D1')
  expect(colorToHexText(shiftLightness(color('#FFFFFF'), 0.05))).toBe('#FFFFFF')
  expect(colorToHexText(darkenColor(color('#000000'), 0.05))).toBe('#000000')
  expect(colorToHexText(shiftLightness(color('#FF0000'), 0.25))).toBe('#FF8080')
  expect(darkenColor(color('80FF0000'), 0.25)).toEqual({ red: 128, green: 0, blue: 0, alpha: 128 / 255 })
})
