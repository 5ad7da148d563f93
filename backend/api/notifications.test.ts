import { beforeEach, expect, onTestFinished, test } from 'vitest'
import { notificationEvent, pushMessage } from '../../model/notification.ts'
import { insert, run, transaction } from '../database.ts'
import { notify } from '../notifications.ts'
import { remind } from '../reminders.ts'
import { startForTests } from '../testing.ts'

const { address, signIn } = await startForTests()
const mira = signIn('Mira')
const jonas = signIn('Jonas')
const aiko = signIn('Aiko')
run('UPDATE users SET is_public = 1')
const plant = insert('plants', { user_id: mira.id, name: 'Fern', created_at: 1 })
const post = insert('posts', {
  user_id: mira.id,
  text_content: 'Look',
  post_type: 'sos',
  created_at: 1,
  updated_at: 1,
})
const noon = Date.parse('2026-05-10T12:00:00Z') / 1000

beforeEach(() => {
  run('DELETE FROM notifications')
  run('DELETE FROM devices')
})

const eventsOf = async (user: typeof mira) => {
  const { body } = await user('GET notifications')
  return body.items.map(notificationEvent)
}

/** Registers a device and gives what is pushed to it. */
async function device(user: typeof mira, push_token: string, language = 'en') {
  await user('POST devices/register', { push_token, language, platform: 'android' })
  const stop = new AbortController()
  onTestFinished(() => stop.abort())
  const { body } = await fetch(`${address}/api/push/${push_token}`, { signal: stop.signal })
  const reader = body!.pipeThrough(new TextDecoderStream()).getReader()
  const arrived: string[] = []
  return async () => {
    if (arrived.length === 0) arrived.push(...(await reader.read()).value!.trim().split('\n\n'))
    return pushMessage(JSON.parse(arrived.shift()!.replace('data: ', '')))
  }
}

test('a comment tells whom it answers, and the owner', async () => {
  const write = async (user: typeof mira, text_content: string, parent_id?: number) =>
    (await user(`POST plants/${plant}/comments`, { text_content, parent_id })).body.comment_id
  const first = await write(jonas, 'Lovely')
  const answer = await write(mira, 'Thanks', first)
  await write(aiko, 'Is it thirsty?', answer)
  await write(aiko, 'Look at the leaves', first)

  const shared = { plant_id: plant, plant_name: 'Fern', plant_owner_id: mira.id }
  expect(await eventsOf(mira)).toMatchObject([
    {
      event_type: 'comment',
      comment_text: 'Look at the leaves',
      actor: { username: 'Aiko' },
      is_my_plant: true,
    },
    { event_type: 'reply', comment_text: 'Is it thirsty?', ...shared },
    { event_type: 'comment', comment_text: 'Lovely', actor: { username: 'Jonas' } },
  ])
  expect(await eventsOf(jonas)).toMatchObject([
    { event_type: 'reply', comment_text: 'Look at the leaves', ...shared, is_my_plant: false },
    { event_type: 'reply', comment_text: 'Thanks' },
  ])

  await jonas(`DELETE comments/${first}`)
  expect(await eventsOf(mira)).toEqual([])
})

test('a like tells once, never its own author, and goes when it is taken back', async () => {
  await mira(`POST posts/${post}/like`)
  for (let time = 0; time < 2; time++) await jonas(`POST posts/${post}/like`)
  expect(await eventsOf(mira)).toMatchObject([{ event_type: 'post_like', post_id: post }])
  await jonas(`DELETE posts/${post}/like`)
  expect(await eventsOf(mira)).toEqual([])
})

test('a blocked actor is gone, and what is hidden tells neither name nor comment', async () => {
  const { comment_id } = (await jonas(`POST plants/${plant}/comments`, { text_content: 'Lovely' })).body
  const { body } = await jonas(`POST posts/${post}/comments`, { text_content: 'Lovely' })
  await mira('PATCH users/me', { is_public: false })
  await mira(`POST plants/${plant}/comments`, { text_content: 'To myself', parent_id: comment_id })
  await mira(`POST posts/${post}/comments`, { text_content: 'To myself', parent_id: body.comment_id })
  const events = await eventsOf(jonas)
  expect(events).toMatchObject([{ event_type: 'post_reply' }, { event_type: 'reply', plant_id: plant }])
  for (const event of events) {
    expect(event).not.toHaveProperty('plant_name')
    expect(event).not.toHaveProperty('comment_text')
  }
  run("UPDATE users SET ban = 'blocked' WHERE id = ?", mira.id)
  expect(await eventsOf(jonas)).toEqual([])
  run('UPDATE users SET ban = NULL, is_public = 1')
})

test.for([
  ['like', { plant }, 'Likes', 'Jonas liked your plant Fern', 'plant_detail'],
  ['wish', { plant }, 'Wishes for your plants', 'Jonas wants your plant Fern', 'plant_detail'],
  ['post_like', { post }, 'Likes', 'Jonas liked your post', 'post_detail'],
  ['follow', {}, 'New followers', 'Jonas started following you', 'notifications'],
] as const)('a push tells of a %s', async ([event, cause, title, body, target_screen]) => {
  const pushed = await device(mira, 'phone')
  notify({ to: mira.id, from: jonas.id, event, ...cause }, noon)
  const ids = Object.entries(cause).map(([name, id]) => [`${name}_id`, String(id)])
  expect(await pushed()).toMatchObject({
    title,
    body,
    data: { target_screen, action_type: event, ...Object.fromEntries(ids) },
  })
})

test('a like that comes and goes makes the phone ring a few times only', async () => {
  const pushed = await device(mira, 'phone')
  for (let time = 0; time < 9; time++) {
    await aiko(`POST posts/${post}/like`)
    await aiko(`DELETE posts/${post}/like`)
  }
  await aiko(`POST users/${mira.id}/follow`)
  const kinds = []
  while (kinds.at(-1) !== 'follow') kinds.push((await pushed()).data!.action_type)
  expect(kinds).toHaveLength(6)
})

test('pushes speak the language of the device and go to whoever signed in on it last', async () => {
  const pushed = await device(aiko, 'shared', 'en')
  await mira('POST devices/register', { push_token: 'shared', language: 'de' })
  await aiko('DELETE devices/token/shared')
  notify({ to: aiko.id, from: jonas.id, event: 'follow' }, noon)
  await mira('PATCH users/me', { preferences: { notifications: { followers_enabled: false } } })
  notify({ to: mira.id, from: jonas.id, event: 'follow' }, noon)
  expect(() =>
    transaction(() => {
      notify({ to: mira.id, from: aiko.id, event: 'like', plant }, noon)
      throw new Error('Undone')
    }),
  ).toThrow('Undone')
  await jonas(`POST plants/${plant}/comments`, { text_content: 'Schön' })
  expect(await pushed()).toMatchObject({
    title: 'Kommentare',
    body: expect.stringMatching(/^Jonas .* Fern: „Schön“$/),
  })
})

test('care is called to mind once a day, at the chosen hour where the user lives, when some is due', async () => {
  const pushed = await device(mira, 'phone')
  await mira('PATCH users/me', {
    preferences: {
      app: { timezone: 'Asia/Tokyo' },
      notifications: { reminders_enabled: true, reminder_time: '21:00' },
    },
  })
  const schedule = { plant_id: plant, frequency: 2, how_often: 3, type: 'each' }
  const remindFrom = (start: number) => {
    for (let time = start - 3600; time < start + 3600; time += 60) remind(time, time + 60)
  }
  insert('schedules', { ...schedule, kind: 'watering', recent: noon - 86_400 })
  remindFrom(noon)
  insert('schedules', { ...schedule, kind: 'spraying', recent: noon - 5 * 86_400 })
  remindFrom(noon + 86_400)
  expect(await pushed()).toMatchObject({
    title: 'Plant care',
    body: 'Watering: 1 • Misting: 1',
    data: { target_screen: 'services', type: 'care' },
  })
  notify({ to: mira.id, from: jonas.id, event: 'like', plant }, noon)
  expect((await pushed()).title).toBe('Likes')
})
