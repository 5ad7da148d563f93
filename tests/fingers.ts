import { cdp } from 'vitest/browser'

interface Fingers {
  send(command: 'Input.dispatchTouchEvent', touch: object): Promise<void>
}
type Spot = [x: number, y: number]

/** Real touches at places in the app's frame. */
export function touch(type: 'touchStart' | 'touchMove' | 'touchEnd', ...spots: Spot[]): Promise<void> {
  const frame = window.frameElement!.getBoundingClientRect()
  return (cdp() as Fingers).send('Input.dispatchTouchEvent', {
    type,
    touchPoints: spots.map(([x, y], id) => ({ x: frame.x + x, y: frame.y + y, id })),
  })
}

/** All at once: on a busy machine the answers take longer than a finger does. */
export const drag = ([fromX, fromY]: Spot, [toX, toY]: Spot) =>
  Promise.all([
    touch('touchStart', [fromX, fromY]),
    touch('touchMove', [(fromX + toX) / 2, (fromY + toY) / 2]),
    touch('touchMove', [toX, toY]),
    touch('touchEnd'),
  ])

export const doubleTap = (spot: Spot) =>
  Promise.all([touch('touchStart', spot), touch('touchEnd'), touch('touchStart', spot), touch('touchEnd')])
