/*
 * Runs the model against a backend started for the tests, reached through the real network code.
 * `me` is signed in and acts through the model, while `owner` calls the backend directly and so
 * plays what others do meanwhile. The cases run once for a plant and once for a post, each with a
 * new subject, so that counts and unsent texts don't mix. Many of them look twice: before a call
 * is awaited, at what is shown at once, and afterwards, at what has become of it.
 */
import { beforeAll, beforeEach, describe, expect, test, vi } from 'vitest'
import { insert, run } from '../../backend/database.ts'
import { startForTests } from '../../backend/testing.ts'
import { build } from '../../services/build.ts'
import { currentUser } from '../../services/currentUser.ts'
import { tokens } from '../../services/network/tokens.ts'
import { plantCounters } from '../../services/plantCounters.ts'
import { getPost } from '../../services/posts.ts'
import { getUserPlantInfo } from '../plant/api.ts'
import type { Subject } from './api.ts'
import { CommentsModel } from './CommentsModel.ts'

const { address, signIn } = await startForTests()
const owner = signIn('Owner')
const me = signIn('Jonas')
run('UPDATE users SET is_public = 1')

/** What becomes of the next call that changes something. */
let accident: 'refused' | 'answer lost' | undefined
/**
 * Taken before the stub takes its place; otherwise the stub would call itself without end.
 */
const send = globalThis.fetch

beforeAll(async () => {
  build.globalApiBaseUrl = build.regionalApiBaseUrl = `${address}/api/`
  await tokens.store(me)
  vi.stubGlobal('fetch', async (url: string, options: RequestInit = {}) => {
    // Loading passes untouched and leaves the accident waiting for the next change. It is used up
    // by one call, so a second try goes through.
    const met = options.method === 'GET' ? undefined : accident
    if (met) accident = undefined
    if (met === 'refused') return Response.json({}, { status: 400 })
    // For 'answer lost' the backend has already carried out the change here, and only its answer
    // is thrown away. A refused call never gets this far.
    const answer = await send(url, options)
    if (met) throw new TypeError('connection lost')
    return answer
  })
})
// One that no call has used up would otherwise hit the next test.
beforeEach(() => (accident = undefined))

const about = {
  async plant(): Promise<Subject> {
    const plantId = insert('plants', { user_id: owner.id, name: 'Fern', created_at: 1 })
    const result = await getUserPlantInfo(owner.id, plantId)
    // The model reads its count from these counters, so the plant has to be in them first.
    if (result.status === 'success') plantCounters.keep({ ...result.data, plant_id: plantId })
    return { plantId }
  },
  async post(): Promise<Subject> {
    const post = { user_id: owner.id, text_content: 'Look', post_type: 'sos', created_at: 1, updated_at: 1 }
    const postId = insert('posts', post)
    // Called for what it leaves in the store of posts, where the model reads the count of a post.
    await getPost(postId)
    return { postId }
  },
}

describe.each(['plant', 'post'] as const)('comments on a %s:', kind => {
  const say = async (subject: Subject, text_content: string, parent_id?: number) => {
    // A subject has a single field, so its first value is the number, whichever kind it is:
    // 'plants/5/comments' or 'posts/5/comments'.
    const path = `${kind}s/${Object.values(subject)[0]}/comments`
    return (await owner(`POST ${path}`, { text_content, parent_id })).body.comment_id as number
  }
  const load = async (subject: Subject) => {
    const model = new CommentsModel(subject)
    await model.list.more()
    return model
  }
  // Gives the promise without waiting, so that a test can look at the model while the comment is
  // on its way.
  const write = (model: CommentsModel, text: string) => {
    model.write(text)
    return model.sendComment()
  }
  const texts = (list: CommentsModel['list'] | undefined) => list?.items.map(one => one.text_content)

  test('one shows at once, and has its number and place for good when it has arrived', async () => {
    const subject = await about[kind]()
    await say(subject, 'First')
    const model = await load(subject)
    const sending = write(model, '  Second ')
    expect([texts(model.list), model.count, model.text]).toEqual([['Second', 'First'], 1, ''])
    // Still the key made up for the comment. After the refresh below it has a number and comes
    // from the backend, yet has to stand under this same id, or its row would be built anew.
    const [id] = model.list.ids
    await sending
    expect(model.list.items[0]).toMatchObject({ comment_id: expect.any(Number), can_delete: true })
    await model.list.refresh()
    expect(model.list.ids[0]).toBe(id)
    // Only spaces are left out entirely: nothing is sent and there is no result.
    expect(await write(model, '  ')).toBeUndefined()
  })

  test('one that is refused goes back into the field, before what was begun since', async () => {
    const model = await load(await about[kind]())
    accident = 'refused'
    const sending = write(model, 'Hello')
    // Written while the first is under way, so the refused text has to be joined with it and must
    // not replace it.
    model.write('And')
    expect((await sending)?.status).toBe('error')
    expect([texts(model.list), model.count, model.text]).toEqual([[], 0, 'Hello\nAnd'])
  })

  test('one whose answer was lost is not said twice, even after the comments were closed', async () => {
    const subject = await about[kind]()
    const model = await load(subject)
    accident = 'answer lost'
    const sending = write(model, 'Hello')
    // Whoever signs in meanwhile doesn't find it in his field.
    currentUser.profile = { pri_user_id: 99, is_shop: false }
    await sending
    expect(new CommentsModel(subject).text).toBe('')
    currentUser.clear()
    const later = await load(subject)
    // The comment did arrive, so it is in the list and in the field at once. Sending it again must
    // not add a second one, neither in this list nor in one loaded afresh.
    expect([later.text, texts(later.list)]).toEqual(['Hello', ['Hello']])
    await later.sendComment()
    expect(texts(later.list)).toEqual(['Hello'])
    expect(texts((await load(subject)).list)).toEqual(['Hello'])
  })

  test('an answer that was begun still belongs to its thread after the comments were closed', async () => {
    const subject = await about[kind]()
    await say(subject, 'First')
    const model = await load(subject)
    model.setReplyTarget(model.list.items[0])
    accident = 'answer lost'
    await write(model, 'True')
    const later = await load(subject)
    // No target is set on this model: it took it over together with the unsent text. Without it
    // the answer would stand in the list as a comment of its own.
    await later.sendComment()
    const { list } = await load(subject)
    expect([texts(list), list.items[0]?.replies_count]).toEqual([['First'], 1])
    expect(new CommentsModel(subject).replyTarget).toBeUndefined()
  })

  test('an answer to a reply stands at the end of the thread, which loads when it was closed', async () => {
    const subject = await about[kind]()
    const first = await say(subject, 'First')
    // More than the 20 of one page, so that the thread is still incomplete when the answer is
    // added.
    for (let reply = 1; reply <= 22; reply++) await say(subject, `Reply ${reply}`, first)
    const model = await load(subject)
    const top = () => model.list.items[0]!
    await model.toggleReplies(first)
    // The target is itself a reply, so the answer has to go to the thread of its parent, 'First'.
    model.setReplyTarget(model.repliesTo(top())!.items[3])
    await model.toggleReplies(first)
    expect(model.repliesTo(top())).toBeUndefined()

    await write(model, 'Mine')
    const thread = model.repliesTo(top())!
    // Sending opens the closed thread but doesn't wait for its replies, hence the waiting here: 20
    // of the first page and the new one make 21.
    await vi.waitFor(() => expect(thread.items).toHaveLength(21))
    expect(texts(thread)!.slice(-2)).toEqual(['Reply 20', 'Mine'])
    await thread.more()
    // The second page goes in before the answer, which keeps its place at the end.
    expect(texts(thread)!.slice(-3)).toEqual(['Reply 21', 'Reply 22', 'Mine'])
    // 22 replies and the new one.
    expect([top().replies_count, model.replyTarget]).toEqual([23, undefined])
  })

  test('loaded anew, an open thread has what others have answered, and no longer what is deleted', async () => {
    const subject = await about[kind]()
    const first = await say(subject, 'First')
    const reply = await say(subject, 'Reply', first)
    const model = await load(subject)
    await model.toggleReplies(first)
    await say(subject, 'Another', first)
    // A comment is deleted by its own number, without that of the plant or post; only the
    // beginning of the path differs.
    await owner(`DELETE ${kind === 'post' ? 'posts/' : ''}comments/${reply}`)
    await model.refresh()
    expect(texts(model.repliesTo(model.list.items[0]!))).toEqual(['Another'])
  })

  test('an answer to what was deleted meanwhile stays in the field, to be said to all', async () => {
    const subject = await about[kind]()
    const first = await say(subject, 'First')
    const model = await load(subject)
    model.setReplyTarget(model.list.items[0])
    await owner(`DELETE ${kind === 'post' ? 'posts/' : ''}comments/${first}`)
    expect((await write(model, 'True'))?.status).toBe('error')
    // The failed answer starts a refresh that nobody awaits. The text is still in the field and
    // the target is gone, so the next sending makes a comment that begins a thread.
    await vi.waitFor(() => expect(model.list.state).toBe('empty'))
    await model.sendComment()
    expect(texts(model.list)).toEqual(['True'])
  })

  test('a deletion takes the replies along, and all of it comes back when it is refused', async () => {
    const subject = await about[kind]()
    // Makes the signed-in user the owner, who may delete what others have said there.
    run(`UPDATE ${kind}s SET user_id = ? WHERE id = ?`, me.id, Object.values(subject)[0])
    await say(subject, 'First')
    const second = await say(subject, 'Second')
    await say(subject, 'Reply', second)
    const model = await load(subject)
    await model.toggleReplies(second)
    // The count, the threads, and the number and texts of the replies to 'Second'. The last two
    // are undefined once 'Second' is gone.
    const shown = () => {
      const top = model.list.items.find(one => one.comment_id === second)
      return [model.count, texts(model.list), top?.replies_count, top && texts(model.repliesTo(top))]
    }
    // The three comments were written past the model, so the count it reads has to be brought up
    // to 3.
    if ('postId' in subject) await getPost(subject.postId)
    else plantCounters.keep({ plant_id: subject.plantId, comments_count: 3 })
    const before = [3, ['Second', 'First'], 1, ['Reply']]
    expect(shown()).toEqual(before)
    const reply = model.repliesTo(model.list.items[0]!)!.items[0]!

    for (const one of [reply, model.list.items[0]!]) {
      accident = 'refused'
      const deleting = model.deleteComment(one)
      // Looked at before the answer is there. Deleting the reply leaves 3 - 1 = 2; deleting
      // 'Second' takes its one reply along and leaves 3 - 2 = 1.
      expect(shown()).toEqual(
        one === reply ? [2, ['Second', 'First'], 0, []] : [1, ['First'], undefined, undefined],
      )
      await deleting
      expect(shown()).toEqual(before)
    }
    // The first answer is lost; the second try finds nothing left to delete.
    accident = 'answer lost'
    await model.deleteComment(reply)
    await model.deleteComment(reply)
    expect(shown()).toEqual([2, ['Second', 'First'], 0, []])
    // Read from the list again, because its record now has no replies: 2 - 1 = 1. The older record
    // would still count the deleted one.
    await model.deleteComment(model.list.items[0]!)
    expect(shown()).toEqual([1, ['First'], undefined, undefined])
  })
})
