/*
 * Draws the page that stands until the configuration has arrived, and turns trouble into alerts.
 * Two paths start from `appRoot`: the number of the attempt drives what is drawn, while the error
 * and the plug drive `showProblem` through a reaction. Closing an alert may start the check again,
 * which changes `appRoot` and so feeds both paths anew.
 */
import { reaction } from 'mobx'
import { observer } from 'mobx-react-lite'
import { useLayoutEffect } from 'react'
import type { AppMessage } from '../model/appSettings.ts'
import { openExternalUrl } from '../platform/links.ts'
import { appRoot, clientInfoString } from '../services/appRoot.ts'
import { showCustomAlert } from '../ui/alerts/alert.tsx'
import { textOf } from '../ui/texts/texts.ts'

/**
 * It is the threshold for the pill, the number of dots and the figure after the slash, so the
 * three stay in step.
 */
const triesInAll = 2

/** While the configuration can't be had. From the second try on it says that it still connects. */
export const StartScreen = observer(function StartScreen() {
  // The state may have been set before this page was mounted, so the reaction also fires at once.
  // Its disposer is returned to React, which stops it when the page goes.
  useLayoutEffect(
    () =>
      reaction(
        () => [appRoot.configError, appRoot.isPlugged],
        () => void showProblem(),
        { fireImmediately: true },
      ),
    [],
  )
  const attempt = appRoot.configAttempt
  // The outer element stays mounted while empty, so there is something to fade and scale from when
  // the pill comes.
  return (
    <div className="absolute inset-0 flex flex-col items-center justify-end pb-[calc(var(--inset-bottom)+var(--spacing)*28)]">
      <div
        role="status"
        className={`transition-[opacity,scale] duration-350 ease-out-cubic ${attempt < triesInAll ? 'scale-92 opacity-0' : ''}`}
      >
        {attempt >= triesInAll && <ConnectionPill attempt={attempt} />}
      </div>
    </div>
  )
})

/** The backend can't be reached, or wants the app to wait: both offer to try again. */
async function showProblem() {
  // The error goes first: when the app is plugged as well, only this alert is shown by this call.
  if (appRoot.configError) {
    await showCustomAlert(`${textOf('alert_error')}\n${textOf('alert_some_title_error')}`, {
      buttons: ['alert_update_button'],
      support: true,
      footnote: await clientInfoString(),
    })
    return appRoot.retryAppConfigCheck()
  }
  // The reaction also fires when there is no trouble, or when it has just ended.
  if (!appRoot.isPlugged) return
  const { plugMessage } = appRoot
  const text = messageText(plugMessage ?? {})
  // Without a button of its own the message gets the one that tries again. An empty text is falsy
  // and gives way to the general one.
  if (!plugMessage?.button_text) {
    await showCustomAlert(text || 'alert_some_title_error', { buttons: ['alert_update_button'] })
    return appRoot.retryAppConfigCheck()
  }
  await showCustomAlert(text, {
    buttons: [plugMessage.button_text],
    stays: () => void (plugMessage.url && openExternalUrl(plugMessage.url, { trusted: true })),
  })
}

/**
 * With only the header 'A' the joined text is 'A' and two line breaks, trimmed to 'A'. With
 * neither part it is empty, which `showProblem` relies on.
 */
export const messageText = ({ header = '', description = '' }: AppMessage) =>
  `${header}\n\n${description}`.trim()

/**
 * On attempt 2 of 2 the first dot is small and nearly opaque, the second wide and pulsing, and the
 * figure reads 2/2.
 */
function ConnectionPill({ attempt }: { attempt: number }) {
  return (
    <div className="flex items-center rounded-full border border-white/85 bg-white/55 px-14 py-10 shadow-[0_6px_18px_rgb(0_0_0/0.08)] dark:border-white/15 dark:bg-white/10">
      <span className="size-14 animate-spin rounded-full border-[1.8px] border-pak_BlackDark01Color/12 border-t-pak_BlackDark01Color" />
      <span className="mr-12 ml-10 text-[13px] font-semibold">{textOf('launch_connecting')}</span>
      {Array.from({ length: triesInAll }, (_, index) => (
        <span
          key={index}
          className={`mr-4 h-[6px] rounded-[6px] bg-pak_BlackDark01Color transition-all duration-300 ease-out-cubic ${index + 1 === attempt ? 'w-18 animate-pulse' : `w-[6px] ${index + 1 < attempt ? 'opacity-85' : 'opacity-18'}`}`}
        />
      ))}
      <span className="ml-4 text-[12px] font-bold tabular-nums">{`${attempt}/${triesInAll}`}</span>
    </div>
  )
}
