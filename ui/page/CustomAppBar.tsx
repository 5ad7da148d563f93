import { useRef, type ReactNode } from 'react'
import Close from '~icons/material-symbols/close-rounded'
import { smoothly } from '../../platform/motion.ts'
import { goBack } from '../navigation/navigation.ts'
import { textOf } from '../texts/texts.ts'

interface CustomAppBarProps {
  title?: ReactNode
  /** In place of the back arrow; null leaves the side empty. */
  leading?: ReactNode
  trailing?: ReactNode
  /** In place of closing the page. */
  onBack?(): unknown
  /** Slides the bar out of view. */
  isHidden?: boolean
  /** Classes of the bar: its ground and the colour of what stands on it. */
  className?: string
  children: ReactNode
}

/**
 * The frame of a page. The bar lies over the content, which keeps room for it with "pt-bar"; a tap on its free part
 * scrolls up.
 */
export function CustomAppBar({
  title,
  leading,
  trailing,
  onBack = goBack,
  isHidden = false,
  className = 'bg-pak_GrayLight01Color',
  children,
}: CustomAppBarProps) {
  const page = useRef<HTMLDivElement>(null)
  const scrollUp = () => {
    const lists = page.current!.querySelectorAll<HTMLElement>('*')
    const scrolled = [...lists].find(element => element.scrollTop > 0 && element.clientHeight > 0)
    scrolled?.scrollTo({ top: 0, behavior: smoothly() })
  }
  return (
    <div ref={page} className="absolute inset-0 isolate overflow-hidden">
      <header
        inert={isHidden}
        onClick={event => event.target === event.currentTarget && scrollUp()}
        className={`absolute inset-x-0 top-0 z-5 flex h-[calc(var(--inset-top)+56px)] items-center justify-between px-16 pt-(--inset-top) transition-[translate] duration-300 ease-out-cubic ${isHidden ? '-translate-y-150' : ''} ${className}`}
      >
        <div className="flex min-w-44 justify-start">
          {leading === undefined ? <BackArrow onPress={onBack} /> : leading}
        </div>
        {title && (
          <h1 className="pointer-events-none line-clamp-2 max-w-240 wrap-anywhere text-center font-oswald text-[min(20px,calc(var(--spacing)*28))] leading-tight font-semibold tablet:text-[30px]">
            {title}
          </h1>
        )}
        <div className="flex min-w-44 justify-end">{trailing}</div>
      </header>
      {children}
    </div>
  )
}

/** In place of the back arrow, where leaving gives something up. */
export const CloseButton = () => (
  <button
    type="button"
    aria-label={textOf('alert_button_close')}
    onClick={() => void goBack()}
    className="-ml-10 grid size-44 place-items-center press"
  >
    <Close className="size-26" />
  </button>
)

function BackArrow({ onPress }: { onPress(): unknown }) {
  return (
    <button
      type="button"
      aria-label={textOf('label_back')}
      onClick={() => onPress()}
      className="-ml-5 size-44 press"
    >
      <BackSign />
    </button>
  )
}

export const BackSign = () => (
  <svg viewBox="0 0 30 30" className="size-30 shrink-0 fill-none stroke-current stroke-[2.6]" aria-hidden>
    <path d="M18.5 7 10.5 15l8 8" strokeLinecap="round" strokeLinejoin="round" />
  </svg>
)
