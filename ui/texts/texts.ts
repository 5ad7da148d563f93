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

/** "Edit: Monstera", with the signs of the shown language. */
export const labelled = (label: string, value: string | number): string =>
  textOf('label_and_value', { label, value })

/** The words beside a number that stands apart, as a large figure does: for one, a few, and all others. */
const words = {
  plants: ['plants_version2', 'plants_version3', 'plants'],
  followers: ['followers_1', 'followers_2', 'followers_5'],
  following: ['following_1', 'following_2', 'following_5'],
  variegated: ['variegated_1', 'variegated_2', 'variegated_5'],
  wishes: ['wish_1', 'wish_2', 'wish_5'],
  interested: ['stat_wishlisted_users_1', 'stat_wishlisted_users_2', 'stat_wishlisted_users_5'],
  ads: ['ads_one', 'ads_two', 'ads_five'],
} as const satisfies Record<string, [TextKey, TextKey, TextKey]>

type Counted<Key> = Key extends `count_${infer Things}_one` ? Things : never

/** All that has texts such as "count_photos_one", "count_photos_few" and "count_photos_many". */
export type Countable = Counted<TextKey>

/**
 * A number of things as the shown language says it: "33 plants", "식물 33개", "Every 3 days". The texts have a place for
 * the number, so that it stands where it belongs. What else is to be counted needs its three texts in each table, and
 * nothing here. The number may be given as it stands beside. Without it, it is the word alone.
 */
export function plural(count: number, things: Countable, options: { withCount: true | string }): string
export function plural(count: number, things: keyof typeof words): string
export function plural(
  count: number,
  things: string,
  { withCount }: { withCount?: true | string } = {},
): string {
  const category = rules.select(Math.abs(count))
  const form = category === 'one' ? 0 : category === 'few' ? 1 : 2
  if (!withCount) return textOf(words[things as keyof typeof words][form])
  const key = `count_${things}_${(['one', 'few', 'many'] as const)[form]}`
  return textOf(key as TextKey, { count: withCount === true ? groupDigits(count) : withCount })
}
