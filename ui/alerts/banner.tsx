/*
 * Keeps one banner in a MobX box and draws it at the top of the frame. showBanner fills the box
 * from anywhere, the observer component renders it, and a timer, a push upwards or a press empties
 * it again.
 */
import { observable } from 'mobx'
import { observer } from 'mobx-react-lite'
import { useRef } from 'react'
import { impact } from '../../platform/haptics.ts'
import type { Icon } from '../icon.ts'

interface Banner {
  /**
   * Serves as React key: a new id mounts a new button, which slides in afresh, while the same id
   * changes the one in place.
   */
  id: string
  icon: Icon
  color: string
  title: string
  text: string
  onPress(): unknown
}

/**
 * With deep off, MobX keeps the banner as the object it was given and watches just its
 * replacement.
 */
const shown = observable.box<Banner | undefined>(undefined, { deep: false })
let end: ReturnType<typeof setTimeout> | undefined

/** Tells under the top edge what has happened elsewhere, and leads there. It takes the place of the one before. */
export function showBanner(banner: Banner): void {
  impact('light')
  shown.set(banner)
  // Without this, a banner shown 4 seconds after another would vanish after 1 second, by the
  // other's timer.
  clearTimeout(end)
  end = setTimeout(hideBanner, 5000)
}

export const hideBanner = (): void => shown.set(undefined)

/** Lies over everything else in the frame. Pushed up, it goes at once. */
export const Banners = observer(function Banners() {
  // Height at which the pointer went down. Pressed at 100, a move to 84 hides the banner and one
  // to 85 doesn't.
  const start = useRef(0)
  const banner = shown.get()
  return (
    <div
      role="status"
      className="pointer-events-none absolute inset-x-10 top-[calc(var(--inset-top)+8px)] z-50"
    >
      {banner && (
        <button
          key={banner.id}
          type="button"
          onPointerDown={({ clientY }) => void (start.current = clientY)}
          onPointerMove={({ clientY, buttons }) =>
            buttons > 0 && start.current - clientY > 15 && hideBanner()
          }
          onClick={() => {
            // Hidden first, so a banner that onPress shows isn't taken away again.
            hideBanner()
            banner.onPress()
          }}
          className="pointer-events-auto flex w-full touch-none items-center gap-12 border border-edge bg-pak_WhiteColor p-12 text-left shadow-[0_8px_24px_rgb(0_0_0/0.16)] round-20 transition-[opacity,translate] duration-300 ease-out-cubic starting:-translate-y-full starting:opacity-0"
        >
          <span
            style={{
              color: banner.color,
              backgroundColor: `color-mix(in srgb, ${banner.color} 12%, transparent)`,
            }}
            className="grid size-40 shrink-0 place-items-center round-12"
          >
            <banner.icon className="size-20" />
          </span>
          <span className="min-w-0 flex-1">
            <span className="line-clamp-1 font-bold wrap-anywhere type-15">{banner.title}</span>
            <span className="line-clamp-2 leading-snug wrap-anywhere type-14">{banner.text}</span>
          </span>
        </button>
      )}
    </div>
  )
})
