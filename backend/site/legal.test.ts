import { expect, test } from 'vitest'
import { startForTests } from '../testing.ts'

const { address } = await startForTests()

test.each([
  ['de-AT,de;q=0.9,en;q=0.8', 'de', 'Nutzungsbedingungen'],
  ['pt-BR', 'en', 'Terms of Use'],
  ['../en', 'en', 'Terms of Use'],
])('whoever prefers %s reads the terms in %s', async (wanted, language, title) => {
  const answer = await fetch(`${address}/terms`, { headers: { 'Accept-Language': wanted } })
  const page = await answer.text()
  expect(page).toContain(`<html lang="${language}">`)
  expect(page).toContain(`<h1>${title}</h1>`)
})
