/*
 * Lets the user place a picture under a window and uploads the part seen there as the avatar. The
 * picture becomes an object address for the image, makeZoomable moves the layer around it, and on
 * saving cropAvatar cuts the original according to the current view. The upload returns the new
 * addresses, which go into currentUser before the screen closes. The position lives in the
 * zoomable and not in React's state, so moving the picture needs no new drawing.
 */
import { observer } from 'mobx-react-lite'
import { useEffect, useRef, useState } from 'react'
import GridOff from '~icons/material-symbols/grid-off'
import GridOn from '~icons/material-symbols/grid-on'
import Reset from '~icons/material-symbols/history-rounded'
import { impact, selectionClick } from '../../../platform/haptics.ts'
import { currentUser } from '../../../services/currentUser.ts'
import { rememberImage } from '../../../services/images.ts'
import type { ApiResult } from '../../../services/network/call.ts'
import { loadPhotoBytes } from '../../../services/uploads.ts'
import { showBusy } from '../../../ui/alerts/busy.tsx'
import { showNotice, tellFailure } from '../../../ui/alerts/notice.tsx'
import type { Screen } from '../../../ui/navigation/navigation.ts'
import { makeZoomable } from '../../../ui/pictures/makeZoomable.ts'
import { textOf } from '../../../ui/texts/texts.ts'
import { useAction } from '../../../ui/useAction.ts'
import { patchUserAvatar } from '../api.ts'
import { cropAvatar } from './cropAvatar.ts'

/** Moves and zooms a picture under a window, and makes what is seen there the profile's. */
export default observer(function AvatarEditorScreen({ picture, close }: { picture: Blob } & Screen) {
  const area = useRef<HTMLDivElement>(null)
  const frame = useRef<HTMLDivElement>(null)
  const image = useRef<HTMLImageElement>(null)
  // Filled by the effect after mounting, and read only when the user saves or resets.
  const zoom = useRef<ReturnType<typeof makeZoomable>>(undefined)
  const [source, setSource] = useState<string>()
  // Undefined until the picture has loaded. Till then it stays transparent, because the side that
  // must fill the window isn't known yet.
  const [isWide, setWide] = useState<boolean>()
  const [hasGrid, setGrid] = useState(false)
  const corner = currentUser.profile.is_shop ? 'rounded-[28%]' : 'rounded-full'

  // The address keeps the blob in memory until it is revoked, so this happens when another picture
  // comes or the screen goes.
  useEffect(() => {
    const address = URL.createObjectURL(picture)
    setSource(address)
    return () => URL.revokeObjectURL(address)
  }, [picture])

  // Needs the elements and therefore runs after mounting, once. The image's parent is the layer
  // that gets moved, inside the frame that stays still: another element put between them would be
  // moved instead.
  useEffect(() => {
    const content = image.current!
    const zoomable = makeZoomable(area.current!, content.parentElement!, { content })
    zoom.current = zoomable
    return zoomable.stop
  }, [])

  // Gives each outcome the shape of an ApiResult, also a cut that failed before anything was sent,
  // so that save has one way to tell failures.
  const upload = async (): Promise<ApiResult<unknown>> => {
    const { naturalWidth: width, naturalHeight: height } = image.current!
    // The view is in pixels of the screen, so the frame's width goes along to relate it to the
    // picture's own size. It is measured now and not kept, since turning the phone changes it.
    const cut = await cropAvatar(picture, { width, height }, zoom.current!.view, frame.current!.clientWidth)
    if (!cut) return { status: 'invalidFile' }
    const photo = await loadPhotoBytes(cut)
    const result = await patchUserAvatar(photo)
    if (result.status !== 'success') return result
    // The bytes just sent are noted under both new addresses before the update below, which makes
    // everything that observes the profile draw these addresses.
    rememberImage(photo, result.data.avatar_url, result.data.avatar_url_small)
    // The answer holds only the avatar's fields. They are spread last, so they replace the old
    // ones and the rest of the profile stays.
    currentUser.update({ ...currentUser.profile, ...result.data })
    return result
  }
  const [save] = useAction(async () => {
    const result = await showBusy(upload())
    // Only success closes the screen. After a failure the picture stays as it was placed, and the
    // user can save again.
    if (result.status === 'success') close()
    else tellFailure(result)
  })
  // The frame is the largest square that fits the area, and the picture's shorter side fills it.
  // In a frame of 300 pixels a picture of 1200 by 800 becomes 450 by 300 and reaches 75 pixels
  // beyond it left and right; a square one fits exactly. The window itself is only a border on
  // top, whose huge shadow darkens all around it and which lets touches through to the area.
  return (
    <div className="absolute inset-0 flex flex-col bg-black pt-(--inset-top) text-white">
      <div
        ref={area}
        className="relative grid [container-type:size] flex-1 touch-none place-items-center overflow-hidden round-20 select-none"
      >
        <div ref={frame} className="relative size-[min(100cqw,100cqh)]">
          <div className="absolute inset-0 origin-top-left transition-transform duration-300 ease-in-out">
            <img
              ref={image}
              src={source}
              alt=""
              draggable={false}
              onLoad={({ currentTarget: { naturalWidth, naturalHeight } }) =>
                setWide(naturalWidth > naturalHeight)
              }
              onError={() => {
                // Reached when the browser can't decode the picture. There is nothing to cut then,
                // so the screen tells it and leaves.
                showNotice('alert_error')
                close()
              }}
              className={`absolute top-1/2 left-1/2 max-w-none -translate-1/2 ${isWide === undefined ? 'opacity-0' : isWide ? 'h-full' : 'w-full'}`}
            />
          </div>
          {hasGrid && (
            <div className="pointer-events-none absolute inset-0">
              <div className="absolute inset-x-0 top-1/3 h-1/3 border-y border-white/30" />
              <div className="absolute inset-y-0 left-1/3 w-1/3 border-x border-white/30" />
            </div>
          )}
          <div
            className={`pointer-events-none absolute inset-0 border-2 border-white/50 shadow-[0_0_0_100vmax_rgb(0_0_0/0.8)] ${corner}`}
          />
        </div>
      </div>
      <button
        type="button"
        aria-pressed={hasGrid}
        onClick={() => (selectionClick(), setGrid(!hasGrid))}
        className="mx-auto my-10 flex flex-col items-center gap-4 press type-12"
      >
        <span className="rounded-full bg-white/10 p-12">
          {hasGrid ? <GridOff className="size-24" /> : <GridOn className="size-24" />}
        </span>
        <span className="opacity-65">{textOf('grid')}</span>
      </button>
      <div className="flex items-center justify-between px-20 pb-safe">
        <button type="button" onClick={() => close()} className="min-h-44 min-w-80 text-left press type-18">
          {textOf('cancel')}
        </button>
        <button
          type="button"
          aria-label={textOf('reset_button')}
          onClick={() => (impact('medium'), zoom.current!.showWhole())}
          className="grid size-44 place-items-center opacity-70 press"
        >
          <Reset className="size-24" />
        </button>
        <button
          type="button"
          onClick={() => void save()}
          className="min-h-40 min-w-80 bg-white px-20 font-bold text-black round-20 press type-16"
        >
          {textOf('alert_successfully_button')}
        </button>
      </div>
    </div>
  )
})
