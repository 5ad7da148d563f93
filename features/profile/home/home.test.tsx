/*
 * Plays through the moving of cards in a real browser: hold, move by keyboard, save. The order is
 * read back from the preferences, not from the page.
 */
import { beforeEach, expect, test } from 'vitest'
import { page, userEvent } from 'vitest/browser'
import { render } from '../../../tests/render.tsx'
import { currentUser } from '../../../services/currentUser.ts'
import { preferences } from '../../../services/preferences.ts'
import { ProfileStatisticsPanel } from './ProfileStatisticsPanel.tsx'

beforeEach(async () => {
  await preferences.open()
  // An order left by an earlier run would change what the arrow key does.
  await preferences.remove('dashboardOrder')
  currentUser.profile = { pri_user_id: 1, is_shop: false, cnt_plants: 33, cnt_wishes: 2, photo_coverage: 100 }
  await render(<ProfileStatisticsPanel />)
})

const order = () => preferences.get('dashboardOrder')?.slice(0, 3)

test('a card that is held lets all be moved, and a tap leads nowhere until that has ended', async () => {
  // The press lasts 600 ms, so that it counts as a hold.
  await page.getByRole('button', { name: /^33/ }).click({ delay: 600 })
  await expect.element(page.getByRole('button', { name: /^33/ })).not.toBeInTheDocument()
  page.getByText('33').element().closest<HTMLElement>('[tabindex]')!.focus()
  // Plants starts third, behind photoProgress and wishes; one step left exchanges it with wishes.
  await userEvent.keyboard('{ArrowLeft}')
  await expect.poll(order).toEqual(['photoProgress', 'plants', 'wishes'])

  await page.getByRole('button', { name: 'Save' }).click()
  await expect.element(page.getByRole('button', { name: /^33/ })).toBeVisible()
})
