import { openExternalUrl } from '../platform/links.ts'
import { appConfig } from './appConfig.ts'
import { build } from './build.ts'
import { call } from './network/call.ts'

/** The ways to reach support. */
export type AboutFrondariaResponseQueryType = 'mail' | 'personalTg' | 'publicTg' | 'publicContacts'

/** Where that way leads, or nothing: a button that leads nowhere isn't shown. */
export function supportLink(kind: AboutFrondariaResponseQueryType): string | undefined {
  const { mail, personal_tg_url, public_tg_url, url_contacts } = appConfig.contacts
  return {
    mail: mail && `mailto:${mail}`,
    personalTg: personal_tg_url,
    publicTg: public_tg_url ?? build.supportChannelUrl,
    publicContacts: url_contacts,
  }[kind]
}

/** The quickest way there that is known: a channel, else a mail. */
export const nearestSupport = (): 'publicTg' | 'mail' | undefined =>
  (['publicTg', 'mail'] as const).find(supportLink)

export async function contactSupport(kind: AboutFrondariaResponseQueryType): Promise<boolean> {
  const link = supportLink(kind)
  return link ? openExternalUrl(link, { trusted: true }) : false
}

/** A message to support, given as labels and texts. Entries without a text are left out. */
export function postSendMSG(entries: Record<string, string | number | undefined>) {
  const lines = Object.entries(entries)
    .map(([label, value]) => [label.trim(), String(value ?? '').trim()] as const)
    .filter(([, value]) => value !== '')
    .map(([label, value]) => (label ? `${label}: ${value}` : value))
  return call('postSendMSG', { method: 'POST', path: 'app/send_msg', body: { text: lines.join('\n') } })
}
