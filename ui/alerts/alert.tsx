/*
 * Asks or tells something in a dialog and gives the pressed button's index back to the caller.
 * showCustomAlert passes message and options through open to the Alert overlay, whose buttons call
 * close with their index. A flag shared by the module lets one alert through at a time.
 * confirmDeletion narrows the answer to a boolean.
 */
import type { ReactNode } from 'react'
import Close from '~icons/material-symbols/close-rounded'
import Warning from '~icons/material-symbols/warning-rounded'
import { impact, selectionClick } from '../../platform/haptics.ts'
import { contactSupport, nearestSupport } from '../../services/support.ts'
import { open, overlay, useBackGuard, type Screen } from '../navigation/navigation.ts'
import { Animation } from '../pictures/Animation.tsx'
import { textOf, type TextKey } from '../texts/texts.ts'
import { Dialog } from './Dialog.tsx'

interface AlertOptions {
  /** One button, or the quiet one and the one that acts. */
  buttons: [TextKey | (string & {})] | [TextKey, TextKey]
  /** The last button destroys something. */
  danger?: boolean
  /** A tap beside it, "back" and a cross close it too. */
  dismissible?: boolean
  /**
   * Takes the place of the round sign, the warning included.
   */
  icon?: ReactNode
  /** Named values under the message. */
  details?: Record<string, string>
  content?: ReactNode
  /**
   * Adds a button for the channel that nearestSupport gives; without a channel none appears.
   */
  support?: boolean
  /** A faint line for support at the foot. */
  footnote?: string
  /** Runs at the button in place of closing the alert, which then can't be left. */
  stays?: () => void
  /** Leaves and petals fall over it. */
  confetti?: boolean
}

/**
 * Lives outside React, because the decision is made before anything is rendered.
 */
let isCustomAlertOpen = false

/**
 * The app's one alert. Gives the index of the pressed button, or nothing when it was dismissed, or when another alert
 * is open: that counts as "cancel".
 */
export async function showCustomAlert(message: TextKey | (string & {}), options: AlertOptions) {
  if (isCustomAlertOpen) return undefined
  // Set before the first await, so a second call in the same tick already finds it true.
  isCustomAlertOpen = true
  // Comes after the check above: an alert that is turned down gives no haptic signal.
  impact(options.confetti ? 'heavy' : 'medium')
  try {
    return await open(Alert, { message, options })
  } finally {
    // Runs when open rejects as well; otherwise one failure would block further alerts until the
    // app is reloaded.
    isCustomAlertOpen = false
  }
}

export async function confirmDeletion(question: TextKey | (string & {})): Promise<boolean> {
  // The question is looked up before the sign goes in front, since the joined string is no longer
  // a key.
  const text = `⚠️ ${textOf(question as TextKey)}`
  // Index 1 is 'delete'. Cancel gives 0, and a call made while another alert is open gives
  // undefined, so both count as false.
  return (await showCustomAlert(text, { buttons: ['cancel', 'delete'], danger: true })) === 1
}

const Alert = overlay(function Alert({
  message,
  options,
  close,
}: { message: string; options: AlertOptions } & Screen<number>) {
  const {
    buttons,
    danger = false,
    icon,
    details = {},
    content,
    support,
    footnote = '',
    stays,
    confetti,
  } = options
  // With stays set, dismissible is overruled: the cross is not drawn and the guard below refuses
  // "back".
  const dismissible = options.dismissible && !stays
  // The warning sign is for a complaint with a single button. A question such as confirmDeletion's
  // has two, so it keeps the leaf and shows its danger in the colour of the last button.
  const warns = danger && buttons.length === 1
  const channel = support && nearestSupport()
  // Boolean turns a missing option into a plain false, which refuses to leave.
  useBackGuard(() => Boolean(dismissible))

  const press = (index: number) => {
    selectionClick()
    // While stays is set, close isn't called, so the promise of showCustomAlert remains pending
    // and the flag remains set. The callback may run again at a further press.
    if (stays) stays()
    else close(index)
  }
  return (
    <>
      <Dialog
        role="alertdialog"
        label={textOf(message as TextKey)}
        ground="bg-black/40 p-24 backdrop-blur-[12px] duration-500 group-data-leaving/layer:duration-200"
        className="relative w-full max-w-[420px] overflow-hidden border-[1.5px] border-white/50 bg-pak_WhiteColor/85 round-30 transition-[scale] duration-500 ease-back group-data-leaving/layer:scale-90 group-data-leaving/layer:duration-200 dark:border-white/15 starting:scale-0"
      >
        <div className="absolute -top-[40px] -left-[40px] size-[120px] rounded-full bg-pak_YellowLight05Color/15" />
        <div className="relative flex max-h-[calc(var(--screen-height)*0.8)] flex-col items-center overflow-y-auto p-24 text-center">
          {icon ? (
            <div className="text-[28px]">{icon}</div>
          ) : (
            <div
              className={`grid size-[58px] place-items-center rounded-full text-[28px] ${warns ? 'bg-pak_RedLight05Color/10 text-pak_RedLight05Color' : 'bg-pak_GreenLight02Color/10'}`}
            >
              {warns ? <Warning className="text-[30px]" /> : '🌿'}
            </div>
          )}
          <p className="mt-20 leading-[1.4] font-extrabold whitespace-pre-line type-15">
            {textOf(message as TextKey)}
          </p>
          {content && <div className="mt-12 w-full">{content}</div>}
          {Object.keys(details).length > 0 && <AlertDetailsTable details={details} />}
          <div className="mt-30 flex w-full flex-wrap gap-12">
            {buttons.map((button, index) => {
              // For ['cancel', 'delete'] with danger, index 1 is the main button and gets the red,
              // while index 0 is the safe one and gets the focus. Without danger index 1 is both.
              // A lone button has index 0 and is also the last, so it is both in either case.
              const isMain = index === buttons.length - 1
              // Whoever presses Enter without reading destroys nothing.
              const isSafe = danger ? index === 0 : isMain
              return (
                <button
                  key={button}
                  type="button"
                  data-autofocus={isSafe || undefined}
                  onClick={() => press(index)}
                  className={`min-h-52 flex-1 rounded-[18px] px-8 py-6 text-[13px] leading-tight font-bold press tablet:text-[20px] ${
                    !isMain
                      ? 'bg-pak_GrayLight03Color/70 text-pak_BlackDark01Color/80'
                      : danger
                        ? 'bg-danger text-on-accent'
                        : 'bg-accent text-on-accent'
                  }`}
                >
                  {textOf(button as TextKey)}
                </button>
              )
            })}
          </div>
          {channel && (
            <button
              type="button"
              onClick={() => void contactSupport(channel)}
              className="mt-12 p-4 text-[13px] font-semibold text-pak_BlackDark01Color/65"
            >
              {textOf(channel === 'mail' ? 'contact_support' : 'support_telegram')}
            </button>
          )}
          {footnote.trim() && (
            <p className="mt-14 line-clamp-4 font-medium text-pak_BlackDark01Color/65 type-11">
              {footnote.trim()}
            </p>
          )}
        </div>
        {dismissible && (
          <button
            type="button"
            aria-label={textOf('alert_button_close')}
            onClick={() => (selectionClick(), close())}
            className="absolute top-[8px] right-[8px] p-8 text-pak_BlackDark01Color/50"
          >
            <Close className="size-22" />
          </button>
        )}
      </Dialog>
      {confetti && (
        <Animation
          name="Confetti"
          className="absolute inset-0 size-full object-cover transition-opacity duration-200 group-data-leaving/layer:opacity-0"
        />
      )}
    </>
  )
})

/**
 * Names and values are shown as given, without a lookup in the texts. Object.entries sets the
 * order: names that look like whole numbers come first, ascending, and the others follow as they
 * were added.
 */
function AlertDetailsTable({ details }: { details: Record<string, string> }) {
  return (
    <dl className="mt-16 max-h-140 w-full divide-y divide-pak_BlackDark01Color/8 overflow-y-auto border border-white/30 bg-white/30 px-14 py-4 text-left round-15 type-13 dark:border-white/10 dark:bg-white/5">
      {Object.entries(details).map(([name, value]) => (
        <div key={name} className="flex items-start gap-16 py-6">
          <dt className="flex-1 font-medium opacity-65">{name}</dt>
          <dd className="max-w-1/2 text-right font-bold wrap-anywhere">{value}</dd>
        </div>
      ))}
    </dl>
  )
}
