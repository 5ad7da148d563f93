import type english from '../../lib/Resources/Localization/en.json'
import { groupDigits } from '../../model/numbers.ts'

export type TextKey = keyof typeof english
type Table = Record<TextKey, string>
type Values = Record<string, string | number>

/** In this order of preference; English stands in for every other language. */
export const languages = 'ru en de zh th ko fi lt fr be pl uk vi tr nl'.split(' ')

const tables = import.meta.glob<Table>('../../lib/Resources/Localization/*.json', { import: 'default' })

let table = {} as Table
let shown = 'en'
let rules = new Intl.PluralRules('en')

/** The code of the language that the app speaks. */
export const language = () => shown

/** For `Intl`: Thai counts our years, and Russian stands in where a browser has no Belarusian. */
export const locales = () => [`${shown}-u-ca-gregory`, 'ru']

export async function loadTranslations(wanted: string = navigator.language): Promise<void> {
  // Some systems name it in ways that `Intl` refuses, as "en-US@posix".
  const code = wanted.toLowerCase().split(/[^a-z]/)[0]!
  const next = languages.includes(code) ? code : 'en'
  table = await tables[`../../lib/Resources/Localization/${next}.json`]!()
  shown = next
  rules = new Intl.PluralRules(next)
  // Capital letters and screen readers follow it.
  document.documentElement.lang = next
}

/** The text of a key: named values take the place of "%{name}" and "{name}", others that of each "%@" in turn. */
export function textOf(key: TextKey, ...values: [Values] | (string | number)[]): string {
  // People's own words come here too, and any object knows "constructor".
  const text = Object.hasOwn(table, key) ? table[key] : key
  const [named] = values
  if (typeof named === 'object') {
    return text.replace(/%?\{(\w+)\}/g, (placeholder, name) => String(named[name] ?? placeholder))
  }
  let next = 0
  return text.replace(/%@/g, placeholder => String(values[next++] ?? placeholder))
}

/** What can be counted, with the keys of its forms: one, few, and all others. */
const forms = {
  plants: ['plants_version2', 'plants_version3', 'plants'],
  followers: ['followers_1', 'followers_2', 'followers_5'],
  following: ['following_1', 'following_2', 'following_5'],
  variegated: ['variegated_1', 'variegated_2', 'variegated_5'],
  wishes: ['wish_1', 'wish_2', 'wish_5'],
  ads: ['ads_one', 'ads_two', 'ads_five'],
  analyses: ['ai_analysis_count_one', 'ai_analysis_count_few', 'ai_analysis_count_many'],
  photos: ['photo_one', 'photo_two', 'photo_five'],
  likes: ['potd_likes_1', 'potd_likes_2', 'potd_likes_5'],
  comments: ['potd_comments_1', 'potd_comments_2', 'potd_comments_5'],
  saves: ['potd_saves_1', 'potd_saves_2', 'potd_saves_5'],
  everyDays: ['unit_days_one', 'unit_days_two', 'unit_days_five'],
  everyWeeks: ['unit_weeks_one', 'unit_weeks_two', 'unit_weeks_five'],
  everyMonths: ['unit_months_one', 'unit_months_two', 'unit_months_five'],
  everyYears: ['unit_years_one', 'unit_years_two', 'unit_years_five'],
  times: ['times_one', 'times_two', 'times_five'],
} as const satisfies Record<string, [TextKey, TextKey, TextKey]>

export type Countable = keyof typeof forms

/** The word for a number of things by the rule of the shown language, on demand with the number before it. */
export function plural(count: number, things: Countable, { withCount = false } = {}): string {
  const [one, few, other] = forms[things]
  const category = rules.select(Math.abs(count))
  const word = textOf(category === 'one' ? one : category === 'few' ? few : other)
  return withCount ? `${groupDigits(count)} ${word}` : word
}
