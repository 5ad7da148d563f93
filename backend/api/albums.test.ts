import { expect, test } from 'vitest'
import { albumsList, plantAlbum } from '../../model/album.ts'
import { limits } from '../appSettings.ts'
import { photoOf, startForTests } from '../testing.ts'

const { signIn } = await startForTests()

test('an album is created, filled, renamed and deleted, and its plants stay', async () => {
  const mira = signIn('Mira')
  const add = async () => (await mira('POST plants', { name: 'Fern' })).body.plant_id
  const [fern, ficus] = [await add(), await add()]
  await mira(`POST plants/${fern}/photos`, await photoOf(9, 6))
  const strange = (await signIn('Jonas')('POST plants', { name: 'Palm' })).body.plant_id

  const { album_id } = plantAlbum((await mira('POST plants/albums', { name: ' Green ' })).body)
  await mira('POST plants/albums', { name: 'Empty' })
  const plants = `plants/albums/${album_id}/plants`
  expect((await mira(`POST ${plants}`, { plant_ids: [fern] })).body).toEqual({
    added_count: 1,
    ignored_count: 0,
  })
  expect((await mira(`POST ${plants}`, { plant_ids: [fern, ficus, strange, 999] })).body).toEqual({
    added_count: 1,
    ignored_count: 3,
  })
  expect(await mira(`POST ${plants}`, { plant_ids: [strange, 999] })).toMatchObject({ status: 404 })

  await mira(`PATCH plants/albums/${album_id}`, { name: 'Greener' })
  const { items, total_count } = albumsList((await mira('GET plants/albums')).body)
  expect(items).toMatchObject([
    { name: 'Greener', plants_count: 2, preview_photos: [expect.stringContaining('-small.jpg')] },
    { name: 'Empty', plants_count: 0, preview_photos: [] },
  ])
  expect(total_count).toBe(2)
  expect((await mira(`GET plants/${fern}`)).body.album_ids).toEqual([album_id])

  expect((await mira(`DELETE ${plants}`, { plant_ids: [ficus, strange] })).body).toEqual({ removed_count: 1 })
  await mira(`DELETE plants/albums/${album_id}`)
  expect((await mira(`GET plants/${fern}`)).body.album_ids).toEqual([])
})

test('an album needs a name, and there is a limit to them', async () => {
  const mira = signIn('Collector')
  for (const name of ['  ', 'x'.repeat(101), null]) {
    expect(await mira('POST plants/albums', { name })).toMatchObject({ status: 422 })
  }
  const most = limits.max_cnt_albums_base
  limits.max_cnt_albums_base = 0
  const refused = await mira('POST plants/albums', { name: 'One too many' })
  limits.max_cnt_albums_base = most
  expect(refused).toMatchObject({ status: 403, body: { detail: 'Max albums reached' } })
})
