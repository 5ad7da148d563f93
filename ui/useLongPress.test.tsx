import { expect, test, vi } from 'vitest'
import { page } from 'vitest/browser'
import { render } from '../tests/render.tsx'
import { useLongPress } from './useLongPress.ts'

test('a held press is no tap, a short one no hold, and a right click holds', async () => {
  const held = vi.fn()
  const tapped = vi.fn()
  function Target() {
    return (
      <button type="button" {...useLongPress(held)} onClick={tapped}>
        Target
      </button>
    )
  }
  await render(<Target />)
  const target = page.getByRole('button')
  const element = target.element() as HTMLElement
  const touch = (type: string) =>
    element.dispatchEvent(new PointerEvent(type, { bubbles: true, isPrimary: true }))
  const lift = () => {
    touch('pointerup')
    element.click()
  }
  touch('pointerdown')
  await expect.poll(() => held).toHaveBeenCalledOnce()
  lift()
  expect(tapped).not.toHaveBeenCalled()
  touch('pointerdown')
  lift()
  expect([held.mock.calls.length, tapped.mock.calls.length]).toEqual([1, 1])
  await target.click({ button: 'right' })
  expect([held.mock.calls.length, tapped.mock.calls.length]).toEqual([2, 1])
})
