/*
 * Drives alerts, sheets, notices, busy covers and the report form in a real browser, through
 * roles, keys and touches as a user would. Before a test the stack is rendered with a "More"
 * button, whose sheet offers "Ask" and so leads to the alert that ask opens. Tests start an
 * overlay without awaiting it, act on the page, and await the promise at the end to see what the
 * overlay answered.
 */
import { useLayoutEffect, useState } from 'react'
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { page, userEvent } from 'vitest/browser'
import Eco from '~icons/material-symbols/eco-outline-rounded'
import { touch } from '../../tests/fingers.ts'
import { renderStack, says } from '../../tests/render.tsx'
import { open, overlay, useBackGuard, type Screen } from '../navigation/navigation.ts'
import { showActionSheet } from './actionSheet.tsx'
import { showCustomAlert } from './alert.tsx'
import { BusyOverlay, showBusy } from './busy.tsx'
import { showNotice } from './notice.tsx'
import { openReport } from './openReport.ts'
import { Sheet } from './Sheet.tsx'

const button = (name: string) => page.getByRole('button', { name })
const back = () => userEvent.keyboard('{Escape}')

beforeEach(async () => {
  await renderStack(
    <button
      type="button"
      onClick={() => void showActionSheet([{ entries: [{ icon: Eco, label: 'Ask', run: ask }] }])}
    >
      More
    </button>,
  )
  // Waits for the page, so that a test may open its layers straight away.
  await expect.element(button('More')).toBeVisible()
})
// Fake timers and a stubbed fetch are undone here, so they don't reach the next test even when an
// assertion fails halfway.
afterEach(() => {
  vi.useRealTimers()
  vi.unstubAllGlobals()
})

const ask = () => showCustomAlert('Really?', { buttons: ['cancel', 'delete'], danger: true })

test('a second alert is not shown and counts as "cancel"; the next one is', async () => {
  const first = ask()
  // The first alert is still unanswered, so this call returns at once and its buttons never
  // appear.
  expect(await showCustomAlert('Another?', { buttons: ['cancel', 'add'] })).toBeUndefined()
  await button('Delete').click()
  expect(await first).toBe(1)
  await expect.element(page.getByRole('alertdialog')).not.toBeInTheDocument()
  // Shows that the answer to the first alert has released the lock.
  const next = ask()
  await button('Cancel').click()
  expect(await next).toBe(0)
})

// The second column is the result after Escape: false ignores it and a later press on Delete gives
// 1, true closes the alert with undefined.
test.each([
  [false, 1],
  [true, undefined],
])('an alert that can be dismissed: %s', async (dismissible, result) => {
  const alert = showCustomAlert('Really?', { buttons: ['cancel', 'delete'], dismissible })
  const dialog = page.getByRole('alertdialog')
  await expect.element(dialog).toBeVisible()
  await back()
  // A click on the layer around the dialog must do nothing either, or Delete would no longer be
  // there to press.
  if (!dismissible) {
    ;(dialog.element().parentElement as HTMLElement).click()
    await button('Delete').click()
  }
  expect(await alert).toBe(result)
})

test('what offers to undo can be reached by keyboard, and waits there', async () => {
  // Just these two are faked; other clocks run on, so waiting for the page isn't tied to the fake
  // time.
  vi.useFakeTimers({ toFake: ['setTimeout', 'clearTimeout'] })
  const onUndo = vi.fn()
  showNotice('success_watering', 'done', { onUndo, seconds: 600 })
  await expect.element(button('Undo')).toBeVisible()
  await userEvent.tab()
  await userEvent.tab()
  await expect.element(button('Undo')).toHaveFocus()
  // The full 600 seconds pass while the button has the focus, and the notice must still be there
  // for Enter.
  vi.advanceTimersByTime(600_000)
  await userEvent.keyboard('{Enter}')
  expect(onUndo).toHaveBeenCalledOnce()
  await expect.element(button('Undo')).not.toBeInTheDocument()
})

test('what offers to undo takes no tap from a sheet', async () => {
  showNotice('success_watering', 'done', { onUndo: vi.fn(), seconds: 60 })
  await expect.element(button('Undo')).toBeVisible()
  const undo = button('Undo').element()
  // Asks the browser what lies on top at the button's centre. Visibility alone wouldn't tell, as a
  // covered button still counts as visible.
  const isReachable = () => {
    const { x, y, width, height } = undo.getBoundingClientRect()
    return document.elementFromPoint(x + width / 2, y + height / 2) === undo
  }
  // Polled, because the notice may still be moving into place.
  await expect.poll(isReachable).toBe(true)
  await button('More').click()
  await expect.poll(isReachable).toBe(false)
  await back()
  await button('Undo').click()
})

test('an action runs once its sheet is closed, and the focus finds back to where all began', async () => {
  await button('More').click()
  await button('Ask').click()
  await expect.element(page.getByRole('alertdialog')).toBeVisible()
  // The sheet has the role dialog and the alert alertdialog, so this looks for the sheet alone.
  await expect.element(page.getByRole('dialog')).not.toBeInTheDocument()
  await button('Cancel').click()
  // The focus has passed through two layers by now, and the row that opened the alert is gone.
  await expect.element(button('More')).toHaveFocus()
})

/**
 * Drags one finger down at x 150, first by 20 pixels and then straight to the end: pull(300, 400)
 * touches at 300, moves to 320 and 400, rests and lets go.
 */
async function pull(from: number, to: number) {
  await touch('touchStart', [150, from])
  for (const y of [from + 20, to]) await touch('touchMove', [150, y])
  // A resting finger doesn't flick.
  await new Promise(resolve => setTimeout(resolve, 150))
  await touch('touchEnd')
}

test('a sheet is pulled away, unless it scrolls, is pulled too little or refuses', async () => {
  const mayLeave = vi.fn(() => true)
  const Long = overlay(function Long({ close }: Screen<string>) {
    useBackGuard(mayLeave)
    return (
      <Sheet title="Long" onClose={close}>
        <div className="h-[3000px]" />
      </Sheet>
    )
  })
  const sheet = open(Long)
  const dialog = page.getByRole('dialog')
  await expect.element(dialog).toBeVisible()
  const content = dialog.element().querySelector('.overflow-y-auto')!
  // The lower edge of a sheet at rest meets that of the window, so this also waits for one that
  // springs back.
  const comesToRest = () =>
    expect.poll(() => dialog.element().getBoundingClientRect().bottom).toBe(innerHeight)
  await comesToRest()

  // 100 pixels are too few: the sheet returns, and the guard isn't even asked.
  await pull(300, 400)
  await comesToRest()
  expect(mayLeave).not.toHaveBeenCalled()

  // With the content scrolled down, the same long pull moves the content instead of the sheet.
  content.scrollTop = 500
  await pull(300, 700)
  await expect.poll(() => content.scrollTop).toBeLessThan(500)
  await comesToRest()

  content.scrollTop = 0
  // Refuses once; after that the mock says yes again, so the last pull closes the sheet and brings
  // the calls to two.
  mayLeave.mockReturnValueOnce(false)
  await pull(300, 700)
  await expect.poll(() => mayLeave).toHaveBeenCalledOnce()
  await comesToRest()

  await pull(300, 700)
  expect(await sheet).toBeUndefined()
  expect(mayLeave).toHaveBeenCalledTimes(2)
})

test('a sheet follows a finger whose target is gone, but no mouse that was let go outside', async () => {
  const Loading = overlay(() => <Sheet title="Leaves">Loading</Sheet>)
  const sheet = open(Loading)
  const dialog = page.getByRole('dialog')
  await expect.element(dialog).toBeVisible()
  const panel = dialog.element() as HTMLElement
  // Browsers throw when a pointer they don't know is captured, and the events made below belong to
  // no real pointer.
  panel.setPointerCapture = () => {}
  const point = (type: string, target: Element, clientY: number, pointer: PointerEventInit) =>
    target.dispatchEvent(new PointerEvent(type, { bubbles: true, isPrimary: true, clientY, ...pointer }))

  // The button is down at first, but the moves report buttons 0, as after a release outside the
  // window. The panel must not follow.
  point('pointerdown', page.getByRole('heading').element(), 100, { pointerType: 'mouse', buttons: 1 })
  for (const y of [200, 300]) point('pointermove', panel, y, { pointerType: 'mouse', buttons: 0 })
  expect(panel.style.translate).toBe('')

  const touch = { pointerType: 'touch', buttons: 1 }
  const row = panel.appendChild(document.createElement('p'))
  point('pointerdown', row, 100, touch)
  // The pressed element leaves the page in mid-gesture, so the later events are sent to the panel
  // itself. From 100 to 500 the pull is long enough to close it.
  row.remove()
  for (const y of [110, 500]) point('pointermove', panel, y, touch)
  point('pointerup', panel, 500, touch)
  expect(await sheet).toBeUndefined()
})

test('while a page works nobody leaves it, and its own question waits', async () => {
  const mayLeave = vi.fn(() => true)
  let setBusy: (isBusy: boolean) => void
  function Form() {
    const [isBusy, set] = useState(false)
    useBackGuard(mayLeave)
    // Hands the setter to the test, which can then switch the cover on and off from outside.
    useLayoutEffect(() => void (setBusy = set), [])
    return (
      <>
        <input aria-label="Name" />
        {isBusy && <BusyOverlay />}
      </>
    )
  }
  const form = open(Form)
  const field = page.getByLabelText('Name')
  await field.click()
  setBusy!(true)
  await expect.element(page.getByRole('progressbar')).toBeVisible()
  // The letter must not reach the field and Escape must not leave; history.back and Tab then try
  // the other ways out.
  await userEvent.keyboard('x{Escape}')
  history.back()
  await userEvent.tab()
  setBusy!(false)
  await expect.element(field).toHaveFocus()
  await expect.element(field).toHaveValue('')
  // The cover refused by itself, so the form's own guard hasn't been asked yet.
  expect(mayLeave).not.toHaveBeenCalled()
  await back()
  expect(await form).toBeUndefined()
})

test("work that fails at once is its caller's matter alone", async () => {
  const unheard = vi.fn((event: Event) => event.preventDefault())
  addEventListener('unhandledrejection', unheard)
  // The promise has already failed when it is handed over. showBusy has to attach to it at once,
  // or the browser would report it as unhandled while the cover is up.
  await expect(showBusy(Promise.reject(new Error('no camera')))).rejects.toThrow('no camera')
  removeEventListener('unhandledrejection', unheard)
  expect(unheard).not.toHaveBeenCalled()
})

test('a complaint that is refused keeps reason and text, and thanks come only once it has arrived', async () => {
  const bodies: unknown[] = []
  // The first attempt is refused and the second accepted; shift takes one status per request.
  const statuses = [400, 204]
  vi.stubGlobal('fetch', async (_: string, { body }: { body: string }) => {
    bodies.push(JSON.parse(body))
    return new Response(null, { status: statuses.shift()! })
  })
  const report = openReport('plant', 7, 'single_plant_screen')
  const send = button('Send report')
  // Forced, so the click is tried without waiting for the button to become usable. No reason is
  // chosen yet, and nothing may be sent.
  await send.click({ force: true })
  expect(bodies).toEqual([])

  await page.getByText('Scam or fraud').click()
  // The trailing blank stays in the field after the refusal but is missing from the text that is
  // sent.
  await page.getByRole('textbox').fill('sells twigs ')
  await says('Something went wrong', send.click())
  await expect.element(page.getByRole('textbox')).toHaveValue('sells twigs ')

  await says('Thank you. Your report has been sent.', send.click())
  await report
  const complaint = {
    target_type: 'plant',
    target_id: '7',
    reason: 'scam',
    text: 'sells twigs',
    source: 'single_plant_screen',
  }
  // Both attempts send the same body, with the number 7 as a string.
  expect(bodies).toEqual([complaint, complaint])
})

test('a complaint about what was deleted meanwhile ends with that news', async () => {
  vi.stubGlobal('fetch', async () => Response.json({}, { status: 404 }))
  const report = openReport('market_ad', 7, 'single_ad_screen')
  await page.getByText('Scam or fraud').click()
  await says('This ad is no longer available', button('Send report').click())
  // Resolves without a second attempt: a 404 ends the report.
  await report
})
