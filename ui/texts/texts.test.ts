import { globSync, readFileSync } from 'node:fs'
import { beforeEach, expect, test, vi } from 'vitest'
import { languages, loadTranslations, plural, textOf, type Countable, type TextKey } from './texts.ts'

beforeEach(() => vi.stubGlobal('document', { documentElement: {} }))

/** The texts of the app, and those of the backend's own pages. */
const folders = ['lib/Resources/Localization', 'backend/site/texts']
const table = (folder: string, language: string): Record<string, string> =>
  JSON.parse(readFileSync(`${folder}/${language}.json`, 'utf8'))
const placeholders = (text = '') => (text.match(/%@|%?\{\w+\}|\n/g) ?? []).toSorted()
/** "Once a day" needs no number, unless the language puts 0 or 21 in the same form. */
const saysOnce = (language: string, key: string, text = '') =>
  /^count_.+_one$/.test(key) &&
  placeholders(text).length === 0 &&
  ![0, 21].some(count => new Intl.PluralRules(language).select(count) === 'one')

test.each(folders)(
  'every language has every text of %s, with the placeholders of the English one',
  folder => {
    const english = table(folder, 'en')
    const wrong = languages.flatMap(language => {
      const other = table(folder, language)
      return Object.keys({ ...english, ...other })
        .filter(key => {
          const wanted = key.startsWith('count_') ? ['%{count}'] : placeholders(english[key])
          const isComplete = String(placeholders(other[key])) === String(wanted)
          return !other[key] || !(isComplete || saysOnce(language, key, other[key]))
        })
        .map(key => `${language}: ${key}`)
    })
    expect(wrong).toEqual([])
  },
)

test.each([
  // Signs as wide as the characters.
  ['zh', /[\p{Script=Han}}][:;,?!()]|[:;,?!()]\p{Script=Han}/u],
  // A blank before the sign, at which no line breaks.
  ['fr', /\p{L}[:;?!»]( |$)| [:;?!»]|« /u],
  // Questions have a word for it.
  ['th', /\?/],
])('%s has its own signs', (language, slip) => {
  const texts = folders.flatMap(folder => Object.entries(table(folder, language)))
  // Words to look for in a question, between commas.
  const shown = texts.filter(([key]) => !key.startsWith('analysis_words_'))
  expect(shown.filter(([, text]) => slip.test(text))).toEqual([])
})

const codeOf = (folders: string) =>
  globSync(`${folders}/**/*.{ts,tsx}`)
    .filter(path => !path.includes('.test.'))
    .map(path => readFileSync(path, 'utf8'))
    .join('\n')

test('no key is misspelt, also where people’s own words may stand', () => {
  const places =
    /\b(?:(?:caption|hint|label|subtitle|title)(?:=|: )|(?:show\w+|textOf)\()['"]([a-z]\w+)['"](?! \|)/g
  const keys = [...codeOf('{app,features,ui}').matchAll(places)].map(([, key]) => key!)
  expect(keys.length).toBeGreaterThan(400)
  expect(keys.filter(key => !Object.hasOwn(table(folders[0]!, 'en'), key))).toEqual([])
})

test('every text is shown somewhere', () => {
  const code = codeOf('{app,backend,features,model,services,ui}')
  const named = new Set(code.match(/(?<=['"])\w+(?=['"])|\b\w+(?=: )/g))
  const beginnings = [...code.matchAll(/`(\w+_)\$\{/g)].map(([, beginning]) => beginning!)
  const isShown = (key: string) => named.has(key) || beginnings.some(beginning => key.startsWith(beginning))
  const texts = folders.flatMap(folder => Object.keys(table(folder, 'en')))
  expect(texts.filter(key => !isShown(key))).toEqual([])
})

test.each([
  ['wish_photos_remaining', [0], 'You can add 0 more'],
  ['wish_status_photo', [{ index: 2, total: '$&' }], 'Uploading photo 2 of $&'],
  ['wish_status_photo', [{ index: 2 }], 'Uploading photo 2 of %{total}'],
  ['save_photo_stamp_id', [{ id: 'toString' }], 'ID toString'],
  ['no_such_text', [], 'no_such_text'],
  ['constructor', [], 'constructor'],
] as [TextKey, Parameters<typeof textOf>[1][], string][])('fills %s with %j', async (key, values, text) => {
  await loadTranslations('en')
  expect(textOf(key, ...(values as string[]))).toBe(text)
})

const counts = [0, 1, 2, 5, 11, 21, 111]
test.each([
  ['ru', 'растений растение растения растений растений растение растений'],
  ['pl', 'roślin roślina rośliny roślin roślin roślin roślin'],
  ['lt', 'augalų augalas augalai augalai augalų augalas augalų'],
  ['en', 'plants plant plants plants plants plants plants'],
  ['fr', 'plante plante plantes plantes plantes plantes plantes'],
  ['vi', 'cây cây cây cây cây cây cây'],
  ['de-AT', 'Pflanzen Pflanze Pflanzen Pflanzen Pflanzen Pflanzen Pflanzen'],
  ['en-US@posix', 'plants plant plants plants plants plants plants'],
  ['pt', 'plants plant plants plants plants plants plants'],
])('counts plants in %s', async (wanted, words) => {
  await loadTranslations(wanted)
  expect(counts.map(count => plural(count, 'plants')).join(' ')).toBe(words)
})

test.each([
  ['en', 1234, 'followers', '1\u00a0234 followers'],
  ['ko', 33, 'plants', '식물 33개'],
  ['tr', 3, 'times_a_week', 'Haftada 3 kez'],
  ['de', 1, 'times_a_day', 'Einmal am Tag'],
  ['ru', 21, 'watering', 'Полито 21 раз'],
] as [string, number, Countable, string][])(
  'in %s the number stands where it belongs: %d %s',
  async (wanted, count, things, text) => {
    await loadTranslations(wanted)
    expect(plural(count, things, { withCount: true })).toBe(text)
  },
)
