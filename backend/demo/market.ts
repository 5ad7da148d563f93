import { addAd, addAdPhoto, changeAd, saveAd } from '../api/market.ts'
import { update } from '../database.ts'
import { plantName } from './collections.ts'
import { ads } from './community/ads.ts'
import { people } from './community/people.ts'
import type { Story } from './story.ts'

export function tellMarket(story: Story): void {
  for (const { by, ago, deal, kind, title, text, price, reduced, plant, photos = [], views, ...ad } of ads) {
    const { lives, currency } = people[by]
    const [location_lat, location_lon] = ad.hides_place ? [] : lives
    story.tell(by, ago, (user, now) => {
      const input = {
        deal_type: deal,
        product_type: kind,
        title,
        description: text,
        price,
        currency,
        location_lat,
        location_lon,
        source_plant_id: plant && story.find(plantName(by, plant)),
      }
      const id = addAd(user, input, now)
      story.keep(title, id)
      update('ads', id, { views_count: views })
    })
    if (reduced) {
      const { ago, price } = reduced
      story.tell(by, ago, (user, now) => changeAd(user, story.find(title), { price }, now))
    }
    for (const photo of photos) {
      story.tell(by, ago, (user, now, picture) => addAdPhoto(user, story.find(title), picture, now), photo)
    }
    for (const [saver, saved] of story.savers(by, views / 40, ago, ad.is_saved)) {
      story.tell(saver, saved, (user, now) => saveAd(user, story.find(title), now))
    }
  }
}
