import { useLayoutEffect, useRef, type KeyboardEvent } from 'react'
import { selectionClick } from '../../platform/haptics.ts'
import { open, overlay, type Screen } from '../navigation/navigation.ts'
import { textOf, type TextKey } from '../texts/texts.ts'
import type { ActionEntry } from './actionSheet.tsx'
import { DismissButton } from './Sheet.tsx'

/** A small menu under a button. Runs the chosen entry once the menu is closed, and ends with it. */
export async function showPopupMenu(button: Element, entries: ActionEntry[]): Promise<void> {
  selectionClick()
  const entry = await open(AnchoredPopupMenu, { button, entries })
  await entry?.run()
}

const AnchoredPopupMenu = overlay(function AnchoredPopupMenu({
  button,
  entries,
  close,
}: { button: Element; entries: ActionEntry[] } & Screen<ActionEntry>) {
  const layer = useRef<HTMLDivElement>(null)
  useLayoutEffect(() => {
    const frame = layer.current!.getBoundingClientRect()
    const { right, bottom } = button.getBoundingClientRect()
    layer.current!.style.setProperty('--right', `${frame.right - right}px`)
    layer.current!.style.setProperty('--below', `${bottom - frame.top}px`)
  }, [button])

  const moveFocus = (event: KeyboardEvent<HTMLElement>) => {
    const step = { ArrowDown: 1, ArrowUp: -1 }[event.key]
    if (!step) return
    event.preventDefault()
    const items = [...event.currentTarget.children] as HTMLElement[]
    const next = items.indexOf(document.activeElement as HTMLElement) + step
    items.at(next % items.length)!.focus()
  }
  return (
    <div
      ref={layer}
      onClick={event => event.target === event.currentTarget && close()}
      className="absolute inset-0 flex flex-col items-end px-12 pt-[calc(var(--inset-top)+var(--spacing)*12)] pb-[calc(var(--inset-bottom)+var(--spacing)*12)]"
    >
      {/* The room above gives way before the menu does: it stays on the screen, and scrolls when it must. */}
      <div className="pointer-events-none h-[calc(var(--below)-var(--inset-top)-var(--spacing)*4)] min-h-0 shrink-9999" />
      <div
        role="menu"
        onKeyDown={moveFocus}
        style={{ marginRight: 'clamp(0px, var(--right) - var(--spacing) * 12, 100% - var(--spacing) * 250)' }}
        className="min-h-0 w-250 origin-top-right divide-y-[0.5px] divide-pak_BlackDark01Color/12 overflow-y-auto border-[0.5px] border-pak_BlackDark01Color/8 bg-pak_WhiteDefaultColor shadow-[0_12px_32px_rgb(0_0_0/0.18)] round-16 transition-[opacity,scale] duration-200 ease-out-cubic group-data-leaving/layer:scale-95 group-data-leaving/layer:opacity-0 group-data-leaving/layer:duration-120 dark:bg-pak_BlackDarkStatic01Color starting:scale-80 starting:opacity-0"
      >
        {entries.map((entry, index) => (
          <button
            key={entry.label}
            type="button"
            role="menuitem"
            data-autofocus={index === 0 || undefined}
            onClick={() => (selectionClick(), close(entry))}
            className={`flex w-full -outline-offset-2 items-center gap-14 px-16 py-14 text-left font-medium type-16 active:bg-pak_GrayLight03Color/40 ${entry.danger ? 'text-danger' : ''}`}
          >
            <entry.icon className="size-22 shrink-0 opacity-92" />
            {textOf(entry.label as TextKey)}
          </button>
        ))}
      </div>
      <DismissButton />
    </div>
  )
})
