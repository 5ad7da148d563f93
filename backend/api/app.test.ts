import { mkdtempSync, rmSync, writeFileSync } from 'node:fs'
import { tmpdir } from 'node:os'
import { join } from 'node:path'
import { afterAll, expect, test } from 'vitest'
import { appMessage, appSettings } from '../../model/appSettings.ts'
import { openAppSettings } from '../appSettings.ts'
import { all } from '../database.ts'
import { startForTests } from '../testing.ts'

const { signIn, guest } = await startForTests()
const folder = mkdtempSync(join(tmpdir(), 'frondaria-'))
afterAll(() => rmSync(folder, { recursive: true }))

/** As if the backend had been started with this settings.json. */
function operate(content: object) {
  writeFileSync(join(folder, 'settings.json'), JSON.stringify(content))
  openAppSettings(folder)
}

test('feedback reaches the operator, five times an hour from one address', async () => {
  const send = (body: object) => guest('POST app/guest_feedback', body)
  expect((await send({ text: '  too short ' })).status).toBe(422)
  expect((await send({ text: 'It does not start', contact: 'me@example.org' })).status).toBe(200)
  for (const status of [200, 200, 200, 200, 429]) {
    expect((await send({ text: 'It still does not start' })).status).toBe(status)
  }
  // A proxy on this machine names its guests last.
  for (const [behind, status] of [
    ['203.0.113.9', 200],
    ['203.0.113.9, 127.0.0.1', 429],
  ] as const) {
    const answer = await guest(
      'POST app/guest_feedback',
      { text: 'From behind a proxy' },
      { 'X-Forwarded-For': behind },
    )
    expect(answer.status).toBe(status)
  }
  const mira = signIn('Mira')
  expect((await guest('POST app/send_msg', { text: 'Hello' })).status).toBe(401)
  expect((await mira('POST app/send_msg', { text: 'Hello' })).status).toBe(200)
  const messages = all('SELECT user_id, text, contact FROM messages')
  expect(messages).toHaveLength(7)
  expect(messages[0]).toEqual({ user_id: null, text: 'It does not start', contact: 'me@example.org' })
  expect(messages[6]).toEqual({ user_id: mira.id, text: 'Hello', contact: null })
})

test('a message whose answer got lost arrives once', async () => {
  const mira = signIn('Mira')
  const count = () => all('SELECT id FROM messages').length
  const before = count()
  for (let time = 0; time < 3; time++) {
    const headers = { 'Idempotency-Key': 'lost', 'X-Forwarded-For': '203.0.113.10' }
    expect(await mira('POST app/send_msg', { text: 'Hello again' }, headers)).toMatchObject({ status: 200 })
    const feedback = { text: 'It does not start again' }
    expect(await guest('POST app/guest_feedback', feedback, headers)).toMatchObject({ status: 200 })
  }
  expect(count()).toBe(before + 2)
})

test('every app learns what the operator has written', async () => {
  const announced = async () => {
    const { notification, plug_version, update_banner, limits } = appSettings(
      (await guest('GET app/settings')).body,
    )
    const statuses = []
    for (const path of ['notification?lang=ru', 'plug_version?lang=en', 'update_banner']) {
      statuses.push((await guest(`GET app/${path}`)).status)
    }
    return [notification, plug_version, update_banner ?? false, limits?.max_cnt_wishes, ...statuses]
  }
  operate({})
  expect(await announced()).toEqual([false, false, false, 500, 404, 404, 404])

  const [en, ru] = [{ header: 'New' }, { header: 'Новое' }]
  operate({
    notification: { en, ru },
    plug_version: { en },
    update_banner: true,
    limits: { max_cnt_wishes: 7 },
  })
  expect(await announced()).toEqual([true, true, true, 7, 200, 200, 200])
  const header = async (path: string) => appMessage((await guest(`GET app/${path}`)).body).header
  expect(await header('notification?lang=ru')).toBe('Новое')
  expect(await header('notification?lang=de')).toBe('New')
  expect(await header('plug_version?lang=ru')).toBe('New')
})

test('the operator can turn feedback off', async () => {
  operate({ guest_feedback: false })
  expect((await guest('POST app/guest_feedback', { text: 'Is anybody there?' })).status).toBe(404)
})

test('a mistake in the file is told at the start', () => {
  expect(() => operate({ limits: { max_cnt_wishes: 1.5 } })).toThrow(/settings\.json can't be used/)
})
