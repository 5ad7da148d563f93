import { beforeEach, expect, test, vi } from 'vitest'
import * as files from '../platform/files.ts'
import { plantDraft, postDraft } from './drafts.ts'
import { preferences } from './preferences.ts'
import { photoKey } from './uploads.ts'

const stored = vi.hoisted(() => new Map<string, Blob>())
vi.mock('../platform/files.ts', () => ({
  writeFile: vi.fn(async (name: string, file: Blob) => void stored.set(name, file)),
  // What comes back is the same photo, but another object.
  readFile: async (name: string) => stored.get(name)?.slice(),
  deleteFile: async (name: string) => void stored.delete(name),
}))

const photo = (text: string) => new Blob([text])
const texts = (photos: Blob[] = []) => Promise.all(photos.map(one => one.text()))
const monstera = { model: { name: 'Monstera' } }

beforeEach(async () => {
  vi.useFakeTimers()
  await preferences.open()
  await plantDraft.clear()
  await postDraft.clear()
  vi.mocked(files.writeFile).mockClear()
})

test('is stored once nothing has changed for a second', async () => {
  plantDraft.keep({ model: { name: 'Mon' } }, [])
  await vi.advanceTimersByTimeAsync(900)
  plantDraft.keep(monstera, [])
  await vi.advanceTimersByTimeAsync(900)
  expect(await plantDraft.find()).toBeUndefined()
  await vi.advanceTimersByTimeAsync(100)
  expect((await plantDraft.find())!.value.model.name).toBe('Monstera')
})

test('stays cleared when it is cleared right after a change, or while it is written', async () => {
  plantDraft.keep(monstera, [photo('a')])
  void plantDraft.saveNow()
  plantDraft.keep(monstera, [photo('b')])
  await plantDraft.clear()
  await vi.runAllTimersAsync()
  expect(await plantDraft.find()).toBeUndefined()
  expect(stored.size).toBe(0)
})

test('keeps its photos in order, writes only new ones and drops those that are gone', async () => {
  const [a, b, c] = [photo('a'), photo('b'), photo('c')]
  plantDraft.keep(monstera, [a, b])
  await plantDraft.saveNow()
  plantDraft.keep(monstera, [c, b])
  await plantDraft.saveNow()
  expect(files.writeFile).toHaveBeenCalledTimes(3)
  expect(stored.size).toBe(2)
  const found = await plantDraft.find()
  expect(await texts(found!.photos)).toEqual(['c', 'b'])
  // The backend will know it again, should it have arrived already.
  expect(found!.photos.map(photoKey)).toEqual([photoKey(c), photoKey(b)])

  stored.delete(photoKey(c))
  expect(await texts((await plantDraft.find())!.photos)).toEqual(['b'])
})

test('a draft that can not be written says so, leaves the older one and can be tried again', async () => {
  plantDraft.keep(monstera, [photo('a')])
  expect(await plantDraft.saveNow()).toBe(true)
  plantDraft.keep({ model: { name: 'Ficus' } }, [photo('b')])
  vi.mocked(files.writeFile).mockRejectedValueOnce(new Error('no space left'))
  expect(await plantDraft.saveNow()).toBe(false)
  const found = await plantDraft.find()
  expect([found!.value.model.name, ...(await texts(found!.photos))]).toEqual(['Monstera', 'a'])
  expect(await plantDraft.saveNow()).toBe(true)
  expect((await plantDraft.find())!.value.model.name).toBe('Ficus')
})

test.each([
  ['no JSON', '{'],
  ['no plant', '{"image_paths":[]}'],
])('one that can not be read is removed: %s', async (_, text) => {
  await preferences.set('plantDraft', text)
  expect(await plantDraft.find()).toBeUndefined()
  expect(preferences.has('plantDraft')).toBe(false)
})

test.each([
  ['an older type', { text: 'Hi', post_type: 'question' }, { text: 'Hi', post_type: 'care_tip' }],
  ['almost nothing', {}, { text: '', post_type: 'showcase', attached_plants: [] }],
  ['one plant by its number', { attached_plant_id: 5 }, { attached_plants: [{ plant_id: 5 }] }],
  ['an ad by its number', { attached_market_ad_id: 7 }, { attached_market_ad: { ad_id: 7 } }],
])('reads an unfinished post with %s', async (_, text, expected) => {
  await preferences.set('postDraft', JSON.stringify(text))
  expect((await postDraft.find())!.value.model).toMatchObject(expected)
})
