import { expect, test } from 'vitest'
import { plant as readPlant, type Plant } from '../model/plant.ts'
import { addPlantPhoto, changePlantPhoto } from './api/plantPhotos.ts'
import { addPlant, changePlant } from './api/plants.ts'
import { changeUser } from './api/users.ts'
import { recordCare } from './care.ts'
import { insert, run } from './database.ts'
import { findUser } from './people.ts'
import { makePicture } from './pictures.ts'
import { plantRecord } from './plants.ts'
import { photoOf, startForTests } from './testing.ts'

const { signIn } = await startForTests()
const mira = signIn('Mira')
const jonas = signIn('Jonas')
const noon = Date.parse('2026-05-10T12:00:00Z') / 1000

const owner = findUser(mira.id)!
const fern = addPlant(
  owner,
  {
    name: 'Fern',
    note: 'Hidden key below it',
    public_note: 'Likes rain',
    price_purchase: 30,
    purchase_location_lat: 1,
    purchase_location_lon: 2,
  },
  noon,
)
changePlant(owner, fern, { watering: { frequency: 1, howOften: 4, type: 'each' } }, noon)
recordCare(fern, 'watering', noon)
insert('analyses', {
  plant_id: fern,
  user_id: mira.id,
  language: 'en',
  text: '',
  health_score: 1,
  status: '',
  status_text: '',
  created_at: noon,
})
const picture = await makePicture(await (await photoOf(9, 9)).bytes(), 1)
const [main, second, third] = [1, 2, 3].map(hour => addPlantPhoto(owner, fern, picture, false, noon + hour))
changePlantPhoto(owner, fern, main!.photo_id!, { is_private: true })

const seenBy = (viewer: number): Plant =>
  readPlant(JSON.parse(JSON.stringify(plantRecord(fern, findUser(viewer)!, noon))))
const idsOf = (plant: Plant) => plant.photos!.map(photo => photo.photo_id)

test('the owner sees everything, the newest photo first', () => {
  const seen = seenBy(mira.id)
  expect(seen).toMatchObject({
    note: 'Hidden key below it',
    price_purchase: 30,
    purchase_location_lat: 1,
    count_watering: 1,
    watering: { frequency: 1, howOften: 4, next_action_unix: noon + 7 * 86_400 },
    album_ids: [],
    has_ai_analysis: true,
    ai_analyses_used: 1,
  })
  expect(idsOf(seen)).toEqual([third!.photo_id, second!.photo_id, main!.photo_id])
})

test('others see only what the owner shows, and never his place and hidden photos', () => {
  const seen = seenBy(jonas.id)
  expect(Object.keys(seen).toSorted().join(' ')).toBe(
    'comments_count date_added_unix has_posts is_active is_liked_by_me is_variegated is_wished_by_me ' +
      'likes_count name photos plant_id pri_user_id public_note wishes_count',
  )
  expect(idsOf(seen)).toEqual([third!.photo_id, second!.photo_id])

  for (const [setting, shown] of [
    ['show_plant_notes', { note: 'Hidden key below it' }],
    ['show_plant_price', { price_purchase: 30 }],
    ['show_plant_services', { count_watering: 1, watering: { frequency: 1 } }],
  ] as const) {
    changeUser(owner, { preferences: { privacy: { [setting]: true } } }, noon)
    expect(seenBy(jonas.id)).toMatchObject(shown)
    changeUser(owner, { preferences: { privacy: { [setting]: false } } }, noon)
  }
})

test.for([
  ['a public user', {}, 200, 200],
  ['a private user', { owner: 'is_public = 0' }, 404, 404],
  ['a blocked user', { owner: "ban = 'blocked'" }, 404, 404],
  ['a user who shows his archive', { plant: 'is_active = 0' }, 200, 404],
  [
    'a user who hides his archive',
    {
      plant: 'is_active = 0',
      owner: `is_public = 1, preferences = '{"privacy":{"show_archived_plants":false}}'`,
    },
    404,
    404,
  ],
] as const)('a plant of %s', async ([kind, state, seen, liked]) => {
  const other = signIn(kind)
  const id = addPlant(findUser(other.id)!, { name: kind }, noon)
  run(`UPDATE users SET ${'owner' in state ? state.owner : 'is_public = 1'} WHERE id = ?`, other.id)
  if ('plant' in state) run(`UPDATE plants SET ${state.plant} WHERE id = ?`, id)

  expect((await jonas(`GET plants/${id}/similar`)).status).toBe(seen)
  expect((await jonas(`GET plants/${id}/same-growers-count`)).status).toBe(seen)
  expect((await jonas(`GET plants/search?q=${encodeURIComponent(kind)}`)).body.public_plants).toHaveLength(
    seen === 200 ? 1 : 0,
  )
  expect((await jonas(`POST plants/${id}/like`)).status).toBe(liked)
  expect((await jonas(`DELETE plants/${id}/like`)).status).toBe(liked)
})
