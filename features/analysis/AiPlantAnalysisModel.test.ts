import { beforeEach, expect, test, vi } from 'vitest'
import { analysisNotFound, plantNotFound, tooManyRequests } from '../../model/refusals.ts'
import { currentUser } from '../../services/currentUser.ts'
import { plants } from '../../services/plants.ts'
import { loadTranslations } from '../../ui/texts/texts.ts'
import { allowanceLabel, allowanceNote, blockedText } from './Allowance.tsx'
import { AiPlantAnalysisModel, analysisOf } from './AiPlantAnalysisModel.ts'

const old = { text: 'Fine', generated_at_unix: 100, max_questions_per_day: 5, questions_asked_today: 0 }
const fresh = { ...old, text: 'Thirsty', generated_at_unix: 200 }

type Answer = [status: number, body?: object] | 'none'

/** What the backend answers to each call, the last answer again and again. */
let answers: Record<string, Answer[]> = {}
let sent: { call: string; key: string | null; body: unknown }[] = []
let used = 0

beforeEach(() => {
  sent = []
  used = 0
  plants.clear()
  plants.keep([{ plant_id: 7, name: 'Calathea', ai_analyses_limit: 3, ai_analyses_used: 0 }])
  currentUser.update({ is_shop: false, pri_user_id: 1, ai_analyses_limit: 20, ai_analyses_used: 0 })
  vi.stubGlobal('fetch', async (address: string, { method, headers, body }: RequestInit) => {
    const path = new URL(address).pathname
    if (path === '/plants/7')
      return Response.json({ plant_id: 7, name: 'Calathea', ai_analyses_limit: 3, ai_analyses_used: used })
    if (path === '/users/me')
      return Response.json({ pri_user_id: 1, ai_analyses_limit: 20, ai_analyses_used: used })
    if (!path.startsWith('/plants/7/ai-analysis')) return Response.json({})
    const call = `${method} ${path.slice('/plants/7/'.length)}`
    sent.push({
      call,
      key: new Headers(headers).get('Idempotency-Key'),
      body: body && JSON.parse(body as string),
    })
    const left = answers[call]!
    const answer = left.length > 1 ? left.shift()! : left[0]!
    if (answer === 'none') throw new TypeError('Failed to fetch')
    return Response.json(answer[1] ?? {}, { status: answer[0] })
  })
})

async function openAnalysis(stored: object | undefined, after: Record<string, Answer[]>) {
  answers = { 'GET ai-analysis': [stored ? [200, stored] : [404, { detail: analysisNotFound }]] }
  const model = new AiPlantAnalysisModel(7)
  await model.load()
  answers = { ...answers, ...after }
  return model
}

const post = 'POST ai-analysis'
const get = 'GET ai-analysis'

test.each([
  ['too many', { [post]: [[429, { detail: tooManyRequests }]] }, 'ai_analysis_plant_limit_today'],
  ['not available', { [post]: [[503]] }, 'ai_analysis_unavailable'],
  ['plant gone', { [post]: [[404, { detail: plantNotFound }]] }, 'ai_analysis_plant_gone'],
  ['no connection', { [post]: ['none'], [get]: ['none'] }, 'no_connection'],
  ['anything else', { [post]: [[500]] }, 'ai_analysis_generic_error'],
] as const)('a new analysis fails: %s', async (face, after, notice) => {
  for (const stored of [old, undefined]) {
    plants.clear()
    plants.keep([{ plant_id: 7, name: 'Calathea', ai_analyses_limit: 3, ai_analyses_used: 0 }])
    used = 0
    const model = await openAnalysis(stored, structuredClone(after) as unknown as Record<string, Answer[]>)
    if (face === 'too many') used = 3
    expect(await model.generate()).toBe(notice)
    expect(model.analysis?.text).toBe(stored?.text)
    expect(model.plant?.name).toBe('Calathea')
    expect(model.isPlantGone).toBe(face === 'plant gone')
    expect(model.generatingSince).toBeUndefined()
    if (face !== 'too many') expect(model.allowance.plant.used).toBe(0)
  }
})

test('an analysis whose answer was lost is there, or comes with the next try under the same key', async () => {
  const done = await openAnalysis(old, { [post]: ['none'], [get]: [[200, fresh]] })
  expect(await done.generate()).toBeUndefined()
  expect(done.analysis?.text).toBe('Thirsty')

  sent = []
  const late = await openAnalysis(old, { [post]: ['none', [200, fresh]] })
  expect(await late.generate()).toBe('ai_analysis_late')
  expect(late.analysis?.text).toBe('Fine')
  expect(await late.generate()).toBeUndefined()
  expect(await late.generate()).toBeUndefined()
  const [first, second, third] = sent.filter(({ call }) => call === post)
  expect(first!.key).toBe(second!.key)
  expect(third!.key).not.toBe(second!.key)
})

test('whoever comes back finds the analysis at work, and it is made only once', async () => {
  const model = await openAnalysis(undefined, { [post]: [[200, fresh]] })
  const made = [model.generate(), model.generate()]
  expect(analysisOf(7)).toBe(model)
  await Promise.all(made)
  expect(analysisOf(7)).not.toBe(model)
  expect(sent.filter(({ call }) => call === post)).toHaveLength(1)
})

const ask = 'POST ai-analysis/ask'
const answered = {
  questions_asked_today: 1,
  questions_history: [{ question: 'Why brown?', answer: 'Dry air' }],
}

test.each([
  ['answered', { [ask]: [[200, { ...answered, max_questions_per_day: 5 }]] }, undefined, ''],
  [
    'answered, but the answer was lost',
    { [ask]: ['none'], [get]: [[200, { ...old, ...answered }]] },
    undefined,
    '',
  ],
  ['lost', { [ask]: ['none'] }, 'ai_analysis_generic_error', 'Why  brown? '],
  ['without a connection', { [ask]: ['none'], [get]: ['none'] }, 'no_connection', 'Why  brown? '],
  ['too many', { [ask]: [[429]] }, 'ai_analysis_questions_limit', 'Why  brown? '],
  [
    'overtaken by a newer analysis',
    { [ask]: [[409]], [get]: [[200, fresh]] },
    'ai_analysis_replaced',
    'Why  brown? ',
  ],
  ['not available', { [ask]: [[503]] }, 'ai_analysis_unavailable', 'Why  brown? '],
] as const)('a question is %s', async (_, after, notice, rest) => {
  const model = await openAnalysis(old, structuredClone(after) as unknown as Record<string, Answer[]>)
  model.write('Why  brown? ')
  expect(await model.ask()).toBe(notice)
  expect([model.question, new AiPlantAnalysisModel(7).question]).toEqual([rest, rest])
  expect(model.analysis?.questions_history).toHaveLength(rest ? 0 : 1)
  expect(sent.find(({ call }) => call === ask)!.body).toEqual({ question: 'Why brown?' })
})

const quota = (used: number, limit: number) => ({ used, limit })

test.each([
  ['as on the first day', quota(0, 3), quota(0, 20), 1, ' · 3 a day', '3 analyses left'],
  ['with fewer on the account', quota(0, 3), quota(19, 20), 1, ' · 3 a day', '1 analysis left'],
  ['for more days', quota(1, 3), quota(1, 20), 7, ' · 3 in 7 days', '2 analyses left'],
  ['for any plant', quota(50, 9999), quota(8, 20), 1, ' · 12 analyses left', undefined],
  ['without end', quota(50, 9999), quota(50, 9999), 1, ' · Unlimited', undefined],
  ['used up for the plant', quota(4, 3), quota(4, 20), 1, ' · 3 a day', 'ai_analysis_plant_limit_today'],
  ['used up', quota(0, 3), quota(20, 20), 1, ' · 3 a day', 'ai_analysis_account_limit_today'],
  ['not for this account', quota(0, 3), quota(0, 0), 1, '', 'ai_analysis_disabled'],
])('what is left is told: %s', async (_, plant, account, days, label, note) => {
  vi.stubGlobal('document', { documentElement: {} })
  await loadTranslations('en')
  const allowance = { plant, account, days }
  expect(allowanceLabel('ai_analysis_generate', allowance)).toBe(`Analyze plant${label}`)
  const blocked = blockedText(allowance)
  expect(blocked ?? allowanceNote(allowance)).toBe(note)
})

test('what one tap does is done once, also when its answer is lost', async () => {
  const apply = 'POST ai-analysis/apply-action'
  const model = await openAnalysis(old, { [apply]: ['none', [200, { plant_id: 7, name: 'Calathea' }]] })
  const action = { action_type: 'log_watering', title: 'Mark as watered', params: {} }
  expect(await model.apply(action)).toBe('no_connection')
  expect(model.isDone('log_watering')).toBe(false)
  expect(await model.apply(action)).toBe('ai_analysis_action_applied')
  expect(model.isDone('log_watering')).toBe(true)
  const keys = sent.filter(({ call }) => call === apply).map(({ key }) => key)
  expect(keys).toHaveLength(2)
  expect(keys[0]).toBe(keys[1])
  // A newer analysis may propose the same again.
  model.analysis = { ...model.analysis!, generated_at_unix: 200 }
  expect(model.isDone('log_watering')).toBe(false)
})
