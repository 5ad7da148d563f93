import alocasia from '../../../assets/images/Alocasia_7.png'
import bigAlocasia from '../../../assets/images/Alocasia_9.png'
import fern from '../../../assets/images/Fern_4.png'
import leaf from '../../../assets/images/icon_1.png'
import twig from '../../../assets/images/icon_2.png'
import './leaderboard.css'

/** Where each begins, how long it takes to the top, how far it is by then, and how it leans and sways. */
const plants = [
  { picture: fern, size: 80, left: 75, seconds: 30, start: 0, lean: 22.5, sway: 20, opacity: 0.15 },
  { picture: bigAlocasia, size: 70, left: 5, seconds: 37.5, start: 0.4, lean: -30, sway: 15, opacity: 0.11 },
  { picture: leaf, size: 55, left: 45, seconds: 60, start: 0.8, lean: 15, sway: -30, opacity: 0.08 },
  { picture: twig, size: 60, left: 85, seconds: 33.3, start: 0.2, lean: -18, sway: -25, opacity: 0.08 },
  { picture: alocasia, size: 75, left: 20, seconds: 42.9, start: 0.6, lean: 30, sway: -20, opacity: 0.12 },
]

/** Faint plants rise slowly behind the page. */
export const DriftingPlants = () => (
  <div aria-hidden className="pointer-events-none absolute inset-0 overflow-hidden">
    {plants.map(({ picture, size, left, seconds, start, lean, sway, opacity }) => (
      <span
        key={picture}
        style={{
          left: `${left}%`,
          opacity,
          animationDuration: `${seconds}s`,
          animationDelay: `${-start * seconds}s`,
        }}
        className="drifting-plant"
      >
        <span
          style={{
            width: `calc(var(--spacing) * ${size})`,
            maskImage: `url(${picture})`,
            '--lean': `${lean}deg`,
            '--sway': `calc(var(--spacing) * ${sway})`,
          }}
          className="swaying-plant"
        />
      </span>
    ))}
  </div>
)
