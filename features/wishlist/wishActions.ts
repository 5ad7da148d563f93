import { longestPlantName } from '../../model/plant.ts'
import type { Wish } from '../../model/wish.ts'
import { selectionClick } from '../../platform/haptics.ts'
import { confirmDeletion, showCustomAlert } from '../../ui/alerts/alert.tsx'
import { showBusy } from '../../ui/alerts/busy.tsx'
import { tellFailure } from '../../ui/alerts/notice.tsx'
import { open, waitToOpen } from '../../ui/navigation/navigation.ts'
import { limitText } from '../../ui/texts/limitText.ts'
import { textOf } from '../../ui/texts/texts.ts'
import type { WishlistModel } from './WishlistModel.ts'

/** Checks the wish off or takes that back. A wish that came true may become a plant of the collection. */
export async function toggleWish(wishlist: WishlistModel, wish: Wish): Promise<void> {
  selectionClick()
  const toggling = wishlist.toggleWishChecked(wish)
  void toggling.then(result => tellFailure(result))
  const result = await waitToOpen(toggling)
  if (result?.status !== 'success') return
  const fulfilled = wishlist.get(wish.wish_id)
  if (!fulfilled?.is_checked) return
  const answer = await showCustomAlert('wish_add_to_collection_alert', {
    buttons: ['cancel', 'add'],
    confetti: true,
  })
  if (answer !== 1) return
  const name = limitText(fulfilled.name, longestPlantName).trim()
  await open('/plantForm', { name, note: fulfilled.note })
}

export async function confirmDeleteWish(wishlist: WishlistModel, wish: Wish): Promise<void> {
  const question = `${textOf('delete_wish_question')}\n\n${wish.name}`
  if (!(await confirmDeletion(question))) return
  tellFailure(await showBusy(wishlist.deleteWishFromList(wish)))
}
