import { expect, test } from 'vitest'
import { commentsPage } from '../../model/comment.ts'
import { insert, run } from '../database.ts'
import { startForTests, type Caller } from '../testing.ts'

const { signIn } = await startForTests()
const owner = signIn('Owner')
const jonas = signIn('Jonas')
const aiko = signIn('Aiko')
run('UPDATE users SET is_public = 1')

const subjects = {
  plants: () => insert('plants', { user_id: owner.id, name: 'Fern', created_at: 1 }),
  posts: () =>
    insert('posts', {
      user_id: owner.id,
      text_content: 'Look',
      post_type: 'sos',
      created_at: 1,
      updated_at: 1,
    }),
}

for (const kind of ['plants', 'posts'] as const) {
  const begin = () => `${kind}/${subjects[kind]()}`
  const write = async (writer: Caller, subject: string, text_content: string, parent_id?: number) =>
    (await writer(`POST ${subject}/comments`, { text_content, parent_id })).body.comment_id
  const read = async (subject: string, query = '') => {
    const { items, ...rest } = commentsPage((await jonas(`GET ${subject}/comments${query}`)).body)
    return { ...rest, texts: items.map(comment => comment.text_content), items }
  }
  const remove = (id: number) => `DELETE ${kind === 'posts' ? 'posts/' : ''}comments/${id}`

  test(`comments on ${kind} come newest first, answers in one thread and oldest first`, async () => {
    const subject = begin()
    const first = await write(jonas, subject, 'First')
    await write(aiko, subject, 'Second')
    const answer = await write(owner, subject, 'Answer', first)
    await write(aiko, subject, 'Answer to the answer', answer)
    const top = await read(subject)
    expect(top.texts).toEqual(['Second', 'First'])
    expect(top.items[1]).toMatchObject({
      author: { username: 'Jonas' },
      replies_count: 2,
      is_mine: true,
      can_delete: true,
    })
    expect(top.items[0]).toMatchObject({ replies_count: 0, is_mine: false, can_delete: false })
    const thread = await read(subject, `?parent_id=${first}`)
    expect(thread.texts).toEqual(['Answer', 'Answer to the answer'])
    expect(thread.items[1]!.parent_id).toBe(first)
    expect(thread.items[0]!.is_plant_owner).toBe(kind === 'plants' ? true : undefined)
    expect((await owner(`GET ${subject}`)).body.comments_count).toBe(4)
  })

  test(`writers and the owner may delete comments on ${kind}, with their answers`, async () => {
    const subject = begin()
    const ofAiko = await write(aiko, subject, 'Mine')
    const ofJonas = await write(jonas, subject, 'His')
    await write(aiko, subject, 'Answer', ofJonas)
    expect(await jonas(remove(ofAiko))).toMatchObject({ status: 404 })
    expect(await aiko(remove(ofAiko))).toMatchObject({ status: 200, body: { comments_count: 2 } })
    expect(await owner(remove(ofJonas))).toMatchObject({ status: 200, body: { comments_count: 0 } })
  })

  test(`who or what may not comment on ${kind}`, async () => {
    const subject = begin()
    const elsewhere = await write(jonas, begin(), 'Elsewhere')
    const status = async (writer: Caller, body: object) =>
      (await writer(`POST ${subject}/comments`, body)).status
    expect(await status(jonas, { text_content: ' ' })).toBe(422)
    expect(await status(jonas, { text_content: 'x'.repeat(501) })).toBe(422)
    // Not 404, which tells the app that plant or post are gone.
    expect(await status(jonas, { text_content: 'Answer', parent_id: elsewhere })).toBe(422)

    const blocked = signIn(`Blocked on ${kind}`)
    const comment = await write(blocked, subject, 'Before')
    await write(aiko, subject, 'Answer', comment)
    run("UPDATE users SET ban = 'blocked' WHERE id = ?", blocked.id)
    expect(await blocked(`POST ${subject}/comments`, { text_content: 'After' })).toMatchObject({
      status: 403,
      body: { detail: 'User is banned' },
    })
    expect(await read(subject)).toMatchObject({ texts: [], total_count: 0 })
    // Nobody can open the thread any more, so its answers don't count.
    expect((await owner(`GET ${subject}`)).body.comments_count).toBe(0)

    run('UPDATE users SET is_public = 0 WHERE id = ?', owner.id)
    expect(await status(jonas, { text_content: 'Hello' })).toBe(404)
    expect((await jonas(`GET ${subject}/comments`)).status).toBe(404)
    expect(await status(owner, { text_content: 'Note to myself' })).toBe(200)
    run('UPDATE users SET is_public = 1 WHERE id = ?', owner.id)
  })
}
