import { within } from './numbers.ts'
import {
  isObject,
  orElse,
  parseBool,
  parseIntOrNull,
  parseIntOrZero,
  record,
  type Reader,
  type RecordOf,
} from './record.ts'

// An analysis is worth showing when parts of it can't be read, so everything is taken as far as it can be.

const looseText: Reader<string | undefined> = value =>
  typeof value === 'string' || typeof value === 'number' || typeof value === 'boolean'
    ? String(value)
    : undefined

const trimmedText: Reader<string | undefined> = value => looseText(value)?.trim() || undefined

/** What can be read of a list's entries. */
const looseList = <T>(entry: Reader<T | undefined>) =>
  orElse<T[]>(
    value => (Array.isArray(value) ? value.map(entry).filter(read => read !== undefined) : undefined),
    [],
  )

const quickActionFields = record({
  action_type: orElse(looseText, ''),
  title: orElse(looseText, ''),
  /** Goes back to the backend as it came. */
  params: orElse<Record<string, unknown>>(value => (isObject(value) ? value : undefined), {}),
})
/** Something that one tap does for the plant. */
export interface AiQuickAction extends RecordOf<typeof quickActionFields> {}

const aiQuickAction: Reader<AiQuickAction | undefined> = value => {
  if (!isObject(value)) return undefined
  const action = quickActionFields(value)
  return action.action_type && action.title.trim() ? action : undefined
}

const aiQuestionAnswer = record({ question: orElse(looseText, ''), answer: orElse(looseText, '') })
export interface AiQuestionAnswer extends RecordOf<typeof aiQuestionAnswer> {}

const questions = {
  questions_asked_today: parseIntOrZero,
  /** With 0 there is nothing to ask. */
  max_questions_per_day: parseIntOrZero,
  /** The newest is the last. */
  questions_history: looseList(value => (isObject(value) ? aiQuestionAnswer(value) : undefined)),
}

export const aiAskResult = record(questions)
export interface AiAskResult extends RecordOf<typeof aiAskResult> {}

export const aiAnalysisStatuses = ['healthy', 'attention', 'danger'] as const
export type AiAnalysisStatus = (typeof aiAnalysisStatuses)[number]

export const aiAnalysis = record({
  text: orElse(looseText, ''),
  generated_at_unix: parseIntOrZero,
  language: orElse(looseText, 'en'),
  is_cached: orElse(parseBool, false),
  /** 0 to 100. */
  health_score: orElse(value => {
    const score = parseIntOrNull(value)
    return score === undefined ? undefined : within(score, 0, 100)
  }, 85),
  status: orElse<AiAnalysisStatus>(value => {
    const word = trimmedText(value)
    if (word === undefined) return undefined
    return aiAnalysisStatuses.find(status => status === word) ?? 'attention'
  }, 'healthy'),
  status_text: orElse(looseText, '—'),
  growth_dynamics: trimmedText,
  checklist: looseList(trimmedText),
  quick_actions: looseList(aiQuickAction),
  ...questions,
})
export interface AiAnalysis extends RecordOf<typeof aiAnalysis> {}
