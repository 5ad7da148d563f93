import { beforeEach, expect, test, vi } from 'vitest'
import { page } from 'vitest/browser'
import { observer } from 'mobx-react-lite'
import { renderStack, says } from '../../tests/render.tsx'
import { toggleWish } from './wishActions.ts'
import { WishItemCard } from './WishItemCard.tsx'
import { WishlistModel } from './WishlistModel.ts'

const monstera = { wish_id: 1, name: 'Monstera' }
let isRefused: boolean

beforeEach(() => {
  vi.stubGlobal('fetch', async (_: string, { method = 'GET', body }: RequestInit = {}) =>
    method === 'GET'
      ? Response.json({ wishes: [monstera], total_pages: 1 })
      : Response.json({ ...monstera, ...JSON.parse(String(body)) }, { status: isRefused ? 400 : 200 }),
  )
})

const Wishes = observer(function Wishes({ wishlist }: { wishlist: WishlistModel }) {
  return wishlist.all.items.map(wish => (
    <WishItemCard key={wish.wish_id} wish={wish} onToggle={() => toggleWish(wishlist, wish)} />
  ))
})

test('only a wish that was checked off is celebrated; a refusal takes the mark back and says so', async () => {
  const wishlist = new WishlistModel()
  await wishlist.all.refresh()
  await renderStack(<Wishes wishlist={wishlist} />)
  const mark = page.getByRole('checkbox', { name: /Monstera/ })
  const celebration = page.getByRole('alertdialog')

  isRefused = true
  await says('Something went wrong', mark.click())
  await expect.element(mark).not.toBeChecked()
  expect(celebration.elements()).toEqual([])

  isRefused = false
  await mark.click()
  await expect.element(celebration).toBeVisible()
  await page.getByRole('button', { name: 'Cancel' }).click()
  await expect.element(mark).toBeChecked()
  await expect.poll(() => celebration.elements()).toEqual([])

  await mark.click()
  await expect.element(mark).not.toBeChecked()
  expect(celebration.elements()).toEqual([])
})
