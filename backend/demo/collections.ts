import { servicesTypes, type ServicesType } from '../../model/plant.ts'
import { addAlbum, addToAlbum } from '../api/albums.ts'
import { analyse, ask } from '../api/analysis.ts'
import { likePlant } from '../api/plantLikes.ts'
import { addPlantPhoto, changePlantPhoto } from '../api/plantPhotos.ts'
import { addPlant, changePlant } from '../api/plants.ts'
import { addWish, addWishPhoto } from '../api/wishes.ts'
import { recordCare } from '../care.ts'
import { update } from '../database.ts'
import { albums } from './community/albums.ts'
import { otherPlants } from './community/otherPlants.ts'
import { ownPlants } from './community/ownPlants.ts'
import { blocked, hidden, type Name } from './community/people.ts'
import { rhythms, type Rhythm, type Specimen } from './community/specimen.ts'
import { wishes } from './community/wishes.ts'
import type { Story } from './story.ts'

const day = 86_400

/** So many days of care are written down. */
const remembered = 90

export const plantName = (owner: Name, plant: string) => `${plant} of ${owner}`

export function tellCollections(story: Story): void {
  for (const plant of ownPlants) tellPlant(story, 'Mira', plant)
  for (const [owner, plants] of Object.entries(otherPlants)) {
    for (const [index, plant] of plants.entries()) {
      tellPlant(story, owner as Name, { watering: usualWatering(index, plant), ...plant })
    }
  }
  for (const { name, ago, plants } of albums) {
    story.tell('Mira', ago, (user, now) => {
      const id = addAlbum(user, { name }, now)
      const plant_ids = plants.map(plant => story.find(plantName('Mira', plant)))
      if (plant_ids.length > 0) addToAlbum(user, id, { plant_ids })
    })
  }
}

function tellPlant(story: Story, owner: Name, plant: Specimen) {
  const { since, archived, bought, planted, kind, notes = [], analysis } = plant
  const photos = (plant.photos ?? []).map(photo =>
    typeof photo === 'number' ? { seed: photo, ago: since } : photo,
  )
  const name = plantName(owner, [plant.name, plant.variety].join(' ').trim())
  const input = {
    ...plant,
    ...(planted && { date_boarding: story.timeOf(planted) }),
    ...(bought && {
      date_purchase: story.timeOf(bought.ago),
      purchase_location_lat: bought.at[0],
      purchase_location_lon: bought.at[1],
    }),
  }
  story.tell(owner, since, (user, now) => story.keep(name, addPlant(user, input, now)))
  for (const { seed, ago, ...facts } of photos) {
    story.tell(
      owner,
      ago,
      (user, now, picture) => {
        const { photo_id } = addPlantPhoto(user, story.find(name), picture, false, now)
        changePlantPhoto(user, story.find(name), photo_id!, facts)
      },
      [kind!, seed, plant.is_variegated && 'variegated'],
    )
  }
  for (const [ago, note] of notes) {
    story.tell(owner, ago, (user, now) => changePlant(user, story.find(name), { note }, now))
  }
  for (const care of servicesTypes) {
    const rhythm = plant[care]
    if (rhythm) tellCare(story, owner, name, care, rhythm, since)
  }
  if (analysis) {
    const { ago, question } = analysis
    story.tell(owner, ago, (user, now) => analyse(user, story.find(name), { language: 'en' }, now))
    if (question) story.tell(owner, ago, (user, now) => ask(user, story.find(name), { question }, now))
  }
  if (archived) {
    story.tell(owner, archived, (user, now) => changePlant(user, story.find(name), { is_active: false }, now))
  }
  if (owner === blocked || owner === hidden) return
  // People look when there is a new photo.
  const shown = Math.min(since, ...photos.map(({ ago }) => ago))
  const likes = plant.is_variegated ? story.roll(5, 10) : story.roll(0, 6)
  for (const [fan, ago] of story.someOthers(owner, likes, shown, archived)) {
    story.tell(fan, ago, (user, now) => likePlant(user, story.find(name), now))
  }
}

/** Nobody is a clock: what was done before the last time was done a bit too early or too late. */
function tellCare(
  story: Story,
  owner: Name,
  name: string,
  care: ServicesType,
  [frequency, unit, last]: Rhythm,
  since: number,
) {
  const { type, howOften, days } = rhythms[unit]
  const schedule = { type, howOften, frequency, recent: story.now - last * day }
  story.tell(owner, since, (user, now) => changePlant(user, story.find(name), { [care]: schedule }, now))
  const between = type === 'each' ? frequency * days : days / frequency
  for (let ago = last; ago <= Math.min(remembered, since - 1); ago += between * story.roll(0.9, 1.2)) {
    story.tellAt(owner, story.now - Math.floor(ago * day), (_, now) =>
      recordCare(story.find(name), care, now),
    )
  }
}

/** What the others don't tell about their plants. Each day a few of them are thirsty. */
function usualWatering(index: number, { since, archived }: Specimen): Rhythm | undefined {
  const frequency = 7 + (index % 3)
  const last = frequency - ((index + 5) % 7)
  return archived || since < last + 1 ? undefined : [frequency, 'days', last]
}

export function tellWishes(story: Story): void {
  for (const { by, ago, name, note, from, is_checked, photos = [] } of wishes) {
    const wish = `${name} for ${by}`
    story.tell(by, ago, (user, now) => {
      const source_plant_id = from && story.find(plantName(from, name))
      const id = addWish(user, { name, note, source_plant_id }, now)
      story.keep(wish, id)
      if (is_checked) update('wishes', id, { is_checked })
    })
    for (const photo of photos) {
      story.tell(by, ago, (user, now, picture) => addWishPhoto(user, story.find(wish), picture, now), photo)
    }
  }
}
