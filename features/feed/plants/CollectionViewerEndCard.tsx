/*
 * Shows a closing card over rising bubbles once PlantPager reaches the page past the last plant.
 * The card keeps no position of its own: its button gives haptic feedback and calls onBackToStart,
 * which CollectionViewerScreen fills with the pager's way back to page 0. The bubbles are
 * independent of the card; they draw their random values once and then run as CSS animations.
 */
import { useState } from 'react'
import Up from '~icons/material-symbols/keyboard-double-arrow-up-rounded'
import { impact } from '../../../platform/haptics.ts'
import { textOf } from '../../../ui/texts/texts.ts'
import './bubbles.css'

interface CollectionViewerEndCardProps {
  ownerName: string | undefined
  onBackToStart(): void
}

/** After the last plant of a collection: bubbles rise, and a button leads back to the first one. */
export function CollectionViewerEndCard({ ownerName = '', onBackToStart }: CollectionViewerEndCardProps) {
  return (
    <div className="@container-size absolute inset-0 grid place-items-center overflow-hidden bg-pak_GrayLight01Color px-30 text-pak_BlackDark01Color">
      <Bubbles />
      <div className="relative flex w-full flex-col items-center border-[1.5px] border-white/40 bg-pak_WhiteColor/60 p-30 text-center backdrop-blur-[12px] round-15 dark:border-white/15">
        <p className="rounded-full bg-accent px-14 py-6 font-bold text-on-accent uppercase type-11">
          {textOf('end_of_collection_badge')}
        </p>
        <h2 className="mt-24 font-oswald leading-tight font-bold wrap-anywhere type-27">
          {textOf('end_of_collection_title', { name: ownerName })}
        </h2>
        <p className="mt-12 font-medium opacity-65 type-16">{textOf('end_of_collection_desc')}</p>
        <button
          type="button"
          onClick={() => {
            impact('medium')
            onBackToStart()
          }}
          className="mt-35 flex items-center gap-12 rounded-full bg-accent px-32 py-16 font-oswald font-bold text-on-accent uppercase shadow-[0_10px_20px_rgb(0_0_0/0.3)] press type-16"
        >
          <Up className="size-20" />
          {textOf('back_to_start')}
        </button>
      </div>
    </div>
  )
}

function Bubbles() {
  // The lazy initializer runs once per mount, so a rerender doesn't make the bubbles jump. Sizes
  // lie between 4 and 16 px, durations between 6 and 20 s. height turns into a negative delay:
  // with height 0.5 and seconds 10 it is -5s, so that bubble starts half way through its animation
  // and the card opens with bubbles already spread out.
  const [bubbles] = useState(() =>
    Array.from({ length: 30 }, () => ({
      left: Math.random(),
      height: Math.random(),
      size: 4 + 12 * Math.random(),
      seconds: 6 + 14 * Math.random(),
    })),
  )
  return bubbles.map(({ left, height, size, seconds }, index) => (
    <span
      key={index}
      style={{
        left: `${left * 100}%`,
        width: size,
        height: size,
        animationDuration: `${seconds}s`,
        animationDelay: `${-height * seconds}s`,
      }}
      className="absolute top-full animate-[bubble_linear_infinite] rounded-full bg-pak_GreenLight03Color/25"
    />
  ))
}
