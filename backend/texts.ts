import { readdirSync, readFileSync } from 'node:fs'
import type appTexts from '../lib/Resources/Localization/en.json'
import type pageTexts from './site/texts/en.json'

export type TextKey = keyof typeof appTexts | keyof typeof pageTexts
type Table = Record<TextKey, string>

const pageFolder = new URL('site/texts/', import.meta.url)
const folders = [new URL('../lib/Resources/Localization/', import.meta.url), pageFolder]
export const spoken = readdirSync(pageFolder).map(file => file.replace('.json', ''))
const tables = new Map<string, Table>()

/** A text of the app or of the backend's own pages, with values in the place of "%{name}". */
export function textIn(language: string, key: TextKey, values: Record<string, string | number> = {}): string {
  return tableOf(spokenLanguage(language))[key].replace(/%\{(\w+)\}/g, (_, name) => String(values[name]))
}

/** English stands in for languages that the app doesn't speak. */
export const spokenLanguage = (language: string) => (spoken.includes(language) ? language : 'en')

/** The language of a code such as "en-GB". */
export const languageOf = (code = '') => /^[a-z]{2,3}\b/.exec(code.toLowerCase())?.[0] ?? 'en'

function tableOf(language: string): Table {
  const known = tables.get(language)
  if (known) return known
  const parts = folders.map(folder => JSON.parse(readFileSync(new URL(`${language}.json`, folder), 'utf8')))
  const table: Table = Object.assign({}, ...parts)
  tables.set(language, table)
  return table
}
