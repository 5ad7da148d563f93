import { useLayoutEffect } from 'react'
import { beforeEach, expect, onTestFinished, test, vi } from 'vitest'
import { cdp, page, userEvent } from 'vitest/browser'
import { render } from '../../tests/render.tsx'
import { shell } from '../../services/shell.ts'
import { showCustomAlert } from '../alerts/alert.tsx'
import { closeAll, open, overlay, routeStack, useBackGuard, type Screen } from './navigation.ts'
import { Stack } from './Stack.tsx'

const Base = () => (
  <div data-testid="list" className="h-full overflow-y-auto">
    <input aria-label="Note" />
    <button
      type="button"
      onClick={() => void showCustomAlert('delete_wish_question', { buttons: ['cancel', 'delete'] })}
    >
      Ask
    </button>
    <div className="h-[3000px]" />
  </div>
)

function Plant({ plantId, close }: { plantId: number } & Screen<string>) {
  return (
    <>
      <h1>Plant {plantId}</h1>
      <input aria-label={`Note ${plantId}`} />
      <button type="button" onClick={() => close('watered')}>
        Water
      </button>
    </>
  )
}

const Menu = overlay(() => <h2>Menu</h2>)

const heading = (name: string) => page.getByRole('heading', { name })
const back = () => userEvent.keyboard('{Escape}')

beforeEach(async () => {
  await render(
    <Stack>
      <Base />
    </Stack>,
  )
  await expect.element(page.getByLabelText('Note')).toBeVisible()
})

test('a result reaches the caller, and a page that is left gives none', async () => {
  const done = open(Plant, { plantId: 1 })
  await page.getByRole('button', { name: 'Water' }).click()
  expect(await done).toBe('watered')

  const left = open(Plant, { plantId: 1 })
  await expect.element(heading('Plant 1')).toBeVisible()
  await back()
  expect(await left).toBeUndefined()
})

test('what has come in once stays there when its page comes back', async () => {
  const wantMotion = (value: string) =>
    cdp().send('Emulation.setEmulatedMedia', { features: [{ name: 'prefers-reduced-motion', value }] })
  await wantMotion('no-preference')
  onTestFinished(async () => void (await wantMotion('reduce')))
  const comesIn = vi.fn()
  void open(() => (
    <p onTransitionRun={comesIn} className="transition-opacity duration-300 starting:opacity-0">
      Advice
    </p>
  ))
  await expect.poll(() => comesIn.mock.calls.length).toBe(1)
  void open(Plant, { plantId: 1 })
  await expect.element(heading('Plant 1')).toBeVisible()
  await back()
  await expect.element(page.getByText('Advice')).toBeVisible()
  await document.activeViewTransition?.finished
  await new Promise(requestAnimationFrame)
  expect(comesIn).toHaveBeenCalledOnce()
})

test('"back" closes only what is on top', async () => {
  void open(Plant, { plantId: 1 })
  const menu = open(Menu)
  await expect.element(heading('Menu')).toBeVisible()
  dispatchEvent(new KeyboardEvent('keydown', { key: 'Escape', isComposing: true }))
  history.back()
  expect(await menu).toBeUndefined()
  await expect.element(heading('Menu')).not.toBeInTheDocument()
  await expect.element(heading('Plant 1')).toBeVisible()
})

test('a guard refuses "back" and the same page anew, but not the page itself', async () => {
  const ask = vi.fn(() => false)
  function Form({ close }: Screen<string>) {
    useBackGuard(ask)
    return (
      <button type="button" onClick={() => close('saved')}>
        Save
      </button>
    )
  }
  const form = open(Form)
  const save = page.getByRole('button', { name: 'Save' })
  await expect.element(save).toBeVisible()
  await back()
  expect(ask).toHaveBeenCalledOnce()
  expect(await open(Form)).toBeUndefined()
  await save.click()
  expect(await form).toBe('saved')
})

test('the page below keeps its text and its place', async () => {
  const list = page.getByTestId('list').element()
  await page.getByLabelText('Note').fill('Monstera')
  list.scrollTop = 700
  const plant = open(Plant, { plantId: 1 })
  await expect.element(heading('Plant 1')).toBeVisible()
  expect(list.checkVisibility()).toBe(false)
  await back()
  await plant
  await expect.poll(() => list.checkVisibility()).toBe(true)
  expect(list.scrollTop).toBe(700)
  await expect.element(page.getByLabelText('Note')).toHaveValue('Monstera')
})

test('the same page on top is replaced, another one lies over it', async () => {
  const first = open(Plant, { plantId: 1 })
  await page.getByLabelText('Note 1').fill('old')
  const second = open(Plant, { plantId: 1 })
  expect(await first).toBeUndefined()
  await expect.element(page.getByLabelText('Note 1')).toHaveValue('')
  void open(Plant, { plantId: 2 })
  await expect.element(heading('Plant 2')).toBeVisible()
  await back()
  await expect.element(heading('Plant 1')).toBeVisible()
  await back()
  expect(await second).toBeUndefined()
  await expect.element(page.getByLabelText('Note')).toBeVisible()
})

test.each([
  ['does nothing else', () => {}, ['Plant 1']],
  ['taps it again', () => void open('/plant', { plantId: 1 }), ['Plant 1']],
  ['taps another one', () => void open('/plant', { plantId: 2 }), ['Plant 2']],
  ['opens a menu', () => void open(Menu), ['Menu']],
  ['goes back', back, []],
  ['goes to another tab', () => shell.onMainTabSelected('market'), []],
])('a page that comes late opens for who still waits for it: he %s', async (_, doMeanwhile, shown) => {
  const { promise, resolve } = Promise.withResolvers<{ default: typeof Plant }>()
  routeStack.setRoutes({ '/plant': () => promise })
  shell.reset()
  const opened = open('/plant', { plantId: 1 })
  await doMeanwhile()
  resolve({ default: Plant })
  if (shown[0] !== 'Plant 1') expect(await opened).toBeUndefined()
  for (const name of shown) await expect.element(heading(name)).toBeVisible()
  expect(
    page
      .getByRole('heading')
      .elements()
      .map(one => one.textContent),
  ).toEqual(shown)
  expect(document.documentElement.dataset.opening).toBeUndefined()
})

test('a page that closes takes along what lies on it, and every caller hears of it', async () => {
  let closePlant: () => void = () => {}
  function Leaving({ close }: Screen) {
    useLayoutEffect(() => void (closePlant = close), [close])
    return <h1>Leaving</h1>
  }
  const plant = open(Leaving)
  await expect.element(heading('Leaving')).toBeVisible()
  const question = showCustomAlert('delete_wish_question', { buttons: ['cancel', 'delete'] })
  await expect.element(page.getByRole('alertdialog')).toBeVisible()
  closePlant()
  expect(await Promise.all([plant, question])).toEqual([undefined, undefined])
  await expect.element(page.getByRole('alertdialog')).not.toBeInTheDocument()
})

test('the focus goes into an alert, stays in it and returns', async () => {
  const ask = page.getByRole('button', { name: 'Ask' })
  await ask.click()
  const alert = page.getByRole('alertdialog')
  await expect.element(alert.getByRole('button', { name: 'Delete' })).toHaveFocus()
  for (let press = 0; press < 6; press++) {
    await userEvent.tab()
    const { activeElement } = document
    expect(activeElement === document.body || alert.element().contains(activeElement)).toBe(true)
  }
  await alert.getByRole('button', { name: 'Cancel' }).click()
  await expect.element(ask).toHaveFocus()
})

test('the focus returns from several pages at once to where the first was opened', async () => {
  const note = page.getByLabelText('Note', { exact: true })
  await note.click()
  for (const plantId of [1, 2, 3]) {
    void open(Plant, { plantId })
    // Whoever hears the screen is told where he is.
    await expect.element(page.getByRole('group', { name: `Plant ${plantId}` })).toHaveFocus()
    await page.getByLabelText(`Note ${plantId}`).click()
  }
  closeAll()
  await expect.element(note).toHaveFocus()
})

test('the second of two quick taps never hits what has come in place of the first', async () => {
  const ask = page.getByRole('button', { name: 'Ask' })
  await ask.click()
  await page.getByRole('button', { name: 'Cancel' }).click()
  const button = ask.element() as HTMLElement
  const hits: number[] = []
  button.addEventListener('click', ({ detail }) => hits.push(detail))
  for (const detail of [2, 1, 2]) button.dispatchEvent(new MouseEvent('click', { bubbles: true, detail }))
  expect(hits).toEqual([1, 2])
})
