import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { toUnixSeconds } from '../../model/dates.ts'
import { toBelarusian } from './belarusian.ts'
import { loadTranslations } from './texts.ts'
import {
  formatCommentTime,
  formatDateRange,
  formatDuration,
  formatLastActivity,
  formatLastSeen,
  formatTimeAgoShort,
  formatTimeSinceCare,
  localTimeInfo,
  monthTitle,
} from './times.ts'

beforeEach(async () => {
  vi.stubGlobal('document', { documentElement: {} })
  vi.useFakeTimers({ now: new Date(2026, 6, 15, 12, 30) })
  await loadTranslations('en')
})
afterEach(() => vi.useRealTimers())

const minute = 60
const hour = 60 * minute
const day = 24 * hour
const ago = (seconds: number) => toUnixSeconds(new Date()) - seconds

test.each([
  [formatTimeAgoShort, -5, '1 sec'],
  [formatTimeAgoShort, 59, '59 sec'],
  [formatTimeAgoShort, 60, '1 min'],
  [formatTimeAgoShort, day - 1, '23 hr'],
  [formatTimeAgoShort, 7 * day - 1, '6 days'],
  [formatTimeAgoShort, 20 * day, '2 wks'],
  [formatLastActivity, -10, 'Online'],
  [formatLastActivity, 0, '1 sec. ago'],
  [formatLastActivity, 2 * hour, '2 hr. ago'],
  [formatLastActivity, 2 * hour + 5 * minute, '2 hr 5 min. ago'],
  [formatLastActivity, 13 * hour, 'July 14 • 23:30'],
  [formatLastActivity, 365 * day, 'July 15, 2025 • 12:30'],
  [formatCommentTime, -day, '1 sec'],
  [formatCommentTime, 3 * hour, '3 hr'],
  [formatCommentTime, 3 * hour + 5 * minute, '3 hr 5 min'],
  [formatCommentTime, 13 * hour, 'Yesterday • 23:30'],
  [formatCommentTime, 2 * day, 'Jul 13 • 12:30'],
  [formatLastSeen, 15 * minute, 'Last seen 15 min. ago'],
  [formatLastSeen, day - 1, 'Last seen 23 hr. ago'],
  [formatLastSeen, 2 * day, 'Last seen Jul 13'],
  [formatTimeSinceCare, 12 * hour, 'Today'],
  [formatTimeSinceCare, 13 * hour, '1 day ago'],
  [formatTimeSinceCare, 45 * day, '1 month ago'],
  [formatTimeSinceCare, 400 * day, '1 year ago'],
  [formatDuration, 0, '0 days'],
  [formatDuration, 400 * day, '1 year 1 month 5 days'],
])('%o, %i seconds later: %s', (format, seconds, text) => {
  expect(format(ago(seconds))).toBe(text)
})

test('a moment that is missing has no text', () => {
  const formats = [formatTimeAgoShort, formatLastActivity, formatCommentTime, formatLastSeen]
  expect(formats.map(format => format(0)).join('')).toBe('')
})

test.each([
  ['de', 'vor 2 Std. 5 Min.', 'vor 2 Jahren 5 Tagen'],
  ['lt', 'prieš 2 val. 5 min.', 'prieš 2 metus 5 dienas'],
  ['fr', 'il y a 2 h 5 min', 'il y a 2 ans 5 jours'],
  ['ru', '2 ч 5 мин. назад', '2 года 5 дней назад'],
  ['zh', '2小时5分钟前', '2年5天前'],
  ['th', '2 ชม. 5 นาทีที่แล้ว', '2 ปี 5 วันที่ผ่านมา'],
])('says "ago" in %s', async (language, short, long) => {
  await loadTranslations(language)
  const plain = (text: string) => text.replace(/\s/g, ' ')
  expect(plain(formatLastActivity(ago(2 * hour + 5 * minute)))).toBe(short)
  expect(plain(formatDuration(ago(735 * day), { isAgo: true }))).toBe(long)
})

test.each([
  [[], 'Today'],
  [[new Date(2026, 6, 14)], 'Yesterday'],
  [[new Date(2026, 6, 14), new Date(2026, 6, 14, 23)], 'Yesterday'],
  [[new Date(2026, 11, 30), new Date(2027, 0, 2)], 'December 30 - January 2, 2027'],
])('the period %j reads %s', (period, text) => {
  expect(formatDateRange(...period)).toBe(text)
})

test.each([
  ['en', 'March', 'March 2025'],
  ['ru', 'Март', 'Март 2025 г.'],
  ['th', 'มีนาคม', 'มีนาคม 2025'],
  ['zh', '三月', '2025年3月'],
])('titles of months in %s', async (language, thisYear, lastYear) => {
  await loadTranslations(language)
  expect([monthTitle(new Date(2026, 2)), monthTitle(new Date(2025, 2))]).toEqual([thisYear, lastYear])
})

test.each([
  ['2026-07-15T11:00Z', 'Asia/Tokyo', { isNight: true, localTime: '20:00' }],
  ['2026-07-15T22:59Z', 'Asia/Tokyo', { isNight: true, localTime: '07:59' }],
  ['2026-07-15T23:00Z', 'Asia/Tokyo', { isNight: false, localTime: '08:00' }],
  ['2026-07-15T15:00Z', 'Asia/Tokyo', { isNight: true, localTime: '00:00' }],
  ['2026-07-15T15:00Z', 'Nowhere/Land', { isNight: false, localTime: '' }],
  ['2026-07-15T15:00Z', undefined, { isNight: false, localTime: '' }],
])('%s in %s', (now, zone, expected) => {
  vi.setSystemTime(new Date(now))
  expect(localTimeInfo(zone)).toEqual(expected)
})

test('Belarusian made from Russian is what a browser that knows it says', () => {
  const texts = (language: string) => [
    ...Array.from({ length: 12 }, (_, month) => [
      new Date(2026, month).toLocaleDateString(language, { month: 'long' }),
      new Date(2026, month).toLocaleDateString(language, { month: 'long', day: 'numeric' }),
      new Date(2026, month).toLocaleDateString(language, { month: 'short', day: 'numeric' }),
    ]),
    ...[1, 2, 5].flatMap(count => [
      (['second', 'minute', 'hour'] as const).map(unit =>
        new Intl.RelativeTimeFormat(language, { style: 'short' }).format(-count, unit),
      ),
      (['day', 'month', 'year'] as const).map(unit =>
        new Intl.RelativeTimeFormat(language).format(-count, unit),
      ),
    ]),
  ]
  expect(texts('ru').map(row => row.map(toBelarusian))).toEqual(texts('be'))
})
