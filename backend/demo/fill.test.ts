import { existsSync, writeFileSync } from 'node:fs'
import { join } from 'node:path'
import { afterEach, beforeAll, describe, expect, test, vi } from 'vitest'
import { all, run } from '../database.ts'
import { drawPicture } from '../pictures.ts'
import { startForTests } from '../testing.ts'
import { fillDemo } from './fill.ts'

const { data, signIn } = await startForTests()
const dot = await drawPicture('<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 4 5"/>')
const fill = (drawings: string[] = []) => {
  run('DELETE FROM users')
  run('DELETE FROM sqlite_sequence')
  return fillDemo(async drawing => {
    drawings.push(drawing)
    return dot
  })
}

describe('the community has', () => {
  const drawings: string[] = []
  beforeAll(() => fill(drawings))

  const mira = "(SELECT id FROM users WHERE username = 'Mira Fernwood')"
  const said = '(SELECT text_content FROM posts UNION ALL SELECT text_content FROM comments)'
  const photosOf = (thing: string) => `(SELECT count(*) FROM photos WHERE ${thing})`
  test.each([
    [17, 'people', 'SELECT id FROM users'],
    [1, 'of them private', 'SELECT id FROM users WHERE NOT is_public AND ban IS NULL'],
    [1, 'blocked', "SELECT id FROM users WHERE ban = 'blocked'"],
    [6, 'shops', 'SELECT id FROM users WHERE is_shop'],
    [5, 'countries with shops', "SELECT DISTINCT preferences ->> '$.app.timezone' FROM users WHERE is_shop"],
    [1, 'shop with two pages of plants', 'SELECT 1 FROM plants GROUP BY user_id HAVING count(*) = 35'],

    [38, 'plants of Mira', `SELECT id FROM plants WHERE user_id = ${mira}`],
    [3, 'of them archived', `SELECT id FROM plants WHERE user_id = ${mira} AND NOT is_active`],
    [5, 'variegated', `SELECT id FROM plants WHERE user_id = ${mira} AND is_variegated`],
    [
      3,
      'names for folders',
      `SELECT 1 FROM plants WHERE user_id = ${mira} GROUP BY name HAVING count(*) > 1`,
    ],
    [
      2,
      'without photo',
      `SELECT id FROM plants WHERE user_id = ${mira} AND ${photosOf('plant_id = plants.id')} = 0`,
    ],
    [
      1,
      'with eight',
      `SELECT id FROM plants WHERE user_id = ${mira} AND ${photosOf('plant_id = plants.id')} = 8`,
    ],
    [1, 'hidden photo', 'SELECT id FROM photos WHERE is_private'],
    [137, 'plants of others', `SELECT id FROM plants WHERE user_id <> ${mira}`],

    [4, 'kinds of care', 'SELECT DISTINCT kind FROM schedules'],
    [2, 'types of schedules', 'SELECT DISTINCT type FROM schedules'],
    [3, 'albums', 'SELECT id FROM albums'],
    [2, 'of them with plants', 'SELECT DISTINCT album_id FROM album_plants'],
    [3, 'judgements', 'SELECT DISTINCT status FROM analyses'],
    [1, 'analysis with a question', 'SELECT DISTINCT plant_id FROM analyses JOIN questions USING (plant_id)'],

    [8, 'wishes of Mira', `SELECT id FROM wishes WHERE user_id = ${mira}`],
    [2, 'fulfilled', `SELECT id FROM wishes WHERE user_id = ${mira} AND is_checked`],
    [2, 'with photos', `SELECT id FROM wishes WHERE ${photosOf('wish_id = wishes.id')} > 0`],
    [4, 'from collections', `SELECT id FROM wishes WHERE user_id = ${mira} AND source_plant_id IS NOT NULL`],
    [
      1,
      'no longer there',
      `SELECT 1 FROM wishes JOIN plants ON plants.id = source_plant_id WHERE wishes.user_id = ${mira} AND NOT is_active`,
    ],

    [29, 'ads of others', `SELECT id FROM ads WHERE user_id <> ${mira}`],
    [3, 'of Mira', `SELECT id FROM ads WHERE user_id = ${mira}`],
    [4, 'currencies', 'SELECT DISTINCT currency FROM ads'],
    [7, 'kinds of goods', 'SELECT DISTINCT product_type FROM ads'],
    [2, 'kinds of deals', 'SELECT DISTINCT deal_type FROM ads'],
    [1, 'changed ad', 'SELECT id FROM ads WHERE updated_at > created_at'],
    [2, 'saved ads', `SELECT ad_id FROM favorites WHERE user_id = ${mira}`],

    [48, 'posts within a month', "SELECT id FROM posts WHERE created_at > unixepoch('now', '-30 days')"],
    [3, 'of Mira', `SELECT id FROM posts WHERE user_id = ${mira}`],
    [3, 'types', 'SELECT DISTINCT post_type FROM posts'],
    [
      5,
      'numbers of photos, from none to four',
      `SELECT DISTINCT ${photosOf('post_id = posts.id')} FROM posts`,
    ],
    [2, 'long posts', 'SELECT id FROM posts WHERE length(text_content) > 750'],
    [1, 'pinned post', 'SELECT id FROM posts WHERE is_pinned'],
    [1, 'in German', "SELECT id FROM posts WHERE source_lang = 'de' AND translations ->> '$.en' <> ''"],
    [4, 'saved posts', `SELECT post_id FROM bookmarks WHERE user_id = ${mira}`],

    [
      1,
      'plant with 25 comments',
      'SELECT 1 FROM comments WHERE parent_id IS NULL GROUP BY plant_id HAVING plant_id AND count(*) = 25',
    ],
    [
      1,
      'post with 25 comments',
      'SELECT 1 FROM comments WHERE parent_id IS NULL GROUP BY post_id HAVING post_id AND count(*) = 25',
    ],
    [
      2,
      'threads of more than a page',
      'SELECT 1 FROM comments GROUP BY parent_id HAVING parent_id AND count(*) > 20',
    ],
    [2, 'links to plants', `SELECT text_content FROM ${said} WHERE text_content GLOB '*http*/p/[0-9]*'`],
    [8, 'kinds of news', `SELECT DISTINCT event_type FROM notifications WHERE user_id = ${mira}`],
  ])('%i %s', (count, _, sql) => expect(all(sql)).toHaveLength(count))

  test('no picture twice', () => expect(new Set(drawings).size).toBe(drawings.length))
})

test('two starts at the same time make one community, and leave the pictures that were there', async () => {
  const photo = join(data, 'pictures', `${'a'.repeat(32)}.jpg`)
  writeFileSync(photo, 'Of a database that will come back')
  await Promise.all([fill(), fill()])
  expect(all('SELECT id FROM users')).toHaveLength(17)
  expect(existsSync(photo)).toBe(true)
})

describe('today is never empty', () => {
  afterEach(() => void vi.useRealTimers())

  test.each([
    ['2027-01-01T00:00:02Z', 'Pacific/Kiritimati'],
    ['2026-10-25T23:59:58Z', 'Europe/Berlin'],
    ['2028-02-29T09:30:00Z', 'Pacific/Pago_Pago'],
  ])('after a first start at %s, seen from %s', async (moment, timezone) => {
    vi.useFakeTimers({ toFake: ['Date'], now: new Date(moment) })
    await fill()
    const mira = signIn('mira.fernwood')
    await mira('PATCH users/me', { preferences: { app: { timezone } } })

    const { tasks, ...counts } = (await mira('GET plants/tasks')).body
    expect(Math.min(...(Object.values(counts) as number[]))).toBeGreaterThan(0)
    expect(tasks.map((task: { is_overdue: boolean }) => task.is_overdue)).toEqual(
      expect.arrayContaining([true, false]),
    )
    const { items, my_status } = (await mira('GET leaderboard')).body
    expect(items.length).toBeGreaterThan(my_status.my_rank)
    expect(my_status.my_rank).toBeGreaterThan(3)
    expect(my_status.my_followers_today).toBeGreaterThan(0)
    const { today_stats } = (await mira('GET plants/plant-of-the-day')).body
    expect(Math.min(...(Object.values(today_stats) as number[]))).toBeGreaterThan(0)
  })
})
