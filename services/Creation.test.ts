/*
 * Saves posts with photos against a small backend held in memory, lets a try fail, and checks what
 * the next one does. The backend finds posts by the key of their creation, so a repeated `make`
 * gives the post that is there. `refused` holds the content of the photo to turn down, and the
 * tests set and lift it between two saves. Only the file access below the drafts is replaced, by a
 * map.
 */
import { beforeEach, expect, test, vi } from 'vitest'
import { Creation } from './Creation.ts'
import { postDraft } from './drafts.ts'
import type { ApiResult } from './network/call.ts'
import { preferences } from './preferences.ts'

/**
 * `vi.mock` is lifted above the imports, so the map that its factory uses has to be lifted too.
 */
const stored = vi.hoisted(() => new Map<string, Blob>())
vi.mock('../platform/files.ts', () => ({
  writeFile: async (name: string, file: Blob) => void stored.set(name, file),
  readFile: async (name: string) => stored.get(name),
  deleteFile: async (name: string) => void stored.delete(name),
}))

interface Post {
  post_id: number
  text: string
  photos: string[]
}

/** What the backend has, by its keys. */
let posts: Map<string, Post>
let refused: string | undefined

beforeEach(async () => {
  posts = new Map()
  refused = undefined
  await preferences.open()
  await postDraft.clear()
})

const success = <T>(data: T): ApiResult<T> => ({ status: 'success', data, code: 200 })
const find = (id: number) => [...posts.values()].find(post => post.post_id === id)

const writePost = () =>
  new Creation(
    postDraft,
    { text: 'Hi', post_type: 'showcase', attached_plants: [] },
    {
      make: async ({ text }, key) => {
        // A known key gives the old post with its old text, so a new text can arrive only through
        // `change`.
        const post = posts.get(key) ?? { post_id: posts.size + 1, text, photos: [] }
        posts.set(key, post)
        return success(post)
      },
      idOf: post => post.post_id,
      change: async (id, facts) => {
        const post = find(id)
        return post ? success(Object.assign(post, facts)) : { status: 'notFound' }
      },
      sendPhoto: async (id, photo) => {
        const name = await photo.text()
        if (name === refused) return { status: 'invalidFile' }
        // `push` gives the new length, so the ids of a post's photos run 1, 2, 3.
        return success({ image_id: find(id)!.photos.push(name) })
      },
      inOrder: true,
    },
  )

test.each(['repeated', 'restored'])('photos in order wait for one that was refused, %s', async way => {
  const post = writePost()
  post.setPhotos(['a', 'b', 'c'].map(name => new Blob([name])))
  refused = 'b'
  expect(await post.save()).toEqual({ status: 'invalidFile' })
  refused = undefined
  // A new creation knows nothing of the first try but what the draft tells it: key, id, sent and
  // missing photos.
  const next = way === 'repeated' ? post : writePost()
  if (next !== post) next.restore((await next.findDraft())!)
  next.change({ text: 'Hello' })
  expect(await next.save()).toBeUndefined()
  expect([...posts.values()]).toEqual([{ post_id: 1, text: 'Hello', photos: ['a', 'b', 'c'] }])
  expect([next.id, next.sent.length, next.photos.length]).toEqual([1, 3, 0])
  expect(await postDraft.find()).toBeUndefined()
})

test('what was deleted between two tries is made anew', async () => {
  const post = writePost()
  post.setPhotos([new Blob(['a'])])
  refused = 'a'
  await post.save()
  // Now `change` answers "notFound", so the creation drops its key and id and calls `make` with a
  // new key.
  posts.clear()
  refused = undefined
  expect(await post.save()).toBeUndefined()
  expect([...posts.values()]).toMatchObject([{ photos: ['a'] }])
})
