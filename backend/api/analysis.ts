import { setTimeout } from 'node:timers/promises'
import type { AiAnalysis, AiAskResult } from '../../model/analysis.ts'
import { startOfDay } from '../../model/calendar.ts'
import { servicesTypes, type ServicesType } from '../../model/plant.ts'
import { isObject } from '../../model/record.ts'
import { analysisNotFound, tooManyRequests } from '../../model/refusals.ts'
import { Refusal } from '../answers.ts'
import { reads, routes, writes } from '../calls.ts'
import { recordCare } from '../care.ts'
import { all, insert, one, value } from '../database.ts'
import { check, complete, name, oneOf, words } from '../input.ts'
import { analysePlant } from '../outside/analysePlant.ts'
import { answerQuestion } from '../outside/answerQuestion.ts'
import { recentSince, type Condition } from '../outside/condition.ts'
import { analysesPerDay, type User } from '../people.ts'
import { findOwnPlant, plantAnalysesPerDay, plantRecord } from '../plants.ts'
import { settings } from '../settings.ts'
import { languageOf } from '../texts.ts'
import { changePlant } from './plants.ts'

routes.get(
  '/plants/:id/ai-analysis',
  reads(({ user, params, now }): AiAnalysis => {
    const analysis = findAnalysis(findOwnPlant(user, params.id).id)
    if (!analysis) throw new Refusal(404, analysisNotFound)
    return { ...analysis, is_cached: true, ...questionsOf(user, params.id, now) }
  }),
)

const newAnalysis = writes<'/plants/:id/ai-analysis'>(({ user, params, body, now }): AiAnalysis => {
  analyse(user, params.id, body, now)
  return { ...findAnalysis(params.id)!, is_cached: false, ...questionsOf(user, params.id, now) }
})

// Whoever looks at a plant takes a moment. What can't be done is told at once.
routes.post('/plants/:id/ai-analysis', async (context, next) => {
  const answer = await newAnalysis(context, next)
  if (answer) await setTimeout(settings.analysisSeconds * 1000)
  return answer
})

routes.post(
  '/plants/:id/ai-analysis/ask',
  writes(({ user, params, body, now }) => {
    ask(user, params.id, body, now)
    return questionsOf(user, params.id, now)
  }),
)

routes.post(
  '/plants/:id/ai-analysis/apply-action',
  writes(({ user, params, body, now }) => {
    applyAction(user, params.id, body, now)
    return plantRecord(params.id, user, now)
  }),
)

const questionsPerDay = 5

/** Makes a new analysis of an own plant, as often as that is allowed. All are kept, the newest counts. */
export function analyse(user: User, plantId: number, input: object, now: number): void {
  findOwnPlant(user, plantId)
  const language = languageOf(complete(input, { language: name(2, 20) }).language)
  const today = startOfDay(now, user.preferences.app.timezone)
  const count = (of: 'plant_id' | 'user_id', id: number) =>
    value<number>(`SELECT count(*) FROM analyses WHERE ${of} = ? AND created_at >= ?`, id, today)
  if (count('plant_id', plantId) >= plantAnalysesPerDay || count('user_id', user.id) >= analysesPerDay) {
    throw new Refusal(429, tooManyRequests)
  }
  const { checklist, quick_actions, ...analysis } = analysePlant(conditionOf(user, plantId, language, now))
  insert('analyses', {
    ...analysis,
    checklist: JSON.stringify(checklist),
    quick_actions: JSON.stringify(quick_actions),
    language,
    plant_id: plantId,
    user_id: user.id,
    created_at: now,
  })
}

/** Answers a question in the language of the newest analysis. */
export function ask(user: User, plantId: number, input: object, now: number): void {
  findOwnPlant(user, plantId)
  const { question } = complete(input, { question: words(2, 500) })
  const analysis = findAnalysis(plantId)
  if (!analysis) throw new Refusal(400, analysisNotFound)
  if (questionsOf(user, plantId, now).questions_asked_today >= questionsPerDay) {
    throw new Refusal(429, tooManyRequests)
  }
  const answer = answerQuestion(question, conditionOf(user, plantId, analysis.language, now))
  insert('questions', { question, answer, plant_id: plantId, user_id: user.id, created_at: now })
}

/** Does what an analysis has proposed: "log_watering" notes the care, "schedule_watering" plans it. */
function applyAction(user: User, plantId: number, input: object, now: number) {
  const { id } = findOwnPlant(user, plantId)
  const actions = servicesTypes.flatMap(kind => [`log_${kind}`, `schedule_${kind}`] as const)
  const { action_type, params } = complete(input, {
    action_type: oneOf(...actions),
    params: (value: unknown) => check(value ?? {}, value == null || isObject(value), 'an object'),
  })
  const [does, kind] = action_type.split('_') as ['log' | 'schedule', ServicesType]
  if (does === 'log') return void recordCare(id, kind, now)
  // An empty one would end the schedule.
  changePlant(user, id, { [kind]: check(params, Object.keys(params).length > 0, 'a schedule') }, now)
}

const findAnalysis = (plantId: number) => {
  const row = one<AnalysisRow>(
    `SELECT text, created_at AS generated_at_unix, language, health_score, status, status_text, growth_dynamics,
       checklist, quick_actions
     FROM analyses WHERE plant_id = ? ORDER BY created_at DESC, id DESC LIMIT 1`,
    plantId,
  )
  return row && { ...row, checklist: JSON.parse(row.checklist), quick_actions: JSON.parse(row.quick_actions) }
}

type AnalysisRow = Omit<AiAnalysis, 'is_cached' | keyof AiAskResult | 'checklist' | 'quick_actions'> & {
  /** JSON lists. */
  checklist: string
  quick_actions: string
}

function questionsOf(user: User, plantId: number, now: number): AiAskResult {
  const today = startOfDay(now, user.preferences.app.timezone)
  return {
    questions_asked_today: value(
      'SELECT count(*) FROM questions WHERE plant_id = ? AND created_at >= ?',
      plantId,
      today,
    ),
    max_questions_per_day: questionsPerDay,
    questions_history: all<AiAskResult['questions_history'][number]>(
      'SELECT question, answer FROM questions WHERE plant_id = ? ORDER BY created_at DESC, id DESC LIMIT 50',
      plantId,
    ).toReversed(),
  }
}

function conditionOf(user: User, plantId: number, language: string, now: number): Condition {
  const care = all<{ kind: ServicesType; last: number; recent: number }>(
    `SELECT action AS kind, max(done_at) AS last, sum(done_at >= ?) AS recent FROM care_log
     WHERE plant_id = ? AND action IN (SELECT value FROM json_each(?)) GROUP BY action`,
    recentSince(now),
    plantId,
    JSON.stringify(servicesTypes),
  )
  return {
    plant: plantRecord(plantId, user, now),
    lastCare: Object.fromEntries(care.map(({ kind, last }) => [kind, last])),
    recentCare: care.reduce((sum, { recent }) => sum + recent, 0),
    now,
    timezone: user.preferences.app.timezone,
    language,
  }
}
