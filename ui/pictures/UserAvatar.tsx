import Lock from '~icons/material-symbols/lock'
import Person from '~icons/material-symbols/person-rounded'
import { Picture } from './Picture.tsx'

interface UserAvatarProps {
  user:
    | {
        avatar_url_small?: string | undefined
        avatar_url?: string | undefined
        is_shop?: boolean | undefined
        is_public?: boolean | undefined
      }
    | undefined
  /** Design units across. */
  size: number
  /** Less round corners for a shop. */
  tightCorners?: boolean
}

/** The picture of a user: round, or a rounded square for a shop. Without one, a private profile shows a lock. */
export function UserAvatar({ user = {}, size, tightCorners }: UserAvatarProps) {
  const { avatar_url_small, avatar_url, is_shop: isShop, is_public: isPublic = true } = user
  const side = `calc(var(--spacing) * ${size})`
  const corner = isShop ? `calc(var(--spacing) * ${size * (tightCorners ? 0.22 : 0.28)})` : '50%'
  const Mark = isPublic ? Person : Lock
  return (
    <span
      className="block shrink-0 overflow-hidden"
      style={{ width: side, height: side, borderRadius: corner }}
    >
      <Picture
        address={avatar_url_small}
        fallback={avatar_url}
        alt=""
        className="size-full"
        loading={<span className="block size-full bg-current/10" />}
        placeholder={
          <span
            className={`grid size-full place-items-center ${isPublic ? 'bg-pak_GrayLight07Color text-white/80' : 'bg-pak_GrayLight05Color/35 text-pak_GrayLight05Color/85'}`}
          >
            <Mark style={{ width: isPublic ? '60%' : '45%', height: 'auto' }} />
          </span>
        }
      />
    </span>
  )
}
