import { expect, test } from 'vitest'
import {
  firstOf,
  flag,
  int,
  list,
  orElse,
  parseBool,
  parseDoubleOrNull,
  parseIntOrNull,
  record,
  text,
} from './record.ts'
import { albumsList } from './album.ts'
import { plant } from './plant.ts'
import { communityPost } from './post.ts'
import { userProfile } from './user.ts'

test.each([
  [parseBool, ' TRUE ', true],
  [parseBool, 'yes', undefined],
  [parseBool, -1, true],
  [parseBool, 0, false],
  [parseBool, [], undefined],
  [parseIntOrNull, '42', 42],
  [parseIntOrNull, '4.2', undefined],
  [parseIntOrNull, -2.9, -2],
  [parseIntOrNull, true, undefined],
  [parseDoubleOrNull, '55.75', 55.75],
  [parseDoubleOrNull, '', undefined],
  [parseDoubleOrNull, 'north', undefined],
])('a loose reader takes what it can: %o', (reader, value, expected) => {
  expect(reader(value)).toBe(expected)
})

const thing = record({
  id: int,
  name: orElse(text, ''),
  seen: firstOf(flag, 'seen', 'was_seen'),
  tags: list(text),
})

test('missing and null are no value, or the one that stands in for it', () => {
  expect(thing({ id: null, other: 1 })).toEqual({ name: '' })
  expect(thing({ was_seen: true, seen: null })).toEqual({ name: '', seen: true })
})

test.each([{ id: '12' }, { id: 12.5 }, { seen: 1 }, { tags: ['a', 3] }, { tags: {} }, []])(
  'a value of the wrong kind fails the whole record: %j',
  value => {
    expect(() => thing(value)).toThrow(TypeError)
  },
)

test('a profile and its plants survive being stored, with all groups of settings', () => {
  const profile = userProfile({
    pri_user_id: 7,
    isPublicAccount: '1',
    shop: true,
    current_page: '2',
    preferences: {
      profile: { bg_color: '4CAF50' },
      feedView: { sort_by: 'followers_count' },
      privacy: { show_archived_plants: '0' },
      market_view: { price_min: 100, location_lat: 55 },
      region: { is_region_ru: true },
      consent: { terms_accepted_at: 5 },
    },
    plants: [{ plant_id: 1, photo_url: 'a.jpg', watering: { frequency: 2, howOften: 3 } }],
  })
  expect(profile).toMatchObject({ is_public: true, is_shop: true, current_page: 2 })
  expect(profile.preferences?.feed_view?.sort_by).toBe('followers_count')
  expect(profile.preferences?.privacy?.show_archived_plants).toBe(false)
  expect(profile.plants?.[0]?.photos).toEqual([
    { created_at_unix: 0, is_main_photo: true, photo_url: 'a.jpg', photo_url_small: 'a.jpg' },
  ])
  expect(userProfile(JSON.parse(JSON.stringify(profile)))).toEqual(profile)
})

test('care that was logged today counts as done, yesterday keeps what was sent', () => {
  const now = Math.floor(Date.now() / 1000)
  const read = plant({
    watering: { recent: now, isChecked: false },
    spraying: { recent: now - 86_400 * 1.5, isChecked: false },
  })
  expect([read.watering?.isChecked, read.spraying?.isChecked]).toEqual([true, false])
})

test('albums are read as far as they can be', () => {
  const album = { album_id: '7', name: null, plants_count: 2.9, preview_photos: ['a', '', null, 5] }
  expect(albumsList({ items: [album], total_count: '3' })).toEqual({
    items: [{ album_id: 7, name: '', plants_count: 2, preview_photos: ['a', '5'] }],
    total_count: 3,
  })
})

test('a post is read from every form in which backends have sent it', () => {
  const read = communityPost({
    post_id: 17,
    post_type: 'question',
    translations: { DE: 'Hallo', fr: '', es: null },
    text_content_en: 'Hello',
    attached_plant: { plant_id: 3 },
    author: 'somebody',
    attached_market_ad: { ad_id: 1, price: 990 },
  })
  expect(read).toMatchObject({
    post_type: 'care_tip',
    translation_status: 'pending',
    translations: { de: 'Hallo', en: 'Hello' },
    attached_plants: [{ plant_id: 3 }],
    author: undefined,
    images: [],
  })
  expect(read.attached_market_ad?.price).toBe('990')
})
