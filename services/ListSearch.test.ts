/*
 * Holds back the answers of a search, so that the test can give them in the wrong order.
 */
import { expect, test, vi } from 'vitest'
import { ListSearch } from './ListSearch.ts'
import type { ApiResult } from './network/call.ts'

test('a chosen text is searched at once, also again among other things, and no late answer mixes with it', async () => {
  const answers: (() => void)[] = []
  let what = 'plants'
  const search = new ListSearch(
    text =>
      new Promise<ApiResult<{ id: string }[]>>(resolve => {
        const id = `${what}: ${text}`
        answers.push(() => resolve({ status: 'success', code: 200, data: [{ id }] }))
      }),
    hit => hit.id,
    { pause: 500, shortest: 2 },
  )
  search.searchNow('fern')
  what = 'people'
  search.searchNow()
  // The newer search is answered first; the older answer then belongs to an overtaken load and is
  // dropped.
  answers[1]!()
  answers[0]!()
  await vi.waitFor(() => expect(search.hits.ids).toEqual(['people: fern']))
  expect(search.typed).toBe('fern')

  // One letter is below `shortest`, so the hits are cleared and no third search begins.
  search.searchNow('f')
  expect([search.text, search.hits.ids, answers.length]).toEqual(['', [], 2])
})
