import { globSync, readFileSync } from 'node:fs'
import { expect, test } from 'vitest'

test('each movement has a name of its own: a page knows those of all style sheets together', () => {
  const sheets = globSync('{app,features,ui}/**/*.css').map(path => readFileSync(path, 'utf8'))
  const names = sheets.flatMap(sheet => sheet.match(/(?<=@keyframes )[\w-]+/g) ?? [])
  expect(names).toContain('halo')
  expect(names).toEqual([...new Set(names)])
})
