import { beforeEach, expect, test, vi } from 'vitest'
import { savePicture } from './gallery.ts'

const phone = vi.hoisted(() => ({ platform: '', albums: [] as string[], saved: [] as object[] }))
vi.mock('./phone.ts', () => ({
  isPhone: true,
  get platform() {
    return phone.platform
  },
}))
vi.mock('./base64.ts', () => ({ base64: async () => 'YQ==' }))
vi.mock('@capacitor-community/media', () => ({
  Media: {
    getAlbums: async () => ({ albums: phone.albums.map(name => ({ name, identifier: `/media/${name}` })) }),
    createAlbum: async ({ name }: { name: string }) => {
      if (phone.albums.includes(name)) throw new Error('Album already exists')
      phone.albums.push(name)
    },
    savePhoto: async (photo: object) => void phone.saved.push(photo),
  },
}))

beforeEach(() => {
  phone.albums = ['Camera']
  phone.saved = []
})

test.each([
  ['android', { albumIdentifier: '/media/Frondaria' }],
  ['ios', {}],
])('pictures lie in one album where the phone wants one: %s', async (platform, album) => {
  phone.platform = platform
  const picture = new Blob(['a'], { type: 'image/png' })
  for (const name of ['fern', 'hoya']) await savePicture(picture, name)
  const path = 'data:image/png;base64,YQ=='
  expect(phone.saved).toEqual([
    { path, fileName: 'fern', ...album },
    { path, fileName: 'hoya', ...album },
  ])
})
