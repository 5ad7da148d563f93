import { useState } from 'react'
import type { Point } from '../../../ui/finger.ts'
import '../heart.css'

interface HeartBurstProps {
  from: Point
  to: Point
  onDone(): void
}

/** The heart that flies from the finger to the button, in pixels of the box around it. */
export function HeartBurst({ from, to, onDone }: HeartBurstProps) {
  const [tilt] = useState(() => (Math.random() - 0.5) / 2)
  const way = {
    '--from-x': `${from.x}px`,
    '--from-y': `${from.y}px`,
    '--to-x': `${to.x}px`,
    '--to-y': `${to.y}px`,
  }
  return (
    <span
      onAnimationEnd={event => event.animationName === 'heart-flies' && onDone()}
      style={way}
      className="heart-flies"
    >
      <span style={{ rotate: `${tilt}rad` }} className="heart size-full" />
    </span>
  )
}

/** What bursts from a heart that is given. It lies behind it, around the middle of its box. */
export const LikeRays = ({ onDone }: { onDone(): void }) => (
  <span
    aria-hidden
    onAnimationEnd={event => event.animationName === 'like-fades' && onDone()}
    className="pointer-events-none absolute inset-0"
  >
    {Array.from({ length: 12 }, (_, ray) => (
      <span key={ray} style={{ '--turn': `${ray * 30}deg` }} className="like-ray" />
    ))}
    {Array.from({ length: 8 }, (_, heart) => (
      <span key={heart} style={{ '--turn': `${heart * 45 - 11}deg` }} className="like-heart">
        <span className="heart" />
      </span>
    ))}
  </span>
)
