import type { ReactNode } from 'react'
import Leaf from '~icons/material-symbols/eco-rounded'
import ErrorMark from '~icons/material-symbols/error-outline-rounded'
import Headset from '~icons/material-symbols/headset-mic-outline-rounded'
import Lock from '~icons/material-symbols/lock'
import Shield from '~icons/material-symbols/shield-lock-outline'
import { impact } from '../../platform/haptics.ts'
import { clearPrimaryQuarantine } from '../../services/network/hosts.ts'
import { contactSupport, nearestSupport } from '../../services/support.ts'
import { BusyLabel } from '../buttons/BusyLabel.tsx'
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
  const support = nearestSupport()
  if (compact) {
    return (
      <div role="alert" className="flex items-center gap-8 px-[20px] py-20">
        <ErrorMark className="size-18 shrink-0 opacity-30" />
        <p className="line-clamp-2 flex-1 text-[13px] font-bold opacity-65">{textOf(message)}</p>
        <button
          type="button"
          aria-busy={isRetrying}
          onClick={() => void retry()}
          className="rounded-full bg-pak_GrayLight03Color/50 px-14 py-8 font-bold press type-13"
        >
          <BusyLabel isBusy={isRetrying}>{textOf('repeat_request')}</BusyLabel>
        </button>
      </div>
    )
  }
  return (
    <div
      role="alert"
      className="flex h-full flex-1 flex-col items-center justify-center bg-[radial-gradient(circle_at_100%_200px,rgb(from_var(--color-pak_YellowLight05Color)_r_g_b/0.1),transparent_200px)] px-40 text-center transition-opacity duration-800 starting:opacity-0"
    >
      <Animation name="Loader" className="w-150" />
      <h2 className="mt-10 font-oswald font-bold type-22">{textOf('alert_error')}</h2>
      <p className="mt-12 font-medium opacity-65 type-15">{textOf(message)}</p>
      <button
        type="button"
        aria-busy={isRetrying}
        onClick={() => void retry()}
        className={`mt-40 grid h-55 w-full place-items-center rounded-[16px] font-oswald text-[14px] font-bold transition-colors duration-200 press ${isRetrying ? 'bg-pak_GrayLight03Color text-white' : 'bg-accent text-on-accent shadow-[0_10px_20px_rgb(0_0_0/0.15)]'}`}
      >
        <BusyLabel isBusy={isRetrying}>{textOf('repeat_request')}</BusyLabel>
      </button>
      {support && (
        <button
          type="button"
          onClick={() => (impact('light'), void contactSupport(support))}
          className="mt-16 flex items-center gap-8 p-8 text-[14px] font-bold opacity-65 press"
        >
          <Headset className="size-18" />
          {textOf(support === 'mail' ? 'contact_support' : 'support_telegram')}
        </button>
      )}
    </div>
  )
}

interface EmptyStateViewProps {
  /** In place of the animation. */
  picture?: ReactNode
  title?: TextKey
  message: TextKey | (string & {})
  /** What can be done about it. */
  children?: ReactNode
}

/** What stands where a list has nothing to show. */
export function EmptyStateView({ picture, title, message, children }: EmptyStateViewProps) {
  return (
    <div className="flex h-full flex-1 flex-col items-center justify-center px-30 py-20 text-center">
      {picture ?? <Animation name="Empty" className="size-195" />}
      {title && <h2 className="mt-16 font-extrabold type-18">{textOf(title)}</h2>}
      <p className={title ? 'mt-8 font-medium opacity-65 type-14' : 'type-17'}>
        {textOf(message as TextKey)}
      </p>
      {children && <div className="mt-20 flex w-full flex-col">{children}</div>}
    </div>
  )
}

/** What stands where a plant or a profile can't be shown. */
export function UnavailableContentView({ title, description }: { title: TextKey; description: TextKey }) {
  return (
    <div className="flex h-full flex-1 flex-col items-center justify-center px-45 text-center transition-[opacity,translate] duration-800 ease-out-cubic starting:translate-y-[20px] starting:opacity-0">
      <div className="relative grid size-140 place-items-center rounded-full bg-radial from-pak_GreenLight02Color/15 to-pak_GreenLight02Color/0">
        <span className="rounded-full border border-pak_BlackDark01Color/5 bg-pak_WhiteColor/60 p-25 shadow-[0_10px_20px_rgb(0_0_0/0.03)]">
          <Shield className="size-50 opacity-70" />
        </span>
        <Leaf className="absolute top-10 right-10 size-[24px] text-pak_GreenStaticColor/40" />
      </div>
      <h2 className="mt-40 leading-normal font-bold uppercase type-18">{textOf(title)}</h2>
      <hr className="my-15 h-[2px] w-[30px] rounded-full border-none bg-pak_BlackDark01Color/10" />
      <p className="leading-relaxed font-medium opacity-65 type-14">{textOf(description)}</p>
    </div>
  )
}

/** What stands where somebody has closed the comments. */
export function LockedContentView({ title }: { title: TextKey }) {
  return (
    <div className="flex h-full flex-1 flex-col items-center justify-center px-40 text-center">
      <span className="rounded-full bg-pak_GrayLight03Color/50 p-[20px]">
        <Lock className="size-50 opacity-30" />
      </span>
      <h2 className="mt-20 font-bold uppercase type-18">{textOf(title)}</h2>
    </div>
  )
}
