import { useState } from 'react'
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { page, userEvent } from 'vitest/browser'
import { render, renderStack, says } from '../../tests/render.tsx'
import { open } from '../navigation/navigation.ts'
import { DateField } from './DateField.tsx'
import { DatePeriodPicker } from './DatePeriodPicker.tsx'
import { Wheel } from './Wheel.tsx'
import { DateWheelSheet } from './DateWheelSheet.tsx'

const today = new Date(2025, 0, 31)
beforeEach(() => void vi.useFakeTimers({ toFake: ['Date'], now: today }))
afterEach(() => void vi.useRealTimers())

/** The dialog has to be gone before the next one is looked at. */
const confirm = async () => {
  await page.getByRole('button', { name: 'Done' }).click()
  await expect.element(page.getByRole('dialog')).not.toBeInTheDocument()
}
const day = (month: string, number: number) =>
  page.getByRole('region', { name: month }).getByRole('button', { name: String(number), exact: true })

test('a wheel reports what is turned into the middle, and not its first place', async () => {
  const onChanged = vi.fn()
  function Count() {
    const [index, setIndex] = useState(29)
    return (
      <Wheel
        label="Count"
        values={Array.from({ length: 30 }, (_, number) => String(number + 1))}
        index={index}
        onChanged={next => (onChanged(next), setIndex(next))}
      />
    )
  }
  await render(<Count />)
  const wheel = page.getByRole('listbox', { name: 'Count' })
  await expect.element(wheel.getByRole('option', { name: '30' })).toBeInViewport()
  expect(onChanged).not.toHaveBeenCalled()
  await wheel.getByRole('option', { name: '28' }).click()
  await expect.element(wheel.getByRole('option', { name: '28' })).toHaveAttribute('aria-selected', 'true')
  expect(onChanged).toHaveBeenLastCalledWith(27)
})

test('the wheels of a date stay on days that exist and can be chosen', async () => {
  await renderStack()
  const picked = open(DateWheelSheet, {
    title: 'choose_date',
    date: today,
    first: new Date(2023, 5, 15),
    last: today,
  })
  const wheel = (name: string) => page.getByRole('listbox', { name })
  const option = (name: string, value: string) =>
    wheel(name).getByRole('option', { name: value, exact: true })
  await expect.element(wheel('month').getByRole('option')).toHaveLength(1)
  await option('year', '2024').click()
  await expect.element(wheel('month').getByRole('option')).toHaveLength(12)
  for (const [month, lastDay] of [
    ['February', '29'],
    ['March', '31'],
    ['February', '29'],
  ] as const) {
    await option('month', month).click()
    await expect.element(option('day', lastDay)).toHaveAttribute('aria-selected', 'true')
  }
  await confirm()
  expect(await picked).toEqual(new Date(2024, 1, 29))
})

test('the first tap begins a period, and so does one that would make it too long', async () => {
  await renderStack()
  const chosen = open(DatePeriodPicker, { isPeriod: true, disablePast: true, maxPeriodDays: 10 })
  await expect.element(day('January', 30)).toBeDisabled()
  await day('February', 4).click()
  await says('Choose at most 10 days', day('February', 14).click())
  await day('February', 23).click()
  await confirm()
  expect(await chosen).toEqual({ start: new Date(2025, 1, 14), end: new Date(2025, 1, 23) })
})

test('arrow keys walk through the calendar beyond what is in view', async () => {
  await renderStack()
  const chosen = open(DatePeriodPicker)
  await day('January', 31).click()
  for (const [month, number] of [
    ['February', 7],
    ['February', 14],
    ['February', 21],
    ['February', 28],
    ['March', 7],
    ['March', 14],
    ['March', 21],
    ['March', 28],
    ['April', 4],
  ] as const) {
    await expect.element(day(month, number)).toBeVisible()
    await userEvent.keyboard('{ArrowDown}')
    await expect.element(day(month, number)).toHaveFocus()
  }
  await userEvent.keyboard('{ArrowLeft}{Enter}')
  await confirm()
  expect((await chosen)!.start).toEqual(new Date(2025, 3, 3))
})

test('the chip beside a date sets today and takes it away again', async () => {
  const onChanged = vi.fn()
  function Planted() {
    const [value, setValue] = useState<number>()
    return (
      <DateField
        label="title_date_boarding"
        value={value}
        onChanged={next => (onChanged(next), setValue(next))}
      />
    )
  }
  await render(<Planted />)
  const chip = page.getByRole('button', { name: 'Today' })
  await chip.click()
  await expect.element(page.getByText('31.01.2025')).toBeVisible()
  await chip.click()
  await expect.element(page.getByText('Choose a date')).toBeVisible()
  expect(onChanged.mock.calls).toEqual([[today.getTime() / 1000], [undefined]])
})
