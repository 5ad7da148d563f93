/*
 * Follows navigateToPostCreate from a profile in memory and a stubbed answer to the texts then on
 * screen. Each row gives the known profile, what a refresh tells, the texts expected and, for a
 * change, the post. Both routes load bare headings, so the text shows which one was opened.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { page } from 'vitest/browser'
import { currentUser } from '../../services/currentUser.ts'
import { renderStack } from '../../tests/render.tsx'
import { routeStack } from './navigation.ts'
import { navigateToPostCreate } from './postCreate.ts'

const blank = (name: string) => async () => ({ default: () => <h1>{name}</h1> })

beforeEach(async () => {
  routeStack.setRoutes({ '/postCreate': blank('Form'), '/account': blank('Account') })
  await renderStack()
})

afterEach(() => {
  currentUser.clear()
  vi.unstubAllGlobals()
})

const post = { post_id: 7, translations: {}, attached_plants: [], images: [] } as never

// In the last row the profile is private as well as blocked: the ban is checked first, so no
// account page is offered.
test.each([
  ['whoever may write gets the form', { is_public: true, can_create_post: true }, {}, ['Form']],
  [
    'the limit of yesterday no longer holds',
    { is_public: true, can_create_post: false },
    { is_public: true, can_create_post: true },
    ['Form'],
  ],
  [
    'the limit of the day is told',
    { is_public: true, can_create_post: false },
    { is_public: true, can_create_post: false },
    [/Daily post limit reached/],
  ],
  ['it keeps nobody from a change', { is_public: true, can_create_post: false }, {}, ['Form'], post],
  [
    'a private profile can be made public',
    { is_public: false, can_create_post: true },
    { is_public: false, can_create_post: true },
    ['Account', 'Make your profile public to write posts'],
  ],
  [
    'that of a blocked user can not',
    { is_public: false },
    { is_public: false, is_ban: true },
    ['Your account is blocked, so you can’t do this'],
  ],
])('%s', async (_, known, told, shown, changed?) => {
  currentUser.profile = { pri_user_id: 1, is_shop: false, ...known }
  // The refresh is awaited only where the known profile forbids writing; rows with an empty answer
  // pass before it.
  vi.stubGlobal('fetch', async () => Response.json({ pri_user_id: 1, ...told }))
  // Not awaited, since with the form open the promise ends only once that is closed.
  void navigateToPostCreate(changed && { post: changed })
  for (const text of shown) await expect.element(page.getByText(text).first()).toBeVisible()
})
