/*
 * Runs the search, the switch, the link row and the two-option toggle in a real browser page, with
 * clicks, keys and pointer events. The owner's side is played by a small component or a mock, so
 * each test decides whether a change is taken over or refused.
 */
import { useState } from 'react'
import { expect, test, vi } from 'vitest'
import { page, userEvent } from 'vitest/browser'
import { render } from '../../tests/render.tsx'
import { SettingsSwitchRow } from './AppToggleSwitch.tsx'
import { EditableLinkRow } from './EditableLinkRow.tsx'
import { SearchField } from './SearchField.tsx'
import { TwoOptionToggle } from './TwoOptionToggle.tsx'

test('a tap beside the search closes it while it is empty, else only the keyboard', async () => {
  function Search() {
    // Undefined means closed and an empty string means open without text, so the state must start
    // as undefined for the button to be there.
    const [text, setText] = useState<string>()
    return (
      <div className="relative">
        <SearchField text={text} onChanged={setText} hint="search_wishes_placeholder" />
        <p className="pt-100">Beside</p>
      </div>
    )
  }
  await render(<Search />)
  const field = page.getByRole('searchbox')
  await page.getByRole('button', { name: 'Search' }).click()
  await expect.element(field).toHaveFocus()
  await userEvent.keyboard('fern')
  await page.getByText('Beside').click()
  // With text in it, a tap beside only takes the focus away; the field itself goes at the end,
  // once it was emptied.
  await expect.element(field).toHaveValue('fern')
  await expect.element(field).not.toHaveFocus()
  await field.fill('')
  await page.getByText('Beside').click()
  await expect.element(field).not.toBeInTheDocument()
})

test('a switch shows the value it is given, also when its change was refused', async () => {
  const onChanged = vi.fn()
  await render(<SettingsSwitchRow title="Public" isOn={false} onChanged={onChanged} />)
  const control = page.getByRole('switch', { name: 'Public' })
  await control.click()
  expect(onChanged).toHaveBeenCalledExactlyOnceWith(true)
  // The mock leaves isOn at false, so a switch that kept a state of its own would be checked here.
  await expect.element(control).not.toBeChecked()
})

test('a link stays open with its text when it was not saved', async () => {
  // The promise's boolean is the row's only sign of success: "ferns.org" gives false and keeps the
  // field open.
  const save = vi.fn(async (link: string) => link.startsWith('https://'))
  await render(<EditableLinkRow title="link_other_text" link="" iconClassName="" save={save} />)
  await page.getByRole('button', { name: 'My link: Edit' }).click()
  const field = page.getByRole('textbox')
  await expect.element(field).toHaveFocus()
  await userEvent.keyboard('ferns.org{Enter}')
  expect(save).toHaveBeenLastCalledWith('ferns.org')
  await expect.element(field).toHaveValue('ferns.org')
  await field.fill('https://ferns.org')
  await page.getByRole('button', { name: 'My link: Save' }).click()
  await expect.element(field).not.toBeInTheDocument()
})

// From the first option, 45 pixels to the right choose the second. 12 are too few, to the left
// there is nothing to choose, and a move with no button held is no drag.
test.each([
  { from: 0, by: 45, chosen: [1] },
  { from: 1, by: -30, chosen: [0] },
  { from: 0, by: 12, chosen: [] },
  { from: 0, by: -45, chosen: [] },
  { from: 0, by: 45, buttons: 0, chosen: [] },
])('a toggle dragged from $from by $by chooses $chosen', async ({ from, by, buttons = 1, chosen }) => {
  const onChanged = vi.fn()
  const icon = () => null
  await render(
    <TwoOptionToggle
      options={[
        { icon, label: 'Grid' },
        { icon, label: 'Days' },
      ]}
      selected={from}
      onChanged={onChanged}
    />,
  )
  const button = page.getByRole('button').nth(from)
  await expect.element(button).toBeVisible()
  const element = button.element()
  const at = (clientX: number) => ({ clientX, buttons, pointerId: 1, bubbles: true })
  // The browser's own method throws for a pointer that isn't active, and dispatched events don't
  // make one active.
  element.parentElement!.setPointerCapture = () => {}
  element.dispatchEvent(new PointerEvent('pointerdown', at(100)))
  element.dispatchEvent(new PointerEvent('pointermove', at(100 + by / 2)))
  element.dispatchEvent(new PointerEvent('pointermove', at(100 + by)))
  element.dispatchEvent(new PointerEvent('pointerup', at(100 + by)))
  // Flattening joins the arguments of all calls, so [1] stands for one call with 1, and [] for
  // none.
  expect(onChanged.mock.calls.flat()).toEqual(chosen)
})
