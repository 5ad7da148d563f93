/** Links to the pages of the app, which lies at the address `site`. */
export const userLink = (site: string, id: number) => `${site}/u/${id}`
export const plantLink = (site: string, id: number) => `${site}/p/${id}`
export const adLink = (site: string, id: number) => `${site}/m/${id}`
export const postLink = (site: string, id: number) => `${site}/post/${id}`

export type OwnLink =
  { kind: 'u' | 'p' | 'm' | 'post'; id: number } | { kind: 'action'; id: 'add-plant' | 'create-post' }

/**
 * What one of the app's own links names, or nothing for any other link. Own are the exact hosts given, with or
 * without "www.", and the scheme "frondaria", in which the kind may stand in the host's place.
 */
export function readLink(link: string, ownHosts: readonly string[]): OwnLink | undefined {
  const url = parse(link)
  if (!url) return undefined
  const segments = url.pathname.split('/').filter(segment => segment !== '')
  const ownScheme = url.protocol === 'frondaria:'
  const host = url.host.toLowerCase()
  const ownHost = ownHosts.some(own => host === own.toLowerCase() || host === `www.${own.toLowerCase()}`)
  if (ownHost && (ownScheme || isWeb(url))) return named(segments[0], segments[1])
  return ownScheme ? named(host, segments[0]) : undefined
}

/** True for an http or https address with a dotted host, as people may put on their profile. */
export function isWebLink(link: string): boolean {
  const url = /\s/.test(link.trim()) ? undefined : parse(link.trim())
  return url !== undefined && isWeb(url) && /[^.]\.[^.]/.test(url.hostname)
}

/**
 * Where a contact leads that somebody has given: an address of the web, of mail or of a telephone, also without its
 * scheme. Anything else is only a text.
 */
export function contactAddress(contact: string | undefined): string | undefined {
  const text = contact?.trim() ?? ''
  if (/^(mailto:)?[^\s@:/?]+@[^\s@:/?]+\.[^\s@:/?.]+$/i.test(text))
    return text.replace(/^(mailto:)?/i, 'mailto:')
  if (/^(tel:)?\+?[\d\s()./-]{5,}$/i.test(text)) return `tel:${text.replace(/[^\d+]/g, '')}`
  const link = /^[^/:]+\.\p{L}{2,}(?=[/:?#]|$)/u.test(text) ? `https://${text}` : text
  return isWebLink(link) ? link : undefined
}

function named(kind: string | undefined, id: string | undefined): OwnLink | undefined {
  if (kind === 'action') return id === 'add-plant' || id === 'create-post' ? { kind, id } : undefined
  if (kind !== 'u' && kind !== 'p' && kind !== 'm' && kind !== 'post') return undefined
  return id !== undefined && /^\d+$/.test(id) ? { kind, id: Number(id) } : undefined
}

const isWeb = (url: URL) => url.protocol === 'https:' || url.protocol === 'http:'

function parse(link: string) {
  return URL.canParse(link) ? new URL(link) : undefined
}
