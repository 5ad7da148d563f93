/** A finger that taps or holds may wander so far, in pixels. */
export const slack = 10

/** In milliseconds: whoever waits so long before he lifts his finger doesn't want to throw. */
const rest = 100

type Moment = Pick<PointerEvent, 'clientX' | 'clientY' | 'timeStamp'>

/** Follows a finger from where it starts, and tells how fast it moves when it is lifted, in pixels a millisecond. */
export function trackSpeed(start: Moment) {
  let last = start
  let speed = { x: 0, y: 0 }
  return {
    move(next: Moment) {
      const time = Math.max(1, next.timeStamp - last.timeStamp)
      speed = { x: (next.clientX - last.clientX) / time, y: (next.clientY - last.clientY) / time }
      last = next
    },
    at: ({ timeStamp }: Moment) => (timeStamp - last.timeStamp < rest ? speed : { x: 0, y: 0 }),
  }
}

export type Speed = ReturnType<typeof trackSpeed>

export interface Point {
  x: number
  y: number
}

/** The middle of one or two fingers, how far they are apart, and how they are turned, in radians. */
export function gripOf(fingers: Iterable<Point>) {
  const [a, b = a] = [...fingers] as [Point, Point?]
  return {
    x: (a.x + b.x) / 2,
    y: (a.y + b.y) / 2,
    spread: Math.hypot(b.x - a.x, b.y - a.y) || 1,
    angle: Math.atan2(b.y - a.y, b.x - a.x),
  }
}
