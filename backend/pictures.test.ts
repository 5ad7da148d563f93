import { mkdirSync, readdirSync } from 'node:fs'
import { readFile } from 'node:fs/promises'
import { join } from 'node:path'
import sharp from 'sharp'
import { expect, test, vi } from 'vitest'
import { run } from './database.ts'
import { makePicture, removeDroppedPictures, storePicture } from './pictures.ts'
import { photoOf, startForTests } from './testing.ts'

const { data, signIn } = await startForTests()
const small = await (await photoOf(9, 9)).bytes()

test('many large pictures of one user keep neither files nor the photos of others waiting', async () => {
  const large = await sharp({ create: { width: 4000, height: 3000, channels: 3, background: 'green' } })
    .avif({ effort: 0 })
    .toBuffer()
  const order: string[] = []
  const arrives = (name: string) => () => order.push(name)
  const pictures = Array.from({ length: 4 }, () => makePicture(large, 1).then(arrives('large')))
  const others = [
    readFile(import.meta.filename).then(arrives('file')),
    makePicture(small, 2).then(arrives('photo')),
  ]
  await Promise.all([...pictures, ...others])
  expect(order.slice(0, 2).toSorted()).toEqual(['file', 'photo'])
  expect(order).toHaveLength(6)
})

test('a photo that finds no room on the disk leaves no half of it behind', async () => {
  const folder = join(data, 'pictures')
  mkdirSync(join(folder, 'new-small.jpg'))
  const picture = await makePicture(small, 1)
  expect(() => storePicture(picture, 'new')).toThrow('EISDIR')
  await expect.poll(() => readdirSync(folder)).toEqual(['new-small.jpg'])
})

test('a photo whose row is lost on the way to the disk leaves no file behind', async () => {
  const mira = signIn('Mira')
  const { body: plant } = await mira('POST plants', { name: 'Fern' })
  const files = readdirSync(join(data, 'pictures'))
  vi.spyOn(console, 'error').mockReturnValueOnce()
  run("CREATE TRIGGER lost AFTER INSERT ON photos BEGIN SELECT RAISE(ABORT, 'lost'); END")
  expect(await mira(`POST plants/${plant.plant_id}/photos`, await photoOf(9, 9))).toMatchObject({
    status: 500,
  })
  run('DROP TRIGGER lost')
  await removeDroppedPictures()
  expect(readdirSync(join(data, 'pictures'))).toEqual(files)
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
