import { useRef } from 'react'
import { beforeEach, expect, test, vi } from 'vitest'
import { page, userEvent } from 'vitest/browser'
import Eco from '~icons/material-symbols/eco-outline-rounded'
import { touch } from '../../tests/fingers.ts'
import { render } from '../../tests/render.tsx'
import { open, overlay } from '../navigation/navigation.ts'
import { Stack } from '../navigation/Stack.tsx'
import { showPopupMenu } from './AnchoredPopupMenu.tsx'
import { Sheet } from './Sheet.tsx'

const button = (name: string) => page.getByRole('button', { name })
const item = (name: string) => page.getByRole('menuitem', { name })
const tapBelow = vi.fn()

const Care = overlay(() => <Sheet title="Care">Water</Sheet>)
const Plant = () => (
  <button type="button" onClick={() => void open(Care)}>
    Show care
  </button>
)

function Base() {
  const note = useRef<HTMLInputElement>(null)
  const entries = [
    { icon: Eco, label: 'Plant', run: () => open(Plant) },
    { icon: Eco, label: 'Write', run: () => note.current!.focus() },
  ]
  return (
    <>
      <button type="button" onClick={event => void showPopupMenu(event.currentTarget, entries)}>
        More
      </button>
      <input ref={note} aria-label="Note" />
      <button type="button" onClick={tapBelow} className="absolute inset-x-0 bottom-0 h-100">
        Below
      </button>
    </>
  )
}

beforeEach(async () => {
  await render(
    <Stack>
      <Base />
    </Stack>,
  )
  await button('More').click()
})

test('an entry can put the focus into a field, where it stays', async () => {
  await item('Write').click()
  await expect.poll(() => document.querySelector('[role="menu"]')).toBeNull()
  await new Promise(resolve => setTimeout(resolve, 100))
  await expect.element(page.getByLabelText('Note')).toHaveFocus()
})

test('an entry can open a page, on which the focus finds back to its own buttons', async () => {
  await item('Plant').click()
  await button('Show care').click()
  await expect.element(page.getByRole('dialog')).toBeVisible()
  await userEvent.keyboard('{Escape}')
  await expect.element(button('Show care')).toHaveFocus()
})

test('a tap beside the menu closes it and does nothing else', async () => {
  await expect.element(page.getByRole('menu')).toBeVisible()
  await touch('touchStart', [100, innerHeight - 20])
  await new Promise(resolve => setTimeout(resolve, 100))
  await touch('touchEnd')
  await expect.element(page.getByRole('menu')).not.toBeInTheDocument()
  await new Promise(resolve => setTimeout(resolve, 100))
  expect(tapBelow).not.toHaveBeenCalled()
})
