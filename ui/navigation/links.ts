import { readLink, type OwnLink } from '../../model/links.ts'
import { impact } from '../../platform/haptics.ts'
import { openExternalUrl } from '../../platform/links.ts'
import { appConfig } from '../../services/appConfig.ts'
import { build } from '../../services/build.ts'

type Action = Extract<OwnLink, { kind: 'action' }>['id']

/** What the app's own links open, by kind or action. Those without an entry do nothing. */
export type LinkPages = { [kind in Exclude<OwnLink['kind'], 'action'>]?: (id: number) => unknown } & {
  [action in Action]?: () => unknown
}

let pages: LinkPages = {}

/** The table is filled in where the screens are known. */
export function setLinkPages(table: LinkPages): void {
  pages = table
}

/** A link that a person taps: the app's own open their page, all others leave the app. */
export async function openLink(link: string): Promise<void> {
  impact('light')
  if (readOwnLink(link)) handleDeepLink(link)
  else if (!(await openExternalUrl(link))) {
    console.log(`❌ CommentLinkedText openUrl error: Could not launch ${link}`)
  }
}

/** Opens what one of the app's own links names. */
export function handleDeepLink(link: string): void {
  const own = readOwnLink(link)
  if (own?.kind === 'action') pages[own.id]?.()
  else if (own) pages[own.kind]?.(own.id)
}

/** People leave out the scheme. */
export const readOwnLink = (link: string): OwnLink | undefined =>
  readLink(link, [appConfig.webHost, build.webHost]) ??
  readLink(`https://${link}`, [appConfig.webHost, build.webHost])
