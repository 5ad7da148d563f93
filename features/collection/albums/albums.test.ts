import { beforeEach, expect, test, vi } from 'vitest'
import { albums } from '../../../services/albums.ts'
import { plants } from '../../../services/plants.ts'
import { addPlantsToAlbum, removeAlbum } from '../api.ts'
import { AlbumDetailModel } from './AlbumDetailModel.ts'

let respond: (path: string, method: string) => Response
let sent: number[][]

beforeEach(() => {
  sent = []
  vi.stubGlobal('fetch', async (address: string, { method = 'GET', body }: RequestInit) => {
    if (body) sent.push(JSON.parse(String(body)).plant_ids)
    return respond(new URL(address).pathname, method)
  })
  plants.clear()
  albums.clear()
})

const range = (count: number) => Array.from({ length: count }, (_, index) => index + 1)
const added = () => Response.json({ added_count: 2, ignored_count: 1 })

test.each<[string, number[], number[][]]>([
  ['many go in batches', range(1200), [range(500), range(1000).slice(500), range(1200).slice(1000)]],
  ['each goes once, and only what is an id', [5, 5, 7, 0, -3], [[5, 7]]],
  ['none are not sent', [0, -3], []],
])('plants for an album: %s', async (_, ids, batches) => {
  respond = added
  expect(await addPlantsToAlbum(3, ids)).toMatchObject({
    status: 'success',
    data: { added_count: 2 * batches.length, ignored_count: batches.length },
  })
  expect(sent).toEqual(batches)
})

test('after a batch that fails no other is sent, and no plant changes', async () => {
  plants.keep([{ plant_id: 1, album_ids: [9] }])
  respond = () => (sent.length === 2 ? Response.json({}, { status: 400 }) : added())
  expect(await addPlantsToAlbum(3, range(1200))).toMatchObject({ status: 'error' })
  expect(sent).toHaveLength(2)
  expect(plants.get(1)?.album_ids).toEqual([9])
})

test('plants forget an album that was deleted', async () => {
  plants.keep([{ plant_id: 1, album_ids: [3, 9] }])
  respond = () => Response.json({})
  await removeAlbum(3)
  expect(plants.get(1)?.album_ids).toEqual([9])
})

test('an album whose shown plants were all taken out loads again before it counts as empty', async () => {
  let left = [1, 2, 3]
  respond = (path, method) => {
    if (path.endsWith('/albums')) return Response.json({ items: [], total_count: 0 })
    if (method === 'DELETE') {
      left = [3]
      return Response.json({ removed_count: 2 })
    }
    const shown = left.slice(0, 2).map(plant_id => ({ plant_id, album_ids: [3] }))
    return Response.json({
      plants: shown,
      total_plants: left.length,
      total_pages: Math.ceil(left.length / 2),
    })
  }
  const model = new AlbumDetailModel(3, () => {})
  await model.plants.more()
  for (const plant of model.plants.items) model.toggle(plant)
  await model.removeChosen()
  expect(model.chosen).toBeUndefined()
  expect(model.plants.state).toBe('loading')
  await vi.waitFor(() => expect(model.plants.ids).toEqual([3]))
  expect(plants.get(1)?.album_ids).toEqual([])
})

test('an album that is gone is told of, also while its plants are shown', async () => {
  respond = () => Response.json({ plants: [{ plant_id: 1 }], total_plants: 1 })
  const onMissing = vi.fn()
  const model = new AlbumDetailModel(3, onMissing)
  await model.plants.more()
  respond = () => Response.json({ detail: 'Album not found' }, { status: 404 })
  await model.plants.refresh()
  expect(onMissing).toHaveBeenCalledOnce()
})
