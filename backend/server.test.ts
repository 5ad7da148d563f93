import { mkdirSync, mkdtempSync, rmSync, writeFileSync } from 'node:fs'
import { createServer } from 'node:net'
import { tmpdir } from 'node:os'
import { join } from 'node:path'
import { afterAll, expect, test, vi } from 'vitest'
import { nowUnixSeconds } from '../model/dates.ts'
import { startBackend } from './server.ts'
import { issueToken } from './signIn/issuer.ts'

// Drawing takes most of the time of a first start, and one picture is enough here.
vi.mock(import('./pictures.ts'), async original => {
  const pictures = await original()
  const dot = pictures.drawPicture('<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 4 5"/>')
  return { ...pictures, drawPicture: () => dot }
})

const folder = mkdtempSync(join(tmpdir(), 'frondaria-'))
const app = join(folder, 'app')
mkdirSync(join(app, 'assets'), { recursive: true })
writeFileSync(join(app, 'index.html'), '<title>App</title>')
writeFileSync(join(app, 'assets', 'main-1a2b.js'), 'plain')
writeFileSync(join(app, 'assets', 'main-1a2b.js.br'), 'small')
writeFileSync(join(folder, 'secret.txt'), 'secret')
afterAll(() => rmSync(folder, { recursive: true }))
const start = (given = {}) => startBackend({ port: 0, data: join(folder, 'data'), app, ...given })

test('any address is the app, except its files, which never change', async () => {
  const { address, close } = await start({ demo: false })
  const get = async (path: string) => {
    const answer = await fetch(address + path)
    await answer.text()
    return [
      answer.status,
      answer.headers.get('Cache-Control'),
      answer.headers.get('Content-Security-Policy')?.slice(0, 18),
    ]
  }
  const page = [200, 'no-cache', "default-src 'self'"]
  expect(await get('/')).toEqual(page)
  expect(await get('/u/7')).toEqual(page)
  expect(await fetch(`${address}/..%2fsecret.txt`).then(answer => answer.text())).toBe('<title>App</title>')
  expect(await get('/assets/main-1a2b.js')).toEqual([200, 'public, max-age=31536000, immutable', undefined])
  expect((await get('/assets/main-0000.js'))[0]).toBe(404)
  const packed = await fetch(`${address}/assets/main-1a2b.js`, {
    method: 'HEAD',
    headers: { 'Accept-Encoding': 'gzip, br' },
  })
  expect(packed.headers.get('Content-Encoding')).toBe('br')
  await close()
})

test('phones learn which app may open the links, once one is set', async () => {
  const ask = async (given: object) => {
    const { address, close } = await start({ demo: false, ...given })
    const files = ['assetlinks.json', 'apple-app-site-association']
    const answers = await Promise.all(files.map(file => fetch(`${address}/.well-known/${file}`)))
    const found = await Promise.all(answers.map(answer => answer.status === 200 && answer.json()))
    await close()
    return found
  }
  expect(await ask({})).toEqual([false, false])
  const [android, ios] = await ask({ androidCertificates: ['AB:CD'], appleTeam: 'TEAM' })
  expect(android[0].target).toMatchObject({
    package_name: 'app.frondaria',
    sha256_cert_fingerprints: ['AB:CD'],
  })
  expect(ios.applinks.details[0]).toMatchObject({
    appIDs: ['TEAM.app.frondaria'],
    components: [{ '/': '/u/*' }, { '/': '/p/*' }, { '/': '/m/*' }, { '/': '/post/*' }],
  })
})

test('the demo community comes once, and who signed in stays signed in when the backend starts anew', async () => {
  const first = await start()
  const id_token = issueToken('google', { subject: 'mira.fernwood' }, undefined, nowUnixSeconds())
  const answer = await fetch(`${first.address}/api/auth/google`, {
    method: 'POST',
    body: JSON.stringify({ id_token }),
  })
  const { access_token } = await answer.json()
  await first.close()

  const second = await start()
  const headers = { Authorization: `Bearer ${access_token}` }
  const me = await fetch(`${second.address}/api/users/me`, { headers })
  expect(await me.json()).toMatchObject({ username: 'Mira Fernwood', is_public: true })
  await second.close()
})

test('whoever stops the backend twice gets no error', async () => {
  const { close } = await start({ demo: false })
  await Promise.all([close(), close()])
  await close()
})

test('a taken port is told in one sentence', async () => {
  const other = createServer().listen(0, '127.0.0.1')
  await new Promise(resolve => other.once('listening', resolve))
  const { port } = other.address() as { port: number }
  await expect(start({ port })).rejects.toThrow(`Port ${port} is taken. PORT names another.`)
  other.close()
})
