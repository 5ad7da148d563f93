import { existsSync, readFileSync } from 'node:fs'
import type english from '../lib/Resources/Localization/en.json'

export type TextKey = keyof typeof english

const tables = new Map<string, Record<TextKey, string>>()

/**
 * A text of the app in the language of that code, with values in the place of "%{name}". English stands in for languages
 * that the app doesn't speak.
 */
export function textIn(language: string, key: TextKey, values: Record<string, string | number> = {}): string {
  const text = tableOf(language)[key] ?? tableOf('en')[key]
  return text.replace(/%\{(\w+)\}/g, (_, name) => String(values[name]))
}

/** The language of a code such as "en-GB". */
export const languageOf = (code = '') => /^[a-z]{2,3}\b/.exec(code.toLowerCase())?.[0] ?? 'en'

function tableOf(language: string): Record<TextKey, string> {
  const known = tables.get(language)
  if (known) return known
  const file = new URL(`../lib/Resources/Localization/${language}.json`, import.meta.url)
  const isSpoken = /^[a-z]+$/.test(language) && existsSync(file)
  if (!isSpoken) return tableOf('en')
  const table = JSON.parse(readFileSync(file, 'utf8')) as Record<TextKey, string>
  tables.set(language, table)
  return table
}
