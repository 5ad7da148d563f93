import { preferences, type StorageKey } from '../../services/preferences.ts'
import type { TextKey } from '../texts/texts.ts'

/** The one-time hints: what each says, and the flag that remembers that it was closed. */
export const hints = {
  feedSearch: { text: 'hint_search_feed_description', flag: 'hintFeedCollectionSearchClosed' },
  plantCollectDecoration: { text: 'sort_tap_again_hint', flag: 'hintPlantCollectDecorationClosed' },
  pricePurchaseZero: { text: 'price_gift_hint', flag: 'hintPricePurchaseZeroClosed' },
  wishlistDeleteAction: { text: 'delete_hint_swipe_edit', flag: 'hintDeleteWishlist' },
  variegatedInfo: { text: 'variegated_description', flag: 'hintVariegatedInfoKey' },
  servicesHowAddInfo: { text: 'care_setup_guide', flag: 'servicesHowAddInfoKey' },
  showHintPhotoResizeClosed: { text: 'hint_feed_features_desc', flag: 'hintPhotoResizeClosed' },
  postEditPhoto: { text: 'post_edit_photo_hint', flag: 'hintPostEditPhotoClosed' },
  notebookProfileShare: { text: 'notebook_profile_share_hint', flag: 'hintNotebookProfileShareClosed' },
} as const satisfies Record<string, { text: TextKey; flag: StorageKey }>

export type HintType = keyof typeof hints

export const shouldShowHint = (hint: HintType) => !preferences.get(hints[hint].flag)

/** It never comes back on this device. */
export const closeHint = (hint: HintType) => preferences.set(hints[hint].flag, true)
