/*
 * Draws the bar from the state of `shell` and turns pointer events into a choice of tab. A press
 * notes where it began, a move past the slack makes it a drag, and the release chooses the tab
 * under the highlight. While dragging, the position lives in a CSS property and only the tab in
 * React state. Taps take another way, through the click of the button, and a drag has to keep that
 * click from choosing too.
 */
import { observer } from 'mobx-react-lite'
import { useRef, useState, type PointerEvent, type ReactNode } from 'react'
import DoubleArrowUp from '~icons/material-symbols/keyboard-double-arrow-up-rounded'
import { within } from '../model/numbers.ts'
import { selectionClick } from '../platform/haptics.ts'
import { currentUser } from '../services/currentUser.ts'
import { shell, type TabName } from '../services/shell.ts'
import { UserAvatar } from '../ui/pictures/UserAvatar.tsx'
import { textOf } from '../ui/texts/texts.ts'
import { tabs } from './tabs.ts'

/** Room that the finger may wander in a tap. */
const tapSlack = 8

/**
 * The floating bar: tap a tab, or drag the highlight to it. Tapping the tab that is shown makes its icon hop. It stands
 * before the pages, since the keyboard would never come past one without an end.
 */
export const TabBar = observer(function TabBar() {
  const bar = useRef<HTMLElement>(null)
  const highlight = useRef<HTMLSpanElement>(null)
  // A ref, since handlers must see changes at once and none of them needs a new drawing.
  const drag = useRef<{ from: number; left: number; moved: boolean } | undefined>(undefined)
  const [draggedTab, setDraggedTab] = useState<TabName | undefined>(undefined)
  const { currentTab, barHidden, barOff, hops } = shell
  const shownTab = draggedTab ?? currentTab
  const placeOf = (name: TabName) => tabs.findIndex(tab => tab.name === name)
  // It comes after the hooks, whose number must not differ between drawings.
  if (barOff) return null

  // The 8 is the padding of 4 on both sides. A client width of 358 with five tabs gives slots of
  // 70.
  const slot = () => (bar.current!.clientWidth - 8) / tabs.length
  const begin = (event: PointerEvent) => {
    drag.current = { from: event.clientX, left: placeOf(currentTab) * slot(), moved: false }
  }
  const move = (event: PointerEvent) => {
    const state = drag.current
    // A mouse may have been let go outside, or press its other button.
    if (!state || event.buttons !== 1) return
    if (!state.moved && Math.abs(event.clientX - state.from) < tapSlack) return
    // Capture waits until the finger has passed the slack, so a plain tap stays with its button.
    // From here on moves arrive even outside the bar.
    if (!state.moved) {
      state.moved = true
      bar.current!.setPointerCapture(event.pointerId)
      selectionClick()
    }
    const last = tabs.length - 1
    const left = within(state.left + event.clientX - state.from, 0, last * slot())
    // Written straight to the element, so the highlight follows each move without a drawing. While
    // set, it takes precedence over the percentage in `translate`.
    highlight.current!.style.setProperty('--dragged', `${left}px`)
    // Adding a half rounds to the nearest slot. With slots of 70, a drag of 60 from the second tab
    // gives 130, and 130 / 70 + 0.5 is about 2.36, so index 2, the third tab.
    const { name } = tabs[Math.min(Math.floor(left / slot() + 0.5), last)]!
    if (name !== shownTab) selectionClick()
    setDraggedTab(name)
  }
  const end = (isChosen: boolean) => {
    // `moved` has to outlive this handler, because the buttons look at it in their click. The
    // timeout clears it after that. A tap clears it right away, so its click counts.
    if (drag.current?.moved) {
      highlight.current!.style.removeProperty('--dragged')
      if (isChosen && shownTab !== currentTab) shell.onMainTabSelected(shownTab)
      // The click that follows belongs to the drag.
      setTimeout(() => (drag.current = undefined))
    } else drag.current = undefined
    // This also brings the transition back, so after a cancelled drag the highlight glides to the
    // current tab.
    setDraggedTab(undefined)
  }

  const { profile } = currentUser
  const isSquare = profile.is_shop && shownTab === 'profile'
  return (
    <nav
      ref={bar}
      aria-label={textOf('label_tabs')}
      inert={barHidden}
      onPointerDown={begin}
      onPointerMove={move}
      onPointerUp={() => end(true)}
      onPointerCancel={() => end(false)}
      className={`absolute inset-x-20 z-1 bottom-[calc(var(--inset-bottom)+21px)] flex [anchor-name:--foot] h-[61px] touch-none rounded-full border border-white/45 bg-pak_WhiteColor/97 p-[4px] dark:bg-pak_WhiteColor shadow-[0_6px_18px_-2px_rgb(0_0_0/0.1)] transition-[translate,opacity] duration-280 ease-out-cubic dark:border-white/18 dark:shadow-[0_6px_18px_-2px_rgb(0_0_0/0.4)] ${barHidden ? 'translate-y-[160%] opacity-0' : ''}`}
    >
      <span
        ref={highlight}
        style={{ translate: `var(--dragged, ${placeOf(shownTab) * 100}%)` }}
        className={`absolute top-[3px] left-[4px] grid h-[53px] w-[calc((100%-8px)/5)] place-items-center ${draggedTab === undefined ? 'transition-[translate] duration-320 ease-out-cubic' : ''}`}
      >
        <span
          key={hops}
          className={`h-full w-full max-w-[73px] bg-pak_GrayLight01Color transition-[border-radius] duration-340 ease-in-out-cubic dark:bg-white/12 ${isSquare ? 'rounded-[14.84px]' : 'rounded-[26.5px]'} ${hops ? 'animate-[hop-ground_560ms_var(--ease-out-cubic)]' : ''}`}
        />
      </span>
      {tabs.map(({ name, title, icons }) => {
        const isShown = name === shownTab
        // The first icon is for the shown tab, the second for the others. A tab without icons gets
        // the user's picture.
        const Icon = icons?.[isShown ? 0 : 1]
        return (
          <button
            key={name}
            type="button"
            aria-label={textOf(title)}
            aria-current={name === currentTab ? 'page' : undefined}
            onClick={() => !drag.current?.moved && shell.onMainTabSelected(name)}
            className={`relative grid flex-1 place-items-center rounded-full ${isShown ? '' : 'text-current/38'}`}
          >
            <Hopping hops={name === currentTab ? hops : 0}>
              {Icon ? <Icon className="size-[30px]" /> : <UserAvatar user={profile} size={30} tightCorners />}
            </Hopping>
          </button>
        )
      })}
    </nav>
  )
})

/** Lifts what it holds and shows an arrow up in its place for a moment: the list goes to its top. */
function Hopping({ hops, children }: { hops: number; children: ReactNode }) {
  // At 0 there is no wrapper and thus no animation. Later each new count is a new key, so the span
  // is mounted afresh and the animation runs again.
  if (hops === 0) return children
  return (
    <span
      key={hops}
      className="relative grid animate-[hop-lift_560ms_var(--ease-out-cubic)] place-items-center"
    >
      <span className="animate-[hop-icon_560ms_linear]">{children}</span>
      <DoubleArrowUp className="absolute size-[32px] animate-[hop-arrow_560ms_linear] opacity-0" />
    </span>
  )
}
