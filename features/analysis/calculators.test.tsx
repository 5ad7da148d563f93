/*
 * Drives both calculator screens in a real browser the way a user does, by typing, sliding and
 * pressing, and reads the results off the page. Each test is one continuous session, so a step
 * builds on the values the steps before it left behind. The expected numbers follow from those
 * accumulated values.
 */
import { expect, test, vi } from 'vitest'
import { page } from 'vitest/browser'
import { render } from '../../tests/render.tsx'
import { loadTranslations } from '../../ui/texts/texts.ts'
import FertilizerCalculatorScreen from './FertilizerCalculatorScreen.tsx'
import SubstrateCalculatorScreen from './SubstrateCalculatorScreen.tsx'

/**
 * The match must be exact, because the name "Bark" is also part of "%: Bark", the label of the
 * percentage field.
 */
const field = (name: string) => page.getByRole('textbox', { name, exact: true })
const slider = (name: string) => page.getByRole('slider', { name, exact: true })

test('what is typed counts, also beyond the slider, and an unfinished number changes nothing', async () => {
  await render(<FertilizerCalculatorScreen />)
  // Label and amount stand side by side without a space in the page's text, so the pattern joins
  // them too.
  const measures = (amount: string) => expect.element(page.getByText(`Measure out${amount}`)).toBeVisible()
  await field('Can size').fill('3000')
  await measures('3.0 ml')
  await field('Water').fill('100')
  // The slider stops at 20 while the calculation goes on with 100: the next step gives 100 / 100 ×
  // 3 = 3.0 ml, where 20 litres would give 15.
  await expect.element(slider('Water')).toHaveValue('20')
  await field('Fertilizer').fill('100')
  await measures('3.0 ml')
  // A trailing comma is still read as 250, so 250 / 100 × 3 makes 7.5 ml. The emptied field after
  // it keeps that amount.
  await field('Fertilizer').fill('250,')
  await measures('7.5 ml')
  await field('Fertilizer').fill('')
  await measures('7.5 ml')
  // Moving the slider overrides what was typed: 20 / 100 × 3 = 0.6 ml, and half the intensity
  // makes it 0.3.
  await slider('Fertilizer').fill('20')
  await expect.element(field('Fertilizer')).toHaveValue('20')
  await measures('0.6 ml')
  await page.getByRole('radio', { name: '50%' }).click()
  await measures('0.3 ml')
})

test('measures have the decimal sign of the shown language, whichever is typed', async () => {
  await render(<FertilizerCalculatorScreen />)
  // The language changes after rendering, so the page must also follow a switch while it is open.
  await loadTranslations('de')
  const dose = page.getByRole('textbox').first()
  for (const typed of ['2.5', '3,5']) {
    await dose.fill(typed)
    await expect.element(dose).toHaveValue(typed.replace('.', ','))
    await expect.element(page.getByText(`Abmessen${typed.replace('.', ',')} ml`)).toBeVisible()
  }
  await slider('Dünger').fill('0.3')
  await expect.element(dose).toHaveValue('0,3')
})

test('a mix is changed and sent to a friend', async () => {
  const shared = vi.fn()
  // Stands in for the browser's share dialog and records the text it is given.
  Object.defineProperty(navigator, 'share', { value: shared, configurable: true })
  await render(<SubstrateCalculatorScreen />)
  await expect.element(field('Length')).not.toBeInTheDocument()
  await page.getByRole('radio', { name: 'Rectangular' }).click()
  await field('Length').fill('30')
  await field('Width').fill('20')
  await page.getByRole('button', { name: 'Add component' }).click()
  await field('Component').last().fill('Bark')
  await page.getByRole('button', { name: 'Delete: Peat' }).click()
  await slider('Bark').fill('60')
  // Perlite's 30 and Bark's 60 remain after Peat is gone, and a sum of 90 is marked.
  await expect.element(page.getByText('90%')).toHaveClass('text-danger')
  await field('%: Bark').fill('700')
  await expect.element(slider('Bark')).toHaveValue('100')
  await page.getByRole('button', { name: 'Delete: Perlite' }).click()
  await expect.element(page.getByRole('button', { name: /^Delete/ })).not.toBeInTheDocument()
  await page.getByRole('button', { name: 'Share recipe' }).click()
  // 20 × 30 × 10 cm are 6 litres, all of it Bark, whose name is padded to 12 letters.
  expect(shared.mock.lastCall![0].text).toContain('Bark         | 100%  | (6.00 L)')
})
