/*
 * Draws a still map from plain image tiles, without a map library, and puts a pin on its middle.
 * The point is converted to a fractional tile position, and the tiles around it are shifted so
 * that this position falls exactly under the pin. The whole map is one button, for editing or for
 * enlarging.
 */
import Edit from '~icons/material-symbols/edit-outline-rounded'
import Pin from '~icons/material-symbols/location-on-rounded'
import Enlarge from '~icons/material-symbols/open-in-full-rounded'
import { within } from '../../model/numbers.ts'
import type { Point } from '../../model/place.ts'
import { ProgressSpinner } from '../../ui/pictures/ProgressSpinner.tsx'
import { labelled, textOf, type TextKey } from '../../ui/texts/texts.ts'
import { useAddress } from './addresses.ts'
import { tileUrl } from './api.ts'

/**
 * With both callbacks editing wins, and its icon and label are used. With neither the button is
 * disabled, so a press never meets a missing callback.
 */
interface LocationPreviewMapProps {
  point: Point
  title: TextKey
  /** Without it the place can't be changed. */
  onEdit?: (() => unknown) | undefined
  /** Shows it on a large map. */
  onShow?: () => unknown
}

/** A small still map under the address of its place. */
export function LocationPreviewMap({ point, title, onEdit, onShow }: LocationPreviewMapProps) {
  const address = useAddress(point)
  const onPress = onEdit ?? onShow
  const Sign = onEdit ? Edit : Enlarge
  return (
    <div className="px-side">
      <p className={`line-clamp-6 font-medium wrap-anywhere type-15 ${onPress ? 'opacity-70' : ''}`}>
        {address ?? <ProgressSpinner className="mx-auto size-14" />}
      </p>
      <button
        type="button"
        aria-label={onEdit ? labelled(textOf('edit'), textOf(title)) : textOf(title)}
        disabled={!onPress}
        onClick={() => void onPress!()}
        className="relative isolate mt-10 block h-120 w-full overflow-hidden rounded-[20px] bg-[#e0e0e0] shadow-[0_4px_10px_rgb(0_0_0/0.05)] enabled:press"
      >
        <Tiles point={point} />
        <Pin className="absolute top-1/2 left-1/2 size-35 -translate-1/2 text-pak_RedLight05Color" />
        {onPress && (
          <span className="absolute right-10 bottom-10 rounded-full bg-white/90 p-8 text-pak_BlackDarkStatic01Color">
            <Sign className="size-20" />
          </span>
        )}
      </button>
    </div>
  )
}

/**
 * At this zoom the world is 2 ** 15 = 32768 tiles wide and as many high.
 */
const zoom = 15
const tileSize = 256
const tilesAcross = 2 ** zoom

/** Enough for a tablet; a phone loads only those that it sees. */
const around = [-2, -1, 0, 1, 2].flatMap(right => [-1, 0, 1].map(down => ({ right, down })))

/**
 * The tiles cover 5 by 3 around the point, 1280 by 768 pixels. If x is 100.25, the tile of column
 * 100 begins 64 pixels left of the middle, which puts a quarter of it before the pin.
 */
function Tiles({ point }: { point: Point }) {
  const { x, y } = project(point)
  return around.map(({ right, down }) => {
    // Near the date line a column can lie outside the map. It is wrapped for the address alone,
    // where -1 becomes 32767; key and offset need the unwrapped number, or the tile would land a
    // world away.
    const [column, row] = [Math.floor(x) + right, Math.floor(y) + down]
    return (
      <img
        key={`${column} ${row}`}
        alt=""
        loading="lazy"
        draggable={false}
        src={tileUrl(zoom, (column + tilesAcross) % tilesAcross, row)}
        className="absolute size-[256px] max-w-none"
        style={{
          left: `calc(50% + ${Math.round((column - x) * tileSize)}px)`,
          top: `calc(50% + ${Math.round((row - y) * tileSize)}px)`,
        }}
      />
    )
  })
}

/** Where a point lies on the map of the world, in tiles. */
function project({ lat, lon }: Point) {
  // The projection runs to infinity at the poles. Held within 85 degrees, y stays between about 54
  // and 32714, so the rows above and below exist and need no wrapping.
  const latitude = (within(lat, -85, 85) * Math.PI) / 180
  // Web Mercator, with y growing southwards: latitude 0 and longitude 0 give 16384 for both.
  return {
    x: ((lon + 180) / 360) * tilesAcross,
    y: ((1 - Math.asinh(Math.tan(latitude)) / Math.PI) / 2) * tilesAcross,
  }
}
