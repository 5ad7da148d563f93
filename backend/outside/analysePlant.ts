import type { AiAnalysisStatus, AiQuickAction } from '../../model/analysis.ts'
import { startOfDay } from '../../model/calendar.ts'
import { servicesTypes } from '../../model/plant.ts'
import { units } from '../../model/schedules.ts'
import { textIn, type TextKey } from '../texts.ts'
import { dayIn, recentSince, type Condition } from './condition.ts'

interface Finding {
  /** Points that the plant loses. */
  loss: number
  sentence: string
  task: string
  /** What one tap mends. */
  action?: AiQuickAction
}

/** Judges a plant by its care and its photos, for machines without a service that looks at it. */
export function analysePlant(condition: Condition) {
  const findings = [...findOverdueCare(condition), ...findGaps(condition)]
  const health_score = Math.max(
    0,
    findings.reduce((score, { loss }) => score - loss, 100),
  )
  const status: AiAnalysisStatus =
    health_score >= 75 ? 'healthy' : health_score >= 45 ? 'attention' : 'danger'
  const text = (key: TextKey) => textIn(condition.language, key)
  const sentences = findings.map(({ sentence }) => sentence)
  return {
    text: `${text(`ai_analysis_score_${status}_desc`)}\n\n${sentences.join(' ') || text('analysis_all_well')}`,
    health_score,
    status,
    status_text: text(`ai_analysis_score_${status}_title`),
    growth_dynamics: describeGrowth(condition),
    checklist: findings.map(({ task }) => task),
    quick_actions: findings.flatMap(({ action }) => action ?? []),
  }
}

/** Three points for each day, but no more than thirty for one kind of care. */
function findOverdueCare(condition: Condition): Finding[] {
  const { plant, language, now, timezone } = condition
  const today = startOfDay(now, timezone)
  return servicesTypes.flatMap(kind => {
    const due = plant[kind]?.next_action_unix
    if (due === undefined || due >= today) return []
    const days = Math.ceil((today - due) / 86_400)
    const care = textIn(language, `title_${kind}`)
    return {
      loss: Math.min(30, 3 * days),
      sentence: textIn(language, 'analysis_overdue', { care, date: dayIn(condition, due) }),
      task: textIn(language, `analysis_todo_${kind}`),
      action: { action_type: `log_${kind}`, title: textIn(language, `analysis_log_${kind}`), params: {} },
    }
  })
}

function findGaps(condition: Condition): Finding[] {
  const { plant, language } = condition
  const text = (key: TextKey) => textIn(language, key)
  const findings: Finding[] = []
  if (!plant.watering) {
    findings.push({
      loss: 15,
      sentence: text('analysis_no_schedule'),
      task: text('analysis_todo_schedule'),
      action: {
        action_type: 'schedule_watering',
        title: text('analysis_schedule_watering'),
        params: { frequency: 1, howOften: units.week, type: 'each' },
      },
    })
  }
  if (!plant.photos?.length) {
    findings.push({ loss: 10, sentence: text('analysis_no_photo'), task: text('analysis_todo_photo') })
  } else if (countNewPhotos(condition) === 0) {
    findings.push({ loss: 5, sentence: text('analysis_old_photo'), task: text('analysis_todo_photo') })
  }
  return findings
}

function describeGrowth(condition: Condition) {
  const { date_boarding, date_purchase, date_added_unix } = condition.plant
  return textIn(condition.language, 'analysis_growth', {
    date: dayIn(condition, date_boarding ?? date_purchase ?? date_added_unix!),
    photos: countNewPhotos(condition),
    care: condition.recentCare,
  })
}

const countNewPhotos = (condition: Condition) =>
  (condition.plant.photos ?? []).filter(
    ({ custom_date_unix, created_at_unix }) =>
      (custom_date_unix ?? created_at_unix!) > recentSince(condition.now),
  ).length
