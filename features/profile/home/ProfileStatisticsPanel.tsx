/*
 * Shows the numbers of the collection as a grid of cards that can change places. The order lives
 * in the preferences and is read from there at each render, so a move is only stored and the grid
 * follows. Local state says just whether the cards may be moved: a long press or the edit button
 * starts that, and the save button or scrolling the panel away ends it.
 */
import { observer } from 'mobx-react-lite'
import { useEffect, useRef, useState } from 'react'
import { impact } from '../../../platform/haptics.ts'
import { smoothly } from '../../../platform/motion.ts'
import { currentUser } from '../../../services/currentUser.ts'
import { preferences } from '../../../services/preferences.ts'
import { PressableButton } from '../../../ui/buttons/PressableButton.tsx'
import { isTablet } from '../../../ui/isTablet.ts'
import { useReorder } from '../../../ui/lists/useReorder.ts'
import { textOf } from '../../../ui/texts/texts.ts'
import { useLongPress } from '../../../ui/useLongPress.ts'
import { cardOrder, exchange } from './cardOrder.ts'
import { StatCard } from './StatCard.tsx'

/** The own collection in numbers. A long press lets the cards be put into another order. */
export const ProfileStatisticsPanel = observer(function ProfileStatisticsPanel() {
  const [isMoving, setMoving] = useState(false)
  const panel = useRef<HTMLElement>(null)
  // As they are read: a tall one, then two rows.
  const places = isTablet() ? [0, 1, 2, 3, 4, 5, 6] : [0, 1, 2, 5, 3, 4, 6]
  // Gives the kind of card for each place, while places gives the place for each position on the
  // screen; a card is found through both, as order[places[index]].
  const order = cardOrder(preferences.get('dashboardOrder'))
  const toggle = () => {
    impact('light')
    setMoving(!isMoving)
  }
  // Positions on the screen are turned into places first. Off a tablet, a move from 3 to 4
  // exchanges the places 5 and 3 of the order.
  const movable = useReorder(
    (from, to) => void preferences.set('dashboardOrder', exchange(order, places[from]!, places[to]!)),
    { isEnabled: isMoving },
  )
  // While cards are moved there is no long press, since holding a card then belongs to the
  // dragging.
  const press = useLongPress(isMoving ? undefined : toggle)
  useEffect(() => {
    if (!isMoving) return
    // Watches only while cards are moved. The first report comes right after observe, and does
    // nothing as long as the panel is in view.
    const observer = new IntersectionObserver(([entry]) => !entry!.isIntersecting && setMoving(false))
    observer.observe(panel.current!)
    return () => observer.disconnect()
  }, [isMoving])
  return (
    <section ref={panel} className="px-side">
      <div
        {...press}
        className={`grid grid-cols-[1.8fr_1fr_1fr_1fr] grid-rows-[repeat(2,calc(var(--spacing)*98))] gap-px overflow-hidden round-15 tablet:grid-cols-[2fr_1fr_1fr_1fr] ${isMoving ? 'gap-4' : ''}`}
      >
        {places.map((place, index) => (
          <StatCard
            key={order[place]}
            kind={order[place]!}
            user={currentUser.profile}
            isTall={index === 0}
            isMoving={isMoving}
            className={isMoving ? 'wobble round-10' : ''}
            style={{ animationDelay: `${index * -70}ms` }}
            {...movable(index)}
          />
        ))}
      </div>
      {isMoving ? (
        <div ref={showWhole} className="flex scroll-mb-120 flex-col pt-16">
          <PressableButton onPress={toggle} className="mx-50">
            {textOf('save')}
          </PressableButton>
        </div>
      ) : (
        // Fingers hold a card.
        <button
          type="button"
          onClick={toggle}
          className="mx-auto mt-10 block font-medium type-14 not-focus-visible:sr-only"
        >
          {textOf('edit')}
        </button>
      )}
    </section>
  )
})

/** The tab bar floats over the lower end of the page. */
const showWhole = (row: HTMLElement | null) => row?.scrollIntoView({ behavior: smoothly(), block: 'nearest' })
