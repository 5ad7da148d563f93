import leaf from '../../assets/svg_leaf.svg'
import { textOf } from '../texts/texts.ts'

/** The pulsing leaf. It takes the colour of the text around it. */
export function ProgressSpinner({ className = 'size-20' }: { className?: string }) {
  return (
    <span
      role="progressbar"
      aria-label={textOf('label_loading')}
      className={`block animate-[pulse-leaf_1s_ease-in-out_infinite_alternate] bg-current ${className}`}
      style={{ mask: `url("${leaf}") center / contain no-repeat` }}
    />
  )
}
