import { Activity, useEffect, useLayoutEffect, useRef, useState, ViewTransition, type ReactNode } from 'react'
import { onBack } from '../../platform/app.ts'
import { followKeyboard } from './keyboard.ts'
import { EntryContext, goBack, routeStack, type Entry } from './navigation.ts'
import { stayThere } from './stayThere.ts'
import { ignoreStrayTaps } from './strayTaps.ts'

/**
 * Draws the base page and what is open over it. Pages that are covered keep their state and rest; what lies under a
 * sheet or dialog is seen, but can't be reached.
 */
export function Stack({
  children,
  wrap = entry => entry,
}: {
  children: ReactNode
  wrap?: (entry: ReactNode) => ReactNode
}) {
  const [entries, setEntries] = useState<readonly Entry[]>([])
  useEffect(() => routeStack.onChange(setEntries), [])
  useEffect(() => onBack(() => void goBack()), [])
  useEffect(followKeyboard, [])
  useEffect(ignoreStrayTaps, [])
  useEffect(() => {
    const escape = (event: KeyboardEvent) => {
      // While a character is composed the key only ends that.
      if (event.key === 'Escape' && !event.isComposing && !event.defaultPrevented) void goBack()
    }
    addEventListener('keydown', escape)
    return () => removeEventListener('keydown', escape)
  }, [])

  const page = entries.findLastIndex(entry => !entry.isOverlay)
  const top = entries.findLastIndex(entry => !entry.isLeaving)
  return (
    <>
      <Activity mode={page === -1 ? 'visible' : 'hidden'}>
        <ViewTransition default="none" exit="below">
          <div ref={stayThere} className="absolute inset-0 isolate" inert={top !== -1}>
            {children}
          </div>
        </ViewTransition>
      </Activity>
      {entries.map((entry, index) => (
        <Activity key={entry.id} mode={index < page ? 'hidden' : 'visible'}>
          {entry.isOverlay ? (
            <Layer entry={entry} isReachable={index === top}>
              {wrap(<entry.view {...entry.args} close={entry.close} />)}
            </Layer>
          ) : (
            <ViewTransition default="none" enter="page" exit="page">
              <Layer entry={entry} isReachable={index === top}>
                <div className="absolute inset-0 bg-pak_GrayLight01Color">
                  {wrap(<entry.view {...entry.args} close={entry.close} />)}
                </div>
              </Layer>
            </ViewTransition>
          )}
        </Activity>
      ))}
    </>
  )
}

/** One entry with the keyboard's focus in it. The focus goes back to where it came from. */
function Layer({
  entry,
  isReachable,
  children,
}: {
  entry: Entry
  isReachable: boolean
  children: ReactNode
}) {
  const layer = useRef<HTMLDivElement>(null)
  const { openers, isOverlay } = entry
  useLayoutEffect(() => stayThere(layer.current!), [])
  useLayoutEffect(() => {
    const wanted =
      layer.current?.querySelector<HTMLElement>('[data-autofocus]') ??
      layer.current?.querySelector<HTMLElement>('[role="dialog"][tabindex]')
    // Who hears the screen is told which page it is.
    if (!isOverlay) layer.current!.ariaLabel = layer.current!.querySelector('h1, h2')?.textContent ?? null
    if (!layer.current?.contains(document.activeElement))
      (wanted ?? layer.current)?.focus({ preventScroll: true })
    return () => {
      // Once React has made the page below reachable again, and unless the focus has found another place there.
      setTimeout(() => {
        const opener = openers.find(one => one?.checkVisibility())
        if (opener instanceof HTMLElement && document.activeElement?.contains(opener))
          opener.focus({ preventScroll: true })
      })
    }
  }, [openers, isOverlay])
  useEffect(() => {
    if (!entry.isLeaving) return
    const movements = layer
      .current!.getAnimations({ subtree: true })
      .filter(one => one instanceof CSSTransition)
    void Promise.allSettled(movements.map(one => one.finished)).then(() =>
      // What its caller opens next takes over its opener, also where nothing moves.
      setTimeout(() => routeStack.remove(entry.id)),
    )
  }, [entry])
  return (
    <EntryContext value={entry}>
      <div
        ref={layer}
        role={isOverlay ? undefined : 'group'}
        tabIndex={-1}
        inert={!isReachable}
        data-leaving={entry.isLeaving || undefined}
        // A message that offers to undo something stands over the pages alone.
        className={`group/layer absolute inset-0 isolate outline-none ${isOverlay ? 'z-1' : ''}`}
      >
        {children}
      </div>
    </EntryContext>
  )
}
