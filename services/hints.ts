import { preferences, type StorageKey } from './preferences.ts'

/** The one-time hints, each with the flag that remembers that it was closed. */
const flags = {
  feedSearch: 'hintFeedCollectionSearchClosed',
  plantCollectDecoration: 'hintPlantCollectDecorationClosed',
  pricePurchaseZero: 'hintPricePurchaseZeroClosed',
  wishlistDeleteAction: 'hintDeleteWishlist',
  variegatedInfo: 'hintVariegatedInfoKey',
  servicesHowAddInfo: 'servicesHowAddInfoKey',
  showHintPhotoResizeClosed: 'hintPhotoResizeClosed',
  postEditPhoto: 'hintPostEditPhotoClosed',
  notebookProfileShare: 'hintNotebookProfileShareClosed',
} as const satisfies Record<string, StorageKey>

export type HintType = keyof typeof flags

export const shouldShowHint = (hint: HintType) => !preferences.get(flags[hint])

/** It never comes back on this device. */
export const closeHint = (hint: HintType) => preferences.set(flags[hint], true)
