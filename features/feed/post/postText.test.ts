/*
 * Checks which words of a post a reader gets and how a long text is cut for a list. The reader's
 * language is global state that loading the translations sets, so German is loaded before each
 * test and one test changes it to Chinese. The cases for cutting count characters as people see
 * them, not units of the string.
 */
import { beforeEach, expect, test, vi } from 'vitest'
import type { PostTranslationStatus } from '../../../model/post.ts'
import { loadTranslations } from '../../../ui/texts/texts.ts'
import { resolvePostText, shortenPostText } from './postText.ts'

beforeEach(async () => {
  vi.stubGlobal('document', { documentElement: {} })
  await loadTranslations('de')
})

const original = 'Mijn monstera'
const german = 'Meine Monstera'
const english = 'My monstera'

// Each row changes a finished Dutch post without translations, then names the text shown and the
// marks that are true, joined by commas.
test.each<[string, Partial<Parameters<typeof resolvePostText>[0]>, string, marks: string]>([
  ['its own language', { source_lang: 'de', translations: { en: english } }, original, ''],
  ['English that needs no translation', { translation_status: 'original_en' }, original, ''],
  ['a translation', { translations: { de: german, en: english } }, german, 'can switch, translated'],
  ['only an English one', { translations: { en: english } }, english, 'can switch, translated'],
  ['a translation that says the same', { translations: { de: original } }, original, ''],
  ['none yet', { translation_status: 'pending' }, original, 'pending'],
  [
    'none yet, from an unknown language',
    { translation_status: 'pending', source_lang: undefined },
    original,
    '',
  ],
  ['no words of its own', { text_content: undefined, translations: { de: german } }, '', ''],
])('a German reads a Dutch post with %s', (_, post, text, marks) => {
  const status: PostTranslationStatus = 'done'
  // The row is spread last, so an explicit `undefined` in it takes a default away: that is how the
  // language becomes unknown and the text goes missing.
  const resolved = resolvePostText({
    text_content: original,
    source_lang: 'nl',
    translation_status: status,
    translations: {},
    ...post,
  })
  expect(resolved.text).toBe(text)
  const { canSwitch, isTranslated, isPending } = resolved
  // Marks that are false drop out, so an empty string means that none is set.
  const told = [canSwitch && 'can switch', isTranslated && 'translated', isPending && 'pending']
  expect(told.filter(Boolean).join(', ')).toBe(marks)
})

test('the original is there on demand', () => {
  const post = {
    text_content: original,
    source_lang: 'nl',
    translation_status: 'done',
    translations: { de: german },
  } as const
  // Switching stays possible, or the reader could not get back to the translation.
  expect(resolvePostText(post, { prefersOriginal: true })).toMatchObject({ text: original, canSwitch: true })
})

test('another code of the same language is no other language', async () => {
  await loadTranslations('zh')
  // "cmn" has to be recognised as "zh". Compared letter by letter they differ, and the English
  // translation would be shown in place of the Chinese original.
  const post = { text_content: '龟背竹', source_lang: 'cmn', translation_status: 'done' } as const
  expect(resolvePostText({ ...post, translations: { en: english } })).toMatchObject({ text: '龟背竹' })
})

// The limit is the default one. A family is 11 units long, so 750 of them are 8250 units and still
// whole; only the letter "a" gets by without counting.
test.each([
  ['letters', 'a', 750],
  ['families, each of many code points', '👨‍👩‍👧‍👦', 750],
  ['letters with marks of their own', 'e\u0301', 750],
])('a text of 750 %s is whole, with one more it is cut', (_, character, longest) => {
  expect(shortenPostText(character.repeat(longest))).toBeUndefined()
  expect(shortenPostText(character.repeat(longest + 1))).toBe(`${character.repeat(longest)}…`)
})

// The text up to the end of the link has 22 characters. A limit of 21 falls before the last "5",
// inside the link, so all of the link goes. At 22 the next character is a blank, so the link is
// complete and stays.
test.each([
  ['a link that is cut', 'See www.leaf.test/p/55', 21, 'See …'],
  ['a link that ends there', 'See www.leaf.test/p/55 and more', 22, 'See www.leaf.test/p/55…'],
])('%s leads nowhere else', (_, text, longest, beginning) =>
  expect(shortenPostText(text, longest)).toBe(beginning),
)
