import { expect, test } from 'vitest'
import { page } from 'vitest/browser'
import { appConfig } from '../../services/appConfig.ts'
import { render } from '../../tests/render.tsx'
import { CommentLinkedText } from './CommentLinkedText.tsx'

test.each([
  ['no link, not even shop.flowers', []],
  ['https://a.example', ['https://a.example']],
  [
    'from www.a.example, then https://b.example/x?y=1#z.',
    ['https://www.a.example', 'https://b.example/x?y=1#z'],
  ],
  ['(see https://a.example/fern_(plant))', ['https://a.example/fern_(plant)']],
  ['«http://пример.рф/лист»', ['http://пример.рф/лист']],
  ['HTTPS://A.EXAMPLE javascript:alert(1) https://localhost', []],
])('finds the links in %j', async (text, links) => {
  await render(<CommentLinkedText text={text} />)
  await expect.poll(() => document.querySelector('p')?.textContent).toBe(text)
  const found = [...document.querySelectorAll('a')]
  expect(found.map(link => link.getAttribute('href'))).toEqual(links)
})

test('a card tells the host and what follows it, or the whole link', async () => {
  appConfig.webHost = 'frondaria.example'
  const own = 'https://frondaria.example/p/15'
  await render(<CommentLinkedText cards text={`${own} https://a.example/cuttings https://a.example/`} />)
  await expect.element(page.getByRole('link', { name: 'Frondaria App /p/15' })).toBeVisible()
  await expect.element(page.getByRole('link', { name: 'a.example /cuttings' })).toBeVisible()
  await expect.element(page.getByRole('link', { name: 'a.example https://a.example/' })).toBeVisible()
})
