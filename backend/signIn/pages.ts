import { randomUUID } from 'node:crypto'
import { getConnInfo } from '@hono/node-server/conninfo'
import { Hono, type Context } from 'hono'
import { nowUnixSeconds } from '../../model/dates.ts'
import { isThisMachine } from '../addresses.ts'
import { limitSize } from '../api/limitSize.ts'
import { all, one } from '../database.ts'
import { settings, type ProviderName } from '../settings.ts'
import { accountsPage, answerPage, refusalPage, type Account } from './accountsPage.ts'
import { readConfiguration, type Identity } from './identity.ts'
import { issueToken, localConfiguration, providerOf, publicKeys } from './issuer.ts'

/** The way to a provider's page and back, and the page that stands in for it as long as none is set. */
export const signInPages = new Hono()

for (const path of ['/identity/*', '/callbacks/*']) signInPages.use(path, limitSize)

signInPages.get('/identity/:provider{google|apple}/start', async context => {
  const provider = context.req.param('provider') as ProviderName
  if (!settings.providers[provider] && !isHere(context)) return context.html(refusalPage(context.req), 403)
  const { issuer, clientIds } = providerOf(provider)
  const address = new URL((await readConfiguration(issuer)).authorization_endpoint)
  const { state = '', nonce = '' } = context.req.query()
  for (const [key, value] of Object.entries({
    client_id: clientIds[0]!,
    redirect_uri: `${originOf(context)}/api/callbacks/sign_in_with_${provider}`,
    scope: provider === 'apple' ? 'email name' : 'openid email profile',
    response_type: 'code id_token',
    response_mode: 'form_post',
    state,
    nonce,
  })) {
    address.searchParams.set(key, value)
  }
  return context.redirect(address.href)
})

signInPages.get('/identity/:provider{google|apple}/.well-known/openid-configuration', context =>
  context.json(localConfiguration(context.req.param('provider') as ProviderName)),
)

signInPages.get('/identity/:provider{google|apple}/keys', context => context.json(publicKeys()))

signInPages.use('/identity/:provider{google|apple}/authorize', async (context, next) => {
  const provider = context.req.param('provider') as ProviderName
  const back = context.req.query('redirect_uri')
  const isOwn = isPageHere(back) && new URL(back!).pathname === `/api/callbacks/sign_in_with_${provider}`
  // Browsers name the page that sends a form. A foreign one could choose an account without anybody's click.
  const sender = context.req.header('Origin')
  const isForeign = sender !== undefined && !isPageHere(sender)
  if (settings.providers[provider]) return context.notFound()
  if (!isHere(context) || !isOwn || isForeign) return context.html(refusalPage(context.req), 403)
  // Nobody may lay this page under another one and have it clicked there.
  context.header('Content-Security-Policy', "frame-ancestors 'none'")
  await next()
})

signInPages.get('/identity/:provider{google|apple}/authorize', context => {
  const accounts = all<Account>(
    `SELECT subject, username AS name, email, avatar FROM identities JOIN users ON users.id = user_id
     WHERE issuer = 'local' ORDER BY user_id`,
  )
  return context.html(accountsPage(context.req, accounts))
})

signInPages.post('/identity/:provider{google|apple}/authorize', async context => {
  const provider = context.req.param('provider') as ProviderName
  const { redirect_uri = '', state = '', nonce } = context.req.query()
  const form = await readForm(context)
  const send = (answer: Record<string, string>) =>
    context.html(answerPage(context.req, redirect_uri, { state, ...answer }))
  if ('cancel' in form) return send({ error: 'user_cancelled_authorize' })
  const identity = identityOf(form.account ?? '', (form.name ?? '').trim())
  if (!identity) return context.redirect(context.req.url, 303)
  const { name, email, isNew } = identity
  return send({
    code: randomUUID(),
    id_token: issueToken(provider, identity, nonce, nowUnixSeconds()),
    ...(isNew && { user: JSON.stringify({ name: { firstName: name, lastName: '' }, email }) }),
  })
})

// The app reads the answer from the fragment, which reaches no server and no log.
signInPages.post('/callbacks/:call{sign_in_with_(?:google|apple)}', async context => {
  const form = await readForm(context)
  const answer = new URLSearchParams()
  for (const key of ['code', 'id_token', 'state', 'user', 'error']) {
    if (form[key] !== undefined) answer.set(key, form[key])
  }
  const isPhone = answer.get('state')?.startsWith('app.')
  return context.redirect(isPhone ? `frondaria://sign-in?${answer}` : `/sign-in#${answer}`, 303)
})

signInPages.all('/identity/*', context => context.notFound())

const readForm = async (context: Context): Promise<Record<string, string>> =>
  Object.fromEntries(new URLSearchParams(await context.req.text()))

function identityOf(subject: string, newName: string): (Identity & { isNew: boolean }) | undefined {
  if (newName) return { subject: randomUUID(), name: newName.slice(0, 50), isNew: true }
  const known = one<Identity>(
    "SELECT subject, name, email FROM identities WHERE issuer = 'local' AND subject = ?",
    subject,
  )
  return known && { ...known, isNew: false }
}

const originOf = (context: Context) => settings.publicUrl ?? new URL(context.req.url).origin

/**
 * The page asks for no password, so it serves this machine only, whoever else may reach the backend. The name that was
 * asked counts too: a foreign name that leads here would let the foreign page behind it read along.
 */
function isHere(context: Context) {
  const { address = '' } = getConnInfo(context).remote
  const isForwarded = context.req.header('X-Forwarded-For') !== undefined
  return !isForwarded && isThisMachine(address) && isThisMachine(new URL(originOf(context)).hostname)
}

/** An address of another kind could be a script, which would run as a part of the page that leads there. */
function isPageHere(address: string | undefined) {
  const { protocol, hostname } = URL.parse(address ?? '') ?? {}
  return /^https?:$/.test(protocol ?? '') && isThisMachine(hostname!)
}
