import { expect, test } from 'vitest'
import { insert, run } from './database.ts'
import { findUser, me, person } from './people.ts'
import { startForTests } from './testing.ts'

const { signIn } = await startForTests()
const mira = signIn('Mira')
const jonas = signIn('Jonas')
const aiko = signIn('Aiko')
const noon = Date.parse('2026-05-10T12:00:00Z') / 1000

test('counts follow from what is there', () => {
  const plant = (more: object) => insert('plants', { user_id: mira.id, created_at: noon, ...more })
  const fern = plant({ name: 'Fern', price_purchase: 30, is_variegated: true })
  const old = plant({ name: 'Old', price_purchase: 500, is_active: false })
  plant({ name: 'Ficus', price_purchase: 12 })
  insert('photos', { plant_id: fern, picture: 'a', width: 1, height: 1, created_at: noon })
  insert('photos', { plant_id: old, picture: 'b', width: 1, height: 1, created_at: noon })
  for (const user_id of [jonas.id, aiko.id, mira.id]) {
    insert('wishes', { user_id, name: 'Fern', source_plant_id: fern, created_at: noon })
  }
  insert('follows', { user_id: mira.id, follower_id: jonas.id, created_at: noon })
  insert('follows', { user_id: mira.id, follower_id: aiko.id, created_at: noon })
  insert('follows', { user_id: jonas.id, follower_id: mira.id, created_at: noon })
  // Late in the evening; where Mira lives it is still the afternoon.
  insert('posts', {
    user_id: mira.id,
    text_content: '',
    post_type: 'sos',
    created_at: noon - 13 * 3600,
    updated_at: noon,
  })
  run("UPDATE users SET ban = 'blocked' WHERE id = ?", aiko.id)
  run(
    `UPDATE users SET is_public = 1, preferences = '{"app":{"timezone":"America/New_York"}}' WHERE id = ?`,
    mira.id,
  )

  expect(me(findUser(mira.id)!, noon)).toMatchObject({
    cnt_plants: 3,
    cnt_active_plants: 2,
    cnt_archived_plants: 1,
    cnt_all_plants: 3,
    cnt_variegated: 1,
    collection_value: 42,
    photo_coverage: 50,
    cnt_wishlisted_plants: 1,
    cnt_wishlisted_users: 2,
    cnt_followers: 1,
    cnt_following: 1,
    cnt_posts: 1,
    posts_created_today: 0,
    can_create_post: true,
  })
  expect(me(findUser(mira.id)!, noon - 9 * 3600).posts_created_today).toBe(1)
  expect(person(mira.id, jonas.id)).toMatchObject({
    am_i_following: true,
    they_follow_me: true,
    is_mutual: true,
  })
  expect(person(mira.id, jonas.id)).not.toHaveProperty('email')

  run(`UPDATE users SET preferences = '{"privacy":{"show_archived_plants":false}}' WHERE id = ?`, mira.id)
  expect(person(mira.id, jonas.id).cnt_plants).toBe(2)
})
