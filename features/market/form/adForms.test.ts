import { beforeAll, beforeEach, expect, test, vi } from 'vitest'
import { all, run, value } from '../../../backend/database.ts'
import { photoOf, startForTests } from '../../../backend/testing.ts'
import type { AdFacts } from '../../../model/market.ts'
import { build } from '../../../services/build.ts'
import { currentUser } from '../../../services/currentUser.ts'
import { adDraft } from '../../../services/drafts.ts'
import { tokens } from '../../../services/network/tokens.ts'
import { preferences } from '../../../services/preferences.ts'
import { ads, ownAds } from '../ads.ts'
import { postPhotoAd } from '../api.ts'
import { missingInAdStep, type AdFormStep } from './adFormSteps.ts'
import { ChangedAdModel } from './ChangedAdModel.ts'
import { NewAdModel } from './NewAdModel.ts'

const files = vi.hoisted(() => new Map<string, Blob>())
vi.mock('../../../platform/files.ts', () => ({
  writeFile: async (name: string, file: Blob) => void files.set(name, file),
  readFile: async (name: string) => files.get(name),
  deleteFile: async (name: string) => void files.delete(name),
}))
vi.mock('./progress.ts', async original => ({
  ...(await original<typeof import('./progress.ts')>()),
  pauseAtEnd: async () => {},
}))

const { address, signIn } = await startForTests()
const me = signIn('Mira')
const photos = await Promise.all([40, 50, 60].map(width => photoOf(width, 30)))

/** What becomes of a call, by its order among those that change something. */
let accidents: Record<number, 'refused' | 'answer lost'>
let calls: number
/** The keys of what is carried out, though nobody hears of it. */
const unheard = new Set<string>()
const send = globalThis.fetch

beforeAll(async () => {
  build.globalApiBaseUrl = build.regionalApiBaseUrl = `${address}/api/`
  await preferences.open()
  await tokens.store(me)
  await currentUser.refresh()
  vi.stubGlobal('fetch', async (url: string, options: RequestInit = {}) => {
    const key = new Headers(options.headers).get('Idempotency-Key') ?? ''
    const accident = options.method === 'GET' ? undefined : accidents[++calls]
    if (accident === 'refused') return Response.json({}, { status: 400 })
    if (accident) unheard.add(key)
    const answer = await send(url, options)
    if (unheard.has(key)) throw new TypeError('connection lost')
    return answer
  })
})
beforeEach(async () => {
  run('DELETE FROM ads')
  ownAds.clear()
  happens({})
  await adDraft.clear()
})

function happens(wrong: typeof accidents) {
  accidents = wrong
  calls = 0
  unheard.clear()
}

const facts: AdFacts = {
  product_type: 'cutting_rooted',
  title: 'Hoya cuttings',
  price: '12.5',
  currency: 'EUR',
}

function write(): NewAdModel {
  const model = new NewAdModel()
  model.change(facts)
  model.setPhotos(photos)
  return model
}

/** The widths of the photos tell which they are. */
const stored = () =>
  all<{ title: string; price: string; photos: string }>(
    `SELECT title, price, (SELECT group_concat(width) FROM photos WHERE ad_id = ads.id) AS photos FROM ads`,
  )
const published = { title: 'Hoya cuttings', price: '12.5', photos: '40,50,60' }

test.each([
  ['all goes well', {}],
  ['the answer to the ad is lost', { 1: 'answer lost' }],
  ['the second photo is refused', { 3: 'refused' }],
  ['the answer to the second photo is lost', { 3: 'answer lost' }],
] as const)('one ad with each photo once and in order, when %s', async (_, wrong) => {
  const isWrong = Object.keys(wrong).length > 0
  for (const isClosed of [false, true]) {
    run('DELETE FROM ads')
    happens(wrong)
    let model = write()
    expect((await model.saveAd()) === 'success').toBe(!isWrong)
    happens({})
    if (isWrong && isClosed) {
      model = new NewAdModel()
      model.restore((await model.findDraft())!)
    }
    if (isWrong) expect(await model.saveAd()).toBe('success')
    expect(stored()).toEqual([published])
    model.show()
    expect(ownAds.items[0]).toMatchObject({ ...facts, deal_type: 'sell', images: [{}, {}, {}] })
    expect(new Set(model.ad!.images!.map(image => image.image_id)).size).toBe(3)
    expect(await adDraft.find()).toBeUndefined()
  }
})

test('a plant that is sold leaves the draft of another ad alone, unless the user puts it there', async () => {
  const unfinished = new NewAdModel()
  unfinished.change({ title: 'Aloe pups' })
  await adDraft.saveNow()

  const title = async () => (await adDraft.find())?.value.model.title
  const sell = () => {
    const model = new NewAdModel({ ad: { ...facts, title: 'My fern' }, photos: photos.slice(0, 1) })
    model.change({ price: '5' })
    return model
  }
  expect(await sell().findDraft()).toBeUndefined()
  await sell().saveAd()
  expect([await title(), stored()[0]]).toEqual(['Aloe pups', { title: 'My fern', price: '5', photos: '40' }])
  await sell().keeping.clear()
  expect(await title()).toBe('Aloe pups')
  await sell().keeping.saveNow()
  expect(await title()).toBe('My fern')
})

test.each(['refused', 'answer lost'] as const)(
  'a change that stops at its second photo, %s, goes on there and brings nothing back',
  async accident => {
    const first = write()
    await first.saveAd()
    run("UPDATE ads SET description = 'From another device'")
    await postPhotoAd(first.ad!.ad_id, await photoOf(90, 30))
    const model = new ChangedAdModel(first.ad!)
    model.removePhoto(0)
    model.movePhoto(1, 0)
    model.change({ price: '9' })
    model.addPhotos(await Promise.all([70, 80].map(width => photoOf(width, 30))))
    // A new one stays behind those that the ad has.
    model.movePhoto(3, 0)
    // After the deletion, the facts and the first photo.
    happens({ 4: accident })
    expect(await model.saveAd()).not.toBe('success')
    happens({})
    expect(await model.saveAd()).toBe('success')

    const answer = await (
      await fetch(`${address}/api/market/${first.ad!.ad_id}`, { headers: authorized() })
    ).json()
    const widths = answer.ad.images.map((image: { image_id: number }) =>
      value('SELECT width FROM photos WHERE id = ?', image.image_id),
    )
    expect(widths).toEqual([60, 50, 80, 90, 70])
    expect(answer.ad).toMatchObject({
      price: '9',
      title: 'Hoya cuttings',
      description: 'From another device',
    })
    expect(ads.get(first.ad!.ad_id)?.images).toEqual(answer.ad.images)
  },
)

test('a photo that was taken out of an ad is gone from it, though the rest is refused', async () => {
  const first = write()
  await first.saveAd()
  first.show()
  const model = new ChangedAdModel(first.ad!)
  model.removePhoto(0)
  happens({ 2: 'refused' })
  expect(await model.saveAd()).not.toBe('success')
  expect(ads.get(first.ad!.ad_id)?.images).toEqual(first.ad!.images!.slice(1))
})

const authorized = () => ({ Authorization: `Bearer ${tokens.access}` })

test.each<[AdFormStep, AdFacts, ReturnType<typeof missingInAdStep>]>([
  ['kind', { deal_type: 'sell' }, 'set_type_alert'],
  ['kind', { deal_type: 'buy', product_type: 'bulb' }, undefined],
  ['texts', { title: 'Fe' }, 'error_title_min_length'],
  ['texts', { title: '   ' }, 'error_title_min_length'],
  ['texts', { title: 'Fig' }, undefined],
  ['price', { price: '5' }, 'mandatory_fields_info_2'],
  ['price', { currency: 'EUR' }, 'mandatory_fields_info_2'],
  ['price', { price: '.', currency: 'EUR' }, 'mandatory_fields_info_2'],
  ['price', { price: '0', currency: 'EUR' }, undefined],
  ['price', { price: '1500.25', currency: 'JPY' }, undefined],
  ['place', {}, undefined],
  ['photos', {}, 'error_photo_mandatory'],
])('the step "%s" with %o lacks %s', (step, ad, missing) => {
  expect(missingInAdStep(step, ad, 0)).toBe(missing)
})
