import { useState, type ReactNode } from 'react'
import HiddenEye from '~icons/material-symbols/visibility-off-rounded'
import { imageSource } from '../../services/images.ts'

interface PictureProps {
  address: string | undefined
  /** Tried when the first can't be loaded. */
  fallback?: string | undefined
  /** What it shows, for those who can't see it; empty where a text beside it tells. */
  alt: string
  /** Stands in its place when there is none, or none that can be loaded. */
  placeholder?: ReactNode
  /** Stands there while it is on its way, if not the placeholder. */
  loading?: ReactNode
  /** Shows all of it; else it is cut to fill its box. */
  isWhole?: boolean
  className?: string
}

/** Those that were seen before need nothing in their place. */
const shown = new Set<string>()

/** A picture by address. It fills its box, so that nothing moves when it arrives. */
export function Picture({
  address,
  fallback,
  alt,
  placeholder,
  loading = placeholder,
  isWhole = false,
  className = '',
}: PictureProps) {
  const [failed, setFailed] = useState<string[]>([])
  const source = [address, fallback].find(one => one && !failed.includes(one))
  const [loaded, setLoaded] = useState(() => (source && shown.has(source) ? source : undefined))
  return (
    <span className={`relative block overflow-hidden ${className}`}>
      {!source ? placeholder : loaded !== source && loading}
      {source && (
        <img
          key={source}
          alt={alt}
          // One that came without it could not be drawn on a card later.
          crossOrigin="anonymous"
          loading="lazy"
          decoding="async"
          draggable={false}
          ref={image => {
            if (!image) return
            // As a property React would set it twice, and the browser begin to load it each time.
            if (!image.src) image.src = imageSource(source)
            // One that is known already shows at once, or it would blink on its way from one page to another.
            if (!image.complete || !image.naturalWidth) return
            image.decoding = 'sync'
            if (loaded !== source) setLoaded(source)
          }}
          // Drawn only then, it would leave its place empty for a moment.
          onLoad={async ({ currentTarget }) => {
            await currentTarget.decode().catch(() => {})
            shown.add(source)
            setLoaded(source)
          }}
          onError={() => setFailed([...failed, source])}
          // Else it would come in strips, from the top down.
          className={`absolute inset-0 size-full ${isWhole ? 'object-contain' : 'object-cover'} ${loaded === source ? '' : 'opacity-0'}`}
        />
      )}
    </span>
  )
}

/** Only its owner sees this photo. */
export const HiddenPhotoBadge = ({ className = 'p-6 text-[14px]' }: { className?: string }) => (
  <span className={`inline-block rounded-full border border-white bg-black/50 text-white ${className}`}>
    <HiddenEye />
  </span>
)
