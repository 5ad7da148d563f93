import type { PhotoFilterType } from './photoEdit.ts'

/** What red, green and blue become: each a row of its shares of the three, and what is added, of 255. */
type ColorMatrix = readonly number[]

const original = [1, 0, 0, 0, 0, 1, 0, 0, 0, 0, 1, 0]

function saturation(strength: number): ColorMatrix {
  // As bright as the eye sees red, green and blue.
  const grey = [0.2126, 0.7152, 0.0722, 0].map(share => share * (1 - strength))
  return original.map((value, index) => grey[index % 4]! + value * strength)
}

/** Around the middle grey. */
const contrast = (matrix: ColorMatrix, strength: number): ColorMatrix =>
  matrix.map((value, index) => value * strength - (index % 4 === 3 ? 128 * (strength - 1) : 0))

const matrices: Record<PhotoFilterType, ColorMatrix> = {
  original,
  vivid: saturation(1.45),
  warm: [1.12, 0, 0, 8, 0, 1.02, 0, 4, 0, 0, 0.86, -6],
  cool: [0.9, 0, 0, -4, 0, 1, 0, 2, 0, 0, 1.15, 10],
  forest: [0.9, 0.05, 0, -6, 0.05, 1.15, 0.05, 6, 0, 0.05, 0.9, -4],
  sunset: [1.2, 0.05, 0, 12, 0, 0.95, 0.05, 0, 0, 0, 0.8, 14],
  fade: [0.85, 0.05, 0.05, 28, 0.05, 0.85, 0.05, 28, 0.05, 0.05, 0.85, 28],
  sepia: [0.393, 0.769, 0.189, 0, 0.349, 0.686, 0.168, 0, 0.272, 0.534, 0.131, 0],
  mono: saturation(0),
  noir: contrast(saturation(0), 1.35),
}

/** At half its strength a filter is halfway from the photo as it is. */
export const filterMatrix = (filter: PhotoFilterType, intensity: number): ColorMatrix =>
  original.map((value, index) => value + (matrices[filter][index]! - value) * intensity)

/** As a filter of a style sheet has it: with opacity, and from 0 to 1. */
export const svgMatrix = (matrix: ColorMatrix): string =>
  [0, 4, 8]
    .map(row => [...matrix.slice(row, row + 3), 0, matrix[row + 3]! / 255].join(' '))
    .concat('0 0 0 1 0')
    .join(' ')

/** The second pixels may be the first. A loop is as quick as what browsers have for it, and all of them know it. */
export function colorPixels(from: Uint8ClampedArray, to: Uint8ClampedArray, matrix: ColorMatrix): void {
  const [rr, rg, rb, r0, gr, gg, gb, g0, br, bg, bb, b0] = matrix as [
    number,
    number,
    number,
    number,
    number,
    number,
    number,
    number,
    number,
    number,
    number,
    number,
  ]
  for (let at = 0; at < from.length; at += 4) {
    const red = from[at]!
    const green = from[at + 1]!
    const blue = from[at + 2]!
    to[at] = rr * red + rg * green + rb * blue + r0
    to[at + 1] = gr * red + gg * green + gb * blue + g0
    to[at + 2] = br * red + bg * green + bb * blue + b0
    to[at + 3] = from[at + 3]!
  }
}
