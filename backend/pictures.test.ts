import { mkdirSync, readdirSync } from 'node:fs'
import { readFile } from 'node:fs/promises'
import { join } from 'node:path'
import sharp from 'sharp'
import { expect, test } from 'vitest'
import { makePicture, storePicture } from './pictures.ts'
import { photoOf, startForTests } from './testing.ts'

const { data, signIn } = await startForTests()

test('files are read while many large pictures arrive', async () => {
  const large = await sharp({ create: { width: 4000, height: 3000, channels: 3, background: 'green' } })
    .avif({ effort: 0 })
    .toBuffer()
  const order: string[] = []
  const pictures = Array.from({ length: 8 }, () => makePicture(large).then(() => order.push('picture')))
  await readFile(import.meta.filename).then(() => order.push('file'))
  await Promise.all(pictures)
  expect(order.indexOf('file')).toBe(0)
  expect(order).toHaveLength(9)
})

test('a photo that finds no room on the disk leaves no half of it behind', async () => {
  const folder = join(data, 'pictures')
  mkdirSync(join(folder, 'new-small.jpg'))
  const picture = await makePicture(new Uint8Array(await (await photoOf(9, 9)).arrayBuffer()))
  expect(() => storePicture(picture, 'new')).toThrow('EISDIR')
  await expect.poll(() => readdirSync(folder)).toEqual(['new-small.jpg'])
})

test("a photo that can't be taken is refused before anything is made of it, and a repeated one gets its answer", async () => {
  const mira = signIn('Mira')
  const { body: wish } = await mira('POST wishes', { name: 'Fern' })
  const call = `POST wishes/${wish.wish_id}/images`
  const photo = await photoOf(9, 9)
  for (let count = 0; count < 4; count++) await mira(call, photo)
  const last = await mira(call, photo, { 'Idempotency-Key': 'last' })

  const unreadable = new Blob(['no photo'])
  expect(await mira(call, unreadable)).toMatchObject({ status: 403, body: { detail: 'Max photos reached' } })
  expect(await mira(call, unreadable, { 'Idempotency-Key': 'last' })).toMatchObject({ body: last.body })
  expect(await signIn('Anna')(call, unreadable)).toMatchObject({ status: 404 })
})
