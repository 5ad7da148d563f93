import { Hono } from 'hono'
import { bodyLimit } from 'hono/body-limit'
import { cors } from 'hono/cors'
import { nowUnixSeconds } from '../../model/dates.ts'
import { fileTooLarge, notFound } from '../../model/refusals.ts'
import { json, Refusal } from '../answers.ts'
import { routes } from '../calls.ts'
import { largestUpload } from '../pictures.ts'
import { userOf } from '../sessions.ts'
import { signInPages } from '../signIn/pages.ts'
// Each of these adds its calls to the routes.
import './app.ts'
import './auth.ts'
import './users.ts'

const limitedTo = (maxSize: number) =>
  bodyLimit({
    maxSize,
    onError: () => {
      throw new Refusal(413, fileTooLarge)
    },
  })
const limitText = limitedTo(1_000_000)
// Room for what a form puts around the file.
const limitPicture = limitedTo(largestUpload + 10_000)

export const api = new Hono()
  .onError(error => {
    if (error instanceof Refusal) return json(JSON.stringify({ detail: error.detail }), error.status)
    console.error(error)
    return json(JSON.stringify({ detail: 'Something went wrong here' }), 500)
  })
  .use((context, next) => {
    const isForm = context.req.header('Content-Type')?.startsWith('multipart/')
    return isForm ? limitPicture(context, next) : limitText(context, next)
  })
  // Before the next line: no other web page may sign itself in here.
  .route('/', signInPages)
  // The phone's app comes from another origin. No cookies are used, so any may call.
  .use(cors({ allowHeaders: ['Authorization', 'Content-Type', 'Idempotency-Key'], maxAge: 86_400 }))
  .use(async (context, next) => {
    context.set('userId' as never, userOf(context.req.header('Authorization'), nowUnixSeconds()) as never)
    await next()
    if (!context.res.headers.has('Cache-Control')) context.header('Cache-Control', 'no-store')
  })
  .route('/', routes as unknown as Hono)
  .all('*', () => {
    throw new Refusal(404, notFound)
  })
