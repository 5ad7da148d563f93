import Arrow from '~icons/material-symbols/arrow-forward-rounded'
import { textOf, type TextKey } from '../../../ui/texts/texts.ts'

/** The last tile of a strip leads to all of them. It widens as the end comes near. */
export const MoreTile = ({ text, onPress }: { text: TextKey; onPress(): unknown }) => (
  <button
    type="button"
    onClick={() => onPress()}
    className="flex w-110 shrink-0 flex-col items-center justify-center text-center press"
  >
    <span className="relative isolate mb-10 grid h-72 w-52 place-items-center before:absolute before:inset-0 before:-z-1 before:animate-[widen_linear_both] before:bg-pak_BlackDark01Color/8 before:round-15 before:[animation-range:calc(100%_-_100px)_100%] before:[animation-timeline:scroll(inline)]">
      <Arrow className="size-28" />
    </span>
    <span className="font-bold type-15">{textOf('more')}</span>
    <span className="line-clamp-2 opacity-65 type-13">{textOf(text)}</span>
  </button>
)
