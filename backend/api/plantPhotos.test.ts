import { expect, test } from 'vitest'
import { plant } from '../../model/plant.ts'
import { limits } from '../appSettings.ts'
import { photoOf, startForTests } from '../testing.ts'

const { signIn } = await startForTests()
const mira = signIn('Mira')
const photo = await photoOf(9, 6)

async function begin() {
  const { plant_id } = (await mira('POST plants', { name: 'Fern' })).body
  const photos = `plants/${plant_id}/photos`
  const upload = async (query = ''): Promise<number> =>
    (await mira(`POST ${photos}${query}`, photo)).body.photo.photo_id
  const main = async () =>
    plant((await mira(`GET plants/${plant_id}`)).body)
      .photos!.filter(photo => photo.is_main_photo)
      .map(photo => photo.photo_id)
  return { photos, upload, main }
}

test('a plant has one main photo: the first, the one that was asked for, or each new one by setting', async () => {
  const { photos, upload, main } = await begin()
  const first = await upload('?is_main_photo=0')
  const second = await upload('?is_main_photo=0')
  expect(await main()).toEqual([first])
  const third = await upload('?is_main_photo=1')
  expect(await main()).toEqual([third])
  await mira(`PATCH ${photos}/${second}`, { is_main_photo: true })
  expect(await main()).toEqual([second])

  await mira('PATCH users/me', { preferences: { plants_view: { new_photo_as_main: true } } })
  const fourth = await upload('?is_main_photo=0')
  await mira('PATCH users/me', { preferences: { plants_view: { new_photo_as_main: false } } })
  expect(await main()).toEqual([fourth])

  expect(await mira(`DELETE ${photos}/${fourth}`)).toMatchObject({ status: 200 })
  expect(await main()).toEqual([])
})

test('what is told of a photo can be changed one by one, and taken away', async () => {
  const { photos, upload } = await begin()
  const id = await upload()
  const change = async (changes: object) => (await mira(`PATCH ${photos}/${id}`, changes)).body
  await change({ custom_date_unix: 1_600_000_000, description: 'In bloom' })
  expect(await change({ is_private: true })).toMatchObject({
    custom_date_unix: 1_600_000_000,
    description: 'In bloom',
    is_private: true,
  })
  const emptied = await change({ custom_date_unix: null, description: '' })
  expect(emptied).not.toHaveProperty('description')
  expect(emptied).not.toHaveProperty('custom_date_unix')
  expect(await mira(`PATCH ${photos}/${id}`, { description: 'x'.repeat(2001) })).toMatchObject({
    status: 422,
  })
  expect(await mira(`PATCH ${photos}/999`, { is_private: true })).toMatchObject({ status: 404 })
})

test('a full plant takes no more photos', async () => {
  const { photos, upload } = await begin()
  await upload()
  const most = limits.max_cnt_photos_for_plant_base
  limits.max_cnt_photos_for_plant_base = 1
  const refused = await mira(`POST ${photos}`, photo)
  limits.max_cnt_photos_for_plant_base = most
  expect(refused).toMatchObject({ status: 403, body: { detail: 'Max photos reached' } })
})
