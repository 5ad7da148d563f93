import type { HttpBindings } from '@hono/node-server'
import { Hono } from 'hono'
import { cors } from 'hono/cors'
import { nowUnixSeconds } from '../../model/dates.ts'
import { notFound } from '../../model/refusals.ts'
import { json, Refusal } from '../answers.ts'
import { routes } from '../calls.ts'
import { userOf } from '../sessions.ts'
import { signInPages } from '../signIn/pages.ts'
import { limitSize } from './limitSize.ts'
// Each of these adds its calls to the routes.
import './albums.ts'
import './analysis.ts'
import './app.ts'
import './auth.ts'
import './avatars.ts'
import './care.ts'
import './collection.ts'
import './collectors.ts'
import './comments.ts'
import './communitySearch.ts'
import './flow.ts'
import './follows.ts'
import './leaderboard.ts'
import './market.ts'
import './notifications.ts'
import './places.ts'
import './plantLikes.ts'
import './plantOfTheDay.ts'
import './plantPhotos.ts'
import './plants.ts'
import './postFeeds.ts'
import './posts.ts'
import './profiles.ts'
import './reports.ts'
import './similarPlants.ts'
import './stores.ts'
import './tiles.ts'
import './users.ts'
import './wishes.ts'

/** The calls with what holds for all of them: sizes, origins, tokens and errors. */
export const api = () =>
  new Hono<{ Bindings: HttpBindings; Variables: { userId: number | Refusal } }>()
    .onError(error => {
      if (error instanceof Refusal) return json(JSON.stringify({ detail: error.detail }), error.status)
      // Whoever goes before his request has arrived is no fault to look into.
      if ((error as NodeJS.ErrnoException).code !== 'ECONNRESET') console.error(error)
      return json(JSON.stringify({ detail: 'Something went wrong here' }), 500)
    })
    // Before the next line: no other web page may sign itself in here.
    .route('/', signInPages)
    // The phone's app comes from another origin. No cookies are used, so any may call.
    .options(
      '*',
      cors({ allowHeaders: ['Authorization', 'Content-Type', 'Idempotency-Key'], maxAge: 86_400 }),
    )
    .use((context, next) => {
      const { outgoing } = context.env
      outgoing.setHeader('Access-Control-Allow-Origin', '*')
      outgoing.setHeader('Cache-Control', 'no-store')
      context.set('userId', userOf(context.req.header('Authorization'), nowUnixSeconds()))
      return next()
    })
    .use(limitSize)
    .route('/', routes as unknown as Hono)
    .all('*', () => {
      throw new Refusal(404, notFound)
    })
