/*
 * Tests how the crop frame follows a finger: single drags with known results, then a sweep over
 * many drags that checks rules instead of numbers, and last the guides. Most drags start with no
 * guide held, so each result depends on that one movement alone.
 */
import { expect, test } from 'vitest'
import { dragCrop, fitAspectRect, snapToGuide, type CropHandle, type Rect } from './cropRect.ts'

/** So large that no guide catches anything. */
const free = { width: Infinity, height: Infinity }
const rect = (left: number, top: number, right: number, bottom: number): Rect => ({
  left,
  top,
  right,
  bottom,
})
/**
 * A centred square with sides of 0.4.
 */
const start = rect(0.3, 0.3, 0.7, 0.7)
/**
 * Hides floating point noise, and compares the edges in the order in which they were put into the
 * object.
 */
const round = (value: Rect) => Object.values(value).map(edge => Math.round(edge * 1000) / 1000)

const handles: CropHandle[] = [
  {},
  { x: 'left' },
  { x: 'right' },
  { y: 'top' },
  { y: 'bottom' },
  { x: 'left', y: 'top' },
  { x: 'right', y: 'top' },
  { x: 'left', y: 'bottom' },
  { x: 'right', y: 'bottom' },
]

// The last value is the locked ratio; without it the edges move freely. The left edge stops at
// 0.55 because 0.15 must remain before 0.7. In the first locked corner, the finger asks for a
// width of 0.5 and a height of 0.4, and the larger makes both 0.5.
test.each<[string, CropHandle, [number, number], Rect, number?]>([
  ['a corner', { x: 'left', y: 'top' }, [-0.1, 0.1], rect(0.2, 0.4, 0.7, 0.7)],
  ['an edge past the border', { x: 'right' }, [0.9, 0.9], rect(0.3, 0.3, 1, 0.7)],
  ['the left edge past the right one', { x: 'left' }, [0.9, 0], rect(0.55, 0.3, 0.7, 0.7)],
  ['the bottom edge past the top one', { y: 'bottom' }, [0, -0.9], rect(0.3, 0.3, 0.7, 0.45)],
  ['the frame against the border', {}, [0.9, -0.1], rect(0.6, 0.2, 1, 0.6)],
  [
    'a locked corner: the longer way counts',
    { x: 'right', y: 'bottom' },
    [0.1, 0],
    rect(0.3, 0.3, 0.8, 0.8),
    1,
  ],
  [
    'a locked corner past the one opposite',
    { x: 'right', y: 'bottom' },
    [-0.6, -0.6],
    rect(0.1, 0.1, 0.3, 0.3),
    1,
  ],
  ['a locked edge grows to both sides', { x: 'right' }, [0.2, 0], rect(0.3, 0.2, 0.9, 0.8), 1],
  ['a locked edge past the border', { y: 'top' }, [0, -0.9], rect(0.15, 0, 0.85, 0.7), 1],
])('dragging %s', (_, handle, [x, y], expected, relative) => {
  const { rect: dragged } = dragCrop({ handle, start, held: {} }, { x, y }, free, relative)
  expect(round(dragged)).toEqual(round(expected))
})

test.each([0.5, 1, 2.4])(
  'wherever a frame of %f is dragged, it keeps its ratio, stays in the photo and can still be held',
  relative => {
    const from = fitAspectRect({ x: 0.4, y: 0.6 }, { width: 1, height: 1 }, relative)
    // A second start with room on more sides, at six tenths of the first: for a ratio of 0.5 it
    // shrinks from 0.5 by 1 to 0.3 by 0.6.
    const small = dragCrop(
      { handle: { x: 'right', y: 'bottom' }, start: from, held: {} },
      { x: -0.4, y: -0.4 },
      free,
      relative,
    )
    // Steps beyond 1 push past the border from wherever the frame starts. With two sizes, two
    // starts and nine handles, this makes 1764 drags for each ratio.
    const steps = [-1.2, -0.5, -0.13, 0, 0.07, 0.4, 1.2]
    // Collected, so that a failure lists every bad drag and not just the first.
    const faults: unknown[] = []
    for (const size of [free, { width: 390, height: 300 }])
      for (const begin of [from, small.rect])
        for (const handle of handles)
          for (const x of steps)
            for (const y of steps) {
              const { left, top, right, bottom } = dragCrop(
                { handle, start: begin, held: {} },
                { x, y },
                size,
                relative,
              ).rect
              const isInside = Math.min(left, top) > -1e-9 && Math.max(right, bottom) < 1 + 1e-9
              const isLocked = Math.abs((right - left) / (bottom - top) - relative) < 1e-9
              // No side may fall below 0.15; the tiny slack allows for rounding.
              const canBeHeld = Math.min(right - left, bottom - top) > 0.15 - 1e-9
              if (!isInside || !isLocked || !canBeHeld)
                faults.push({ handle, x, y, left, top, right, bottom })
            }
    expect(faults).toEqual([])
  },
)

test('a guide catches at 8 pixels, lets go at 16, and the first of two equally near ones wins', () => {
  // 0.01 of 700 pixels is 7, near enough; of 1000 it is 10, which is too far to catch but still
  // holds a guide once caught.
  expect(snapToGuide(undefined, 0.51, 700)).toBe(0.5)
  expect(snapToGuide(undefined, 0.51, 1000)).toBeUndefined()
  expect(snapToGuide(0.5, 0.51, 1000)).toBe(0.5)
  expect(snapToGuide(0.5, 0.51, 1600)).toBeUndefined()
  // Both 0.25 and 0.5 are 1.25 pixels away, and the stable sort keeps the earlier one in front.
  expect(snapToGuide(undefined, 0.375, 10)).toBe(0.25)
})

test('a dragged edge is held by its guide, and the others stay where they are', () => {
  const drag = { handle: { x: 'left', y: 'top' }, start, held: {} } as const
  // The left edge comes to 0.26, 3.9 pixels from the guide at 0.25, and is caught. The top comes
  // to 0.35, 30 pixels from its nearest guide, and stays free.
  const caught = dragCrop(drag, { x: -0.04, y: 0.05 }, { width: 390, height: 300 })
  expect(caught).toEqual({ rect: rect(0.25, 0.35, 0.7, 0.7), held: { left: 0.25 } })
})
