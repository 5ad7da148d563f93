import { observer } from 'mobx-react-lite'
import Copy from '~icons/material-symbols/content-copy-outline-rounded'
import Arrow from '~icons/material-symbols/chevron-right-rounded'
import Group from '~icons/material-symbols/group-rounded'
import Mail from '~icons/material-symbols/mail-outline-rounded'
import Work from '~icons/material-symbols/work-outline'
import leaf from '../../../lib/Resources/Images/PNG/png_alocasia_leaf.png'
import { impact } from '../../../platform/haptics.ts'
import { appConfig } from '../../../services/appConfig.ts'
import {
  contactSupport,
  supportLink,
  type AboutFrondariaResponseQueryType,
} from '../../../services/support.ts'
import { copyTextToClipboard } from '../../../ui/alerts/notice.tsx'
import type { Icon } from '../../../ui/icon.ts'
import { CustomAppBar } from '../../../ui/page/CustomAppBar.tsx'
import { textOf, type TextKey } from '../../../ui/texts/texts.ts'

/** The ways to reach us, as far as the configuration names them. */
export default observer(function ContactHubScreen() {
  const { mail } = appConfig.contacts
  const shown = contacts.filter(({ kind }) => supportLink(kind))
  return (
    <div className="absolute inset-0 text-white">
      <img src={leaf} alt="" className="absolute inset-0 size-full object-cover" />
      <div className="absolute inset-0 bg-black/40" />
      <CustomAppBar title={textOf('contact_hub_title')} className="">
        <div className="h-full overflow-y-auto px-15 pt-bar pb-150">
          <p className="mt-20 leading-normal font-semibold type-18">{textOf('contact_hub_desc')}</p>
          {mail && (
            <button
              type="button"
              onClick={() => void copyTextToClipboard(mail, 'text_copied')}
              className="mt-40 flex w-full items-center justify-between gap-12 border border-white/10 bg-black/35 p-16 text-left font-bold round-15 press type-16"
            >
              <span className="truncate">{mail}</span>
              <Copy className="size-16 shrink-0 opacity-65" />
            </button>
          )}
          {shown.length > 0 && (
            <div className="mt-20 divide-y-[0.5px] divide-white/15 overflow-hidden border border-white/15 bg-black/35 round-20">
              {shown.map(({ kind, title, text, icon: ContactIcon, color = '' }) => (
                <button
                  key={kind}
                  type="button"
                  onClick={() => (impact('light'), void contactSupport(kind))}
                  className="flex w-full items-center gap-16 px-20 py-22 text-left -outline-offset-2 press"
                >
                  <ContactIcon className={`size-24 shrink-0 ${color}`} />
                  <span className="flex-1">
                    <span className="block font-extrabold type-18">{textOf(title)}</span>
                    <span className="mt-6 block leading-[1.3] font-medium opacity-80 type-15">
                      {textOf(text)}
                    </span>
                  </span>
                  <Arrow className="size-20 shrink-0 opacity-50" />
                </button>
              ))}
            </div>
          )}
        </div>
      </CustomAppBar>
    </div>
  )
})

interface Contact {
  kind: AboutFrondariaResponseQueryType
  title: TextKey
  text: TextKey
  icon: Icon
  color?: string
}

const contacts: Contact[] = [
  { kind: 'publicContacts', title: 'menu_business_title', text: 'cooperation_options', icon: Work },
  { kind: 'mail', title: 'support_mail', text: 'support_mail_info', icon: Mail },
  {
    kind: 'publicTg',
    title: 'support_telegram',
    text: 'support_telegram_info',
    icon: Group,
    color: 'text-[#98d8a0]',
  },
]
