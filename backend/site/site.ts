import { existsSync } from 'node:fs'
import { join } from 'node:path'
import { fileURLToPath } from 'node:url'
import type { HttpBindings } from '@hono/node-server'
import { serveStatic } from '@hono/node-server/serve-static'
import { Hono, type Context } from 'hono'
import { api } from '../api/index.ts'
import { drawDefaultAvatar } from '../defaultAvatars.ts'
import { picturesFolder } from '../pictures.ts'
import { settings } from '../settings.ts'
import { appLinks } from './appLinks.ts'
import { contentPolicy } from './contentPolicy.ts'
import { legalPages } from './legal.ts'

type Site = Hono<{ Bindings: HttpBindings }>

const forever = 'public, max-age=31536000, immutable'
const fileName = (path: string) => path.slice(path.lastIndexOf('/'))

/** Everything that the backend answers: the API, pictures, a few pages of its own, and for any other path the app. */
export function site(): Site {
  const site: Site = new Hono()
  // Set before the answer is there, which may replace it. Added to the answer it would double the time of a short call.
  site.use((context, next) => {
    context.env.outgoing.setHeader('X-Content-Type-Options', 'nosniff')
    return next()
  })
  site.route('/api', api())
  site.get(
    '/pictures/:file',
    drawDefaultAvatar,
    serveStatic({ root: picturesFolder(), rewriteRequestPath: fileName, onFound: letAnyCanvasReadIt }),
    context => context.notFound(),
  )
  site.get('/fonts/*', serveFonts())
  site.route('/', legalPages)
  site.route('/', appLinks)
  if (existsSync(settings.app)) addApp(site)
  else site.get('*', context => context.text('The app is not built yet. "npm start" builds it.', 404))
  return site
}

function addApp(site: Site) {
  const files = { root: settings.app, precompressed: true }
  site.get(
    '/assets/*',
    serveStatic({ ...files, onFound: (_, context) => context.header('Cache-Control', forever) }),
  )
  // A page that was opened before an update asks for files that are gone: it has to notice.
  site.get('/assets/*', context => context.notFound())
  site.use(async (context, next) => {
    await next()
    context.header('Cache-Control', 'no-cache')
    context.header('Content-Security-Policy', contentPolicy(settings.publicUrl))
  })
  const page = { path: join(settings.app, 'index.html'), precompressed: true }
  site.get('*', serveStatic(files), serveStatic(page))
}

function letAnyCanvasReadIt(_: string, context: Context) {
  context.header('Access-Control-Allow-Origin', '*')
  context.header('Cross-Origin-Resource-Policy', 'cross-origin')
  context.header('Cache-Control', forever)
}

function serveFonts() {
  const manrope = import.meta.resolve('@fontsource-variable/manrope/package.json')
  return serveStatic({
    root: fileURLToPath(new URL('..', manrope)),
    rewriteRequestPath: path => path.replace('/fonts', ''),
    onFound: (_, context) => context.header('Cache-Control', 'public, max-age=86400'),
  })
}
