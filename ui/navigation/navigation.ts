import { reaction } from 'mobx'
import { createContext, startTransition, use, useLayoutEffect, useRef, type ComponentType } from 'react'
import { shell } from '../../services/shell.ts'
import { tellFailure } from '../alerts/notice.tsx'

/** The route table, name to loader. It is filled in where the screens are known. */
// oxlint-disable-next-line typescript/no-empty-object-type
export interface Routes {}

/** What every screen gets: the way to close it, with its result. */
export interface Screen<Result = void> {
  close(result?: Result): void
}

// oxlint-disable-next-line typescript/no-explicit-any
type View = ComponentType<any>
type Opened<T> = T extends () => Promise<{ default: infer V }> ? V : T
type Props<T> = Opened<T> extends ComponentType<infer P> ? P : never
type ResultOf<T> = Props<T> extends Screen<infer R> ? R : void
type Arguments<T> = Omit<Props<T>, 'close'>
type ArgumentList<T> =
  Record<never, never> extends Arguments<T> ? [args?: Arguments<T>] : [args: Arguments<T>]

export interface Entry {
  id: number
  route: string | View
  view: View
  args: Record<string, unknown>
  /** Lets the page below be seen. */
  isOverlay: boolean
  /** On its way out: it moves away and takes no more touches. */
  isLeaving: boolean
  /** From what it was opened, and before that the pages below it: the first that is there gets the focus back. */
  openers: readonly (Element | null)[]
  close(result?: unknown): void
}

let routes: Record<string, () => Promise<{ default: View }>> = {}
let offerUpdate = async (): Promise<boolean> => false
let entries: readonly Entry[] = []
let lastId = 0
let show: (entries: readonly Entry[]) => void = () => {}
const overlays = new WeakSet<View>()
type Guard = () => boolean | Promise<boolean>
/** Asked before "back" closes an entry, by its id: the latest first. */
const guards = new Map<number, readonly Guard[]>()

/**
 * Opens a page, sheet, dialog or menu: by its route, or the view itself where only one place uses it. The promise ends
 * with its result, or with nothing when it was left. The same page with the same numbers and texts takes the place of
 * the one on top, unless that one asks before it is left: a link must not empty a form.
 */
export function open<K extends keyof Routes>(
  route: K,
  ...args: ArgumentList<Routes[K]>
): Promise<ResultOf<Routes[K]> | undefined>
export function open<V extends View>(view: V, ...args: ArgumentList<V>): Promise<ResultOf<V> | undefined>
export async function open(route: string | View, args: Record<string, unknown> = {}): Promise<unknown> {
  // While the page loads, a sheet may move out of view and the focus elsewhere.
  const { activeElement } = document
  const leaving = entries.findLast(entry => entry.isLeaving)
  const view = typeof route === 'string' ? await loadView(route) : route
  if (!view) return undefined
  // What is still on its way would cover it.
  stopWaiting()
  const top = entries.findLast(entry => !entry.isLeaving)
  const isSame = top?.route === route && plainValues(top.args) === plainValues(args)
  if (isSame && !top.isOverlay && guards.has(top.id)) return undefined
  return new Promise(resolve => {
    const id = ++lastId
    const close = (result?: unknown) => {
      const index = entries.findIndex(entry => entry.id === id && !entry.isLeaving)
      if (index === -1) return
      // What lies on it goes first, so that its callers hear of it.
      for (const above of entries.slice(index + 1).toReversed()) above.close()
      leave(entries[index]!)
      resolve(result)
    }
    // What follows on a sheet or replaces a page was not opened from there.
    const before = isSame ? top : leaving
    const openers = before?.openers ?? [activeElement, ...(top?.openers ?? [])]
    const entry = { id, route, view, args, isOverlay: overlays.has(view), isLeaving: false, openers, close }
    if (isSame) top.close()
    // Under a page nothing moves any more that would have to end.
    const below = entry.isOverlay ? entries : entries.filter(one => !one.isLeaving)
    change([...below, entry])
  })
}

/** Nothing when it can't be loaded, as without a connection. */
async function loadView(route: string): Promise<View | undefined> {
  try {
    return (await waitToOpen(routes[route]!()))?.default
  } catch (error) {
    console.log(`❌ ${route}: ${error}`)
    if (!(await offerUpdate())) tellFailure({ status: navigator.onLine ? 'error' : 'noConnection' })
    return undefined
  }
}

/**
 * Waits for what has to be there before something opens; the theme shows when it takes long. Whoever opens something else
 * meanwhile, goes back or to another tab doesn't wait any more, and nothing is answered.
 */
export async function waitToOpen<T>(work: Promise<T>): Promise<T | undefined> {
  stopWaiting()
  const { promise: left, resolve } = Promise.withResolvers<undefined>()
  endWait = resolve
  document.documentElement.dataset.opening = ''
  try {
    return await Promise.race([work, left])
  } finally {
    if (endWait === resolve) stopWaiting()
  }
}

let endWait: ((nothing: undefined) => void) | undefined

function stopWaiting() {
  endWait?.(undefined)
  endWait = undefined
  delete document.documentElement.dataset.opening
}

export const isOnTop = (route: keyof Routes): boolean =>
  entries.findLast(entry => !entry.isLeaving)?.route === route

/** Closes what is on top. */
export function close(result?: unknown): void {
  entries.findLast(entry => !entry.isLeaving)?.close(result)
}

export function closeAll(): void {
  stopWaiting()
  for (const entry of entries.toReversed()) entry.close()
}

/** "Back" on the phone, Escape on a keyboard: closes what is on top, unless that refuses. Tells whether it did. */
export async function goBack(): Promise<boolean> {
  stopWaiting()
  const top = entries.findLast(entry => !entry.isLeaving)
  if (!top) return false
  for (const guard of guards.get(top.id) ?? []) if (!(await guard())) return false
  top.close()
  return true
}

/** Marks a view that lies over the page below instead of taking its place: sheets, dialogs, menus. */
export function overlay<V extends View>(view: V): V {
  overlays.add(view)
  return view
}

export const EntryContext = createContext<Entry | undefined>(undefined)

/** Asks before "back" leaves this screen; false stays. */
export function useBackGuard(guard: Guard): void {
  const id = use(EntryContext)?.id
  const latest = useRef(guard)
  // Before the screen can be seen, and so be left.
  useLayoutEffect(() => void (latest.current = guard))
  useLayoutEffect(() => {
    if (id === undefined) return
    const ask = () => latest.current()
    guards.set(id, [ask, ...(guards.get(id) ?? [])])
    return () => {
      const others = guards.get(id)!.filter(one => one !== ask)
      if (others.length > 0) guards.set(id, others)
      else guards.delete(id)
    }
  }, [id])
}

/** The stack as the app's frame draws it. */
export const routeStack = {
  /** `whenMissing` tells whether a newer app was the reason that a page could not be loaded, and was offered. */
  setRoutes(table: Record<string, () => Promise<{ default: View }>>, whenMissing = async () => false) {
    routes = table
    offerUpdate = whenMissing
  },
  onChange(listener: typeof show) {
    show = listener
    listener(entries)
    const stopFollowing = reaction(() => shell.currentTab, stopWaiting)
    return () => {
      stopFollowing()
      show = () => {}
      // Nobody is left who would tell that they have moved out of view.
      entries = entries.filter(entry => !entry.isLeaving)
    }
  },
  /** An overlay has moved out of view. */
  remove(id: number) {
    if (entries.some(entry => entry.id === id)) change(entries.filter(entry => entry.id !== id))
  },
}

/** Pages go in one movement with the one below; overlays first move out of view. */
function leave(leaving: Entry) {
  stopWaiting()
  if (!leaving.isOverlay) return change(entries.filter(entry => entry !== leaving))
  entries = entries.map(entry => (entry === leaving ? { ...entry, isLeaving: true } : entry))
  // Drawn at once: whoever hears of it may put the focus into the page below.
  show(entries)
}

function change(next: readonly Entry[]) {
  entries = next
  startTransition(() => show(next))
}

const plainValues = (args: Record<string, unknown>) =>
  JSON.stringify(
    Object.entries(args).filter(([, value]) => typeof value === 'number' || typeof value === 'string'),
  )
