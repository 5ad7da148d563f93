import { firstOf, int, list, orElse, record, type Reader } from './record.ts'

/** One page of a list, as the backend sends it. */
export interface Page<T> {
  items: T[]
  total_count?: number | undefined
  current_page?: number | undefined
  total_pages?: number | undefined
}

/** Entries that read as nothing are left out. */
export function page<T>(item: Reader<T | undefined>): Reader<Page<T>> {
  const entries = list(item)
  return record({
    items: orElse(value => entries(value).filter(entry => entry !== undefined), []),
    total_count: int,
    // Lists of people name it in the second way.
    current_page: firstOf(int, 'current_page', 'page'),
    total_pages: int,
  }) as Reader<Page<T>>
}
