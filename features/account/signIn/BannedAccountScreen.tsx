/*
 * Tells a banned user of the ban and leaves him two ways on: writing to support or leaving the
 * account. The contacts come from the app's configuration, and observer lets the screen follow
 * them when they change. Both lower buttons end in the same leave action, one directly and one
 * after a question.
 */
import { observer } from 'mobx-react-lite'
import Copy from '~icons/material-symbols/content-copy-outline-rounded'
import Shield from '~icons/material-symbols/shield-lock-outline-rounded'
import { impact } from '../../../platform/haptics.ts'
import { appConfig } from '../../../services/appConfig.ts'
import { navigateToLogin } from '../../../services/session.ts'
import { contactSupport, supportLink } from '../../../services/support.ts'
import { showCustomAlert } from '../../../ui/alerts/alert.tsx'
import { copyTextToClipboard } from '../../../ui/alerts/notice.tsx'
import { textOf } from '../../../ui/texts/texts.ts'
import { useAction } from '../../../ui/useAction.ts'

/** What a banned user sees in place of his home page. */
export const BannedAccountScreen = observer(function BannedAccountScreen() {
  // May be empty; then the row that copies the address is not shown.
  const { mail } = appConfig.contacts
  // Mail is preferred, and the public channel stands in when no address is configured. The support
  // button appears only if supportLink has a link for the channel picked here.
  const channel = mail ? 'mail' : 'publicTg'
  // One action for both ways out, so isLeaving marks the log-out button as busy even when the
  // leaving began with the question.
  const [leave, isLeaving] = useAction(navigateToLogin)
  const askAndLeave = async () => {
    // The answer is the position of the pressed button in this list: 0 is cancel, 1 is log out.
    // Reordering the buttons means changing the comparison below.
    const pressed = await showCustomAlert('account_banned_delete', { buttons: ['cancel', 'account_log_out'] })
    // Compared with exactly 1, so that any other answer keeps the user here.
    if (pressed === 1) await leave()
  }
  return (
    <div className="flex h-full flex-col overflow-y-auto px-side pt-(--inset-top) pb-120">
      <div className="m-auto flex w-full flex-col items-center border border-white/50 bg-pak_WhiteColor/80 p-24 text-center round-30 dark:border-white/10">
        <Shield className="size-64 text-danger" />
        <h1 className="mt-16 font-oswald font-bold tracking-[1px] uppercase type-22">
          {textOf('account_banned_title')}
        </h1>
        <p className="mt-12 leading-[1.4] opacity-65 type-16">{textOf('account_banned_desc')}</p>
        {supportLink(channel) && (
          <button
            type="button"
            onClick={() => (impact('light'), void contactSupport(channel))}
            className="mt-24 min-h-52 w-full bg-accent font-bold text-on-accent round-15 press type-16"
          >
            {textOf('contact_support')}
          </button>
        )}
        {mail && (
          <button
            type="button"
            onClick={() => void copyTextToClipboard(mail, 'text_copied')}
            className="mt-4 flex min-h-44 max-w-full items-center gap-6 opacity-65 press type-14"
          >
            <span className="truncate">{mail}</span>
            <Copy className="size-14 shrink-0" />
          </button>
        )}
        <button
          type="button"
          aria-busy={isLeaving}
          onClick={() => void leave()}
          className="mt-12 min-h-52 w-full border border-current/20 font-bold round-15 press type-16"
        >
          {textOf('account_log_out')}
        </button>
        <button
          type="button"
          onClick={() => void askAndLeave()}
          className="mt-8 min-h-44 px-12 font-bold text-danger press type-15"
        >
          {textOf('menu_account_delete_account')}
        </button>
      </div>
    </div>
  )
})
