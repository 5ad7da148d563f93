/*
 * Opens as an overlay over the shared list of the user's own ads and gives its result through
 * close. Pressing a row turns the full ad into the attached form and closes with that, while the
 * sheet's own closing goes to the same function. The id passed as chosen only marks a row.
 */
import { observer } from 'mobx-react-lite'
import Chosen from '~icons/material-symbols/check-circle-rounded'
import { adCoverPhotoUrl, attachedAdFromAd, type MarketAd } from '../../model/market.ts'
import type { AttachedAd } from '../../model/post.ts'
import { selectionClick } from '../../platform/haptics.ts'
import { Sheet } from '../../ui/alerts/Sheet.tsx'
import { PagedListView } from '../../ui/lists/PagedListView.tsx'
import { overlay, type Screen } from '../../ui/navigation/navigation.ts'
import { EmptyStateView } from '../../ui/page/placeholders.tsx'
import { Picture } from '../../ui/pictures/Picture.tsx'
import { textOf } from '../../ui/texts/texts.ts'
import { ownAds } from './ads.ts'
import { NoAdPhoto } from './MarketAdCard.tsx'

/** Chooses one of the user's own ads for a post. */
export default overlay(
  observer(function AttachAdPicker({ chosen, close }: { chosen?: number } & Screen<AttachedAd>) {
    // The marked row can be pressed like the others: it is chosen again, not taken back.
    return (
      <Sheet title={textOf('post_attach_ad')} height={0.7} onClose={close}>
        <PagedListView
          list={ownAds}
          empty={<EmptyStateView message="no_ads_found_desc" />}
          className="px-side pb-safe"
        >
          {ad => (
            <AdOptionRow
              ad={ad}
              isSelected={ad.ad_id === chosen}
              onPress={() => (selectionClick(), close(attachedAdFromAd(ad)))}
            />
          )}
        </PagedListView>
      </Sheet>
    )
  }),
)

/**
 * Holds no state: the check mark and aria-pressed both follow isSelected. The picture has an empty
 * alt because the title beside it already names the ad.
 */
const AdOptionRow = ({ ad, isSelected, onPress }: { ad: MarketAd; isSelected: boolean; onPress(): void }) => (
  <button
    type="button"
    aria-pressed={isSelected}
    onClick={onPress}
    className="flex w-full items-center gap-12 border-b border-pak_BlackDark01Color/8 py-12 text-left -outline-offset-2 press"
  >
    <Picture
      address={adCoverPhotoUrl(ad)}
      alt=""
      loading={null}
      placeholder={<NoAdPhoto />}
      className="size-48 shrink-0 bg-pak_BlackDark01Color/6 round-8"
    />
    <span className="line-clamp-2 flex-1 font-bold wrap-anywhere type-15">{ad.title}</span>
    {isSelected && <Chosen className="size-22 shrink-0 text-link" />}
  </button>
)
