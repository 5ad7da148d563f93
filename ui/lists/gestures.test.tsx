import { useState } from 'react'
import { expect, test, vi } from 'vitest'
import { page, userEvent } from 'vitest/browser'
import Delete from '~icons/material-symbols/delete-forever-outline-rounded'
import { render } from '../../tests/render.tsx'
import { PullToRefresh } from './PullToRefresh.tsx'
import { SwipeRow } from './SwipeRow.tsx'
import { moved, useReorder } from './useReorder.ts'

const middleOf = (element: Element) => {
  const { left, top, width, height } = element.getBoundingClientRect()
  return { clientX: left + width / 2, clientY: top + height / 2 }
}
const finger = (type: string, target: Element, at = middleOf(target)) =>
  target.dispatchEvent(new PointerEvent(type, { bubbles: true, isPrimary: true, ...at }))

test.each([
  { moves: [[-75, 0]], runs: 1 },
  { moves: [[-200, 0]], runs: 1 },
  {
    moves: [
      [-75, 0],
      [-60, 0],
    ],
    runs: 0,
  },
  { moves: [[75, 0]], runs: 0 },
  {
    moves: [
      [-10, 40],
      [-75, 400],
    ],
    runs: 0,
  },
])('a row swiped along $moves runs its right action $runs times', async ({ moves, runs }) => {
  const onSwipe = vi.fn()
  const onTap = vi.fn()
  await render(
    <SwipeRow right={{ icon: Delete, label: 'delete_swipe', onSwipe }}>
      <button type="button" onClick={onTap}>
        Hoya
      </button>
    </SwipeRow>,
  )
  const row = page.getByText('Hoya')
  await expect.element(row).toBeVisible()
  const element = row.element()
  const { clientX, clientY } = middleOf(element)
  finger('pointerdown', element)
  for (const [x, y] of moves) finger('pointermove', element, { clientX: clientX + x!, clientY: clientY + y! })
  finger('pointerup', element)
  expect(onSwipe).toHaveBeenCalledTimes(runs)

  await row.click()
  expect(onTap).toHaveBeenCalledOnce()
})

test('pulling a page down far enough loads it anew, and the sign stays until that has ended', async () => {
  const ends: (() => void)[] = []
  const onRefresh = vi.fn(() => new Promise<void>(resolve => ends.push(resolve)))
  await render(<PullToRefresh onRefresh={onRefresh}>Leaves</PullToRefresh>)
  const text = page.getByText('Leaves')
  await expect.element(text).toBeVisible()
  const content = text.element()
  const pull = (distance: number) => {
    for (const [type, y] of [
      ['touchstart', 0],
      ['touchmove', distance],
      ['touchend', distance],
    ] as const) {
      const touch = new Touch({ identifier: 1, target: content, clientX: 100, clientY: 100 + y })
      content.dispatchEvent(new TouchEvent(type, { touches: [touch], bubbles: true, cancelable: true }))
    }
  }
  const sign = document.querySelector('img')!
  pull(200)
  pull(200)
  expect(onRefresh).toHaveBeenCalledOnce()
  await expect.element(sign).toBeVisible()
  ends[0]!()
  await expect.element(sign).not.toBeVisible()
  pull(100)
  pull(-200)
  expect(onRefresh).toHaveBeenCalledOnce()
})

test('an item is dragged after a long press, and moved with the arrow keys', async () => {
  function Leaves() {
    const [leaves, setLeaves] = useState([...'abcdef'])
    const reorder = useReorder((from, to) => setLeaves(moved(leaves, from, to)))
    return (
      <ul aria-label="Leaves" className="grid grid-cols-3">
        {leaves.map((leaf, place) => (
          <li key={leaf} {...reorder(place)} className="h-100">
            {leaf}
          </li>
        ))}
      </ul>
    )
  }
  await render(<Leaves />)
  const list = page.getByRole('list', { name: 'Leaves' })
  await expect.element(list).toHaveTextContent('abcdef')
  const [first, fifth] = [page.getByText('a').element(), page.getByText('e').element()]

  finger('pointerdown', first)
  finger('pointermove', first, middleOf(fifth))
  finger('pointerup', first)
  await expect.element(list).toHaveTextContent('abcdef')

  finger('pointerdown', first)
  await new Promise(resolve => setTimeout(resolve, 550))
  finger('pointermove', first, middleOf(fifth))
  finger('pointerup', first)
  await expect.element(list).toHaveTextContent('bcdeaf')

  page.getByText('a').element().focus()
  await userEvent.keyboard('{ArrowUp}')
  await expect.element(list).toHaveTextContent('bacdef')
  await expect.element(page.getByText('a')).toHaveFocus()
  await userEvent.keyboard('{ArrowRight}{ArrowUp}')
  await expect.element(list).toHaveTextContent('bcadef')
})
