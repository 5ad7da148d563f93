/*
 * Lets the user swipe or tap through the introduction to the sign-in card, all in one horizontally
 * scrolling row. The scroll position leads: buttons only scroll, and onScroll derives the current
 * page from where the row stands. That page then decides which section can be used, how the dots
 * stand and whether the footer shows. The other pages are rendered after the first one, to get it
 * on screen sooner.
 */
import { useDeferredValue, useLayoutEffect, useRef, useState } from 'react'
import DoubleArrow from '~icons/material-symbols/keyboard-double-arrow-right-rounded'
import { impact } from '../../../platform/haptics.ts'
import { session } from '../../../services/session.ts'
import { textOf } from '../../../ui/texts/texts.ts'
import { introductions, OnboardingPage } from './OnboardingPages.tsx'
import { SignInCard } from './SignInCard.tsx'

/**
 * Pages count from 0, so with three introductions the card is page 3.
 */
const cardPage = introductions.length

/** The app's page while nobody is signed in: the introduction, and behind it the sign-in card. */
export default function OnboardingScreen() {
  // Filled once the row is mounted, so goTo and onScroll may use it in effects and handlers but
  // not while rendering.
  const pager = useRef<HTMLDivElement>(null)
  // Who has just left knows the app.
  const [current, setCurrent] = useState(() => (session.place === 'signIn' ? cardPage : 0))
  // On the first render this also seeds isWhole: starting at the card shows everything at once,
  // starting at page 0 shows the first page alone and the rest in a deferred render.
  const isCard = current === cardPage
  // What lies beside the first page follows its first picture.
  const isWhole = useDeferredValue(true, isCard)

  // Leaves current alone, which follows through onScroll. 'auto' obeys the row's smooth scrolling,
  // 'instant' overrides it. At a width of 390 px page 2 lies at 780.
  const goTo = (page: number, behavior: ScrollBehavior = 'auto') =>
    pager.current!.scrollTo({ left: page * pager.current!.clientWidth, behavior })
  // oxlint-disable-next-line react-hooks/exhaustive-deps
  useLayoutEffect(() => void goTo(current, 'instant'), [])

  // Rounding changes the page halfway: at a width of 390 px a position of 200 already counts as
  // page 1.
  const onScroll = () => {
    const page = Math.round(pager.current!.scrollLeft / pager.current!.clientWidth)
    // Scrolling fires many events per page, and the haptic tap must come once. The first jump to
    // the card ends here too, since current already names it.
    if (page === current) return
    setCurrent(page)
    impact('light')
    // The card is reached with nothing focused, whatever was pressed to get there.
    if (page === cardPage && document.activeElement instanceof HTMLElement) document.activeElement.blur()
  }
  // The sections have their full width even while empty, so the row can scroll to the card from
  // the start. Next never runs past the end, because the footer is gone on the card. In PageDots
  // the long dot is 24 px wide, 16 more than the others, so those after it move by 16: on page 1
  // the small ones stand at 0, 18, 52 and 70 px.
  return (
    <main className="absolute inset-0 bg-[radial-gradient(circle_at_15%_0%,rgb(from_var(--color-pak_GreenLight02Color)_r_g_b/0.35),transparent_55%),radial-gradient(circle_at_100%_100%,rgb(from_var(--color-pak_YellowLight05Color)_r_g_b/0.18),transparent_50%)]">
      <div
        ref={pager}
        onScroll={onScroll}
        className="absolute inset-0 flex snap-x snap-mandatory overflow-x-auto overflow-y-hidden scroll-smooth [scrollbar-width:none]"
      >
        {introductions.map((page, index) => (
          <section
            key={page.title}
            inert={index !== current}
            className="onboarding-page relative w-full shrink-0 snap-center snap-always"
          >
            {(isWhole || index === 0) && <OnboardingPage page={page} isFirst={index === 0} />}
          </section>
        ))}
        <section inert={!isCard} className="w-full shrink-0 snap-center overflow-y-auto">
          {isWhole && <SignInCard />}
        </section>
      </div>
      {!isCard && (
        <footer className="absolute inset-x-30 bottom-[calc(var(--inset-bottom)+20px)]">
          <PageDots current={current} />
          <div className="mt-20 flex gap-[12px]">
            <button
              type="button"
              onClick={() => goTo(current + 1)}
              className="h-[60px] flex-1 rounded-[18px] bg-accent font-oswald text-[16px] font-bold text-on-accent press"
            >
              {textOf('next')}
            </button>
            <button
              type="button"
              aria-label={textOf('delete_account_survey_btn_skip')}
              onClick={() => goTo(cardPage)}
              className="grid size-[60px] place-items-center rounded-full bg-pak_BlackDark01Color/10 press"
            >
              <DoubleArrow className="size-24" />
            </button>
          </div>
        </footer>
      )}
    </main>
  )
}

/** A dot for each page. The long one slides to the current page, and the dots behind it make room. */
const PageDots = ({ current }: { current: number }) => (
  <div className="relative mx-auto h-[8px] w-[78px]">
    {Array.from({ length: cardPage + 1 }, (_, index) => (
      <span
        key={index}
        className="absolute left-0 size-[8px] rounded-full bg-pak_BlackDark01Color/20 transition-[translate] duration-300"
        style={{ translate: `${index * 18 + (index > current ? 16 : 0)}px` }}
      />
    ))}
    <span
      className="absolute left-0 h-[8px] w-[24px] rounded-full bg-pak_BlackDark01Color transition-[translate] duration-300"
      style={{ translate: `${current * 18}px` }}
    />
  </div>
)
