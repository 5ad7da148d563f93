import { textOf } from '../texts/texts.ts'

const sizes = {
  big: 'px-10 py-4 round-11 type-18',
  small_grid: 'px-5 py-3 round-6 type-12',
  small_list: 'px-5 py-3 round-6 type-9',
}

/**
 * The word in the colours of a variegated leaf, on a ground that keeps it legible over a bright photo. The colours move:
 * one gradient fades into its mirror image and back.
 */
export function VariegatedTag({ size }: { size: keyof typeof sizes }) {
  const word = textOf('variegated')
  return (
    <span
      className={`inline-grid border-2 border-white/70 bg-black/60 font-oswald leading-tight font-bold text-transparent uppercase *:[grid-area:1/1] ${sizes[size]}`}
    >
      <span className="bg-[linear-gradient(to_right,var(--variegation))] bg-clip-text">{word}</span>
      <span
        aria-hidden
        className="animate-[fade_4s_ease-in-out_infinite_alternate] bg-[linear-gradient(to_left,var(--variegation))] bg-clip-text"
      >
        {word}
      </span>
    </span>
  )
}
