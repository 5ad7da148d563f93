import { expect, test, vi } from 'vitest'
import type { PlantAction } from '../../model/care.ts'
import { units } from '../../model/schedules.ts'
import { loadTranslations } from '../../ui/texts/texts.ts'
import { careHistoryEntryText, scheduleText } from './careTexts.ts'

const { day, week, month, year } = units

test.each([
  ['each', 1, day, 'Every day', 'Каждый день'],
  ['each', 3, week, 'Every 3 weeks', 'Раз в 3 недели'],
  ['each', 12, month, 'Every 12 months', 'Раз в 12 месяцев'],
  ['each', 45, day, 'Every 45 days', 'Раз в 45 дней'],
  ['repeat_count', 1, year, 'Once a year', '1 раз в год'],
  ['repeat_count', 3, month, '3 times a month', '3 раза в месяц'],
  ['repeat_count', 12, day, '12 times a day', '12 раз в день'],
  ['repeat_count', 21, week, '21 times a week', '21 раз в неделю'],
  ['each', undefined, day, '', ''],
  ['each', 2, undefined, '', ''],
  [undefined, 2, day, '', ''],
])('a schedule of %s, %s, %s in words', async (type, frequency, howOften, english, russian) => {
  vi.stubGlobal('document', { documentElement: {} })
  const schedule = { type, frequency, howOften }
  await loadTranslations('en')
  expect(scheduleText(schedule)).toBe(english)
  await loadTranslations('ru')
  expect(scheduleText(schedule)).toBe(russian)
})

test('each note of a day stands at its own line, and an empty one uses up its place', async () => {
  vi.stubGlobal('document', { documentElement: {} })
  await loadTranslations('en')
  const actions = ['note', 'watering', 'note', 'note', 'pruning' as PlantAction] satisfies PlantAction[]
  expect(careHistoryEntryText({ date: '', actions, comment: ['New leaf', '', 'Dry'] })).toBe(
    '• Notes: New leaf\n• Watering\n• Notes\n• Notes: Dry\n• pruning',
  )
})
