import { join } from 'node:path'
import { DatabaseSync, type SQLInputValue, type SQLOutputValue, type StatementSync } from 'node:sqlite'
import { distance, pointOf } from '../model/place.ts'
import { finds, folded } from '../model/search.ts'
import { migrations } from './schema.ts'
import { StartError } from './settings.ts'

type Value = SQLInputValue | boolean | undefined
/** Values for the question marks of a statement, or first an object with those of its :names. */
export type Values = (Value | Record<string, Value>)[]

interface Statement {
  prepared: StatementSync
  columns: Column[]
  /** A row without values. Rows that begin as its copy are made, read and copied several times as fast. */
  blank: object
}

interface Column {
  name: string
  /** SQLite gives 0 or 1, which mean false or true. */
  isFlag: boolean
}

let database: DatabaseSync
const statements = new Map<string, Statement>()

export function openDatabase(folder: string): void {
  database = new DatabaseSync(join(folder, 'frondaria.db'), {
    enableForeignKeyConstraints: false,
    timeout: 5000,
  })
  database.exec('PRAGMA journal_mode = WAL')
  // What is deleted is overwritten, too.
  database.exec('PRAGMA secure_delete = ON')
  // In kilobytes. With SQLite's own two megabytes, searches read most of the file again each time.
  database.exec('PRAGMA cache_size = -64000')
  database.function('folded', { deterministic: true }, text => (text === null ? null : folded(String(text))))
  database.function('finds', { deterministic: true, varargs: true }, (search, ...texts) =>
    Number(finds(String(search ?? ''), texts)),
  )
  database.function('metres', { deterministic: true, varargs: true }, metres)
  migrate()
  // Only now, so that a migration may rebuild a table that others refer to.
  database.exec('PRAGMA foreign_keys = ON')
}

export function closeDatabase(): void {
  statements.clear()
  database.close()
}

/** The first row, or nothing. */
export function one<Row>(sql: string, ...values: Values): Row | undefined {
  const found = statement(sql)
  const row = found.prepared.get(...(values.map(toSql) as SQLInputValue[]))
  return row && rowOf<Row>(found, row)
}

export function all<Row>(sql: string, ...values: Values): Row[] {
  const found = statement(sql)
  return found.prepared.all(...(values.map(toSql) as SQLInputValue[])).map(row => rowOf<Row>(found, row))
}

/** The only column of the only row, as of a count. */
export function value<T>(sql: string, ...values: Values): T {
  return Object.values(one<Record<string, T>>(sql, ...values)!)[0]!
}

/** Carries out a change and tells how many rows it has touched. */
export function run(sql: string, ...values: Values): number {
  return Number(statement(sql).prepared.run(...(values.map(toSql) as SQLInputValue[])).changes)
}

/** Adds a row and gives its id. */
export function insert(table: string, row: Record<string, Value>): number {
  const columns = Object.keys(row)
  const sql = `INSERT INTO ${table} (${columns.join(', ')}) VALUES (${columns.map(() => '?').join(', ')})`
  return Number(
    statement(sql).prepared.run(...(Object.values(row).map(toSql) as SQLInputValue[])).lastInsertRowid,
  )
}

/** Changes the given columns of one row. */
export function update(table: string, id: number, changes: Record<string, Value>): void {
  const columns = Object.keys(changes)
  if (columns.length === 0) return
  run(
    `UPDATE ${table} SET ${columns.map(column => `${column} = ?`).join(', ')} WHERE id = ?`,
    ...Object.values(changes),
    id,
  )
}

/** All of the work is kept, or none of it when it throws. Once it is done, not even a power cut undoes it. */
export const transaction = <T>(work: () => T): T =>
  between('PRAGMA synchronous = FULL; BEGIN IMMEDIATE', work)

/**
 * All that the work reads is of one moment. One by one, queries take longer: each locks the file anew. A view that it
 * counts doesn't wait for the disk.
 */
export const snapshot = <T>(work: () => T): T => between('PRAGMA synchronous = NORMAL; BEGIN', work)

/** Does more as soon as the running transaction has ended, whether it held or not. */
export const afterwards = (work: () => void): void => void Promise.resolve().then(work).catch(console.error)

/** What was deleted isn't in the main file any more, but in the journal beside it until this empties it. */
export const emptyJournal = (): void => database.exec('PRAGMA wal_checkpoint(TRUNCATE)')

function between<T>(begin: string, work: () => T): T {
  database.exec(begin)
  try {
    const result = work()
    database.exec('COMMIT')
    return result
  } catch (error) {
    if (database.isTransaction) database.exec('ROLLBACK')
    throw error
  }
}

/** In SQL metres(lat, lon, lat, lon) is the distance between two points, and null when one is incomplete. */
function metres(...[fromLat, fromLon, toLat, toLon]: SQLOutputValue[]): number | null {
  const from = pointOf(fromLat as number | null, fromLon as number | null)
  const to = pointOf(toLat as number | null, toLon as number | null)
  return from && to ? distance(from, to) : null
}

function statement(sql: string): Statement {
  let found = statements.get(sql)
  if (!found) {
    // SQLite looks at compared values to plan with them, and then prepares anew for the next ones. A plus hides them.
    const prepared = database.prepare(sql.replaceAll(/(?<=(=|IS) )(?=[?:])/g, '+'))
    prepared.setReturnArrays(true)
    const columns = prepared.columns().map(({ name }) => ({ name, isFlag: /^(is|has|am|they)_/.test(name) }))
    // Only parsed objects have all of their keys from the start.
    const blank = JSON.parse(JSON.stringify(Object.fromEntries(columns.map(({ name }) => [name, null]))))
    found = { prepared, columns, blank }
    statements.set(sql, found)
  }
  return found
}

function toSql(given: Values[number]): SQLInputValue | Record<string, SQLInputValue> {
  if (given === undefined) return null
  if (typeof given === 'boolean') return given ? 1 : 0
  if (given === null || typeof given !== 'object' || ArrayBuffer.isView(given)) return given as SQLInputValue
  return Object.fromEntries(
    Object.entries(given).map(([name, value]) => [name, toSql(value) as SQLInputValue]),
  )
}

/** SQLite's module would make objects itself, but slow ones. */
function rowOf<Row>({ columns, blank }: Statement, given: unknown): Row {
  const values = given as SQLOutputValue[]
  const row: Record<string, unknown> = { ...blank }
  for (let index = 0; index < columns.length; index++) {
    const { name, isFlag } = columns[index]!
    const value = values[index]
    row[name] = isFlag && value !== null ? value === 1 : value
  }
  return row as Row
}

/** In one piece, since another start may be at it. */
function migrate() {
  transaction(() => {
    const done = value<number>('PRAGMA user_version')
    if (done > migrations.length) {
      throw new StartError('The data folder belongs to a newer version of Frondaria. Update this one.')
    }
    for (const step of migrations.slice(done)) database.exec(step)
    database.exec(`PRAGMA user_version = ${migrations.length}`)
  })
}
