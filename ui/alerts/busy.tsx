/*
 * Covers the screen while something is going on and keeps input from what lies beneath.
 * BusyOverlay and ProgressOverlay are drawn by a page within itself, whereas showBusy opens a
 * layer of its own for a promise. They all rest on Cover, which holds the focus, swallows keys and
 * refuses "back" for as long as it is mounted.
 */
import { useEffect, useRef, type ReactNode } from 'react'
import Eco from '~icons/material-symbols/eco-rounded'
import { within } from '../../model/numbers.ts'
import { open, overlay, useBackGuard, type Screen } from '../navigation/navigation.ts'
import { ProgressSpinner } from '../pictures/ProgressSpinner.tsx'
import { textOf, type TextKey } from '../texts/texts.ts'

/** Lies over a page that works, and lets nobody through. */
export function BusyOverlay({ caption }: { caption?: TextKey | (string & {}) | undefined }) {
  // The cover blocks from the start but stays transparent for the first 150 ms, so short work
  // passes without a flicker. A caption also dims and blurs the page.
  return (
    <Cover
      className={`grid place-items-center transition-opacity delay-150 duration-200 group-data-leaving/layer:opacity-0 group-data-leaving/layer:delay-0 starting:opacity-0 ${caption ? 'bg-black/35 backdrop-blur-[8px]' : ''}`}
    >
      {caption ? (
        <div className="flex w-260 flex-col items-center gap-16 bg-pak_WhiteColor p-24 text-center shadow-[0_8px_20px_rgb(0_0_0/0.08)] round-20">
          <ProgressSpinner className="size-32" />
          <p className="font-semibold tabular-nums type-15">{textOf(caption as TextKey)}</p>
        </div>
      ) : (
        <div className="grid size-78 place-items-center rounded-[10px] bg-pak_WhiteColor shadow-[0_0_17px_rgb(0_0_0/0.15)]">
          <ProgressSpinner className="size-30" />
        </div>
      )}
    </Cover>
  )
}

/** Shows that the app works until the promise has ended, wherever the user is. */
export async function showBusy<T>(work: Promise<T>, caption?: TextKey): Promise<T> {
  // allSettled fulfils even when the work fails, so the layer closes either way. It also attaches
  // to the promise at once, which keeps an early failure from being reported as unhandled.
  await open(Work, { ended: Promise.allSettled([work]), caption })
  // Hands on the result or the failure of the work itself, once the cover has closed.
  return work
}

const Work = overlay(function Work({
  ended,
  caption,
  close,
}: { ended: Promise<unknown>; caption: TextKey | undefined } & Screen) {
  // Calls close without the settled results, and void keeps the promise from being returned to
  // React as a cleanup.
  useEffect(() => void ended.then(() => close()), [ended, close])
  return <BusyOverlay caption={caption} />
})

/** Lies over a form that sends something large. The progress goes from 0 to 1. */
export function ProgressOverlay({ progress, caption }: { progress: number; caption: string }) {
  // Cut to 0 to 1 and rounded down, so 100 appears only at the very end: 0.456 gives 45, 0.999
  // gives 99 and 1.2 gives 100. The bar is shifted by percent - 100, so 45 moves it 55% to the
  // left.
  const percent = Math.trunc(within(progress, 0, 1) * 100)
  return (
    <Cover className="flex flex-col items-center justify-center overflow-hidden bg-pak_BlackDarkStatic01Color/95 text-white transition-opacity duration-300 starting:opacity-0">
      <div className="absolute top-80 -left-120 size-420 float bg-[radial-gradient(closest-side,rgb(from_var(--color-pak_YellowLight05Color)_r_g_b/0.28),transparent)]" />
      <div className="absolute -right-120 bottom-20 size-360 float bg-[radial-gradient(closest-side,rgb(255_255_255/0.1),transparent)]" />
      <div className="relative float">
        <div className="absolute -inset-40 animate-[breathe_4s_ease-in-out_infinite_alternate] bg-[radial-gradient(closest-side,var(--color-pak_YellowLight05Color),transparent)]" />
        <div className="relative grid size-100 place-items-center rounded-full bg-pak_WhiteColor text-pak_YellowLight05Color">
          <Eco className="size-50" />
        </div>
      </div>
      <p className="relative mt-60 px-40 text-center font-oswald font-bold tracking-[0.25em] uppercase type-14">
        {caption}
      </p>
      <div
        role="progressbar"
        aria-label={caption}
        aria-valuenow={percent}
        className="relative mt-40 h-14 w-3/4 rounded-full border border-white/10 bg-pak_WhiteColor p-2"
      >
        <div className="relative h-full overflow-hidden rounded-full">
          <div
            style={{ translate: `${percent - 100}%` }}
            className="h-full overflow-hidden rounded-full bg-linear-to-r from-pak_YellowLight05Color to-pak_YellowLight05Color/70 transition-[translate] duration-600 ease-out-cubic"
          >
            <div className="h-full animate-[sweep_2s_linear_infinite] bg-[linear-gradient(to_right,transparent_42%,rgb(255_255_255/0.5),transparent_58%)]" />
          </div>
        </div>
      </div>
      <p aria-hidden className="relative mt-20 font-oswald font-extrabold text-white/40 type-42">
        {percent}%
      </p>
    </Cover>
  )
}

/** Takes every touch and key, "back" among them, and gives the focus back at the end. */
function Cover({ className, children }: { className: string; children: ReactNode }) {
  const cover = useRef<HTMLDivElement>(null)
  // Refuses for as long as the cover is mounted, ahead of any guard the page beneath has set.
  useBackGuard(() => false)
  useEffect(() => {
    // Must be read before the cover takes the focus, or the cover would remember itself.
    const before = document.activeElement
    // Keys go to the focused element, so the handler below can stop them, Tab included, only while
    // the focus is in here. The tabIndex of -1 makes the div focusable by script.
    cover.current!.focus()
    return () => {
      // The element may have left the page during the work, and then the focus is left alone.
      // preventScroll keeps the page from jumping to it.
      if (before instanceof HTMLElement && before.isConnected) before.focus({ preventScroll: true })
    }
  }, [])
  return (
    <div
      ref={cover}
      role="status"
      tabIndex={-1}
      onKeyDown={event => event.preventDefault()}
      className={`absolute inset-0 z-10 touch-none outline-none ${className}`}
    >
      {children}
    </div>
  )
}
