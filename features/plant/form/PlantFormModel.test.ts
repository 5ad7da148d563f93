/*
 * Drives the form of a new plant through interrupted saves and restored drafts, with a stubbed
 * backend and an in-memory file store. The backend's state lies in three variables that are
 * renewed before each test, and a test names in one of them the answer that is to fail. A later
 * form shares nothing with the first but the draft on the device, so what it sends shows what the
 * draft has kept.
 */
import { beforeEach, expect, test, vi } from 'vitest'
import { plantDraft } from '../../../services/drafts.ts'
import { plants } from '../../../services/plants.ts'
import { preferences } from '../../../services/preferences.ts'
import { PlantFormModel } from './PlantFormModel.ts'

/**
 * Vitest moves vi.mock above the imports, so the map that the mock uses has to be created just as
 * early.
 */
const stored = vi.hoisted(() => new Map<string, Blob>())
vi.mock('../../../platform/files.ts', () => ({
  writeFile: async (name: string, file: Blob) => void stored.set(name, file),
  // What comes back is the same photo, but another object.
  readFile: async (name: string) => stored.get(name)?.slice(0, undefined, 'image/jpeg'),
  deleteFile: async (name: string) => void stored.delete(name),
}))

interface SentPhoto {
  text: string
  is_main_photo: boolean
}

/** What the backend has, by the keys of the requests. */
let made: Map<string, Record<string, unknown>>
/**
 * In the order of arrival, which the tests compare. The length after adding one serves as its
 * photo_id.
 */
let photos: SentPhoto[]
/** Answers that don't arrive: "create" after the plant was made, a photo before it is taken. */
let lost: Set<string>

beforeEach(async () => {
  made = new Map()
  photos = []
  lost = new Set()
  vi.stubGlobal('fetch', answer)
  await preferences.open()
  await plantDraft.clear()
  plants.clear()
})

/**
 * Tells requests apart by path and method: photos first, then PATCH, and the rest makes a plant.
 * An entry in lost fails a single request, because delete gives true only while the entry is
 * there, so a repeat gets through.
 */
async function answer(address: string, init: RequestInit) {
  const request = new Request(address, init)
  const { pathname, searchParams } = new URL(address)
  if (pathname.endsWith('/photos')) {
    const text = await ((await request.formData()).get('photo') as File).text()
    if (lost.delete(text)) return Response.json({}, { status: 409 })
    // The first photo to arrive becomes the main one even when not asked for. If "a" fails, "b" is
    // marked for the time being, and "a" takes the mark over when it comes later with
    // is_main_photo=1.
    const is_main_photo = searchParams.get('is_main_photo') === '1' || photos.length === 0
    if (is_main_photo) for (const photo of photos) photo.is_main_photo = false
    photos.push({ text, is_main_photo })
    return Response.json({ photo: { photo_id: photos.length, is_main_photo } })
  }
  const facts = await request.json()
  const key = request.headers.get('Idempotency-Key')!
  // A key that is known makes no second plant and leaves the stored facts as they are, so what was
  // changed after a lost answer can only arrive by PATCH.
  if (request.method === 'PATCH') Object.assign([...made.values()][0]!, facts)
  else if (!made.has(key)) made.set(key, facts)
  if (lost.delete('create')) return Response.json({}, { status: 400 })
  return Response.json({ ...[...made.values()][0], plant_id: 7 })
}

const photo = (text: string) => new Blob([text], { type: 'image/jpeg' })

function filledIn() {
  const form = new PlantFormModel({ name: 'Hoya' })
  form.setPhotos([photo('a'), photo('b'), photo('c')])
  return form
}

/** The form of a later visit, with what the first has left on the device. */
async function reopened() {
  const form = new PlantFormModel()
  form.restore((await form.findDraft())!)
  return form
}

// One failed photo doesn't hold up those after it: with "b" lost, "a" and "c" arrive in the first
// save and "b" in the second, which gives "acb".
test.each([
  ['b', 'repeated', 'acb'],
  ['b', 'restored', 'acb'],
  ['a', 'repeated', 'bca'],
  ['a', 'restored', 'bca'],
])('a save whose photo "%s" failed, %s, sends only that one', async (failing, way, arrived) => {
  const form = filledIn()
  lost.add(failing)
  expect(await form.save()).toBe('error')
  const next = way === 'repeated' ? form : await reopened()
  expect(await next.save()).toBe('success')

  expect(made.size).toBe(1)
  expect(photos.map(({ text }) => text).join('')).toBe(arrived)
  expect(photos.filter(one => one.is_main_photo).map(({ text }) => text)).toEqual(['a'])
  expect(await plantDraft.find()).toBeUndefined()
})

test('a draft that is taken up stays on the device, whatever was typed before the question', async () => {
  filledIn()
  await plantDraft.saveNow()
  const form = new PlantFormModel()
  const draft = (await form.findDraft())!
  form.change({ name: 'A' })
  // Writes the new form's own typing while the found draft is not yet taken up. The three photos
  // must still be there afterwards.
  await plantDraft.saveNow()
  form.restore(draft)
  await plantDraft.saveNow()
  const { value, photos } = (await plantDraft.find())!
  expect([value.model.name, photos.length]).toEqual(['Hoya', 3])
})

test('a plant whose answer was lost is not made again, and gets what was changed since', async () => {
  lost.add('create')
  expect(await filledIn().save()).toBe('error')
  const form = await reopened()
  form.change({ name: 'Hoya carnosa' })
  expect(await form.save()).toBe('success')
  expect([...made.values()]).toMatchObject([{ name: 'Hoya carnosa' }])
  expect(photos).toHaveLength(3)
})

test('what was changed on the page of a plant stays when its missing photos are sent later', async () => {
  lost.add('b')
  expect(await filledIn().save()).toBe('error')
  const [plant] = made.values()
  // This is the very object that the backend holds, so the edit counts as made elsewhere after the
  // plant was created. Sending the whole draft again would turn the name back to "Hoya".
  Object.assign(plant!, { name: 'Hoya carnosa', note: 'Likes rain' })
  const form = await reopened()
  form.change({ variety: 'Compacta' })
  expect(await form.save()).toBe('success')
  expect(plant).toMatchObject({ name: 'Hoya carnosa', note: 'Likes rain', variety: 'Compacta' })
})
