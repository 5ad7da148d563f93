import { daysBetween, isSameDay } from '../../model/dates.ts'
import { toBelarusian } from './belarusian.ts'
import { language, locales, textOf } from './texts.ts'

type Unit = 'second' | 'minute' | 'hour' | 'day' | 'week' | 'month' | 'year'
type Measure = [count: number, unit: Unit]

/** The largest unit alone, for narrow places: "5 min", "3 days", "2 wks". Moments are in Unix seconds everywhere here. */
export function formatTimeAgoShort(moment: number): string {
  if (moment === 0) return ''
  const seconds = secondsSince(moment)
  const days = Math.floor(seconds / 86_400)
  if (days >= 7) return measures([[Math.floor(days / 7), 'week']])
  return measures([days >= 1 ? [days, 'day'] : largest(seconds)])
}

/** "5 min. ago", from yesterday on the day and the time. */
export function formatLastActivity(moment: number): string {
  if (moment === 0) return ''
  const date = new Date(moment * 1000)
  if (date.getTime() > Date.now()) return textOf('online')
  const seconds = secondsSince(moment)
  if (seconds < 3600) return ago([largest(seconds)])
  return isSameDay(date, new Date()) ? ago(hoursAndMinutes(seconds)) : dayAndTime(date, 'long')
}

/** "3 hr 5 min", "Yesterday • 22:30", then the day and the time. */
export function formatCommentTime(moment: number): string {
  if (moment === 0) return ''
  const date = new Date(moment * 1000)
  const seconds = secondsSince(moment)
  if (seconds === 1 || isSameDay(date, new Date())) {
    return measures(seconds < 3600 ? [largest(seconds)] : hoursAndMinutes(seconds))
  }
  return daysSince(date) === 1 ? `${textOf('yesterday_title')} • ${clock(date)}` : dayAndTime(date, 'short')
}

/** "Last seen 15 min. ago", from a day on the date. */
export function formatLastSeen(moment: number): string {
  if (moment === 0) return ''
  const minutes = Math.max(Math.floor((Date.now() / 1000 - moment) / 60), 0)
  const when =
    minutes < 24 * 60
      ? ago([minutes < 60 ? [minutes, 'minute'] : [Math.floor(minutes / 60), 'hour']])
      : day(new Date(moment * 1000), 'short')
  return textOf('last_seen', { when })
}

/** "Today", "3 days ago", "1 month ago": the largest unit alone. */
export function formatTimeSinceCare(moment: number): string {
  const [largestPart] = yearsMonthsDays(moment)
  return largestPart![0] === 0 ? textOf('today') : ago([largestPart!], 'long')
}

/** How long something lasts already: "1 year 2 months 5 days", or the same as a moment in the past. */
export const formatDuration = (since: number, { isAgo = false } = {}): string =>
  (isAgo ? ago : measures)(yearsMonthsDays(since), 'long')

/** "Today", "Yesterday", or the date. */
export function formatRelativeDay(date: Date): string {
  const days = daysSince(date)
  return days === 0 ? textOf('today') : days === 1 ? textOf('yesterday_title') : formatCareDate(date)
}

/** "5 March", in another year with it. */
export const formatCareDate = (date: Date): string => day(date, 'long')

export function formatDateRange(start: Date = new Date(), end: Date = start): string {
  return isSameDay(start, end)
    ? formatRelativeDay(start)
    : `${formatCareDate(start)} - ${formatCareDate(end)}`
}

/** Any other form of a date. */
export const formatDate = (date: Date, form: Intl.DateTimeFormatOptions): string =>
  inLanguage(formatter(Intl.DateTimeFormat, form).format(date))

/** "March", in another year "March 2024". */
export function monthTitle(month: Date, hasYear = !isThisYear(month)): string {
  const title = formatDate(month, { month: 'long', ...(hasYear && { year: 'numeric' }) })
  return title.charAt(0).toLocaleUpperCase(locales()) + title.slice(1)
}

/** What the clock shows in a time zone, and whether people sleep there. Nothing for an unknown zone. */
export function localTimeInfo(timeZone: string | undefined): { isNight: boolean; localTime: string } {
  try {
    const localTime = timeZone ? clock(new Date(), timeZone) : ''
    const hour = Number.parseInt(localTime)
    return { isNight: hour >= 20 || hour < 8, localTime }
  } catch {
    return { isNight: false, localTime: '' }
  }
}

/** At least one, also for a clock that runs ahead of ours. */
const secondsSince = (moment: number) => Math.max(Math.floor(Date.now() / 1000 - moment), 1)

/** Days of the calendar: last evening is one day ago. */
const daysSince = (date: Date) => daysBetween(date, new Date())

const largest = (seconds: number): Measure =>
  seconds < 60
    ? [seconds, 'second']
    : seconds < 3600
      ? [Math.floor(seconds / 60), 'minute']
      : [Math.floor(seconds / 3600), 'hour']

function hoursAndMinutes(seconds: number): Measure[] {
  const minutes = Math.floor(seconds / 60) % 60
  return [largest(seconds), ...(minutes > 0 ? [[minutes, 'minute'] as Measure] : [])]
}

/** Without those that are 0, unless all are. */
function yearsMonthsDays(since: number): Measure[] {
  const days = Math.max(daysSince(new Date(since * 1000)), 0)
  const rest = days % 365
  const parts: Measure[] = [
    [Math.floor(days / 365), 'year'],
    [Math.floor(rest / 30), 'month'],
    [rest % 30, 'day'],
  ]
  const shown = parts.filter(([count]) => count > 0)
  return shown.length > 0 ? shown : [[0, 'day']]
}

const measures = (parts: Measure[], unitDisplay: 'short' | 'long' = 'short') =>
  join(
    parts.map(([count, unit]) =>
      formatter(Intl.NumberFormat, { style: 'unit', unit, unitDisplay }).format(count),
    ),
  )

/**
 * "1 year 5 days ago" in one phrase. Languages that begin with the word for "ago" bend every unit after it ("vor
 * 1 Jahr 5 Tagen"); in the others it ends the last one.
 */
function ago(parts: Measure[], style: 'short' | 'long' = 'short'): string {
  const format = formatter(Intl.RelativeTimeFormat, { style })
  const phrases = parts.map(([count, unit]) => format.format(-count, unit))
  const opening = /^\D*/.exec(phrases[0]!)![0]
  if (opening) return opening + join(phrases.map(phrase => phrase.slice(opening.length)))
  return join([...parts.slice(0, -1).map(part => measures([part], style)), phrases.at(-1)!])
}

const join = (texts: string[]) => inLanguage(texts.join(language() === 'zh' ? '' : ' '))

const inLanguage = (text: string) => (language() === 'be' ? toBelarusian(text) : text)

const isThisYear = (date: Date) => date.getFullYear() === new Date().getFullYear()

const day = (date: Date, month: 'short' | 'long') =>
  formatDate(date, { day: 'numeric', month, ...(!isThisYear(date) && { year: 'numeric' }) })

const dayAndTime = (date: Date, month: 'short' | 'long') => `${day(date, month)} • ${clock(date)}`

/** "09:05" in every language. */
const clock = (date: Date, timeZone?: string) =>
  formatter(
    Intl.DateTimeFormat,
    { hour: '2-digit', minute: '2-digit', ...(timeZone && { timeZone }) },
    'en-GB',
  ).format(date)

const formatters = new Map<string, unknown>()

/**
 * Of the shown language, unless another one is given. To make one takes far longer than to use it; it keeps to the time
 * zone in which it was made.
 */
function formatter<Options, Formatter>(
  Kind: new (languages: string | string[], options: Options) => Formatter,
  options: Options,
  languages: string | string[] = locales(),
): Formatter {
  const zone = new Date().getTimezoneOffset()
  const name = `${Kind.name} ${languages} ${JSON.stringify(options)} ${zone}`
  if (!formatters.has(name)) formatters.set(name, new Kind(languages, options))
  return formatters.get(name) as Formatter
}
