/**
 * Makes a value of a JSON value that is there. A value of the wrong kind is an error, which fails the whole
 * answer; the parse… readers take what they can and never fail.
 */
export interface Reader<T> {
  (value: unknown): T
  /** The keys under which the value may stand, when they are not the field's own name. */
  keys?: readonly string[]
}

/** A reader that also knows what a missing value stands for. */
export interface CompleteReader<T> extends Reader<T> {
  missing: T
}

type Fields = Record<string, Reader<unknown>>
type Value<R> = R extends Reader<infer T> ? T : never
type Simplify<T> = { [K in keyof T]: T[K] }

type Shape<F extends Fields> = Simplify<
  { [K in keyof F as F[K] extends CompleteReader<unknown> ? K : never]: Value<F[K]> } & {
    [K in keyof F as F[K] extends CompleteReader<unknown> ? never : K]?: Value<F[K]> | undefined
  }
>

export type RecordOf<R> = Value<R>

/**
 * Reads an object by a table of its keys. Missing and null are the same: no value, or the one that the field's
 * reader names. Unknown keys are left out.
 */
export function record<F extends Fields>(fields: F): Reader<Shape<F>> {
  const entries = Object.entries(fields).map(([name, reader]) => ({
    name,
    reader,
    keys: reader.keys,
    missing: 'missing' in reader ? reader.missing : undefined,
  }))
  return value => {
    if (!isObject(value)) throw wrongKind('an object', value)
    const result: Record<string, unknown> = {}
    let place = ''
    try {
      for (const { name, reader, keys, missing } of entries) {
        place = name
        const found = keys ? firstPresent(value, keys) : value[name]
        if (found !== undefined && found !== null) result[name] = reader(found)
        else if (missing !== undefined) result[name] = missing
      }
    } catch (error) {
      // "plants: watering: recent: expected a whole number, got 1.5"
      if (error instanceof Error) error.message = `${place}: ${error.message}`
      throw error
    }
    return result as Shape<F>
  }
}

/** A record that is of no use without some of its values. */
export type With<T, K extends keyof T> = T & { [P in K]-?: NonNullable<T[P]> }

export const needing =
  <T extends object, K extends keyof T>(read: Reader<T>, ...keys: K[]): Reader<With<T, K>> =>
  value => {
    const found = read(value)
    const missing = keys.find(key => found[key] === undefined)
    if (missing !== undefined) throw new TypeError(`expected ${String(missing)}`)
    return found as With<T, K>
  }

export const text: Reader<string> = value => {
  if (typeof value !== 'string') throw wrongKind('a text', value)
  return value
}

export const int: Reader<number> = value => {
  if (!Number.isInteger(value)) throw wrongKind('a whole number', value)
  return value as number
}

export const decimal: Reader<number> = value => {
  if (typeof value !== 'number') throw wrongKind('a number', value)
  return value
}

export const flag: Reader<boolean> = value => {
  if (typeof value !== 'boolean') throw wrongKind('true or false', value)
  return value
}

export function list<T>(reader: Reader<T>): Reader<T[]> {
  return value => {
    if (!Array.isArray(value)) throw wrongKind('a list', value)
    const result: T[] = []
    for (let index = 0; index < value.length; index++) result.push(reader(value[index]))
    return result
  }
}

/** Leaves out what this version doesn't know. */
export const listOfKnown =
  <T>(reader: Reader<T | undefined>): Reader<T[]> =>
  value =>
    list(reader)(value).filter(entry => entry !== undefined)

/** One word of a closed set. A word that this version doesn't know reads as the fallback. */
export function oneOf<const W extends string>(words: readonly W[], fallback: W): CompleteReader<W>
export function oneOf<const W extends string>(words: readonly W[]): Reader<W | undefined>
export function oneOf<const W extends string>(words: readonly W[], fallback?: W) {
  const read = (value: unknown) => (words.includes(value as W) ? (value as W) : fallback)
  return fallback === undefined ? read : Object.assign(read, { missing: fallback })
}

/** The first of several keys that holds a value, even an unreadable one. */
export function firstOf<T, R extends Reader<T>>(reader: R, ...keys: string[]): R {
  return Object.assign((value: unknown) => reader(value), reader, { keys })
}

/** What stands in for a missing value, and for one that a loose reader could not read. */
export function orElse<T>(reader: Reader<T | undefined>, missing: T): CompleteReader<T> {
  return Object.assign((value: unknown) => reader(value) ?? missing, { keys: reader.keys, missing })
}

export const parseBool: Reader<boolean | undefined> = value => {
  if (typeof value === 'boolean') return value
  if (typeof value === 'number') return value !== 0
  if (typeof value !== 'string') return undefined
  const word = value.trim().toLowerCase()
  if (word === 'true' || word === '1') return true
  return word === 'false' || word === '0' ? false : undefined
}

export const parseIntOrNull: Reader<number | undefined> = value => {
  if (typeof value === 'number') return Number.isFinite(value) ? Math.trunc(value) : undefined
  return typeof value === 'string' && /^\s*[+-]?\d+\s*$/.test(value) ? Number(value) : undefined
}

export const parseIntOrZero: CompleteReader<number> = orElse(parseIntOrNull, 0)

export const parseDoubleOrNull: Reader<number | undefined> = value => {
  if (typeof value === 'number') return value
  return typeof value === 'string' && value.trim() !== '' && Number.isFinite(Number(value))
    ? Number(value)
    : undefined
}

/** Reads what should be an object, and takes anything else for no value. */
export function objectOrNothing<T>(reader: Reader<T>): Reader<T | undefined> {
  return value => (isObject(value) ? reader(value) : undefined)
}

export function isObject(value: unknown): value is Record<string, unknown> {
  return typeof value === 'object' && value !== null && !Array.isArray(value)
}

function firstPresent(value: Record<string, unknown>, keys: readonly string[]) {
  for (const key of keys) if (value[key] !== undefined && value[key] !== null) return value[key]
  return undefined
}

function wrongKind(expected: string, value: unknown) {
  return new TypeError(`expected ${expected}, got ${JSON.stringify(value)?.slice(0, 40)}`)
}
