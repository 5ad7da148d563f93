import { isObject, parseBool, parseDoubleOrNull, parseIntOrNull } from '../model/record.ts'
import { isWebLink } from '../model/links.ts'
import { Refusal } from './answers.ts'

/**
 * Makes a value of what the app sent, or says what is wrong with it. Null, which also stands for a missing key, clears
 * the value where there may be none.
 */
export type Input<T> = (value: unknown) => T
type Fields = Record<string, Input<unknown>>
type Values<F extends Fields> = { [K in keyof F]: ReturnType<F[K]> }

/** Reads a whole body. Keys that aren't in the table are ignored. */
export function complete<F extends Fields>(body: object, fields: F): Values<F> {
  return Object.fromEntries(
    Object.entries(fields).map(([key, input]) => [
      key,
      readKey(key, input, (body as Record<string, unknown>)[key]),
    ]),
  ) as Values<F>
}

/** Reads the keys that the body holds, for a call that changes only these. */
export function given<F extends Fields>(body: object, fields: F): Partial<Values<F>> {
  const held = Object.entries(fields).filter(([key]) => Object.hasOwn(body, key))
  return complete(body, Object.fromEntries(held)) as Partial<Values<F>>
}

/** A name that can't be left out. */
export const name =
  (shortest: number, longest: number): Input<string> =>
  value =>
    words(shortest, longest)(typeof value === 'string' ? inOneLine(value) : '')

/** A text that can't be left out. Blanks around it don't count, so a text of blanks is none. */
export const words =
  (shortest: number, longest: number): Input<string> =>
  value => {
    const text = typeof value === 'string' && visible.test(value) ? clean(value).trim() : ''
    return check(
      text,
      text.length >= shortest && text.length <= longest,
      `${shortest} to ${longest} characters`,
    )
  }

/** A name that may be missing. */
export const label =
  (longest: number): Input<string | null> =>
  value => {
    const written = text(longest)(value)
    return (written && inOneLine(written)) || null
  }

/** A text that may be missing; an empty one is. */
export const text =
  (longest: number): Input<string | null> =>
  value => {
    if (value === null || value === undefined) return null
    const text = check(value, typeof value === 'string', 'a text') as string
    return check(clean(text), text.length <= longest, `at most ${longest} characters`) || null
  }

export const webLink: Input<string | null> = value => {
  const link = text(2000)(value)?.trim()
  return link ? check(link, isWebLink(link), 'an address that begins with http:// or https://') : null
}

export const oneOf =
  <const W extends string>(...words: W[]): Input<W> =>
  value =>
    check(value as W, words.includes(value as W), `one of ${words.join(', ')}`)

export const flag: Input<boolean> = value => {
  const read = parseBool(value)
  return check(read!, read !== undefined, 'true or false')
}

export const int =
  (least = Number.MIN_SAFE_INTEGER, most = Number.MAX_SAFE_INTEGER): Input<number | null> =>
  value => {
    if (isEmpty(value)) return null
    const read = parseIntOrNull(value) ?? NaN
    return check(read, read >= least && read <= most, `a whole number${bounds(least, most)}`)
  }

/** A whole number that can't be left out. */
export const count =
  (least: number, most = Number.MAX_SAFE_INTEGER): Input<number> =>
  value =>
    check(int(least, most)(value)!, !isEmpty(value), 'a whole number')

export const decimal =
  (least = -Number.MAX_VALUE, most = Number.MAX_VALUE): Input<number | null> =>
  value => {
    if (isEmpty(value)) return null
    const read = parseDoubleOrNull(value) ?? NaN
    return check(read, read >= least && read <= most, `a number${bounds(least, most)}`)
  }

/** Unix seconds. The app sends 0 for no date. */
export const time: Input<number | null> = value => int(-1e11, 1e11)(value) || null

export const latitude = decimal(-90, 90)
export const longitude = decimal(-180, 180)

export const listOf =
  <T>(input: Input<T>, longest: number): Input<T[]> =>
  value => {
    const list = check(value, Array.isArray(value), 'a list') as unknown[]
    return check(list, list.length <= longest, `at most ${longest} entries`).map(input)
  }

/** An object whose keys are read by a table of their own, as far as they are there. */
export const objectOf =
  <F extends Fields>(fields: F): Input<Partial<Values<F>>> =>
  value =>
    given(check(value, isObject(value), 'an object') as object, fields)

export function check<T>(value: T, holds: boolean, expected: string): T {
  if (holds) return value
  throw new Refusal(422, `Expected ${expected}`)
}

function readKey(key: string, input: Input<unknown>, value: unknown) {
  try {
    return input(value)
  } catch (error) {
    if (error instanceof Refusal) throw new Refusal(error.status, `${key}: ${error.message}`)
    if (error instanceof RangeError) throw new Refusal(422, `${key}: Expected fewer levels`)
    throw error
  }
}

const isEmpty = (value: unknown) => value === null || value === undefined || value === ''

/** Not only blanks, joiners, fillers and other signs that draw nothing. */
const visible = /[^\p{White_Space}\p{Default_Ignorable_Code_Point}\p{Cc}\u2800]/u

/**
 * Names stand in the middle of sentences: without line breaks and signs that turn the direction of writing, which would
 * go on behind them.
 */
export function inOneLine(text: string): string {
  if (!visible.test(text)) return ''
  return clean(text)
    .replace(/[\u202a-\u202e\u2066-\u2069]/g, '')
    .replace(/[\p{Cc}\u2028\u2029]+/gu, ' ')
    .trim()
}

/** SQLite ends a text at the first zero character. */
const clean = (text: string) => text.replaceAll('\0', '').toWellFormed()

const bounds = (least: number, most: number) =>
  Math.abs(least) < 1e15 && Math.abs(most) < 1e15 ? ` from ${least} to ${most}` : ''
