import { int, list, orElse, record, type Reader } from './record.ts'

/** One page of a list, as the backend sends it. */
export interface Page<T> {
  items: T[]
  total_count?: number | undefined
  current_page?: number | undefined
  total_pages?: number | undefined
}

export function page<T>(item: Reader<T>): Reader<Page<T>> {
  return record({
    items: orElse(list(item), []),
    total_count: int,
    current_page: int,
    total_pages: int,
  }) as Reader<Page<T>>
}
