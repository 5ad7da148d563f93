import sharp from 'sharp'
import { expect, test } from 'vitest'
import { defaultAvatar } from '../../model/user.ts'
import { startForTests } from '../testing.ts'

const { signIn } = await startForTests()

test('a ready-made avatar can be had by several, and stays when one of them takes another', async () => {
  const [mira, jonas] = [signIn('Mira'), signIn('Jonas')]
  const avatars = (await mira('GET users/default-avatars')).body.items.map(defaultAvatar)
  expect(new Set(avatars.map(({ id }: { id: string }) => id)).size).toBe(12)
  const [{ id, avatar_url, avatar_url_small }, other] = avatars
  const width = async (address: string) =>
    (await sharp(await (await fetch(address)).bytes()).metadata()).width

  for (const user of [mira, jonas]) {
    expect((await user('PUT users/me/avatar/default', { id })).body).toEqual({ avatar_url, avatar_url_small })
  }
  expect([await width(avatar_url), await width(avatar_url_small)]).toEqual([512, 480])
  await mira('PUT users/me/avatar/default', { id: other.id })
  expect((await jonas('GET users/me')).body.avatar_url).toBe(avatar_url)
  expect(await width(avatar_url)).toBe(512)

  for (const unknown of ['avatar-13', '../keys', 7, undefined]) {
    expect((await mira('PUT users/me/avatar/default', { id: unknown })).status).toBe(404)
  }
})

test('many who look at a new avatar at once get the whole of it', async () => {
  const { body } = await signIn('Looking')('GET users/default-avatars')
  const load = (address: string) => fetch(address).then(answer => answer.bytes())
  for (const { avatar_url, avatar_url_small } of body.items.slice(4)) {
    const addresses = Array.from({ length: 8 }, () => [avatar_url, avatar_url_small]).flat()
    await expect(Promise.all(addresses.map(load))).resolves.toHaveLength(16)
  }
})
