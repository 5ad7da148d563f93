import { useEffect, useEffectEvent, useRef, useState, type ReactNode, type WheelEvent } from 'react'
import Refresh from '~icons/material-symbols/refresh-rounded'
import type { FlowFeedEntry } from '../../../model/feed.ts'
import { mainPhoto } from '../../../model/plantRules.ts'
import type { UserProfile } from '../../../model/user.ts'
import { impact } from '../../../platform/haptics.ts'
import { isCalm } from '../../../platform/motion.ts'
import type { PagedList } from '../../../services/PagedList.ts'
import { loadAhead } from '../../../services/images.ts'
import { tellFailure } from '../../../ui/alerts/notice.tsx'
import { observed } from '../../../ui/observed.ts'
import { HintCard } from '../../../ui/page/HintCard.tsx'
import { RetryPlaceholder } from '../../../ui/page/placeholders.tsx'
import { ProgressSpinner } from '../../../ui/pictures/ProgressSpinner.tsx'
import { useSwipes } from '../../../ui/pictures/useSwipes.ts'
import { CollectionViewerPage } from './CollectionViewerPage.tsx'

interface PlantPagerProps<T extends object> {
  list: PagedList<T>
  /** What a page shows of an item. */
  entryOf(item: T): FlowFeedEntry
  /** Where it begins. */
  start?: number
  onShown?(index: number): void
  /** A tap on the owner's name. */
  onOwner?(owner: UserProfile): void
  /** The page after the last plant, with the way back to the first. */
  end?(toStart: () => void): ReactNode
  /** Pulling the first page down begins the list anew. */
  canRefresh?: boolean
}

/** Plants on the whole screen, one a page, swiped up and down. Only the shown page and its neighbours exist. */
export const PlantPager = observed(function PlantPager<T extends object>({
  list,
  entryOf,
  start = 0,
  onShown,
  onOwner,
  end,
  canRefresh = false,
}: PlantPagerProps<T>) {
  const [wanted, setCurrent] = useState(start)
  const [isZoomed, setZoomed] = useState(false)
  const [isRefreshing, setRefreshing] = useState(false)
  const lastWheel = useRef(0)
  const { ids, failure, isLoading, isComplete } = list
  const count = ids.length
  const hasEnd = !isComplete || failure !== undefined || end !== undefined
  const current = Math.min(wanted, Math.max(count + Number(hasEnd) - 1, 0))

  useEffect(() => {
    if (current < count) onShown?.(current)
  }, [current, count, onShown])
  useEffect(() => {
    if (current >= count - 3 && !isLoading && !failure) void list.more()
  }, [list, current, count, isLoading, failure])
  useEffect(() => {
    for (const id of ids.slice(current + 1, current + 3)) {
      // A page that covered this one may have deleted it.
      const next = list.get(id)
      if (next) loadAhead(mainPhoto(entryOf(next).plant)?.photo_url)
    }
  }, [list, ids, current, entryOf])

  const canTurn = (step: number) => {
    const next = current + step
    return next >= 0 && next < count + Number(hasEnd)
  }
  const turn = (step: number) => {
    if (canTurn(step)) setCurrent(current + step)
  }
  const refresh = async () => {
    if (!canRefresh || isRefreshing) return
    impact('medium')
    setRefreshing(true)
    await list.refresh()
    setRefreshing(false)
    tellFailure(list.refreshFailure)
  }
  const pages = useRef<HTMLDivElement>(null)
  const toStart = () => {
    setCurrent(0)
    if (isCalm()) return
    // From one page away: the whole way would only be a flicker.
    pages.current!.animate([{ translate: '0 -100%' }, { translate: '0' }], {
      duration: 500,
      easing: 'cubic-bezier(0.645, 0.045, 0.355, 1)',
    })
  }
  const swipes = useSwipes({
    along: 'y',
    isActive: !isZoomed,
    turns: current,
    canTurn,
    onTurn: turn,
    onPulled: step => void (step < 0 && refresh()),
  })
  const pressKey = useEffectEvent(({ key }: KeyboardEvent) => {
    const step = { ArrowDown: 1, PageDown: 1, ArrowUp: -1, PageUp: -1 }[key]
    if (step && !pages.current!.closest('[inert]')) turn(step)
  })
  // Wherever the focus is: what had it may have gone with its page.
  useEffect(() => {
    const press = (event: KeyboardEvent) => pressKey(event)
    addEventListener('keydown', press)
    return () => removeEventListener('keydown', press)
  }, [])
  const turnWheel = ({ deltaY, timeStamp }: WheelEvent) => {
    // One turn of it comes as many events.
    if (timeStamp - lastWheel.current > 150) turn(Math.sign(deltaY))
    lastWheel.current = timeStamp
  }
  return (
    <section
      tabIndex={-1}
      data-autofocus
      onWheel={turnWheel}
      className="absolute inset-0 touch-none overflow-hidden bg-black outline-none"
    >
      {/* Under the first page, until it is pulled down. */}
      {canRefresh && (
        <div className="absolute inset-x-0 top-[calc(var(--inset-top)+40px)] grid place-items-center text-white">
          {isRefreshing ? (
            <ProgressSpinner className="size-24" />
          ) : (
            <Refresh className="size-24 opacity-65" />
          )}
        </div>
      )}
      <div
        ref={pages}
        {...swipes}
        style={{ '--turns': current }}
        className={`absolute inset-0 translate-y-[calc(var(--turns)*-100%+var(--y,var(--rest)))] transition-[translate] duration-300 ease-out-cubic ${isRefreshing ? '[--rest:100px]' : '[--rest:0px]'}`}
      >
        {[current - 1, current, current + 1].map(
          index =>
            index >= 0 &&
            index < count + Number(hasEnd) && (
              <div
                key={ids[index] ?? 'end'}
                style={{ top: `${index * 100}%` }}
                className="absolute inset-x-0 h-full bg-black"
              >
                {/* A page on its way still takes the finger. */}
                <div inert={index !== current} className="absolute inset-0">
                  {index < count ? (
                    <Page
                      list={list}
                      id={ids[index]!}
                      entryOf={entryOf}
                      isCurrent={index === current}
                      onZoomed={setZoomed}
                      onOwner={onOwner}
                    />
                  ) : failure ? (
                    <div className="h-full bg-pak_GrayLight01Color">
                      <RetryPlaceholder onRetry={() => list.more()} />
                    </div>
                  ) : isComplete ? (
                    end?.(toStart)
                  ) : (
                    <ProgressSpinner className="absolute inset-0 m-auto size-24 text-white" />
                  )}
                </div>
              </div>
            ),
        )}
      </div>
      {/* Between the floating buttons and what one can do with the plant. */}
      {count > 0 && (
        <div className="absolute inset-x-15 top-[calc(var(--inset-top)+var(--spacing)*66)] lying:right-80">
          <HintCard type="showHintPhotoResizeClosed" />
        </div>
      )}
    </section>
  )
})

interface PageProps<T extends object> extends Pick<PlantPagerProps<T>, 'list' | 'entryOf'> {
  onOwner: PlantPagerProps<T>['onOwner']
  id: number | string
  isCurrent: boolean
  onZoomed(isZoomed: boolean): void
}

const Page = observed(function Page<T extends object>({ list, id, entryOf, ...page }: PageProps<T>) {
  const item = list.get(id)
  return item && <CollectionViewerPage entry={entryOf(item)} {...page} />
})
