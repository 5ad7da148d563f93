import type { Page } from '../model/page.ts'
import { all, value, type Values } from './database.ts'

export const entriesPerPage = 20

/**
 * One page of the rows of a query, each made into what the app gets. The query's order has to end in an id, so that
 * pages don't shift by chance. A page past the end is empty.
 */
export function page<Row, Item>(
  asked: number,
  sql: string,
  values: Values,
  item: (row: Row) => Item,
  size = entriesPerPage,
  total = countRows(sql, values),
): Required<Page<Item>> {
  return {
    // The size isn't a value, since SQLite would prepare the query anew each time that it gets one.
    items: all<Row>(`${sql} LIMIT ${size} OFFSET ?`, ...values, (asked - 1) * size).map(item),
    total_count: total,
    current_page: asked,
    total_pages: countPages(total, size),
  }
}

/** The same for entries that are all at hand. */
export const pageOf = <T>(asked: number, entries: T[], size = entriesPerPage): Required<Page<T>> => ({
  items: entries.slice((asked - 1) * size, asked * size),
  total_count: entries.length,
  current_page: asked,
  total_pages: countPages(entries.length, size),
})

/** Counting needs no order, and sorting would take longer than all the rest. */
const countRows = (sql: string, values: Values) =>
  value<number>(`SELECT count(*) FROM (${sql.slice(0, sql.lastIndexOf('ORDER BY'))})`, ...values)

/** An empty list has one page too. */
const countPages = (total: number, size: number) => Math.max(1, Math.ceil(total / size))
