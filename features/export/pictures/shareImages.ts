/*
 * Turns a plant, an ad, a post or a profile into a picture that is shown with its link. The
 * functions for these kinds work out the link and how the card is built, and hand both to
 * `makeShareImage`, which draws behind a busy sign and then opens the preview or tells of the
 * failure. Cards and drawing code are imported when somebody shares, not before. One's own
 * collection may first ask which plants to show.
 */
import type { ReactNode } from 'react'
import { adLink, plantLink, postLink, userLink } from '../../../model/links.ts'
import type { MarketAd, MarketSeller } from '../../../model/market.ts'
import type { KeptPlant } from '../../../model/plant.ts'
import type { CommunityPost } from '../../../model/post.ts'
import type { UserProfile } from '../../../model/user.ts'
import { appConfig } from '../../../services/appConfig.ts'
import { currentUser } from '../../../services/currentUser.ts'
import { showBusy } from '../../../ui/alerts/busy.tsx'
import { showNotice } from '../../../ui/alerts/notice.tsx'
import { open } from '../../../ui/navigation/navigation.ts'

export function sharePlantImage(plant: KeptPlant, owner?: UserProfile): Promise<void> {
  const link = plantLink(appConfig.site, plant.plant_id)
  // The import sits inside the callback, so it runs within the `try` of `makeShareImage`: a chunk
  // that can't be loaded ends in the notice, not in a rejected promise.
  return makeShareImage('frondaria_plant', link, async () => {
    const { plantCard } = await import('./PlantShareCard.tsx')
    return plantCard(plant, owner, link)
  })
}

export function shareAdImage(ad: MarketAd, seller?: MarketSeller): Promise<void> {
  const link = adLink(appConfig.site, ad.ad_id)
  return makeShareImage('frondaria_ad', link, async () => {
    const { adCard } = await import('./AdShareCard.tsx')
    return adCard(ad, seller, link)
  })
}

export function sharePostImage(post: CommunityPost): Promise<void> {
  const link = postLink(appConfig.site, post.post_id)
  return makeShareImage('frondaria_post', link, async () => {
    const { postCard } = await import('./PostShareCard.tsx')
    return postCard(post, link)
  })
}

/** Smaller ones could not be made out. */
const mostPlants = 9

/** A collector with his plants, which he chooses himself, or a shop with what it sells. */
export async function shareProfileImage(
  user: UserProfile & { pri_user_id: number },
  forceShopUi = false,
): Promise<void> {
  const link = userLink(appConfig.site, user.pri_user_id)
  if (user.is_shop || forceShopUi) {
    return makeShareImage('frondaria_shop', link, async () => {
      const { shopCard } = await import('./ProfileShareCards.tsx')
      return shopCard(user, link)
    })
  }
  const isOwn = user.pri_user_id === currentUser.id
  // An unknown count is taken for 1, so the picker opens; only a known 0 skips it.
  const chooses = isOwn && (currentUser.profile.cnt_active_plants ?? 1) > 0
  const chosen = chooses ? await open('/sharePlantPicker', { max: mostPlants }) : undefined
  // Leaving the picker without a choice ends it all. `chosen` is also undefined when nobody was
  // asked, and then the card is still made, hence both conditions.
  if (chooses && !chosen) return
  await makeShareImage('frondaria_profile', link, async () => {
    const { collectionCard } = await import('./ProfileShareCards.tsx')
    return collectionCard(user, link, chosen)
  })
}

/** Makes a picture and shows it, to be sent, with its link, or kept. `name` begins the name of its file. */
export async function makeShareImage(
  name: string,
  link: string | undefined,
  makeCard: () => Promise<ReactNode>,
): Promise<void> {
  const make = async () => {
    try {
      // Loaded side by side, as none needs another; if one fails, the whole attempt does.
      const [{ drawPicture }, { ShareImagePreview }, card] = await Promise.all([
        import('./drawPicture.tsx'),
        import('./ShareImagePreview.tsx'),
        makeCard(),
      ])
      return { ShareImagePreview, picture: await drawPicture(card) }
    } catch (error) {
      console.log(`❌ ${name}: ${error}`)
      // `undefined` stands for failure from here on, so the code after the busy sign needs no
      // `catch` of its own.
      return undefined
    }
  }
  const made = await showBusy(make(), 'ai_analysis_generating_image')
  if (made) await open(made.ShareImagePreview, { name, link, picture: made.picture })
  else showNotice('ai_analysis_save_error', 'error')
}
