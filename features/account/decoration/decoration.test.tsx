import { expect, test, vi } from 'vitest'
import { page } from 'vitest/browser'
import { renderStack, says } from '../../../tests/render.tsx'
import { currentUser } from '../../../services/currentUser.ts'
import { preferences } from '../../../services/preferences.ts'
import { open } from '../../../ui/navigation/navigation.ts'
import DecorationScreen from './DecorationScreen.tsx'

test('a colour is sent without its sign, a reset clears it, and a refused one can be sent again', async () => {
  let status = 200
  const sent: unknown[] = []
  vi.stubGlobal('fetch', async (_: string, { body }: RequestInit) => {
    sent.push(JSON.parse(String(body)).preferences.profile)
    return Response.json({}, { status })
  })
  await preferences.open()
  currentUser.clear()
  currentUser.update({
    pri_user_id: 1,
    is_shop: false,
    preferences: { profile: { about: 'Ferns', bg_color: '1B5E20' } },
  })
  await renderStack()
  void open(DecorationScreen)
  const save = page.getByRole('button', { name: 'Save' })
  const swatch = page.getByRole('button', { name: '#A5D6A7' })

  await swatch.click()
  status = 400
  await says('Something went wrong', save.click())
  expect(currentUser.preferences.profile?.bg_color).toBe('1B5E20')
  await expect.element(swatch).toHaveAttribute('aria-pressed', 'true')

  status = 200
  await says('Changes saved', save.click())
  expect(currentUser.preferences.profile).toEqual({ about: 'Ferns', bg_color: 'A5D6A7' })

  await page.getByRole('button', { name: 'Reset' }).click()
  await save.click()
  await expect.poll(() => currentUser.preferences.profile).toEqual({ about: 'Ferns', bg_color: undefined })
  expect(sent).toEqual([{ bg_color: 'A5D6A7' }, { bg_color: 'A5D6A7' }, { bg_color: null }])
})
