import { expect, test } from 'vitest'
import { all } from '../database.ts'
import { startForTests } from '../testing.ts'

const { signIn } = await startForTests()
const mira = signIn('Mira')
const jonas = signIn('Jonas')

test('a complaint is kept for the operator, unless it makes no sense or its target is gone', async () => {
  const report = { target_type: 'user', target_id: String(jonas.id), source: 'profile_screen' }
  const cases: [changes: object, status: number][] = [
    [{}, 200],
    [{ reason: 'spam', text: 'Sells cats' }, 200],
    [{ target_id: '999' }, 404],
    [{ target_type: 'plant' }, 404],
    [{ target_type: 'sessions' }, 422],
    [{ target_id: '1 OR 1' }, 422],
    [{ reason: 'boredom' }, 422],
  ]
  for (const [changes, status] of cases) {
    const answer = await mira('POST reports', { ...report, ...changes })
    expect(answer.status, JSON.stringify(changes)).toBe(status)
  }
  expect(all('SELECT user_id, target_type, target_id, reason, text FROM reports')).toEqual([
    { user_id: mira.id, target_type: 'user', target_id: jonas.id, reason: null, text: null },
    { user_id: mira.id, target_type: 'user', target_id: jonas.id, reason: 'spam', text: 'Sells cats' },
  ])
})
