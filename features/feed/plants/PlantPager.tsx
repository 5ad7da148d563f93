import { observer } from 'mobx-react-lite'
import { useEffect, useLayoutEffect, useRef, useState, type ReactNode } from 'react'
import type { FlowFeedEntry } from '../../../model/feed.ts'
import { mainPhoto } from '../../../model/plantRules.ts'
import type { PagedList } from '../../../services/PagedList.ts'
import { imageSource } from '../../../services/images.ts'
import { PullToRefresh } from '../../../ui/lists/PullToRefresh.tsx'
import { HintCard } from '../../../ui/page/HintCard.tsx'
import { RetryPlaceholder } from '../../../ui/page/placeholders.tsx'
import { ProgressSpinner } from '../../../ui/pictures/ProgressSpinner.tsx'
import { CollectionViewerPage } from './CollectionViewerPage.tsx'

interface PlantPagerProps<T extends object> {
  list: PagedList<T>
  /** What a page shows of an item. */
  entryOf(item: T): FlowFeedEntry
  /** Where it begins. */
  start?: number
  onShown?(index: number): void
  /** The page after the last plant, with the way back to the first. */
  end?(toStart: () => void): ReactNode
  onRefresh: (() => Promise<unknown>) | null
}

/** The same as `observer`, which forgets type parameters. */
const observed = observer as <C>(component: C) => C

/**
 * Plants on the whole screen, one a page, swiped up and down. Only the shown page and its neighbours exist: with more
 * of them, hurried swipes get lost.
 */
export const PlantPager = observed(function PlantPager<T extends object>({
  list,
  entryOf,
  start = 0,
  onShown,
  end,
  onRefresh,
}: PlantPagerProps<T>) {
  const area = useRef<HTMLDivElement>(null)
  const [current, setCurrent] = useState(start)
  const { ids, failure, isLoading, isComplete } = list
  const count = ids.length
  const hasEnd = !isComplete || failure !== undefined || end !== undefined
  const pages = count + Number(hasEnd)

  // A page that was covered may have forgotten where it was.
  const place = useRef(current)
  useLayoutEffect(() => {
    area.current!.scrollTop = place.current * area.current!.clientHeight
  }, [])
  useEffect(() => {
    const { current: pager } = area
    const turn = () => setCurrent((place.current = Math.round(pager!.scrollTop / pager!.clientHeight)))
    pager!.addEventListener('scroll', turn, { passive: true })
    return () => pager!.removeEventListener('scroll', turn)
  }, [])
  useEffect(() => {
    if (current < count) onShown?.(current)
  }, [current, count, onShown])
  useEffect(() => {
    if (current >= count - 3 && !isLoading && !failure) void list.more()
  }, [list, current, count, isLoading, failure])
  useEffect(() => {
    for (const id of ids.slice(current + 1, current + 3)) {
      const photo = mainPhoto(entryOf(list.get(id)!).plant)
      if (photo?.photo_url) loadAhead(photo.photo_url)
    }
  }, [list, ids, current, entryOf])

  const toStart = () => area.current!.scrollTo({ top: 0, behavior: 'smooth' })
  return (
    <div className="absolute inset-0 bg-black">
      <PullToRefresh
        ref={area}
        onRefresh={onRefresh}
        areaClassName="@container-size snap-y snap-mandatory [scrollbar-width:none]"
      >
        <div className="relative" style={{ height: `${pages * 100}cqh` }}>
          {[current - 1, current, current + 1].map(
            index =>
              index >= 0 &&
              index < pages && (
                <div
                  key={ids[index] ?? 'end'}
                  style={{ top: `${index * 100}cqh` }}
                  className="absolute inset-x-0 h-[100cqh] snap-start snap-always"
                >
                  {index < count ? (
                    <Page list={list} id={ids[index]!} entryOf={entryOf} isCurrent={index === current} />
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
              ),
          )}
        </div>
      </PullToRefresh>
      {count > 0 && (
        <HintCard
          type="showHintPhotoResizeClosed"
          className="absolute! inset-x-15 bottom-[calc(max(var(--inset-bottom),16px)+var(--spacing)*70)]"
        />
      )}
    </div>
  )
})

const Page = observed(function Page<T extends object>({
  list,
  id,
  entryOf,
  isCurrent,
}: Pick<PlantPagerProps<T>, 'list' | 'entryOf'> & { id: number | string; isCurrent: boolean }) {
  const item = list.get(id)
  return item && <CollectionViewerPage entry={entryOf(item)} isCurrent={isCurrent} />
})

function loadAhead(address: string) {
  const image = new Image()
  // As the page will ask for it, or it would load twice.
  image.crossOrigin = 'anonymous'
  image.src = imageSource(address)
}
