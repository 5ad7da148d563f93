/*
 * Offers two cards, for a post and for a plant, and puts an update banner before them when one is
 * due. The banner is loaded only on demand, so the cards never wait for it: they stand alone until
 * it has come, and then share a row with it that scrolls sideways.
 */
import { observer } from 'mobx-react-lite'
import type { ReactNode } from 'react'
import { appConfig } from '../../../services/appConfig.ts'
import { appRoot } from '../../../services/appRoot.ts'
import { open } from '../../../ui/navigation/navigation.ts'
import { navigateToPostCreate } from '../../../ui/navigation/postCreate.ts'
import { Animation } from '../../../ui/pictures/Animation.tsx'
import { textOf, type TextKey } from '../../../ui/texts/texts.ts'
import { useLater } from './useLater.ts'

/** A new post, or a new plant; before them a new version, if there is one to be had. */
export const QuickAddCards = observer(function QuickAddCards() {
  const { androidStoreUrl, androidApkUrl } = appConfig
  // The banner needs both the wish to show it and at least one address to lead to, from the store
  // or as an APK.
  const canUpdate = appRoot.updateBannerVisible && Boolean(androidStoreUrl || androidApkUrl)
  // Called at every render and before the early return, as React wants its hooks in the same
  // order; canUpdate tells whether to load.
  const UpdateBanner = useLater(loadUpdateBanner, canUpdate)
  // When the banner arrives, the root changes from Cards to a div, so React mounts the cards anew.
  if (!canUpdate || !UpdateBanner) return <Cards className="px-side" />
  return (
    <div className="-my-10 flex [scrollbar-width:none] gap-12 overflow-x-auto px-side py-10">
      <UpdateBanner />
      <Cards className="w-360 shrink-0" />
    </div>
  )
})

/**
 * Unwraps the named export, so that useLater gets the component and not the module.
 */
const loadUpdateBanner = async () => (await import('./UpdateBanner.tsx')).UpdateBanner

/**
 * The caller sets the width: alone the cards fill the page between its margins, beside the banner
 * they keep a fixed 360 and do not shrink.
 */
const Cards = ({ className }: { className: string }) => (
  <div className={`flex gap-8 ${className}`}>
    <QuickAddCard title="quick_add_post" onPress={() => navigateToPostCreate()}>
      <SmallPost />
    </QuickAddCard>
    <QuickAddCard title="quick_add_plant" onPress={() => open('/plantForm')}>
      <Animation name="plant_2" className="absolute bottom-0 -left-10 h-104 max-w-none" />
    </QuickAddCard>
  </div>
)

/**
 * The picture is placed absolutely within the button and comes first; the title, being positioned
 * too and later, is painted over it.
 */
function QuickAddCard({
  title,
  onPress,
  children,
}: {
  title: TextKey
  onPress(): unknown
  children: ReactNode
}) {
  return (
    <button
      type="button"
      onClick={() => onPress()}
      className="relative flex h-76 flex-1 items-center justify-end overflow-hidden pr-8 press card"
    >
      {children}
      <span className="relative line-clamp-3 max-w-85 bg-pak_WhiteColor/80 px-4 text-center font-oswald leading-tight font-bold text-balance round-5 type-17">
        {textOf(title)}
      </span>
    </button>
  )
}

/** A drawing of a written page. */
const SmallPost = () => (
  <svg
    viewBox="0 0 42 56"
    aria-hidden
    className="absolute left-16 h-56 -rotate-3 drop-shadow-[0_3px_3px_rgb(0_0_0/0.1)]"
  >
    <rect
      x="0.4"
      y="0.4"
      width="41.2"
      height="55.2"
      rx="5"
      className="fill-white stroke-black/10"
      strokeWidth="0.8"
    />
    <circle cx="9" cy="9" r="4" className="fill-pak_YellowLight05Color" />
    <path d="M16 7.5h14M16 11h9" className="stroke-black/35" strokeWidth="2" strokeLinecap="round" />
    <path d="M6 20h30M6 26h22" className="stroke-black/60" strokeWidth="2.4" strokeLinecap="round" />
    <rect x="5" y="33" width="32" height="17" rx="3" className="fill-pak_GreenLight03Color/35" />
    <path
      d="M21 47c-6-1-8-5-7-10 5 0 8 3 7 10Zm0 0c0-5 2-8 7-8 0 5-2 8-7 8Z"
      className="fill-pak_GreenLight04Color"
    />
  </svg>
)
