import { observer } from 'mobx-react-lite'
import { useState } from 'react'
import Copy from '~icons/material-symbols/content-copy-outline-rounded'
import Mail from '~icons/material-symbols/mail-outline-rounded'
import { appConfig } from '../../../services/appConfig.ts'
import { showCustomAlert } from '../../../ui/alerts/alert.tsx'
import { copyTextToClipboard } from '../../../ui/alerts/notice.tsx'
import { useDiscardQuestion } from '../../../ui/alerts/useDiscardQuestion.ts'
import { PressableButton } from '../../../ui/buttons/PressableButton.tsx'
import { AppTextField, MultilineTextArea } from '../../../ui/fields/AppTextField.tsx'
import type { Screen } from '../../../ui/navigation/navigation.ts'
import { CustomAppBar } from '../../../ui/page/CustomAppBar.tsx'
import { SectionTitle } from '../../../ui/page/SectionHeader.tsx'
import { textOf, type TextKey } from '../../../ui/texts/texts.ts'
import { useModel } from '../../../ui/useModel.ts'
import { FeedbackModel, isMalformedEmail, longestMessage, shortestMessage } from './FeedbackModel.ts'

/** A message to support, also from somebody who isn't signed in. */
export default observer(function FeedbackScreen({ close }: Screen) {
  const model = useModel(() => new FeedbackModel())
  const [isEmailWrong, setEmailWrong] = useState(false)
  const { mail } = appConfig.contacts
  useDiscardQuestion(model.message.trim() !== '')

  const send = async () => {
    const hasEmail = model.email.trim() !== ''
    if (!hasEmail && !(await confirmNoEmail())) return
    const { status } = await model.send()
    if (status !== 'success') {
      await showCustomAlert(refusals[status] ?? 'not_success_alert_text', { buttons: ['good_alert_button'] })
      return
    }
    const thanks = textOf(hasEmail ? 'feedback_sent_success' : 'feedback_sent_success_2')
    await showCustomAlert(`🪴 ${thanks}`, { buttons: ['good_alert_button'] })
    close()
  }
  return (
    <CustomAppBar title={textOf('feedback_title')}>
      <div className="h-full overflow-y-auto pt-bar pb-40">
        <div
          className="px-side"
          onFocus={() => setEmailWrong(false)}
          onBlur={() => setEmailWrong(isMalformedEmail(model.email.trim()))}
        >
          <SectionTitle title="contact_info_label" />
          <AppTextField
            kind="email"
            label="contact_info_label"
            hint="name@example.com"
            maxLength={100}
            value={model.email}
            onChanged={text => {
              model.email = text
              if (!isMalformedEmail(text.trim())) setEmailWrong(false)
            }}
          />
          {isEmailWrong && (
            <p role="alert" className="pt-6 font-bold text-danger type-14">
              {textOf('invalid_email_error')}
            </p>
          )}
          <SectionTitle title="message_label" />
        </div>
        <MultilineTextArea
          label="message_label"
          hint="feedback_placeholder"
          caption={textOf('feedback_min_length_hint', { count: shortestMessage })}
          maxLength={longestMessage}
          value={model.message}
          onChanged={text => (model.message = text)}
        />
        {mail && (
          <div className="px-side pt-16">
            <div className="card p-14">
              <p className="leading-[1.4] font-medium opacity-72 type-14">
                {textOf('feedback_screenshots_note')}
              </p>
              <button
                type="button"
                onClick={() => void copyTextToClipboard(mail, 'text_copied')}
                className="mt-10 flex w-full items-center gap-10 bg-pak_GrayLight01Color p-12 text-left font-bold round-12 press type-15"
              >
                <Mail className="size-20 shrink-0" />
                <span className="flex-1 truncate">{mail}</span>
                <Copy className="size-18 shrink-0 opacity-65" />
              </button>
            </div>
          </div>
        )}
        <div className="flex flex-col pt-28">
          <PressableButton isEnabled={model.canSend} onPress={send}>
            {textOf('send')}
          </PressableButton>
        </div>
      </div>
    </CustomAppBar>
  )
})

const refusals: Partial<Record<string, TextKey>> = {
  tooManyRequests: 'guest_feedback_too_many_requests',
  notFound: 'guest_feedback_unavailable',
}

async function confirmNoEmail(): Promise<boolean> {
  const question = `✉️ ${textOf('feedback_warning_title')}\n\n${textOf('feedback_no_email_desc')}`
  return (await showCustomAlert(question, { buttons: ['add_email_button', 'send'] })) === 1
}
