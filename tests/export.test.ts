import { execFileSync } from 'node:child_process'
import { mkdtempSync, rmSync } from 'node:fs'
import { tmpdir } from 'node:os'
import { join } from 'node:path'
import jsQR from 'jsqr'
import readWorkbook from 'read-excel-file/node'
import sharp, { type Sharp } from 'sharp'
import { afterAll, expect, test } from 'vitest'
import { openApp, says } from './app.ts'

const { page, tap, close } = await openApp()
const folder = mkdtempSync(join(tmpdir(), 'frondaria-export-'))
afterAll(async () => {
  await close()
  rmSync(folder, { recursive: true })
})

const names = ['กล้วยไม้', '龟背竹', '몬스테라', 'Trầu bà lá xẻ', 'Фикус', 'Monstera 🌱']

/** The second page of the plants can't be loaded. */
let isCut = false

/** The collection that the backend sends, with names and notes in many scripts. */
await page.route(/\/plants\?.*filter_status=/, async route => {
  if (isCut && route.request().url().includes('page=2')) return route.fulfill({ status: 400 })
  const response = await route.fetch()
  const answer = await response.json()
  for (const [index, plant] of answer.plants.entries())
    Object.assign(plant, { name: names[index] ?? plant.name, note: index === 0 ? '=1+1\u0001 & <b>' : '' })
  Object.assign(answer.plants[0], { price_purchase: 1500, date_purchase: Date.UTC(2024, 1, 3, 12) / 1000 })
  await route.fulfill({ response, json: { ...answer, ...(isCut && { total_pages: 2 }) } })
})

/** What the browser keeps when it can't share. */
async function received(action: Promise<unknown>) {
  const [download] = await Promise.all([page.waitForEvent('download'), action])
  const path = join(folder, download.suggestedFilename())
  await download.saveAs(path)
  return { path, name: download.suggestedFilename() }
}

const run = (program: string, ...parameters: string[]) =>
  execFileSync(program, parameters, { encoding: 'utf8' })

/** The pages as other programs draw them. */
async function drawn(pdf: string) {
  run('pdftoppm', '-r', '200', '-l', '1', '-singlefile', '-png', pdf, join(folder, 'page'))
  return sharp(join(folder, 'page.png'))
}

async function codeIn(picture: Sharp) {
  const { data, info } = await picture.ensureAlpha().raw().toBuffer({ resolveWithObject: true })
  return jsQR(new Uint8ClampedArray(data), info.width, info.height)?.data
}

test('the collection becomes a document that other programs can read, upright and turned', async () => {
  await tap('Export to PDF')
  await tap('Create PDF')
  await page.getByText('All plants').first().waitFor()
  const { path, name } = await received(tap('Share'))
  expect(name).toMatch(/^All plants \d\d\.\d\d\.\d{4}\.pdf$/)
  const text = run('pdftotext', '-layout', path, '-').normalize()
  for (const [index, name] of names.entries())
    expect(text).toContain(`${index + 1}. ${name.replace(' 🌱', '')}`)
  expect(text).toContain('=1+1 & <b>')
  expect(run('pdfinfo', path)).toContain('595.28 x 841.89')

  await tap('Rotate page')
  const turned = await received(tap('Share'))
  expect(run('pdfinfo', turned.path)).toContain('841.89 x 595.28')
  await tap('Back')
})

test('the code on a label leads to its plant', async () => {
  await page.getByRole('button', { name: 'Create PDF' }).last().click()
  await page.getByText('QR codes').first().waitFor()
  const { path } = await received(tap('Share'))
  const sheet = await drawn(path)
  const { width = 0 } = await sheet.metadata()
  const label = sheet.extract({
    left: Math.round((45 / 595) * width),
    top: Math.round((190 / 595) * width),
    width: Math.round((93 / 595) * width),
    height: Math.round((75 / 595) * width),
  })
  expect(await codeIn(label)).toMatch(/\/p\/\d+$/)
  await tap('Back')
  await tap('Back')
})

test('a plant is shared as a code, as a picture and as a link', async () => {
  await page.context().grantPermissions(['clipboard-read', 'clipboard-write'])
  await tap('My plants')
  await page.getByRole('button', { name: 'Chinese Money Plant' }).first().click()
  await tap('More')
  await page.getByRole('button', { name: 'Plant link' }).last().click()
  const share = page.getByRole('dialog', { name: 'Plant link' })
  await share.getByRole('button', { name: /^Plant link/ }).click()
  const link = await page.evaluate(() => navigator.clipboard.readText())
  expect(link).toMatch(/\/p\/\d+$/)

  const code = await received(share.getByRole('button', { name: 'Share QR code' }).click())
  expect(await codeIn(sharp(code.path).flatten({ background: '#fff' }))).toBe(link)
  await share.getByRole('button', { name: 'Create image' }).click()
  const picture = page.getByRole('dialog', { name: 'Preview' })
  const { path, name } = await received(picture.getByRole('button', { name: 'Save' }).click())
  expect(name).toMatch(/^frondaria_plant_\d{13}\.png$/)
  const { width, height } = await sharp(path).metadata()
  const corner = { left: width - 420, top: height - 420, width: 420, height: 420 }
  expect(await codeIn(sharp(path).extract(corner))).toBe(link)
  await picture.getByRole('button', { name: 'Close' }).click()
  await share.getByRole('button', { name: 'Close' }).click()
  await tap('Back')
  await tap('Home')
})

test('a spreadsheet holds numbers, days and texts', async () => {
  await tap('Export to Excel')
  const { path, name } = await received(tap('Create spreadsheet'))
  expect(name).toBe('All_Plants_Collection.xlsx')
  const [{ data: rows }] = (await readWorkbook(path)) as unknown as [{ data: unknown[][] }]
  expect(rows[0]).toEqual([
    'N',
    'Name',
    'Variety',
    'Custom ID',
    expect.stringMatching(/^Price/),
    'Purchase Date',
    'Notes',
  ])
  const [number, plant, , , price, day, note] = rows[1]!
  expect([number, plant, price, note]).toEqual([1, names[0], 1500, '=1+1 & <b>'])
  expect((day as Date).toISOString().slice(0, 10)).toBe('2024-02-03')
  expect(rows.map(row => row[1])).toEqual(expect.arrayContaining(names))
})

test('a part of the collection never passes for all of it', async () => {
  isCut = true
  await says(page, 'Something went wrong', tap('Create spreadsheet'))
  isCut = false
  await received(tap('Create spreadsheet'))
})
