/*
 * Draws the bar at the foot of an ad with three actions: writing a post about it, editing it and
 * deleting it. The first two lead to another screen and hand the ad on, while deletion asks
 * confirmDeleteAd and closes the screen only if that succeeds.
 */
import { attachedAdFromAd, type MarketAd } from '../../../model/market.ts'
import { open, type Screen } from '../../../ui/navigation/navigation.ts'
import { navigateToPostCreate } from '../../../ui/navigation/postCreate.ts'
import { textOf } from '../../../ui/texts/texts.ts'
import { confirmDeleteAd } from '../adActions.ts'

/** What its seller can do with an ad. */
export function OwnerPanel({ ad, close }: { ad: MarketAd } & Screen) {
  const remove = async () => {
    // A declined question and a refused request both come back as false, so the ad stays open in
    // either case.
    if (await confirmDeleteAd(ad)) close()
  }
  // Shared by the two buttons of the lower row; flex-1 gives them equal widths.
  const look = 'h-50 flex-1 font-bold press round-12 type-16'
  return (
    <div className="absolute inset-x-0 bottom-0 flex [anchor-name:--foot] flex-col gap-10 border-t border-pak_BlackDark01Color/8 bg-pak_WhiteColor px-side pt-15 pb-safe lying:flex-row lying:*:flex-1">
      <button
        type="button"
        onClick={() => void navigateToPostCreate({ ad: attachedAdFromAd(ad) })}
        className="h-50 bg-pak_YellowLight05Color font-bold text-pak_BlackDarkStatic01Color press round-12 type-16"
      >
        {textOf('write_post_about_ad')}
      </button>
      <div className="flex gap-10">
        <button
          type="button"
          onClick={() => void open('/adEdit', { ad })}
          className={`bg-accent text-on-accent ${look}`}
        >
          {textOf('edit')}
        </button>
        <button
          type="button"
          onClick={() => void remove()}
          className={`border border-danger/40 text-danger ${look}`}
        >
          {textOf('delete')}
        </button>
      </div>
    </div>
  )
}
