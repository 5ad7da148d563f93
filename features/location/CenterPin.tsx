/*
 * Draws a pin, its shadow and a hint over the centre of the map, purely from two flags. Touches
 * pass through to the map below.
 */
import Hand from '~icons/material-symbols/touch-app-rounded'
import { textOf } from '../../ui/texts/texts.ts'

/**
 * The hint shows only when it is wanted and the map rests. It stays in the page while invisible,
 * so it can fade both ways.
 */
interface CenterPinProps {
  /**
   * Lifts the pin, while the shadow stays at the centre, smaller and fainter. At rest the pin
   * drops back onto the spot.
   */
  isMoving: boolean
  hasHint: boolean
}

/** Stands with its tip on the centre of the map, which moves under it. */
export const CenterPin = ({ isMoving, hasHint }: CenterPinProps) => (
  <div className="pointer-events-none absolute bottom-1/2 left-1/2 flex -translate-x-1/2 flex-col items-center">
    <p
      className={`mb-14 flex h-28 items-center gap-6 rounded-full bg-pak_BlackDarkStatic01Color px-12 font-bold whitespace-nowrap text-white transition-[opacity,translate] duration-300 ease-out-cubic type-13 lying:hidden ${
        hasHint && !isMoving ? '' : 'translate-y-[30%] opacity-0'
      }`}
    >
      <Hand className="size-16 text-pak_YellowLight05Color" />
      {textOf('map_drag_hint')}
    </p>
    <div
      className={`relative flex flex-col items-center transition-[translate] duration-180 ${isMoving ? '-translate-y-14 ease-out' : 'ease-back'}`}
    >
      <span className="grid size-44 place-items-center rounded-full border-3 border-white bg-linear-to-br from-pak_OrangeLight05Color to-pak_RedLight05Color shadow-[0_4px_12px_rgb(216_78_78/0.45)]">
        <span className="size-12 rounded-full bg-white" />
      </span>
      <span className="h-14 w-3 rounded-b-full bg-pak_RedLight05Color" />
    </div>
    <span
      className={`absolute -bottom-4 -z-1 h-8 w-22 rounded-[50%] bg-black transition-[opacity,scale] duration-220 ease-out ${isMoving ? 'scale-55 opacity-18' : 'opacity-32'}`}
    />
  </div>
)
