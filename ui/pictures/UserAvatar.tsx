import Lock from '~icons/material-symbols/lock'
import Person from '~icons/material-symbols/person-rounded'
import { Picture } from './Picture.tsx'

interface UserAvatarProps {
  address: string | undefined
  /** Design units across. */
  size: number
  isShop?: boolean | undefined
  /** Less round corners for a shop. */
  tightCorners?: boolean
  /** A private profile shows a lock. */
  isAccessible?: boolean | undefined
  alt?: string
}

/** The picture of a user: round, or a rounded square for a shop. */
export function UserAvatar({
  address,
  size,
  isShop = false,
  tightCorners = false,
  isAccessible = true,
  alt = '',
}: UserAvatarProps) {
  const side = `calc(var(--spacing) * ${size})`
  const corner = isShop ? `calc(var(--spacing) * ${size * (tightCorners ? 0.22 : 0.28)})` : '50%'
  const Mark = isAccessible ? Person : Lock
  return (
    <span
      className="block shrink-0 overflow-hidden"
      style={{ width: side, height: side, borderRadius: corner }}
    >
      <Picture
        address={address}
        alt={alt}
        className="size-full"
        placeholder={
          <span
            className={`grid size-full place-items-center ${isAccessible ? 'bg-pak_GrayLight07Color text-white/80' : 'bg-pak_GrayLight05Color/35 text-pak_GrayLight05Color/85'}`}
          >
            <Mark style={{ width: isAccessible ? '60%' : '45%', height: 'auto' }} />
          </span>
        }
      />
    </span>
  )
}
