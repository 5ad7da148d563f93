import { expect, test } from 'vitest'
import { contactAddress, isWebLink, readLink } from './links.ts'

test.each([
  ['https://Frondaria.example/p/15', { kind: 'p', id: 15 }],
  ['https://www.frondaria.example/post/9/more?x=1#y', { kind: 'post', id: 9 }],
  ['frondaria://p/15', { kind: 'p', id: 15 }],
  ['frondaria://frondaria.example/u/7', { kind: 'u', id: 7 }],
  ['frondaria://action/add-plant', { kind: 'action', id: 'add-plant' }],
  ['frondaria://action/delete-all', undefined],
  ['frondaria://subscription/1', undefined],
  ['https://frondaria.example/p', undefined],
  ['https://frondaria.example/u/anna', undefined],
  ['https://evil.example/frondaria.example/p/15', undefined],
  ['https://frondaria.example.evil.example/p/15', undefined],
  ['javascript:alert(1)', undefined],
])('%s names %j', (link, expected) => {
  expect(readLink(link, ['frondaria.example', 'frondaria.test'])).toEqual(expected)
})

test.each([
  ['https://shop.flowers', true],
  ['http://пример.рф/a,b', true],
  ['shop.flowers', false],
  ['https://a', false],
  ['https://shop .flowers', false],
  ['javascript:alert(1)//a.b', false],
])('%s as a link for others: %s', (link, expected) => {
  expect(isWebLink(link)).toBe(expected)
})

test.each([
  ['https://shop.example.org/a?b', 'https://shop.example.org/a?b'],
  [' shop.example.org ', 'https://shop.example.org'],
  ['ann@example.org', 'mailto:ann@example.org'],
  ['mailto:ann@example.org', 'mailto:ann@example.org'],
  ['+49 (151) 234-56', 'tel:+4915123456'],
  ['tel:112233', 'tel:112233'],
  ['', undefined],
  [undefined, undefined],
  ['www.', undefined],
  ['@ann', undefined],
  ['ask at the bar', undefined],
  ['12', undefined],
  ['javascript:alert(1)', undefined],
  ['javascript://a.b/%0aalert(1)', undefined],
  ['data:text/html,a.b', undefined],
  ['file:///etc/a.b', undefined],
  ['frondaria://action/create-post', undefined],
])('the contact "%s" leads to %s', (contact, address) => {
  expect(contactAddress(contact)).toBe(address)
})
