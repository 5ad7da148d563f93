import { plant } from '../model/plant.ts'
import { list } from '../model/record.ts'
import { median } from './median.ts'
import type { Row } from './run.ts'

const schedule = {
  frequency: 7,
  howOften: 3,
  recent: 1_700_000_000,
  type: 'each',
  next_action_unix: 1_700_600_000,
}
const photo = {
  created_at_unix: 1_700_000_000,
  is_main_photo: true,
  photo_url: 'https://frondaria.example/pictures/0123456789abcdef.jpg',
  photo_url_small: 'https://frondaria.example/pictures/0123456789abcdef-small.jpg',
  photo_id: 1,
  custom_date_unix: null,
  description: null,
  is_private: false,
}
const plants = Array.from({ length: 10_000 }, (_, index) => ({
  name: `Monstera ${index}`,
  variety: 'Thai Constellation',
  custom_identifier: `M-${index}`,
  is_active: true,
  price_purchase: 120,
  note: 'Likes a bright place without direct sun',
  watering: schedule,
  spraying: schedule,
  fertilizer: null,
  transfer: null,
  plant_id: index,
  date_added_unix: 1_700_000_000,
  is_variegated: true,
  photos: [photo, photo],
  pri_user_id: 1,
  count_watering: 10,
  likes_count: 5,
  is_liked_by_me: false,
  comments_count: 0,
}))

/** Reading 10,000 plants, against the parsing of the same text. */
export async function measureRecords(): Promise<Row[]> {
  const text = JSON.stringify(plants)
  const parsed: unknown = JSON.parse(text)
  const ratio = await median(25, () => time(() => list(plant)(parsed)) / time(() => JSON.parse(text)))
  return [{ what: '10,000 plants into records / JSON.parse', measured: ratio.toFixed(2), reach: 'at most 1' }]
}

function time(work: () => unknown) {
  const start = performance.now()
  work()
  return performance.now() - start
}
