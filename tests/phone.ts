import { existsSync, globSync, readFileSync } from 'node:fs'
import { extname, join } from 'node:path'
import type { BrowserContext, Page, Route } from 'playwright-core'
import { buildForPhone, isOutdated } from '../tools/build.ts'
import { openBrowser, openSignInCard, phone as screen, startServer } from './app.ts'

type System = 'android' | 'ios'

/** What the phone says to a call: a value, or an error that is thrown. By "Plugin.method". */
type Answers = Record<string, (options: any) => unknown>

interface Call {
  pluginId: string
  methodName: string
  callbackId: string
  options: any
}

/** The address that the app is built for. Every request to it ends at the backend of the test. */
export const backend = 'http://localhost:4000'
const folder = 'dist-test'
const app = 'http://localhost'

/** A backend, and a browser that passes for phones. */
export async function startPhones() {
  if (isOutdated(folder)) buildForPhone({ folder, backend, pushes: ['android', 'ios'] })
  const [server, browser] = await Promise.all([startServer({ publicUrl: backend }), openBrowser()])
  return {
    async open(system: System, answers: Answers = {}) {
      const context = await browser.newContext({ ...screen, permissions: ['local-network-access'] })
      await context.route(`${app}/**`, sendFile)
      return new Phone(system, context, server.address, answers).start()
    },
    close: () => Promise.all([browser.close(), server.close()]),
  }
}

/**
 * The app as on a phone: it runs under Capacitor's own bridge, and what the phone's side would answer comes from here. A
 * call that the real plugin doesn't have fails as it would there.
 */
export class Phone {
  page!: Page
  /** How long the backend thinks about each request, in milliseconds. Nobody waits for it. */
  thinkingTime = 0
  private readonly awaited = new Map<string, (options: any) => void>()
  private readonly listeners = new Map<string, Set<string>>()
  /** Events that came before anybody listened. */
  private waiting: { event: string; data: object }[] = []
  /** Those that a test gives hold from the next call on. */
  readonly answers: Answers
  private readonly system: System
  private readonly context: BrowserContext
  private readonly server: string

  constructor(system: System, context: BrowserContext, server: string, answers: Answers) {
    this.system = system
    this.context = context
    this.server = server
    this.answers = { ...usualAnswers(), ...answers }
  }

  async start() {
    await this.context.exposeBinding('askPhone', (_, call: Call) => this.answer(call))
    await this.context.addInitScript({ content: bridge(this.system) })
    await this.context.route(`${backend}/**`, route => this.passOn(route))
    return this.restart()
  }

  /** The system has ended the app, and somebody taps its icon, a link, or what else the phone shows of it. */
  async restart({ link, event }: { link?: string; event?: [name: string, data: object] } = {}) {
    await this.page?.close()
    this.listeners.clear()
    this.waiting = []
    this.answers['App.getLaunchUrl'] = () => link && { url: link }
    if (link) this.tell('App.appUrlOpen', { url: link })
    if (event) this.tell(...event)
    this.page = await this.context.newPage()
    await this.page.goto(app)
    return this
  }

  /** What the next call of this name says. */
  called(name: string): Promise<any> {
    return new Promise(resolve => this.awaited.set(name, resolve))
  }

  /** Something happens on the phone. */
  tell(event: string, data: object): void {
    const listeners = this.listeners.get(event)
    if (!listeners?.size) this.waiting.push({ event, data })
    for (const callbackId of listeners ?? []) void this.send({ callbackId, success: true, data, save: true })
  }

  /** Through the provider's page, which opens in the phone's browser. */
  async signIn(name = 'Mira Fernwood') {
    await openSignInCard(this.page)
    await this.page.getByRole('checkbox').check()
    const opened = this.context.waitForEvent('page')
    await this.page.getByRole('button', { name: /google/i }).click()
    const provider = await opened
    await provider.getByRole('button', { name }).click()
    await this.page.getByRole('navigation').waitFor()
    await provider.close()
  }

  private async answer({ pluginId, methodName, callbackId, options }: Call) {
    const listeners = (event: string) => {
      const name = `${pluginId}.${event}`
      return this.listeners.get(name) ?? this.listeners.set(name, new Set()).get(name)!
    }
    if (methodName === 'addListener') {
      listeners(options.eventName).add(callbackId)
      const waited = this.waiting
      this.waiting = []
      for (const { event, data } of waited) this.tell(event, data)
      return
    }
    if (methodName === 'removeListener') return void listeners(options.eventName).delete(options.callbackId)
    const name = `${pluginId}.${methodName}`
    this.awaited.get(name)?.(options)
    try {
      const data =
        name === 'CapacitorHttp.request'
          ? await this.request(options)
          : name === 'AppLauncher.openUrl' && !this.answers[name]
            ? await this.openOutside(options.url)
            : await this.answers[name]?.(options)
      return { success: true, data }
    } catch (error) {
      const { message, code } = error as { message: string; code?: string }
      return { success: false, error: { message, code } }
    }
  }

  private send(result: object) {
    return this.page.evaluate(given => (window as any).Capacitor.fromNative(given), result).catch(() => {})
  }

  private async openOutside(url: string) {
    const page = await this.context.newPage()
    void page.goto(url).catch(() => {})
    return { completed: true }
  }

  /** What the phone's own client does with a request. */
  private async request({ method, url, headers, data, dataType, readTimeout, connectTimeout }: any) {
    const isForm = dataType === 'formData'
    const { 'Content-Type': _, ...others } = headers ?? {}
    // An iPhone has one limit, and prefers this one.
    const limit = (this.system === 'ios' && connectTimeout) || readTimeout
    if (limit < this.thinkingTime) throw new Error('timed out')
    const answer = await fetch(url.replace(backend, this.server), {
      method,
      headers: isForm ? others : headers,
      body: isForm ? formOf(data) : data,
    })
    const text = await answer.text()
    const isJson = answer.headers.get('Content-Type')?.includes('json')
    return { status: answer.status, url, headers: {}, data: isJson && text ? JSON.parse(text) : text }
  }

  private async passOn(route: Route) {
    const url = route.request().url().replace(backend, this.server)
    // A stream has no end that could be waited for.
    if (url.includes('/api/push/')) return route.continue({ url })
    const response = await route.fetch({ url, maxRedirects: 0 })
    const { location } = response.headers()
    // The browser hands such a link to the app that owns it.
    if (location?.startsWith('frondaria:')) {
      this.tell('App.appUrlOpen', { url: location })
      return route.abort()
    }
    await route.fulfill({ response })
  }
}

/** A phone that allows everything, and keeps what it is told. */
function usualAnswers(): Answers {
  const values = new Map<string, string>()
  const secrets = new Map<string, string>()
  let icon: string | null = null
  return {
    'App.getInfo': () => ({ version: '1.0.0', build: '1000000' }),
    'Device.getId': () => ({ identifier: 'phone' }),
    'Device.getInfo': () => ({ manufacturer: 'Maker', model: 'Model', osVersion: '17' }),
    'Preferences.keys': () => ({ keys: [...values.keys()] }),
    'Preferences.get': ({ key }) => ({ value: values.get(key) ?? null }),
    'Preferences.set': ({ key, value }) => void values.set(key, value),
    'Preferences.remove': ({ key }) => void values.delete(key),
    'SecureStorage.internalGetItem': ({ prefixedKey }) => ({ data: secrets.get(prefixedKey) ?? null }),
    'SecureStorage.internalSetItem': ({ prefixedKey, data }) => void secrets.set(prefixedKey, data),
    'SecureStorage.internalRemoveItem': ({ prefixedKey }) => ({ success: secrets.delete(prefixedKey) }),
    'SecureStorage.internalClearItemsWithPrefix': () => secrets.clear(),
    'bridge_frondaria_app.supportsAlternateIcons': () => ({ value: true }),
    'bridge_frondaria_app.getAlternateIconName': () => ({ value: icon }),
    'bridge_frondaria_app.setAlternateIconName': ({ iconName }) => void (icon = iconName),
    'PushNotifications.checkPermissions': () => ({ receive: 'granted' }),
    'Filesystem.writeFile': ({ path }) => ({ uri: `file:///cache/${path}` }),
  }
}

function formOf(
  entries: { key: string; value: string; type: string; contentType: string; fileName: string }[],
) {
  const form = new FormData()
  for (const { key, value, type, contentType, fileName } of entries) {
    if (type === 'string') form.append(key, value)
    else form.append(key, new File([Buffer.from(value, 'base64')], fileName, { type: contentType }))
  }
  return form
}

/** Where the page finds a file of the phone. */
export const onPhone = (path: string) => `${app}/_capacitor_file_/${path}`

function sendFile(route: Route) {
  const address = route.request().url()
  if (address.startsWith(onPhone(''))) return route.fulfill({ path: address.slice(onPhone('').length) })
  const file = join(folder, new URL(address).pathname)
  return route.fulfill({ path: extname(file) && existsSync(file) ? file : join(folder, 'index.html') })
}

function bridge(system: System) {
  const ofCapacitor = 'node_modules/@capacitor/android/capacitor/src/main/assets/native-bridge.js'
  const channel = {
    android: '{ androidBridge: { postMessage: text => take(JSON.parse(text)) } }',
    ios: '{ webkit: { messageHandlers: { bridge: { postMessage: take } } } }',
  }
  return `if (location.origin === '${app}') {
  const take = async call => {
    const answer = await askPhone(call)
    if (answer) Capacitor.fromNative({ ...call, ...answer, save: false })
  }
  Object.assign(window, ${channel[system]}, { Capacitor: { DEBUG: false, Plugins: {} } })
  ${readFileSync(ofCapacitor, 'utf8')}
  Capacitor.PluginHeaders = ${JSON.stringify(plugins(system))}
}`
}

/** The methods that each plugin declares in its own source. */
function plugins(system: System) {
  const ofBridge = `node_modules/@capacitor/${system}`
  const { dependencies } = JSON.parse(readFileSync('package.json', 'utf8'))
  const folders = [
    ofBridge,
    system,
    ...Object.keys(dependencies).map(name => `node_modules/${name}/${system}`),
  ]
  const sources = folders
    .flatMap(path => globSync(`${path}/**/*.{java,kt,swift}`))
    .map(path => readFileSync(path, 'utf8'))
  const declared = {
    android: /@PluginMethod(?:\(.*?\))?\s+(?:public void|fun) (\w+)/g,
    ios: /(?:CAPPluginMethod|\.init)\((?:name: "|#selector\()(\w+)/g,
  }
  return sources.flatMap(source => {
    // On Android a plugin without a name has that of its class.
    const [head = '', className] = /@CapacitorPlugin\b.*?\bclass (\w+)/s.exec(source) ?? []
    const name = /(?:\bname|jsName) = "(\w+)"/.exec(head || source)?.[1] ?? className
    const methods = [...source.matchAll(declared[system])].map(([, method]) => method!)
    return name && methods.length > 0 ? { name, methods: [...methods, ...ofEach].map(headerOf) } : []
  })
}

const ofEach = [
  'addListener',
  'removeListener',
  'removeAllListeners',
  'checkPermissions',
  'requestPermissions',
]
const headerOf = (name: string) => ({ name, rtype: name === 'addListener' ? 'callback' : 'promise' })
