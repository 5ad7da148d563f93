/*
 * Runs PagedListView in a real browser against lists made in memory, since the tests depend on
 * true layout, scrolling and hit testing. leaves() makes a PagedList together with its spied load,
 * and row and shown draw the leaves and find them again by name. The tests cover how many pages
 * are loaded, how a failed page is retried, and where the list stands after scrolling, turning,
 * covering or a change of list.
 */
import { Activity, createRef, useState } from 'react'
import { expect, test, vi } from 'vitest'
import { page } from 'vitest/browser'
import { render } from '../../tests/render.tsx'
import type { Page } from '../../model/page.ts'
import type { ApiResult } from '../../services/network/call.ts'
import { PagedList } from '../../services/PagedList.ts'
import { PagedListView, type ListHandle } from './PagedListView.tsx'

interface Leaf {
  id: number
  name: string
}

/** Pages of a hundred leaves; `fails` tells which of them don't come. */
function leaves(pageSize: number, fails: (page: number) => boolean = () => false) {
  // A failed page is a returned result with the status error, not a rejected promise. The spy
  // counts both kinds of call.
  const load = vi.fn(async (page: number): Promise<ApiResult<Page<Leaf>>> => {
    if (fails(page)) return { status: 'error' }
    const items = Array.from({ length: pageSize }, (_, index) => {
      // Pages count from 1, so page 2 of size 5 holds the ids 6 to 10. Names follow the ids, which
      // lets a test tell the position from the text.
      const id = (page - 1) * pageSize + index + 1
      return { id, name: `Leaf ${id}` }
    })
    // The page size has to divide 100, or the number of pages would be a fraction. The tests use
    // 2, 5 and 100, giving 50, 20 and 1 pages.
    return { status: 'success', code: 200, data: { items, total_pages: 100 / pageSize } }
  })
  return { load, list: new PagedList(load, leaf => leaf.id) }
}

const row = (leaf: Leaf) => <p className="h-[100px]">{leaf.name}</p>
/**
 * Without exact, 'Leaf 1' would also match 'Leaf 10' and the others that begin with it.
 */
const shown = (name: string) => expect.element(page.getByText(name, { exact: true }))

test('pages that are shorter than the screen bring the next ones by themselves, but no more than needed', async () => {
  const { load, list } = leaves(2)
  await render(
    <PagedListView list={list} empty="">
      {row}
    </PagedListView>,
  )
  await shown('Leaf 9').toBeVisible()
  // Leaf 9 needs five pages of two. The pause gives surplus loads time to happen before they are
  // counted; without it a list that never stops could still pass.
  await new Promise(resolve => setTimeout(resolve, 500))
  expect(load.mock.calls.length).toBeLessThan(12)
})

test('a phone on its side shows the rows, however much room is kept around them', async () => {
  await render(
    <div className="h-[400px]">
      <PagedListView list={leaves(100).list} empty="" className="pt-[100px] pb-[300px]">
        {row}
      </PagedListView>
    </div>,
  )
  // The padding of 100 and 300 uses up the whole height of 400. A list that took just the
  // remainder as its visible part would find no room for rows.
  await shown('Leaf 3').toBeInViewport()
})

test('a phone that is turned on its side shows more tiles across, beginning with the same', async () => {
  let isLying = false
  // Answers yes to queries about max-height once isLying is set. The window itself keeps its size,
  // so the resize event has to be sent by hand.
  vi.spyOn(window, 'matchMedia').mockImplementation(
    query => ({ matches: isLying && query.includes('max-height') }) as MediaQueryList,
  )
  const view = createRef<ListHandle>()
  await render(
    <PagedListView ref={view} list={leaves(100).list} empty="" columns={2}>
      {row}
    </PagedListView>,
  )
  await shown('Leaf 1').toBeVisible()
  view.current!.scrollTo(61)
  await shown('Leaf 61').toBeInViewport()
  isLying = true
  dispatchEvent(new Event('resize'))
  const top = (name: string) => page.getByText(name, { exact: true }).element().getBoundingClientRect().top
  // Leaf 61 has index 60, which begins a row with two columns and with four. In two columns Leaf
  // 64 stands one row lower; a difference of 0 means that at least four now stand side by side.
  await expect.poll(() => top('Leaf 61') - top('Leaf 64')).toBe(0)
  await shown('Leaf 61').toBeInViewport()
})

test('a page that fails waits for the tap', async () => {
  let isDown = true
  const { load, list } = leaves(5, page => page === 2 && isDown)
  await render(
    <PagedListView list={list} empty="">
      {row}
    </PagedListView>,
  )
  const retry = page.getByRole('button', { name: 'Try again' })
  await expect.element(retry).toBeVisible()
  await new Promise(resolve => setTimeout(resolve, 200))
  // One call for page 1 and one for the failed page 2. A list that tried again by itself would
  // have made more during the pause.
  expect(load).toHaveBeenCalledTimes(2)
  // load looks at isDown when it is called, so this must come before the tap.
  isDown = false
  await retry.click()
  await shown('Leaf 6').toBeVisible()
})

test('finds an item far down, and stands there again after the page was covered', async () => {
  const { list } = leaves(100)
  const view = createRef<ListHandle>()
  let cover!: (isCovered: boolean) => void
  function Covered() {
    const [isCovered, setCovered] = useState(false)
    // Hands the setter out of the component, so cover can be called just after the first render.
    cover = setCovered
    return (
      <Activity mode={isCovered ? 'hidden' : 'visible'}>
        <PagedListView list={list} empty="" ref={view} columns={2} header="Above">
          {row}
        </PagedListView>
      </Activity>
    )
  }
  await render(<Covered />)
  await shown('Leaf 1').toBeVisible()
  view.current!.scrollTo(70)
  await shown('Leaf 70').toBeInViewport()
  // A hidden Activity keeps its state but takes its content out of the layout, and a scroll
  // position can get lost with that.
  cover(true)
  await shown('Leaf 70').not.toBeVisible()
  cover(false)
  await shown('Leaf 70').toBeInViewport()
  // Shows that the rows far above are really gone, and that Leaf 70 isn't in view merely by
  // everything being drawn.
  await shown('Leaf 1').not.toBeInTheDocument()
})

test('a row takes a tap right after the list has scrolled', async () => {
  await render(
    <div className="h-400">
      <PagedListView list={leaves(100).list} empty="">
        {row}
      </PagedListView>
    </div>,
  )
  await shown('Leaf 3').toBeVisible()
  const leaf = page.getByText('Leaf 3', { exact: true }).element()
  leaf.closest('.overflow-y-auto')!.scrollTop = 50
  // The browser sends scroll a little after scrollTop is set, so the listener is still in time. It
  // needs capture, because the scroll of an element doesn't bubble up to the window.
  await new Promise(resolve => addEventListener('scroll', resolve, { capture: true, once: true }))
  await new Promise(resolve => setTimeout(resolve, 50))
  const { x, y } = leaf.getBoundingClientRect()
  // Finds what a tap at this point would hit. A layer above the row, or a row that ignores the
  // pointer, would give another element.
  expect(document.elementFromPoint(x + 5, y + 5)).toBe(leaf)
})

test('another list under the same header leaves the page where it is', async () => {
  // The second list never gets its first page, so it stays without rows for the whole test. That
  // is the hard case, as the content becomes much shorter.
  const lists = [
    leaves(100).list,
    new PagedList<Leaf>(
      () => new Promise(() => {}),
      leaf => leaf.id,
    ),
  ]
  let choose!: (list: number) => void
  function Tabs() {
    const [chosen, setChosen] = useState(0)
    choose = setChosen
    return (
      <PagedListView list={lists[chosen]!} empty="" header={<p className="h-[300px]">Above</p>}>
        {row}
      </PagedListView>
    )
  }
  await render(<Tabs />)
  await shown('Leaf 1').toBeVisible()
  const area = page.getByText('Above').element().closest('.overflow-y-auto')!
  area.scrollTop = 250
  choose(1)
  await shown('Leaf 1').not.toBeInTheDocument()
  // The browser cuts scrollTop down when the content no longer reaches far enough, so 250 lasts
  // only if enough height is kept below the header of 300.
  expect(area.scrollTop).toBe(250)
})
