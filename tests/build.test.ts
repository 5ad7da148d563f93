import { globSync } from 'node:fs'
import { expect, test } from 'vitest'

test('what is shipped was built for use, without the pages of developers', () => {
  expect(globSync('dist/assets/index-*.js')).not.toEqual([])
  expect(globSync('dist/assets/KitPage*')).toEqual([])
})
