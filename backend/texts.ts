import { existsSync, readFileSync } from 'node:fs'
import type english from '../lib/Resources/Localization/en.json'

export type TextKey = keyof typeof english

const tables = new Map<string, Record<TextKey, string>>()

/** A text of the app in the language of that code. English stands in for those that the app doesn't speak. */
export function textIn(language: string, key: TextKey): string {
  let table = tables.get(language)
  if (!table) {
    const file = new URL(`../lib/Resources/Localization/${language}.json`, import.meta.url)
    const isSpoken = /^[a-z]+$/.test(language) && existsSync(file)
    if (!isSpoken) return textIn('en', key)
    table = JSON.parse(readFileSync(file, 'utf8')) as Record<TextKey, string>
    tables.set(language, table)
  }
  return table[key]
}
