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
import { aiAnalysis } from './analysis.ts'
import { careHistoryPage, careTasksResponse } from './care.ts'
import { commentsPage } from './comment.ts'
import { flowFeedPage, plantOfTheDay } from './feed.ts'
import { leaderboardPage, usersPage } from './people.ts'
import { similarPlantsPage } from './plantRelated.ts'
import { communityPost } from './post.ts'
import { userProfile } from './user.ts'
import { userPreferences } from './userPreferences.ts'
import { wish, wishesPage, wishPhotos } from './wish.ts'

test('a wrong value says where it stands', () => {
  const schedule = record({ recent: int })
  const page = record({ plants: list(record({ watering: schedule })) })
  expect(() => page({ plants: [{}, { watering: { recent: 1.5 } }] })).toThrow(
    'plants: watering: recent: expected a whole number, got 1.5',
  )
})

test('a word of a newer version counts as none, and fails nothing', () => {
  const preferences = { plants_view: { view_mode: 'globe', sort_order: 'asc' } }
  expect(userPreferences(preferences).plants_view).toEqual({ sort_order: 'asc' })
  const tasks = ['watering', 'singing'].map(action => ({ plant_id: 1, action }))
  expect(careTasksResponse({ tasks }).tasks).toEqual([tasks[0]])
})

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

test('every list that comes in pages is read into the same kind of page', () => {
  const numbers = { total_count: 41, current_page: 2, total_pages: 3 }
  const { current_page: page, ...others } = numbers
  expect(usersPage({ items: [], page, ...others })).toEqual({ items: [], ...numbers })
  expect(wishesPage({ wishes: [{ wish_id: 4 }], ...numbers })).toMatchObject({
    items: [{ wish_id: 4 }],
    ...numbers,
  })
  expect(careHistoryPage({ history_plants: [{ date: '01.05.2026' }] })).toEqual({
    items: [{ date: '01.05.2026', actions: [] }],
    total_count: 0,
    current_page: 1,
    total_pages: 1,
  })
  expect(similarPlantsPage({ page: 2, total: 41, has_more: true })).toEqual({ items: [], ...numbers })
  expect(similarPlantsPage({ page: 2 }).total_pages).toBe(2)
  expect(() => wishesPage(numbers)).toThrow(TypeError)
})

test('what can not be shown leaves a page without taking the rest along', () => {
  const comments = [{ comment_id: '5' }, 7, { comment_id: 6, author: 17, is_mine: '1', replies_count: null }]
  expect(commentsPage({ items: comments }).items).toEqual([
    { comment_id: 6, is_mine: true, replies_count: 0 },
  ])
  expect(flowFeedPage({ items: [{ user: {} }, { plant: { plant_id: 3 } }] }).items).toMatchObject([
    { plant: { plant_id: 3 } },
  ])
})

test('the plant of the day takes what it can, the leaderboard must be exact', () => {
  const read = plantOfTheDay({ plant: { likes_count: '12', is_variegated: '1' }, author: 'somebody' })
  expect(read).toMatchObject({
    seconds_until_next: 0,
    plant: { plant_id: 0, likes_count: 12, is_variegated: true },
    author: { pri_user_id: 0, is_shop: false },
    viewer_context: { is_liked_by_me: false },
  })
  expect(() => leaderboardPage({ items: [{ followers_period: '12' }] })).toThrow(TypeError)
})

test('an analysis is read as far as it can be', () => {
  const read = aiAnalysis({
    health_score: '120',
    status: 'Healthy',
    growth_dynamics: ' ',
    checklist: [' water it ', '', 3, {}],
    quick_actions: [
      { action_type: 'log_watering', title: 'Water', params: [] },
      { action_type: '', title: 'a' },
    ],
    questions_history: ['?', { question: 'Why?', answer: null }],
  })
  expect(read).toMatchObject({
    health_score: 100,
    status: 'attention',
    status_text: '—',
    growth_dynamics: undefined,
    checklist: ['water it', '3'],
    quick_actions: [{ action_type: 'log_watering', title: 'Water', params: {} }],
    questions_history: [{ question: 'Why?', answer: '' }],
  })
  expect(aiAnalysis({})).toMatchObject({ health_score: 85, status: 'healthy', language: 'en', checklist: [] })
})

test('a wish shows its own photos, or the one of the plant it was taken from', () => {
  const images = [
    { image_id: 1 },
    { image_id: 2, photo_url: 'large' },
    { image_id: 3, photo_url_small: 'small' },
  ]
  const source = { photo_id: 9, photo_url_small: 'source' }
  expect(wishPhotos(wish({ images }))).toEqual([
    { photo_id: 2, photo_url: 'large' },
    { photo_id: 3, photo_url_small: 'small' },
  ])
  expect(wishPhotos(wish({ source_plant_id: 5, images, meta: { source } }))).toEqual([source])
  expect(wishPhotos(wish({ source_plant_id: 5 }))).toEqual([])
})
