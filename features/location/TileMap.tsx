import 'leaflet/dist/leaflet.css'
import { divIcon, map as createMap, marker, tileLayer, type Map } from 'leaflet'
import { useEffect, useEffectEvent, useRef } from 'react'
import type { Point } from '../../model/place.ts'
import { textOf } from '../../ui/texts/texts.ts'
import { tileUrl } from './api.ts'

interface TileMapProps {
  center: Point
  /** Where a dot shows the user. */
  userLocation: Point | undefined
  /** Marked by a pin of its own. */
  place?: Point | undefined
  /** Brings user and place into view together. */
  showsBoth?: boolean
  /** Only what a hand has moved, also while the map still glides. */
  onMoved(center: Point): void
}

const nearestZoom = 20
const closeZoom = 17

/** A map to drag and zoom. It fills its box. */
export function TileMap({ center, userLocation, place, showsBoth = false, onMoved }: TileMapProps) {
  const box = useRef<HTMLDivElement>(null)
  const map = useRef<Map>(undefined)
  const shown = useRef<Point>(undefined)
  /** The library tells of its own moves, too. */
  const isOurMove = useRef(false)

  const show = useEffectEvent((zoom: number) => {
    isOurMove.current = true
    map.current!.setView([center.lat, center.lon], zoom, { animate: false, reset: true } as object)
    isOurMove.current = false
    shown.current = center
  })
  const report = useEffectEvent(() => {
    if (isOurMove.current) return
    // Past the date line the map counts on.
    const { lat, lng } = map.current!.getCenter().wrap()
    shown.current = { lat, lon: lng }
    onMoved(shown.current)
  })

  useEffect(() => {
    // Zooming around the fingers would move the place away from under the pin.
    const made = createMap(box.current!, {
      zoomControl: false,
      attributionControl: false,
      // It would pass for a move of the hand. The observer below does it.
      trackResize: false,
      scrollWheelZoom: 'center',
      touchZoom: 'center',
      doubleClickZoom: 'center',
      maxZoom: nearestZoom,
    })
    map.current = made
    tileLayer(tileUrl('{z}', '{x}', '{y}'), { maxNativeZoom: 19, maxZoom: nearestZoom }).addTo(made)
    show(closeZoom)
    made.on('move', () => report())
    const resized = new ResizeObserver(() => {
      isOurMove.current = true
      made.invalidateSize({ pan: false })
      show(made.getZoom())
    })
    resized.observe(box.current!)
    return () => {
      resized.disconnect()
      made.remove()
    }
  }, [])

  useEffect(() => {
    if (center !== shown.current) show(closeZoom)
  }, [center])

  useEffect(() => {
    if (!userLocation) return
    const dot = marker([userLocation.lat, userLocation.lon], {
      interactive: false,
      keyboard: false,
      icon: divIcon({
        className: '',
        iconSize: [56, 56],
        html: '<div class="grid size-full place-items-center text-pak_BlueLight05Color halo"><div class="size-[16px] rounded-full border-[3px] border-white bg-current shadow-md"></div></div>',
      }),
    }).addTo(map.current!)
    return () => void dot.remove()
  }, [userLocation])

  useEffect(() => {
    if (!place) return
    const pin = marker([place.lat, place.lon], {
      interactive: false,
      keyboard: false,
      icon: divIcon({
        className: '',
        iconSize: [44, 58],
        iconAnchor: [22, 58],
        html: '<div class="flex flex-col items-center"><div class="grid size-[44px] place-items-center rounded-full border-[3px] border-white bg-linear-to-br from-pak_OrangeLight05Color to-pak_RedLight05Color shadow-md"><div class="size-[12px] rounded-full bg-white"></div></div><div class="h-[14px] w-[3px] rounded-b-full bg-pak_RedLight05Color"></div></div>',
      }),
    }).addTo(map.current!)
    return () => void pin.remove()
  }, [place])

  useEffect(() => {
    if (!showsBoth || !place || !userLocation) return
    const both: [number, number][] = [place, userLocation].map(({ lat, lon }) => [lat, lon])
    // The pin stands above its place, and the address lies over the top of the map.
    map.current!.fitBounds(both, {
      paddingTopLeft: [80, 210],
      paddingBottomRight: [80, 80],
      animate: false,
    })
  }, [showsBoth, place, userLocation])

  // Its layers have high numbers, which would lift them over what lies on the map.
  return (
    <div
      ref={box}
      // Arrow keys move it.
      role="application"
      aria-label={textOf('map_drag_hint')}
      className="absolute inset-0 isolate bg-[#e0e0e0]! font-manrope! ring-over focus-visible:after:z-1000"
    />
  )
}

/** Whose map it is. It stays in view, whatever lies over the map. */
export const MapCredit = ({ className }: { className: string }) => (
  <p
    className={`absolute bg-white/80 px-5 whitespace-nowrap text-pak_BlackDarkStatic01Color type-12 ${className}`}
  >
    ©{' '}
    <a href="https://www.openstreetmap.org/copyright" target="_blank" rel="noopener" className="underline">
      OpenStreetMap
    </a>{' '}
    contributors
  </p>
)
