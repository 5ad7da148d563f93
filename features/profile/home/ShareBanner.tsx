/*
 * Invites the user to share a picture of the collection, and gives way to a hint card for good
 * once the button was pressed. The stored preference alone decides between the two. Shops and
 * users without plants see neither unless it is already set. The miniature is loaded separately
 * into a frame of fixed size, so its arrival moves nothing.
 */
import { observer } from 'mobx-react-lite'
import Share from '~icons/material-symbols/share-outline'
import { selectionClick } from '../../../platform/haptics.ts'
import { currentUser } from '../../../services/currentUser.ts'
import { preferences } from '../../../services/preferences.ts'
import { HintCard } from '../../../ui/page/HintCard.tsx'
import { textOf } from '../../../ui/texts/texts.ts'
import { shareProfileImage } from '../../export/pictures/shareImages.ts'
import { profileColors } from '../profileColors.ts'
import { useLater } from './useLater.ts'

/** Invites to show the own collection. Once that was done, a hint tells where it can be done again. */
export const ShareBanner = observer(function ShareBanner() {
  const { profile, id } = currentUser
  // The zeros matter: Math.max with an undefined count gives NaN, which is never above 0. With
  // only cnt_active_plants known as 3, the maximum is 3 and the banner shows.
  const { is_shop, cnt_plants = 0, cnt_active_plants = 0, cnt_all_plants = 0 } = profile
  const isDismissed = preferences.get('notebookProfileShareBannerDismissed') === true
  const isShown = !isDismissed && !is_shop && Math.max(cnt_plants, cnt_active_plants, cnt_all_plants) > 0
  // Stands above the returns, so the hook runs at every render, whichever branch follows.
  const Miniature = useLater(loadMiniature, isShown)
  if (isDismissed) {
    return (
      <div className="px-side empty:hidden">
        <HintCard type="notebookProfileShare" />
      </div>
    )
  }
  // Also assures share of a defined id, which it passes on as pri_user_id.
  if (!isShown || id === undefined) return null
  const share = () => {
    selectionClick()
    // Set without waiting for the sharing, so the banner is done with even if the sharing is
    // broken off.
    void preferences.set('notebookProfileShareBannerDismissed', true)
    void shareProfileImage({ ...profile, pri_user_id: id })
  }
  return (
    <section className="px-side">
      <button
        type="button"
        onClick={share}
        className="relative flex w-full items-center gap-14 overflow-hidden card py-12 pr-14 pl-14 text-left press"
      >
        <span
          aria-hidden
          style={{ '--ground': profileColors(profile)['--ground'] }}
          className="absolute top-0 right-0 size-120 bg-radial-[at_100%_0] from-(--ground) to-transparent to-50% opacity-35"
        />
        {/* Its room is there before it. What it shows belongs to a picture, not to this page. */}
        <span
          aria-hidden
          className="h-140 w-108 shrink-0 -rotate-2 overflow-hidden bg-pak_GrayLight01Color shadow-[0_4px_10px_rgb(0_0_0/0.12)] round-12"
        >
          {Miniature && <Miniature />}
        </span>
        <span className="relative flex-1">
          <span className="block font-oswald leading-tight font-bold type-19">
            {textOf('notebook_profile_share_title')}
          </span>
          <span className="mt-6 block leading-[1.35] font-medium opacity-65 type-14">
            {textOf('notebook_profile_share_body')}
          </span>
          <span className="mt-12 inline-flex items-center gap-6 rounded-full bg-pak_YellowLight05Color px-14 py-8 font-bold text-pak_BlackDarkStatic01Color type-15">
            <Share className="size-16" />
            {textOf('share_button')}
          </span>
        </span>
      </button>
    </section>
  )
})

/**
 * The import runs only when this is called, which keeps the drawing code out of the first load of
 * the banner.
 */
const loadMiniature = async () =>
  (await import('../../export/pictures/ProfileMiniature.tsx')).ProfileMiniature
