import { beforeEach, expect, test, vi } from 'vitest'
import { appConfig } from '../../../services/appConfig.ts'
import { plants } from '../../../services/plants.ts'
import { PlantPhotoAlbumModel } from './PlantPhotoAlbumModel.ts'

const picked = ['first', 'second', 'third'].map(name => new File([name], name, { type: 'image/jpeg' }))
let refused: string | undefined
let sent: string[]

beforeEach(() => {
  appConfig.maxPhotosPerPlant = 5
  plants.keep([{ plant_id: 1, photos: [{ photo_id: 1, created_at_unix: 1 }] }])
  sent = []
  vi.stubGlobal('fetch', async (_: string, { body }: { body: FormData }) => {
    const name = await (body.get('photo') as File).text()
    sent.push(name)
    if (name === refused) return Response.json({}, { status: 400 })
    const id = 10 + picked.findIndex(file => file.name === name)
    return Response.json({ photo: { photo_id: id, created_at_unix: id } })
  })
})

test('a photo that fails waits for another try, also when the plant was left; the others are there once', async () => {
  const left = new PlantPhotoAlbumModel(1)
  refused = 'second'
  const adding = left.upload(picked)
  expect(left.photos.map(photo => photo.file)).toEqual([...picked, undefined])
  expect(await adding).toBe('invalidFile')
  expect(sent).toEqual(['first', 'second', 'third'])

  const album = new PlantPhotoAlbumModel(1)
  expect(album.photos).toMatchObject([
    { file: picked[1], hasFailed: true },
    { photo_id: 12 },
    { photo_id: 10 },
    { photo_id: 1 },
  ])
  expect(album.placesLeft).toBe(1)

  refused = undefined
  expect(await album.retry()).toBeUndefined()
  expect(sent).toEqual(['first', 'second', 'third', 'second'])
  expect(album.photos.map(photo => photo.photo_id)).toEqual([12, 11, 10, 1])
  expect(album.isUploading).toBe(false)
})

test('a plant that is gone, as after a sign-out, leaves neither photos nor a reason to tell', async () => {
  const album = new PlantPhotoAlbumModel(1)
  refused = 'first'
  const adding = album.upload(picked)
  plants.clear()
  expect(await adding).toBeUndefined()
  expect(album.photos).toEqual([])
})
