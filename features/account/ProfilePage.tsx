import { observer } from 'mobx-react-lite'
import type { ReactNode } from 'react'
import shopBadge from '../../lib/Resources/Images/PNG/png_shop_yellow.png'
import { currentUser } from '../../services/currentUser.ts'
import {
  colorFromHex,
  colorToHexText,
  contrastTextColor,
  darkenColor,
  readableGround,
  type Color,
} from '../../ui/colors.ts'
import { CustomAppBar } from '../../ui/page/CustomAppBar.tsx'

interface ProfilePageProps {
  /** Only screen readers tell it. Without one the page is the profile itself. */
  title?: string
  leading?: ReactNode
  children: ReactNode
}

/** A page in the colour that the user has chosen for his profile. Its head reaches under the bar. */
export const ProfilePage = observer(function ProfilePage({ title, leading, children }: ProfilePageProps) {
  const chosen = colorFromHex(currentUser.preferences.profile?.bg_color)
  const color = chosen && readableGround(chosen)
  return (
    <div
      style={{
        '--ground': color ? colorToHexText(color) : 'var(--color-pak_GrayLight01Color)',
        '--on-ground': `var(--color-${color ? contrastTextColor(color) : 'pak_BlackDark01Color'})`,
        '--page': 'hsl(from var(--ground) h s calc(l - 15))',
        color: color && `var(--color-${pageTextColor(color)})`,
      }}
      className="absolute inset-0 clear-text"
    >
      <CustomAppBar
        title={title ? <span className="sr-only">{title}</span> : <ProfileTitle />}
        leading={leading}
        className=""
      >
        <div className="absolute inset-0 overflow-y-auto bg-(--page)">
          <div className="pointer-events-none sticky top-0 z-4 h-0 [--ground:var(--page)]">
            <div className="top-fade [animation:fade_linear_both] [animation-range:0_80px] [animation-timeline:scroll()]" />
          </div>
          {/* Always a little higher than the page: the veil follows the scrolling, and without any it would show. */}
          <div className="min-h-[calc(100%+1px)]">{children}</div>
        </div>
      </CustomAppBar>
    </div>
  )
})

/** For what stands beside the cards and over the head: there the colour is darker than chosen. */
export const pageTextColor = (chosen: Color) => contrastTextColor(darkenColor(chosen, 0.15))

/** The user's own name. Only a shop's is seen: the others have theirs under the picture. */
export const ProfileTitle = observer(function ProfileTitle() {
  const { username, is_shop: isShop } = currentUser.profile
  return isShop ? (
    <span className="flex items-center justify-center gap-6 font-manrope font-extrabold">
      <img src={shopBadge} alt="" className="size-22 shrink-0" />
      <span className="line-clamp-2">{username}</span>
    </span>
  ) : (
    <span className="sr-only">{username}</span>
  )
})

/** Rows that belong together, on that page. */
export const ProfileCard = ({ children }: { children: ReactNode }) => (
  <div className="divide-y divide-(--page) overflow-hidden bg-(--ground) text-(--on-ground) round-15">
    {children}
  </div>
)
