import type { CareHistoryEntry, PlantAction } from '../../model/care.ts'
import type { CareSchedule } from '../../model/plant.ts'
import { units } from '../../model/schedules.ts'
import { type Countable, labelled, plural, type TextKey, textOf } from '../../ui/texts/texts.ts'
import { careKinds } from './careKinds.ts'

interface RepeatUnit {
  /** What a schedule holds as `howOften`. */
  code: number
  name: TextKey
  every: TextKey
  everyFew: Countable
  times: Countable
}

export const repeatUnits: RepeatUnit[] = [
  { code: units.day, name: 'day', every: 'every_day', everyFew: 'every_days', times: 'times_a_day' },
  { code: units.week, name: 'week', every: 'every_week', everyFew: 'every_weeks', times: 'times_a_week' },
  {
    code: units.month,
    name: 'month',
    every: 'every_month',
    everyFew: 'every_months',
    times: 'times_a_month',
  },
  { code: units.year, name: 'year', every: 'every_year', everyFew: 'every_years', times: 'times_a_year' },
]

/** "Every 3 days", "2 times a week". Nothing for an incomplete schedule. */
export function scheduleText({ type, frequency, howOften }: CareSchedule): string {
  const unit = repeatUnits.find(({ code }) => code === howOften)
  if (!unit || !frequency) return ''
  if (type === 'repeat_count') return plural(frequency, unit.times, { withCount: true })
  if (type !== 'each') return ''
  return frequency === 1 ? textOf(unit.every) : plural(frequency, unit.everyFew, { withCount: true })
}

/** A line for each thing that was done that day, notes with their text. */
export function careHistoryEntryText({ actions, comment = [] }: CareHistoryEntry): string {
  const notes = comment.values()
  return actions
    .map(action => {
      const note = action === 'note' && notes.next().value
      return `• ${note ? labelled(actionTitle(action), note) : actionTitle(action)}`
    })
    .join('\n')
}

function actionTitle(action: PlantAction): string {
  if (action === 'note') return textOf('notes_title')
  if (action === 'is_variegated') return textOf('variegated')
  // The backend may learn of others.
  return action in careKinds ? textOf(careKinds[action].title) : action
}
