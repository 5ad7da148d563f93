import { fileURLToPath } from 'node:url'

/** A service that tells who somebody is. Any that speaks OpenID Connect will do. */
export interface Provider {
  issuer: string
  /** The first one is the web's; the phone's own sign-in may have others. */
  clientIds: string[]
}

export const providerNames = ['google', 'apple'] as const
export type ProviderName = (typeof providerNames)[number]

export interface Settings {
  host: string
  port: number
  /** Where the backend listens; known as soon as it does. */
  address: string
  /** The folder of the database, the pictures and the keys. */
  data: string
  /** The folder of the built app. */
  app: string
  /** Where others reach this backend, when it isn't the address that they asked. */
  publicUrl: string | undefined
  accessMinutes: number
  refreshDays: number
  /** How long somebody has to wait for the analysis of a plant. */
  analysisSeconds: number
  /** Whether an empty data folder is filled with a demo community. */
  demo: boolean
  providers: Partial<Record<ProviderName, Provider>>
  /** Where map tiles come from, with {z}, {x} and {y}. */
  tilesUrl: string | undefined
  /** What the Android app is signed with: SHA-256 fingerprints. */
  androidCertificates: string[] | undefined
  /** Whose the iPhone app is. */
  appleTeam: string | undefined
}

const folder = (name: string) => fileURLToPath(new URL(`../${name}`, import.meta.url))

const defaults: Settings = {
  host: '127.0.0.1',
  port: 8080,
  address: '',
  data: folder('data'),
  app: folder('dist'),
  publicUrl: undefined,
  accessMinutes: 60,
  refreshDays: 180,
  analysisSeconds: 4,
  demo: true,
  providers: {},
  tilesUrl: undefined,
  androidCertificates: undefined,
  appleTeam: undefined,
}

/** What the running backend was started with. */
export let settings = defaults

export function applySettings(given: Partial<Settings>): void {
  settings = { ...defaults, ...given }
}

/** A problem that whoever starts the backend can mend. Its message says how. */
export class StartError extends Error {}

export function readSettings(environment: NodeJS.ProcessEnv): Partial<Settings> {
  const text = (name: string) => environment[name]?.trim() || undefined
  const list = (name: string) => text(name)?.split(/\s*,\s*/)
  const number = (name: string, otherwise: number, most = Infinity) => {
    const value = Number(text(name) ?? otherwise)
    if (value >= 0 && value <= most) return value
    throw new StartError(
      `${name} has to be a number${most < Infinity ? ` up to ${most}` : ''}, not "${text(name)}".`,
    )
  }
  const address = (name: string) => {
    const value = text(name)
    if (value === undefined || /^https?:$/.test(URL.parse(value)?.protocol ?? ''))
      return value?.replace(/\/+$/, '')
    throw new StartError(`${name} has to be an address that begins with http, not "${value}".`)
  }
  const provider = (name: ProviderName) => {
    const prefix = name.toUpperCase()
    const issuer = address(`${prefix}_ISSUER`)
    const clientIds = list(`${prefix}_CLIENT_ID`)
    if (issuer && clientIds) return { issuer, clientIds }
    if (!issuer && !clientIds) return undefined
    throw new StartError(`${prefix}_ISSUER and ${prefix}_CLIENT_ID belong together: set both or none.`)
  }
  return {
    host: text('HOST') ?? defaults.host,
    port: number('PORT', defaults.port, 65_535),
    data: text('DATA') ?? defaults.data,
    publicUrl: address('PUBLIC_URL'),
    accessMinutes: number('ACCESS_MINUTES', defaults.accessMinutes),
    refreshDays: number('REFRESH_DAYS', defaults.refreshDays),
    demo: text('DEMO') !== 'off',
    providers: Object.fromEntries(providerNames.map(name => [name, provider(name)])),
    tilesUrl: text('TILES_URL'),
    androidCertificates: list('ANDROID_CERTIFICATE'),
    appleTeam: text('APPLE_TEAM'),
  }
}
