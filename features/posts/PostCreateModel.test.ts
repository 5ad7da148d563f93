/*
 * Runs PostCreateModel against a backend started for the tests and reads the outcome from its
 * database. Requests pass through a replaced fetch that counts those that aren't GET and spoils
 * the ones listed in accidents. Posts, counter, accidents and draft are reset before each test,
 * while users, plants and photos are made once.
 */
import { reaction } from 'mobx'
import { beforeAll, beforeEach, expect, test, vi } from 'vitest'
import { all, insert, run, value } from '../../backend/database.ts'
import { photoOf, startForTests } from '../../backend/testing.ts'
import { build } from '../../services/build.ts'
import { postDraft } from '../../services/drafts.ts'
import { tokens } from '../../services/network/tokens.ts'
import { preferences } from '../../services/preferences.ts'
import { posts } from '../../services/posts.ts'
import { replacePostImage } from './api.ts'
import { PostCreateModel } from './PostCreateModel.ts'

/**
 * vi.mock is moved above the imports, so the map its factory refers to is made with vi.hoisted,
 * which moves up too.
 */
const files = vi.hoisted(() => new Map<string, Blob>())
// Files live in memory under their names, so a draft's photos can be read again by a second model
// in the same run.
vi.mock('../../platform/files.ts', () => ({
  writeFile: async (name: string, file: Blob) => void files.set(name, file),
  readFile: async (name: string) => files.get(name),
  deleteFile: async (name: string) => void files.delete(name),
  readBeside: async () => undefined,
}))

const { address, signIn } = await startForTests()
const me = signIn('Mira')
const fern = { plant_id: insert('plants', { user_id: me.id, name: 'Fern', created_at: 1 }), name: 'Fern' }
/**
 * Belongs to another user, which the plantUnavailable case below relies on.
 */
const foreign = { plant_id: insert('plants', { user_id: signIn('Jonas').id, name: 'Hoya', created_at: 1 }) }
/**
 * Three different widths, so that a photo can be told by its width and the order checked.
 */
const photos = await Promise.all([40, 50, 60].map(width => photoOf(width, 30)))

/** What becomes of a call, by its order among those that change something. */
let accidents: Record<number, 'refused' | 'answer lost' | 'cut off'>
/**
 * Raised before it is looked up, so the first call that changes something is number 1.
 */
let calls: number
/**
 * Taken before the stub is set in beforeAll; taken later, it would be the stub and call itself.
 */
const send = globalThis.fetch

beforeAll(async () => {
  build.globalApiBaseUrl = build.regionalApiBaseUrl = `${address}/api/`
  await preferences.open()
  await tokens.store(me)
  vi.stubGlobal('fetch', async (url: string, options: RequestInit = {}) => {
    // A GET neither counts nor fails. With { 3: 'refused' }, call 1 makes the post, call 2 sends
    // the first photo and call 3, the second photo, gets the 400.
    const accident = options.method === 'GET' ? undefined : accidents[++calls]
    // Returns before the request is sent, so the backend has done nothing.
    if (accident === 'refused') return Response.json({}, { status: 400 })
    // From here on the backend has done its work, and only the answer can go missing: 'cut off'
    // throws as fetch does without a connection, 'answer lost' puts a 502 in its place.
    const answer = await send(url, options)
    if (accident === 'cut off') throw new TypeError('connection lost')
    return accident ? Response.json({}, { status: 502 }) : answer
  })
})
beforeEach(async () => {
  run('DELETE FROM posts')
  // One of the refusals sets this to 0, and the tests after it need a public profile again.
  run('UPDATE users SET is_public = 1')
  accidents = {}
  calls = 0
  await postDraft.clear()
})

/**
 * The blanks around the text are deliberate: what is stored has none, while the form must keep
 * them after a refusal.
 */
const write = () => {
  const model = new PostCreateModel({ plant: fern })
  model.setText(' Why so pale? ')
  model.choosePostType('sos')
  model.addPhotos(photos)
  return model
}
/**
 * The widths come back as one string, such as '40,50,60', so a single comparison covers the number
 * of posts, their facts and their photos.
 */
const stored = () =>
  all<{ text_content: string; post_type: string; photos: string }>(
    `SELECT text_content, post_type, (SELECT group_concat(width) FROM photos WHERE post_id = posts.id) AS photos
     FROM posts`,
  )
const published = { text_content: 'Why so pale?', post_type: 'sos', photos: '40,50,60' }

test.each([
  ['all goes well', {}],
  ['the answer to the post is lost', { 1: 'answer lost' }],
  ['the second photo is refused', { 3: 'refused' }],
  ['the answer to the second photo is lost', { 3: 'cut off' }],
] as const)('one post with its photos in order, when %s', async (_, wrong) => {
  const isWrong = Object.keys(wrong).length > 0
  // The first round tries again with the same model, the second with a new one that knows only the
  // draft. beforeEach doesn't run between them, so posts and counter are reset by hand.
  for (const isClosed of [false, true]) {
    run('DELETE FROM posts')
    accidents = wrong
    calls = 0
    let model = write()
    const failure = await model.submit()
    expect(failure !== undefined).toBe(isWrong)
    accidents = {}
    if (isWrong && isClosed) {
      // Made without the plant, so the fern in the result can only come from the draft.
      model = new PostCreateModel()
      model.restore((await model.findDraft())!)
    }
    if (isWrong) expect(await model.submit()).toBeUndefined()
    // Exactly one row, even where the first try made the post and its answer got lost: trying
    // again must not add a second.
    expect(stored()).toEqual([published])
    expect(model.post).toMatchObject({
      attached_plants: [fern],
      images: [{ width: 40 }, { width: 50 }, { width: 60 }],
    })
    expect(await postDraft.find()).toBeUndefined()
  }
})

test('what was changed after a lost answer is in the post, also what no post can change', async () => {
  const model = write()
  accidents = { 1: 'answer lost' }
  await model.submit()
  // The post is in the database, but the 502 hid its id from the model, so the form may still
  // change everything.
  expect(model.isPublished).toBe(false)
  model.choosePostType('care_tip')
  model.setText('How to water a fern')
  await model.submit()
  expect(stored()).toEqual([{ ...published, text_content: 'How to water a fern', post_type: 'care_tip' }])
  // One link shows that the fern isn't attached twice after the second try.
  expect(value('SELECT count(*) FROM post_plants')).toBe(1)
})

test.each([
  ['a private profile', 'profileMustBePublic', () => run('UPDATE users SET is_public = 0')],
  [
    'the limit of the day',
    'postLimitReached',
    () => {
      // The rows hold seconds, not milliseconds. Thirty posts written now are enough to make the
      // backend refuse the next.
      const now = Math.floor(Date.now() / 1000)
      const post = { user_id: me.id, text_content: 'Hi', post_type: 'sos', created_at: now, updated_at: now }
      for (let count = 0; count < 30; count++) insert('posts', post)
    },
  ],
  ["another's plant", 'plantUnavailable', (model: PostCreateModel) => model.setAttachedPlants([foreign])],
  ['an ad that is gone', 'adUnavailable', (model: PostCreateModel) => model.setAttachedAd({ ad_id: 99 })],
  ['a server in trouble', 'error', () => (accidents = { 1: 'answer lost' })],
])('a refusal says why and leaves the form as it is: %s', async (_, status, forbid) => {
  const model = write()
  forbid(model)
  expect(await model.submit()).toMatchObject({ status })
  // The text still has its blanks: submitting must not write the trimmed form back.
  expect([model.text, model.photos.length, model.hasContent]).toEqual([' Why so pale? ', 3, true])
})

test.each([
  [
    'a question of old',
    { text: 'Hi', post_type: 'question', attached_plant_id: 5 },
    ['Hi', 'care_tip', [5], undefined],
  ],
  [
    'plants and an ad',
    { attached_plants: [{ plant_id: 5 }], attached_market_ad_id: 7 },
    ['', 'showcase', [5], undefined],
  ],
  ['an ad', { attached_market_ad_id: 7 }, ['', 'showcase', [], 7]],
  ['only another type', { post_type: 'sos' }, ['', 'sos', [], undefined]],
  ['only blanks', { text: ' \n' }, undefined],
])('a draft with %s', async (_, draft, restored) => {
  // Written as plain JSON past postDraft, so that shapes it may no longer write itself can be read
  // back. The expected list holds text, type, plant ids and ad id; undefined means that the draft
  // isn't offered.
  await preferences.set('postDraft', JSON.stringify(draft))
  const model = new PostCreateModel()
  const found = await model.findDraft()
  expect(found !== undefined).toBe(restored !== undefined)
  if (!found) return
  model.restore(found)
  const { text, postType, attachedPlants, attachedAd } = model
  expect([text, postType, attachedPlants.map(plant => plant.plant_id), attachedAd?.ad_id]).toEqual(restored)
})

test('a form stays as it is while it is sent, and loses what is fixed only when a photo is missing', async () => {
  const changes = vi.fn()
  const model = write()
  // Must stay silent through the whole submit: isSending is still true after a success, so
  // isPublished never turns true although the post has its id.
  reaction(() => model.isPublished, changes)
  expect(await model.submit()).toBeUndefined()
  expect(changes).not.toHaveBeenCalled()

  // Calls go on counting within a test: the next one makes the second post, and the one after it
  // sends its first photo. So the post exists when the failure comes.
  accidents = { [calls + 2]: 'refused' }
  const other = write()
  expect(await other.submit()).toBeDefined()
  expect(other.isPublished).toBe(true)
})

test('an edited photo takes the place of the published one at once, whatever becomes of the others', async () => {
  const model = write()
  await model.submit()
  const { post_id: id, images } = model.post!
  // The list checked at the end is read from this shared store, so the post has to be in it before
  // its photo is replaced.
  posts.keep([model.post!])
  const result = await replacePostImage(id, images[1]!.image_id!, await photoOf(70, 30))
  expect(result).toMatchObject({ data: { width: 70 } })
  expect(posts.get(id)?.images.map(image => image.width)).toEqual([40, 70, 60])
})
