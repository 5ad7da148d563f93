import { useState, type ReactNode } from 'react'
import { imageSource } from '../../services/images.ts'

interface PictureProps {
  address: string | undefined
  /** Tried when the first can't be loaded. */
  fallback?: string | undefined
  /** What it shows, for those who can't see it; empty where a text beside it tells. */
  alt: string
  /** Stands in its place until it is there, and when it never comes. */
  placeholder?: ReactNode
  className?: string
}

/** A picture by address. It fills its box, so that nothing moves when it arrives. */
export function Picture({ address, fallback, alt, placeholder, className = '' }: PictureProps) {
  const addresses = [address, fallback].filter(one => one !== undefined && one !== '') as string[]
  const key = addresses.join()
  const [failed, setFailed] = useState({ key, count: 0 })
  const [loaded, setLoaded] = useState('')
  const source = addresses[failed.key === key ? failed.count : 0]
  return (
    <span className={`relative block overflow-hidden ${className}`}>
      {loaded !== source && placeholder}
      {source && (
        <img
          key={source}
          src={imageSource(source)}
          alt={alt}
          // One that came without it could not be drawn on a card later.
          crossOrigin="anonymous"
          loading="lazy"
          decoding="async"
          draggable={false}
          onLoad={() => setLoaded(source)}
          onError={() => setFailed({ key, count: failed.key === key ? failed.count + 1 : 1 })}
          className={`absolute inset-0 size-full object-cover ${loaded === source || !placeholder ? '' : 'opacity-0'}`}
        />
      )}
    </span>
  )
}
