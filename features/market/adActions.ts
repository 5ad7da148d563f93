/*
 * Carries out what the buttons on an ad offer: saving, deleting and sharing. Saving and deleting
 * go to the server and tell the user themselves if that fails, so callers needn't. Deletion also
 * returns whether it succeeded, which lets the calling screen decide to close.
 */
import Bookmark from '~icons/material-symbols/bookmark-outline-rounded'
import Image from '~icons/material-symbols/image-outline-rounded'
import Link from '~icons/material-symbols/link-rounded'
import { adLink } from '../../model/links.ts'
import type { MarketAd, MarketSeller } from '../../model/market.ts'
import { selectionClick } from '../../platform/haptics.ts'
import { share } from '../../platform/share.ts'
import { appConfig } from '../../services/appConfig.ts'
import { showActionSheet } from '../../ui/alerts/actionSheet.tsx'
import { confirmDeletion } from '../../ui/alerts/alert.tsx'
import { showBusy } from '../../ui/alerts/busy.tsx'
import { copyTextToClipboard, showNotice, tellFailure } from '../../ui/alerts/notice.tsx'
import { textOf } from '../../ui/texts/texts.ts'
import { shareAdImage } from '../export/pictures/shareImages.ts'
import { ads, toggleMark } from './ads.ts'
import { deleteAd } from './api.ts'

export async function toggleAdFavorite(id: number): Promise<void> {
  selectionClick()
  // Gives undefined while an earlier mark of the same ad is under way. That passes on to
  // tellFailure, which is called after a success too.
  const result = await toggleMark(id)
  if (result?.status === 'maxLimit') showNotice('market_favorites_limit', 'error', { icon: Bookmark })
  else tellFailure(result, { notFound: 'ad_gone_full_text' })
}

/** True once the ad is gone. */
export async function confirmDeleteAd({ ad_id, title = '' }: MarketAd): Promise<boolean> {
  const question = `${textOf('delete_ad_question')}\n\n${title}`
  // Nothing is sent before the user has agreed.
  if (!(await confirmDeletion(question))) return false
  const result = await showBusy(deleteAd(ad_id))
  if (result.status !== 'success') {
    tellFailure(result)
    return false
  }
  // Only after the server has agreed, so a refused deletion leaves the ad in place. A view model
  // that had already loaded it reports it as not found on its next start.
  ads.remove(ad_id)
  showNotice('delete_success_ad')
  return true
}

/** The ways to show an ad to others. */
export const showAdShareSheet = (ad: MarketAd, seller: MarketSeller | undefined): Promise<void> =>
  showActionSheet([
    {
      entries: [
        { icon: Link, label: 'share_button', run: () => shareAdLink(ad.ad_id) },
        { icon: Image, label: 'ad_generate_image', run: () => shareAdImage(ad, seller) },
      ],
    },
  ])

/** Opens the share sheet of the device. Where there is none, the link is copied. */
async function shareAdLink(id: number) {
  const link = adLink(appConfig.site, id)
  if (!(await share({ text: link }))) await copyTextToClipboard(link)
}
