import { expect, test } from 'vitest'
import { photoRef, wish, wishesPage } from '../../model/wish.ts'
import { all, insert, run } from '../database.ts'
import { findUser } from '../people.ts'
import { photoOf, startForTests } from '../testing.ts'
import { addPlant } from './plants.ts'
import { addWish } from './wishes.ts'

const { signIn } = await startForTests()
const [mira, jonas, aiko] = ['Mira', 'Jonas', 'Aiko'].map(signIn) as [Caller, Caller, Caller]
type Caller = ReturnType<typeof signIn>
run('UPDATE users SET is_public = 1')

const add = (owner: Caller, name: string) => addPlant(findUser(owner.id)!, { name }, 1)
const names = async (caller: Caller, call = 'wishes') =>
  wishesPage((await caller(`GET ${call}`)).body).items.map(({ name }) => name)

test('wishes come as the user has sorted and filtered them, or as the call says', async () => {
  for (const [index, name] of ['Fern 10', 'éclair', 'Fern 2'].entries()) {
    addWish(findUser(mira.id)!, { name, note: name === 'éclair' ? 'a fern too' : null }, index)
  }
  run("UPDATE wishes SET is_checked = 1 WHERE name = 'Fern 2'")
  expect(await names(mira)).toEqual(['Fern 2', 'éclair', 'Fern 10'])
  const wishlist_view = { filter_status: 'active', sort_by: 'name', sort_order: 'asc' }
  await mira('PATCH users/me', { preferences: { wishlist_view } })
  expect(await names(mira)).toEqual(['éclair', 'Fern 10'])
  expect(await names(mira, 'wishes?filter_status=all')).toEqual(['éclair', 'Fern 2', 'Fern 10'])
  expect(await names(mira, 'wishes/search?q=FERN')).toEqual(['éclair', 'Fern 10'])
  expect(await names(mira, 'wishes/search?q=')).toEqual([])
  expect(await names(mira, 'wishes?page=2')).toEqual([])
  expect((await mira('GET wishes?filter_status=some')).status).toBe(422)
})

test('a wish for a plant shows it as it is now, and tells its owner', async () => {
  const plant = add(jonas, 'Monstera')
  const photo = { plant_id: plant, width: 1, height: 1, created_at: 1 }
  insert('photos', { ...photo, picture: 'hidden', is_private: true, is_main: true })
  const photo_id = insert('photos', { ...photo, picture: 'shown' })
  const { wish_id } = wish((await aiko('POST wishes', { name: 'Monstera', source_plant_id: plant })).body)
  const shown = async () => wishesPage((await aiko('GET wishes')).body).items[0]!
  const told = () => all('SELECT user_id, event_type FROM notifications WHERE plant_id = ?', plant)
  expect(await shown()).toMatchObject({
    username: 'Jonas',
    is_available: true,
    meta: { source: { pri_user_id: jonas.id, photo_id, photo_url_small: expect.stringContaining('shown') } },
  })
  expect(told()).toEqual([{ user_id: jonas.id, event_type: 'wish' }])

  run('UPDATE plants SET is_active = 0 WHERE id = ?', plant)
  expect(await shown()).toMatchObject({ username: 'Jonas', is_available: false, source_plant_id: plant })
  run('UPDATE users SET is_public = 0 WHERE id = ?', jonas.id)
  const hidden = await shown()
  expect(hidden).toMatchObject({ is_available: false, source_plant_id: plant })
  expect([hidden.username, hidden.meta?.source?.photo_url_small]).toEqual([undefined, undefined])
  run('UPDATE users SET is_public = 1 WHERE id = ?', jonas.id)

  await aiko(`DELETE wishes/${wish_id}`)
  expect(told()).toEqual([])
  expect(await names(aiko)).toEqual([])
})

test('the same wish is refused, and so is a plant that can not be wished for', async () => {
  const [fern, other, archived] = [add(jonas, 'Fern'), add(jonas, ''), add(jonas, 'Old')]
  run('UPDATE plants SET is_active = 0 WHERE id = ?', archived)
  const ask = async (body: object) => {
    const answer = await aiko('POST wishes', body)
    return answer.body.detail ?? answer.status
  }
  expect(await ask({ name: 'Fern' })).toBe(200)
  expect(await ask({ name: ' fern ' })).toBe('Already wished')
  expect(await ask({ name: 'Fern', source_plant_id: fern })).toBe(200)
  expect(await ask({ name: 'Another name', source_plant_id: fern })).toBe('Already wished')
  // A plant may have no name; a wish of one's own has to.
  expect(await ask({ name: '', source_plant_id: other })).toBe(200)
  expect(await ask({ name: '  ' })).toBe('name: Expected 1 to 250 characters')
  expect(await ask({ name: 'Old', source_plant_id: archived })).toBe('No such plant')
  expect(await ask({ name: 'Gone', source_plant_id: 999 })).toBe('No such plant')

  const wishes = JSON.stringify(Array.from({ length: 500 }, (_, index) => index))
  run('INSERT INTO wishes (user_id, name, created_at) SELECT ?, value, 1 FROM json_each(?)', aiko.id, wishes)
  expect(await ask({ name: 'One more' })).toBe('Max wishes reached')
})

test('only its owner changes a wish, key by key, and adds photos as far as allowed', async () => {
  const id = addWish(findUser(jonas.id)!, { name: 'Orchid', note: 'white' }, 1)
  const photo = await photoOf(8, 8)
  for (const call of [`PATCH wishes/${id}`, `DELETE wishes/${id}`, `POST wishes/${id}/images`]) {
    expect((await mira(call, call.startsWith('POST') ? photo : {})).status).toBe(404)
  }
  expect(wish((await jonas(`PATCH wishes/${id}`, { is_checked: true })).body)).toMatchObject({
    name: 'Orchid',
    note: 'white',
    is_checked: true,
  })
  expect(wish((await jonas(`PATCH wishes/${id}`, { note: null })).body).note).toBe(undefined)
  const answers = []
  for (let count = 0; count < 6; count++) answers.push(await jonas(`POST wishes/${id}/images`, photo))
  expect(answers.map(({ status }) => status)).toEqual([200, 200, 200, 200, 200, 403])
  const { images } = wishesPage((await jonas('GET wishes')).body).items[0]!
  expect(images).toEqual(answers.slice(0, 5).map(({ body }) => photoRef(body)))
})
