import {
  memo,
  use,
  useEffect,
  useImperativeHandle,
  useLayoutEffect,
  useMemo,
  useRef,
  useState,
  useSyncExternalStore,
  type ReactElement,
  type ReactNode,
  type Ref,
  type RefObject,
} from 'react'
import { Virtualizer, type CustomItemComponentProps, type VirtualizerHandle } from 'virtua'
import type { Id } from '../../services/recordStore.ts'
import { shell } from '../../services/shell.ts'
import { tellFailure } from '../alerts/notice.tsx'
import { isPhoneLying, isTablet } from '../isTablet.ts'
import { EntryContext } from '../navigation/navigation.ts'
import { observed } from '../observed.ts'
import { RetryPlaceholder } from '../page/placeholders.tsx'
import { ProgressSpinner } from '../pictures/ProgressSpinner.tsx'
import { textOf, type TextKey } from '../texts/texts.ts'
import type { PagedList } from '../../services/PagedList.ts'
import { PullToRefresh } from './PullToRefresh.tsx'

interface ItemsProps<T extends object> {
  list: PagedList<T>
  /** Draws one item. */
  children(item: T): ReactNode
  /** In place of a list that has nothing in it. */
  empty: ReactNode
  /** In place of the offer to load it again, where that would change nothing. */
  failed?: ReactNode
  columns?: number
  tabletColumns?: number
  /** Design units between columns and rows. */
  gap?: number
  /** In place of the sign that it loads, until the first page has come. */
  loading?: ReactNode
  /** What stands under the last item: a text, or more than that. */
  end?: TextKey | ReactElement
  /** After a failed first load, where it is more than to load anew. */
  onRetry?(): Promise<unknown>
  ref?: Ref<ListHandle> | undefined
}

interface PagedListViewProps<T extends object> extends ItemsProps<T> {
  /** Scrolls along above the items. */
  header?: ReactNode
  /** What pulling down does, where it is more than to load the list anew. With null it does nothing. */
  onRefresh?: (() => Promise<unknown>) | null
  /** The bar of the tabs makes room while one scrolls down. */
  hidesBar?: boolean
  className?: string
}

export interface ListHandle {
  scrollTo(id: Id): void
}

/**
 * A list on screen. Only what is near the visible part exists as elements, and the next page loads before the reader
 * has reached the end.
 */
export function PagedListView<T extends object>({
  header,
  onRefresh = () => refresh(items.list),
  hidesBar = false,
  className = '',
  ...items
}: PagedListViewProps<T>) {
  const area = useRef<HTMLDivElement>(null)
  const above = useRef<HTMLDivElement>(null)
  const [start, setStart] = useState(0)
  const [firstList] = useState(items.list)
  const isFirst = items.list === firstList
  const entry = use(EntryContext)

  useEffect(() => (entry ? undefined : shell.attachList(area.current!, { hidesBar })), [entry, hidesBar])
  useLayoutEffect(() => {
    const { current: head } = above
    const observer = new ResizeObserver(() => setStart(head!.parentElement!.offsetTop + head!.offsetHeight))
    observer.observe(head!)
    return () => observer.disconnect()
  }, [])
  return (
    <PullToRefresh
      ref={area}
      // A sheet that is pulled down closes.
      onRefresh={entry?.isOverlay ? null : onRefresh}
      // The window over the list keeps the reader's place by itself.
      className={`[overflow-anchor:none] ${className}`}
    >
      <div ref={above} className="flow-root">
        {header}
      </div>
      {/* A list that takes the place of another one leaves the header where it is. */}
      <div className={`flex flex-1 flex-col tappable ${isFirst ? '' : 'min-h-(--screen-height)'}`}>
        <Items {...items} area={area} start={start} isFirst={isFirst} />
      </div>
    </PullToRefresh>
  )
}

async function refresh<T extends object>(list: PagedList<T>) {
  await list.refresh()
  tellFailure(list.refreshFailure)
}

const Items = observed(function Items<T extends object>({
  list,
  children,
  empty,
  failed,
  columns = 1,
  tabletColumns = columns,
  gap = 0,
  loading,
  end,
  onRetry = () => list.refresh(),
  ref,
  area,
  start,
  isFirst,
}: ItemsProps<T> & { area: RefObject<HTMLDivElement | null>; start: number; isFirst: boolean }) {
  const { ids, state } = list
  // A tile as wide as half a phone on its side would be higher than the screen.
  const isLying = useSyncExternalStore(followSize, isPhoneLying)
  const across = isTablet() ? tabletColumns : isLying && columns > 1 ? columns * 2 : columns
  const rows = useMemo(
    () =>
      Array.from({ length: Math.ceil(ids.length / across) }, (_, row) =>
        ids.slice(row * across, (row + 1) * across),
      ),
    [ids, across],
  )
  // The heights that the window over the rows has measured are those of one list.
  const [measured, setMeasured] = useState({ list, key: 0 })
  if (measured.list !== list) setMeasured({ list, key: measured.key + 1 })
  const view = useRef<VirtualizerHandle>(null)
  // Whoever turns the phone goes on where he was.
  const left = useRef({ across, first: 0 })
  useLayoutEffect(() => {
    const { current: before } = left
    if (before.first && before.across !== across)
      view.current?.scrollToIndex(Math.floor(before.first / across))
    return () => {
      const { current: rows } = view
      left.current = { across, first: rows ? rows.findItemIndex(rows.scrollOffset) * across : 0 }
    }
  }, [across])
  useImperativeHandle(ref, () => ({
    scrollTo(id) {
      const place = list.ids.indexOf(id)
      if (place !== -1) view.current?.scrollToIndex(Math.floor(place / across), { align: 'center' })
    },
  }))

  if (state === 'failed' || state === 'empty') {
    const rest = `var(--screen-height) - ${start}px - var(--spacing) * 120`
    return (
      // There may be room for a whole page: what stands here is seen without scrolling.
      <div
        style={isFirst ? undefined : { maxHeight: `max(${rest}, var(--spacing) * 400)` }}
        className="flex flex-1 flex-col"
      >
        {state === 'empty' ? empty : failed || <RetryPlaceholder onRetry={onRetry} />}
      </div>
    )
  }
  return (
    <>
      <Virtualizer
        key={measured.key}
        ref={view}
        data={rows}
        item={Place}
        scrollRef={area}
        startMargin={start}
      >
        {(row, index) => (
          <Row key={across === 1 ? row[0] : index} {...{ row, list, across, gap, children }} />
        )}
      </Virtualizer>
      <End {...{ list, loading, end, area }} />
    </>
  )
})

function followSize(listener: () => void) {
  addEventListener('resize', listener)
  return () => removeEventListener('resize', listener)
}

/**
 * Where a row stands. Until its height is known it is not to be seen: by its opacity, since every element within would
 * have to take over that it is hidden, and then that it no longer is.
 */
function Place({
  ref,
  style: { visibility, ...style },
  children,
}: CustomItemComponentProps & { ref?: Ref<HTMLDivElement> }) {
  return (
    <div ref={ref} style={visibility ? { ...style, opacity: 0 } : style}>
      {children}
    </div>
  )
}

interface RowProps<T extends object> {
  row: Id[]
  list: PagedList<T>
  across: number
  gap: number
  children(item: T): ReactNode
}

const Row = memo(function Row({ row, list, across, gap, children }: RowProps<object>) {
  const space = `calc(var(--spacing) * ${gap})`
  return (
    <div
      className="grid"
      style={{
        gridTemplateColumns: `repeat(${across}, minmax(0, 1fr))`,
        columnGap: space,
        paddingBottom: space,
      }}
    >
      {row.map(id => (
        <Cell key={id} {...{ id, list, children }} />
      ))}
    </div>
  )
}) as <T extends object>(props: RowProps<T>) => ReactNode

/** Draws itself anew when its record changes, and nothing else does. */
const Cell = observed(function Cell<T extends object>({
  id,
  list,
  children,
}: Pick<RowProps<T>, 'list' | 'children'> & { id: Id }) {
  const item = list.get(id)
  return item && children(item)
})

/** The foot of the list. It asks for the next page when it comes near; after a failure it waits for the tap. */
const End = observed(function End<T extends object>({
  list,
  loading,
  end,
  area,
}: Pick<ItemsProps<T>, 'list' | 'loading' | 'end'> & { area: RefObject<HTMLDivElement | null> }) {
  const foot = useRef<HTMLDivElement>(null)
  const isWaiting = !list.isLoading && !list.isComplete && !list.failure
  useEffect(() => {
    if (!isWaiting) return
    const observer = new IntersectionObserver(([entry]) => entry!.isIntersecting && void list.more(), {
      root: area.current,
      rootMargin: '0px 0px 600px',
    })
    // Looks anew whenever the list has another height: Chromium may go on with the old one.
    const height = new ResizeObserver(() => {
      observer.disconnect()
      if (foot.current) observer.observe(foot.current)
    })
    height.observe(area.current!)
    return () => {
      height.disconnect()
      observer.disconnect()
    }
  }, [list, isWaiting, area])
  const isFirst = list.state === 'loading'
  return (
    <div ref={foot} className={isFirst && !loading ? 'm-auto' : ''}>
      {list.failure ? (
        <RetryPlaceholder compact message="alert_error" onRetry={() => list.more()} />
      ) : !list.isComplete ? (
        (isFirst && loading) || (
          <ProgressSpinner className="mx-auto my-20 size-24 text-pak_YellowLight05Color" />
        )
      ) : typeof end === 'string' ? (
        <p className="py-20 text-center font-medium opacity-65 type-12">{textOf(end)}</p>
      ) : (
        end
      )}
    </div>
  )
})
