import Headset from '~icons/material-symbols/headset-mic-outline-rounded'
import ErrorMark from '~icons/material-symbols/error-outline-rounded'
import { impact } from '../../platform/haptics.ts'
import { clearPrimaryQuarantine } from '../../services/network/hosts.ts'
import { contactSupport } from '../../services/support.ts'
import { Animation } from '../pictures/Animation.tsx'
import { textOf, type TextKey } from '../texts/texts.ts'
import { useAction } from '../useAction.ts'

interface RetryPlaceholderProps {
  message?: TextKey
  onRetry(): unknown
  /** One row, where only a further page of a list has failed. */
  compact?: boolean
}

/** What stands where the content could not be loaded. */
export function RetryPlaceholder({
  message = 'not_success_alert_text',
  onRetry,
  compact = false,
}: RetryPlaceholderProps) {
  const [retry, isRetrying] = useAction(() => {
    impact('medium')
    clearPrimaryQuarantine()
    return onRetry()
  })
  if (compact) {
    return (
      <div role="alert" className="flex items-center gap-8 px-[20px] py-20">
        <ErrorMark className="size-18 shrink-0 opacity-30" />
        <p className="line-clamp-2 flex-1 text-[13px] font-bold opacity-40">{textOf(message)}</p>
        <button
          type="button"
          aria-busy={isRetrying}
          onClick={() => void retry()}
          className="rounded-full bg-pak_GrayLight03Color/50 px-14 py-8 font-bold press type-13"
        >
          {isRetrying ? <Wheel /> : textOf('repeat_request')}
        </button>
      </div>
    )
  }
  return (
    <div
      role="alert"
      className="absolute inset-0 flex flex-col items-center justify-center bg-[radial-gradient(circle_at_100%_10%,rgb(from_var(--color-pak_YellowLight05Color)_r_g_b/0.1),transparent_45%)] px-40 text-center transition-opacity duration-800 starting:opacity-0"
    >
      <Animation name="Loader" className="w-150" />
      <h2 className="mt-10 font-oswald font-bold type-22">{textOf('alert_error')}</h2>
      <p className="mt-12 font-medium opacity-50 type-15">{textOf(message)}</p>
      <button
        type="button"
        aria-busy={isRetrying}
        onClick={() => void retry()}
        className={`mt-40 grid h-55 w-full place-items-center rounded-[16px] font-oswald text-[14px] font-bold transition-colors duration-200 press ${isRetrying ? 'bg-pak_GrayLight03Color text-white' : 'bg-accent text-on-accent shadow-[0_10px_20px_rgb(0_0_0/0.15)]'}`}
      >
        {isRetrying ? <Wheel /> : textOf('repeat_request')}
      </button>
      <button
        type="button"
        onClick={() => (impact('light'), void contactSupport('publicTg'))}
        className="mt-16 flex items-center gap-8 p-8 text-[14px] font-bold opacity-50 press"
      >
        <Headset className="size-18" />
        {textOf('support_telegram')}
      </button>
    </div>
  )
}

const Wheel = () => (
  <span className="size-20 animate-spin rounded-full border-2 border-current border-t-transparent" />
)
