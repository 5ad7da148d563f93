/*
 * Opens the comments sheet in a browser with only `fetch` replaced, so that the model, the list
 * and the input bar work together as they do in the app. Each test sets `answer` before it opens
 * the sheet, because the sheet loads its list right away.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { page } from 'vitest/browser'
import { renderStack, says } from '../../tests/render.tsx'
import { open } from '../../ui/navigation/navigation.ts'
import PlantCommentsSheet from './PlantCommentsSheet.tsx'

/**
 * Knows only the method of a request, which is enough to let the list load and yet refuse what is
 * sent.
 */
let answer: (method: string) => Response

const comment = { comment_id: 7, text_content: 'Lovely', author: { username: 'Aiko' } }
const listOf = (...items: object[]) => Response.json({ items, total_pages: 1 })
const button = (name: string) => page.getByRole('button', { name, exact: true })
const field = page.getByRole('textbox')

beforeEach(async () => {
  vi.stubGlobal('fetch', async (_: string, { method = 'GET' }: RequestInit) => answer(method))
  await renderStack()
})

afterEach(() => void vi.unstubAllGlobals())

test.each([
  ['own', { is_mine: true, can_delete: true }, ['Copy text', 'Delete']],
  ["another's", {}, ['Copy text', 'Report']],
  ["another's under an own plant", { can_delete: true }, ['Copy text', 'Delete', 'Report']],
])('what can be done with a comment: %s', async (_, rights, entries) => {
  answer = () => listOf({ ...comment, ...rights })
  void open(PlantCommentsSheet, { plantId: 1 })
  await button('More').click()
  const menu = page.getByRole('dialog', { name: 'Aiko' })
  await expect.element(menu.getByText('Lovely')).toBeVisible()
  const offered = menu
    .getByRole('button')
    .elements()
    .map(one => one.textContent)
  // The sheet's own button lies in the same dialog, so it is found after the entries.
  expect(offered).toEqual([...entries, 'Close'])
})

test('where comments are closed nobody is asked to write one or to try again', async () => {
  answer = () => Response.json({}, { status: 404 })
  void open(PlantCommentsSheet, { plantId: 2 })
  await expect.element(page.getByText('Comments are unavailable')).toBeVisible()
  expect(button('Try again').query()).toBeNull()
  // The field is still in the page, but an inert part around it keeps it from being focused or
  // typed in.
  expect(field.element().closest('[inert]')).not.toBeNull()
})

test('a refused comment is in the field again, and no symbol goes beyond the longest text', async () => {
  answer = method => (method === 'GET' ? listOf(comment) : Response.json({}, { status: 400 }))
  // The refused text is kept for this plant beyond the test, so no other test should use the same
  // number.
  void open(PlantCommentsSheet, { plantId: 3 })
  // Each of the two symbols counts as two: 497 and 2 make 499, and another 2 would make 501,
  // beyond the 500 allowed. The second symbol is therefore left out whole, not cut in half.
  const text = 'x'.repeat(497)
  await field.fill(text)
  await button('🌱').click()
  await expect.element(field).toHaveValue(`${text}🌱`)
  await expect.element(page.getByText('499 / 500')).toBeVisible()
  await button('🔥').click()
  await expect.element(field).toHaveValue(`${text}🌱`)

  await says(/./, button('Send').click())
  await expect.element(field).toHaveValue(`${text}🌱`)
  await expect.element(page.getByText('Lovely')).toBeVisible()
})
