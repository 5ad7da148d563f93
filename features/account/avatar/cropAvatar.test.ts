import { expect, test } from 'vitest'
import { fillWindow } from '../../../ui/pictures/makeZoomable.ts'
import { visibleSquare } from './cropAvatar.ts'

const photo = { width: 4000, height: 3000 }
const window = { width: 400, height: 400 }
const cover = { width: 400 / 0.75, height: 400 }

test.each([
  { name: 'untouched', view: { scale: 1, x: 0, y: 0 }, cut: { left: 500, top: 0, side: 3000 } },
  { name: 'twice as large', view: { scale: 2, x: -200, y: -200 }, cut: { left: 1250, top: 750, side: 1500 } },
  { name: 'past the left edge', view: { scale: 1, x: 900, y: 0 }, cut: { left: 0, top: 0, side: 3000 } },
  { name: 'past the right edge', view: { scale: 1, x: -900, y: 0 }, cut: { left: 1000, top: 0, side: 3000 } },
  {
    name: 'into the far corner',
    view: { scale: 4, x: -9000, y: -9000 },
    cut: { left: 3250, top: 2250, side: 750 },
  },
])('a photo $name is cut where the window shows it', ({ view, cut }) => {
  expect(visibleSquare(photo, fillWindow(view, window, cover), 400)).toEqual(cut)
})
