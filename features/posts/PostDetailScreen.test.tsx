/*
 * Tests the post page and the editor in a browser, with fetch answered from a table instead of a
 * backend. Tests change the table between steps to play a post that is deleted, refused or changed
 * elsewhere.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { page } from 'vitest/browser'
import { communityPost } from '../../model/post.ts'
import { renderStack, says } from '../../tests/render.tsx'
import { posts } from '../../services/posts.ts'
import { open } from '../../ui/navigation/navigation.ts'
import PostCreateScreen from './PostCreateScreen.tsx'
import PostDetailScreen from './PostDetailScreen.tsx'

const post = { post_id: 7, text_content: 'Why so pale?', comments_count: 0 }
const none = { items: [], total_pages: 1 }
/**
 * Keyed by method and path, such as 'GET posts/7'. An object is sent as the body, a number becomes
 * the status, and what isn't listed is a 404.
 */
let answers: Record<string, object | number>

beforeEach(async () => {
  // The store is shared by the tests, and a post left in it would be shown without being loaded.
  posts.clear()
  answers = { 'GET posts/7': post, 'GET posts/7/comments': none }
  vi.stubGlobal('fetch', async (address: string, { method = 'GET' }: RequestInit) => {
    const answer = answers[`${method} ${new URL(address).pathname.slice(1)}`] ?? 404
    return typeof answer === 'number' ? Response.json({}, { status: answer }) : Response.json(answer)
  })
  await renderStack()
})

afterEach(() => void vi.unstubAllGlobals())

const title = page.getByRole('heading', { name: 'Post', exact: true })
const button = (name: string) => page.getByRole('button', { name, exact: true })

test.each(['opened from a list', 'opened by a link'])('a post that is gone says so: %s', async way => {
  if (way === 'opened from a list') posts.keep([communityPost(post)])
  answers = {}
  void open(PostDetailScreen, { postId: 7 })
  await expect.element(page.getByText('This post is no longer available')).toBeVisible()
  // The page must stay open: a failed load sets failure, which keeps isDeleted false.
  await expect.element(title).toBeVisible()
})

test('one that could not be loaded can be asked for again', async () => {
  // Not a 404, which would show that the post is gone and offer no second try.
  answers['GET posts/7'] = 400
  void open(PostDetailScreen, { postId: 7 })
  const again = button('Try again')
  await expect.element(again).toBeVisible()
  answers['GET posts/7'] = post
  await again.click()
  await expect.element(page.getByText('Why so pale?')).toBeVisible()
})

test('whoever comments on a post that was deleted meanwhile is told, and its page closes', async () => {
  const closed = open(PostDetailScreen, { postId: 7 })
  // The table has no entry for sending a comment, so it gets a 404 although the post itself was
  // loaded.
  await page.getByRole('textbox').fill('Less water')
  await says('This post is no longer available', button('Send').click())
  // Resolves only when the page closes, so a page that stayed open would let the test time out.
  await closed
  expect(posts.get(7)).toBeUndefined()
})

test('a text that is saved as it was stays as another device has changed it', async () => {
  // The editor opens with the older text. As that isn't touched, saving must fetch the post; a
  // PATCH has no entry and would fail.
  answers['GET posts/7'] = { ...post, text_content: 'Why so dark?' }
  const closed = open(PostCreateScreen, { post: communityPost(post) })
  await button('Save').click()
  await closed
  expect(posts.get(7)?.text_content).toBe('Why so dark?')
})
