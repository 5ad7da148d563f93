/*
 * Renders the card for different wishes and compares its whole visible text, so an extra label or
 * badge fails a case too.
 */
import { expect, test } from 'vitest'
import { page } from 'vitest/browser'
import { wish } from '../../model/wish.ts'
import { render } from '../../tests/render.tsx'
import { WishItemCard } from './WishItemCard.tsx'

/**
 * An empty data URL, so that no picture is fetched.
 */
const photos = (count: number) => Array.from({ length: count }, () => ({ photo_url: 'data:,' }))
const fromCollection = { source_plant_id: 7, images: photos(3) }

// Three images give "+2" for an own idea but no badge for a wish from a collection.
test.each([
  [{}, 'Hoya My own idea'],
  [{ images: photos(1), note: ' \n ' }, 'Hoya My own idea'],
  [{ images: photos(3), note: ' pink ' }, '+2 Hoya My own idea pink'],
  [{ ...fromCollection, username: 'Jonas' }, 'Hoya Jonas'],
  [{ ...fromCollection, username: '' }, 'Hoya From a collection'],
  [{ ...fromCollection, username: 'Jonas', is_available: false }, 'Hoya No longer available'],
])('a card tells what it is about: %o', async (values, told) => {
  await render(<WishItemCard wish={wish({ name: 'Hoya', ...values })} />)
  const text = page.getByRole('article').element() as HTMLElement
  expect(text.innerText.replace(/\s+/g, ' ')).toBe(told)
})
