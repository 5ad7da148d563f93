import { expect, test } from 'vitest'
import { nowUnixSeconds } from '../../model/dates.ts'
import { aiAnalysis, aiAskResult } from '../../model/analysis.ts'
import { plant } from '../../model/plant.ts'
import { run } from '../database.ts'
import { photoOf, startForTests, type Caller } from '../testing.ts'

const { signIn } = await startForTests()
const mira = signIn('Mira')
const jonas = signIn('Jonas')
const day = 86_400
const weekly = { frequency: 1, howOften: 4, type: 'each' }

const addPlant = async (caller: Caller, facts: object = {}): Promise<number> => {
  const { body } = await caller('POST plants', { name: 'Monstera' })
  await caller(`PATCH plants/${body.plant_id}`, facts)
  return body.plant_id
}

const analyse = async (id: number, language = 'en') =>
  aiAnalysis((await mira(`POST plants/${id}/ai-analysis`, { language })).body)

test('each fault costs points and comes with what to do, until one tap has mended it', async () => {
  const late = nowUnixSeconds() - 27 * day
  const id = await addPlant(mira, { spraying: { ...weekly, recent: late } })
  const before = await analyse(id)
  expect(before).toMatchObject({
    health_score: 100 - 30 - 15 - 10,
    status: 'attention',
    is_cached: false,
    checklist: ['Mist the leaves', 'Set up a watering schedule', 'Take a new photo'],
  })
  expect(before.text).toContain('Misting has been due since')
  expect(before.quick_actions.map(({ action_type }) => action_type)).toEqual([
    'log_spraying',
    'schedule_watering',
  ])

  for (const { action_type, params } of before.quick_actions) {
    const answer = await mira(`POST plants/${id}/ai-analysis/apply-action`, { action_type, params })
    expect(plant(answer.body).plant_id).toBe(id)
  }
  await mira(`POST plants/${id}/photos`, await photoOf(8, 8))
  const after = await analyse(id)
  expect(after).toMatchObject({ health_score: 100, status: 'healthy', checklist: [], quick_actions: [] })
  expect((await mira(`GET plants/${id}/ai-analysis`)).body).toEqual({
    ...after,
    is_cached: true,
  })
})

test('a question gets the dates of the care that it names', async () => {
  const noon = Date.UTC(2023, 10, 14, 12) / 1000
  const id = await addPlant(mira, { watering: { ...weekly, recent: noon } })
  const ask = (question: string) => mira(`POST plants/${id}/ai-analysis/ask`, { question })
  expect((await ask('When was it watered?')).status).toBe(400)

  await analyse(id)
  await ask('When do I water it?')
  const { questions_history, questions_asked_today } = aiAskResult((await ask('How is it?')).body)
  expect(questions_asked_today).toBe(2)
  expect(questions_history).toEqual([
    {
      question: 'When do I water it?',
      answer: 'Watering. Last time: November 14, 2023. Next time: November 21, 2023.',
    },
    { question: 'How is it?', answer: expect.stringContaining('Watering has been due since') },
  ])

  for (let asked = 2; asked < 5; asked++) expect((await ask('And now?')).status).toBe(200)
  expect((await ask('And now?')).status).toBe(429)
})

test('a plant has three analyses a day, an account twenty', async () => {
  const collector = signIn('Collector')
  const path = (id: number) => `POST plants/${id}/ai-analysis`
  const id = await addPlant(collector)
  for (const status of [200, 200, 200, 429]) {
    expect((await collector(path(id), { language: 'en' })).status).toBe(status)
  }
  expect((await collector('GET users/me')).body.ai_analyses_used).toBe(3)

  run(
    `INSERT INTO analyses (plant_id, user_id, language, text, health_score, status, status_text, created_at)
     SELECT ?, ?, 'en', '', 1, '', '', ? FROM json_each(?)`,
    id,
    collector.id,
    nowUnixSeconds(),
    JSON.stringify(Array(17).fill(0)),
  )
  const other = await addPlant(collector)
  expect((await collector(path(other), { language: 'en' })).status).toBe(429)
  run('UPDATE analyses SET created_at = created_at - ?', day)
  expect((await collector(path(other), { language: 'en' })).status).toBe(200)
})

test('strangers learn nothing, and nonsense changes nothing', async () => {
  const id = await addPlant(mira)
  const path = `plants/${id}/ai-analysis`
  expect(await mira(`GET ${path}`)).toMatchObject({ status: 404, body: { detail: 'No analysis yet' } })
  const calls: [call: string, body?: object][] = [
    [`GET ${path}`],
    [`POST ${path}`, { language: 'en' }],
    [`POST ${path}/ask`, { question: 'Why?' }],
    [`POST ${path}/apply-action`, { action_type: 'log_watering' }],
  ]
  for (const [call, body] of calls) {
    expect(await jonas(call, body), call).toMatchObject({ status: 404, body: { detail: 'No such plant' } })
  }
  for (const body of [
    { action_type: 'log_note' },
    { action_type: 'schedule_watering', params: {} },
    { action_type: 'schedule_watering', params: { frequency: 0 } },
  ]) {
    expect((await mira(`POST ${path}/apply-action`, body)).status, JSON.stringify(body)).toBe(422)
  }
})

test('every language can be asked for', async () => {
  const id = await addPlant(mira)
  expect((await analyse(id, 'de-AT')).language).toBe('de')
  expect((await analyse(id, 'q!')).text).toContain('watering schedule')
})
