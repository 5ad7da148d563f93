import { Hono, type Context, type Next } from 'hono'
import { nowUnixSeconds } from '../model/dates.ts'
import { isObject } from '../model/record.ts'
import { invalidToken, notAPicture } from '../model/refusals.ts'
import { addressOf } from './addresses.ts'
import { Created, json, Refusal } from './answers.ts'
import { one, run, snapshot, transaction } from './database.ts'
import { findUser, type User } from './people.ts'
import { answerAs, makePicture, removeDroppedPictures, withName, type Picture } from './pictures.ts'
import { languageOf } from './texts.ts'

/** What the function behind a call works with. */
export interface Asked<Path extends string> {
  user: User
  /** The parts of the path that have a name. Ids are numbers. */
  params: { [Name in Names<Path>]: Name extends `${string}token` ? string : number }
  query: Record<string, string | undefined>
  page: number
  /** Names one action of the user: the same when its request arrives again. */
  key: string | null
  now: number
  /** Code of the language that the app prefers. */
  language: string
}

/** Guests have no user. */
type GuestAsked<Path extends string> = Omit<Asked<Path>, 'user'>

type Names<Path extends string> = Path extends `${string}:${infer Name}/${infer Rest}`
  ? Name | Names<`/${Rest}`>
  : Path extends `${string}:${infer Name}`
    ? Name
    : never
type Handler = (context: Context, next: Next) => Promise<Response | void> | Response
type Route<Path extends string> = Handler & { path?: Path }
type AddRoute = <Path extends string>(path: Path, route: Route<Path>) => void
type Body = Record<string, unknown>

/**
 * All calls of the API. A file that adds some is imported in api/index.ts. Fixed words in a path win over ids, whatever
 * stands first.
 */
export const routes = new Hono() as unknown as Record<'get' | 'post' | 'put' | 'patch' | 'delete', AddRoute>

/** A call that changes nothing. */
export function reads<Path extends string>(answer: (asked: Asked<Path>) => object): Route<Path> {
  return route<Path>(context => json(JSON.stringify(snapshot(() => answer(askedByUser(context))))))
}

/** The same for a question that is too long for an address. */
export function readsBody<Path extends string>(
  answer: (asked: Asked<Path> & { body: Body }) => object,
): Route<Path> {
  return route<Path>(async context => {
    askedByUser(context)
    const body = await readBody(context)
    return json(JSON.stringify(snapshot(() => answer({ ...askedByUser<Path>(context), body }))))
  })
}

/** The same for a call that needs no user. */
export function guestReads<Path extends string>(answer: (asked: GuestAsked<Path>) => object): Route<Path> {
  return route<Path>(context => json(JSON.stringify(answer(asked(context)))))
}

/**
 * A call that changes something. Its function runs in one transaction, together with the note of its answer: either all
 * of it holds or nothing, and a request that arrives again gets the first answer.
 */
export function writes<Path extends string>(
  answer: (asked: Asked<Path> & { body: Body }) => object | void,
): Route<Path> {
  return route<Path>(async context => {
    const { user } = askedByUser(context)
    const body = await readBody(context)
    return once(context, user.id, () => answer({ ...askedByUser<Path>(context), body }))
  })
}

/**
 * The same for a call that brings a picture. Decoding one is much work, so whoever may not send it is refused by the
 * first function, before that.
 */
export function uploads<Path extends string>(
  expect: (asked: Asked<Path>) => void,
  answer: (asked: Asked<Path> & { picture: Picture }) => object | void,
): Route<Path> {
  return route<Path>(async context => {
    const { user } = askedByUser(context)
    const file = await readFile(context)
    const earlier = earlierAnswer(requestOf(context, user.id))
    if (earlier) return json(earlier.body, earlier.status)
    expect(askedByUser<Path>(context))
    const picture = withName(await makePicture(file, user.id))
    return once(context, user.id, () => answer({ ...askedByUser<Path>(context), picture }))
  })
}

/** The same for a call that needs no user. The address tells one guest from another. */
export function guestWrites<Path extends string>(
  answer: (asked: GuestAsked<Path> & { body: Body; address: string }) => object | void,
): Route<Path> {
  return route<Path>(async context => {
    const body = await readBody(context)
    const address = addressOf(context)
    return once(context, null, () => answer({ ...asked<Path>(context), address, body }))
  })
}

/** What the app sent: an object. No body, an empty one and "null" are the same. */
export async function readBody(context: Context): Promise<Body> {
  const text = await context.req.text()
  const body = parse(text)
  if (isObject(body)) return body
  throw new Refusal(422, 'The body has to be a JSON object')
}

/**
 * The one file of a form, cut out by hand: a parser of forms keeps everybody else waiting, long for a large photo and for
 * seconds when there are many parts.
 */
async function readFile(context: Context): Promise<Uint8Array> {
  const bytes = Buffer.from(await context.req.arrayBuffer())
  const form = bytes.toString('latin1')
  const border = form.slice(0, form.indexOf('\r\n'))
  const field = form.search(/ name="(photo|image)"/)
  const start = form.indexOf('\r\n\r\n', field) + 4
  const end = form.indexOf(`\r\n${border}`, start)
  if (border.startsWith('--') && field > 0 && start < end) return bytes.subarray(start, end)
  throw new Refusal(400, notAPicture)
}

function parse(text: string): unknown {
  if (text.trim() === '') return {}
  try {
    return JSON.parse(text) ?? {}
  } catch {
    return undefined
  }
}

/** A path that has no number where an id belongs is left to the next call that may fit it. */
function route<Path extends string>(answer: (context: Context) => Promise<Response> | Response): Route<Path> {
  return (context, next) => (readParams(context) ? answer(context) : next())
}

function readParams(context: Context) {
  const params: Record<string, string | number> = context.req.param()
  for (const [name, text] of Object.entries(params)) {
    if (name.endsWith('token')) continue
    if (!/^\d{1,15}$/.test(String(text))) return undefined
    params[name] = Number(text)
  }
  return params
}

/** Reads the user anew each time: while a body arrives, another call may have changed him. */
function askedByUser<Path extends string>(context: Context): Asked<Path> {
  const userId: number | Refusal = context.get('userId')
  if (userId instanceof Refusal) throw userId
  const user = findUser(userId)
  if (!user) throw new Refusal(401, invalidToken)
  return { ...asked<Path>(context), user }
}

function asked<Path extends string>(context: Context): GuestAsked<Path> {
  answerAs(new URL(context.req.url).origin)
  const query = context.req.query()
  return {
    params: readParams(context) as Asked<Path>['params'],
    query,
    page: /^\d{1,9}$/.test(query.page ?? '') ? Math.max(1, Number(query.page)) : 1,
    key: keyOf(context),
    now: nowUnixSeconds(),
    language: languageOf(context.req.header('Accept-Language')),
  }
}

const keyOf = (context: Context) => context.req.header('Idempotency-Key') ?? null

function once(context: Context, userId: number | null, answer: () => object | void) {
  const request = requestOf(context, userId)
  const { status, body } = transaction(() => earlierAnswer(request) ?? remember(request, answer()))
  void removeDroppedPictures()
  return json(body, status)
}

interface Answer {
  status: number
  body: string
}
type Request = { key: string | null; call: string; user: number | null }

const requestOf = (context: Context, user: number | null): Request => ({
  key: keyOf(context),
  call: `${context.req.method} ${context.req.path}`,
  user,
})

/** A request without a key equals no other. */
const earlierAnswer = (request: Request) =>
  one<Answer>(
    'SELECT status, body FROM answers WHERE key = :key AND call = :call AND user_id IS :user',
    request,
  )

function remember(request: Request, result: object | void): Answer {
  const isNew = result instanceof Created
  const answer = { status: isNew ? 201 : 200, body: JSON.stringify(isNew ? result.body : (result ?? {})) }
  const now = nowUnixSeconds()
  // A form that goes on days later must not make its plant twice.
  run('DELETE FROM answers WHERE created_at < ?', now - 7 * 86_400)
  // Whoever has just deleted his account leaves no answer either.
  if (request.key && (request.user === null || findUser(request.user))) {
    run(
      'INSERT INTO answers (key, call, user_id, status, body, created_at) VALUES (:key, :call, :user, :status, :body, :now)',
      { ...request, ...answer, now },
    )
  }
  return answer
}
