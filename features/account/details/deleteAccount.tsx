import { useState } from 'react'
import HeartBroken from '~icons/material-symbols/heart-broken-outline-rounded'
import Warning from '~icons/material-symbols/warning-rounded'
import { impact } from '../../../platform/haptics.ts'
import { currentUser } from '../../../services/currentUser.ts'
import { forgetPersonalThings, navigateToLogin } from '../../../services/session.ts'
import { postSendMSG } from '../../../services/support.ts'
import { showBusy } from '../../../ui/alerts/busy.tsx'
import { Dialog } from '../../../ui/alerts/Dialog.tsx'
import { MessageSheet } from '../../../ui/alerts/MessageSheet.tsx'
import { showNotice } from '../../../ui/alerts/notice.tsx'
import { ReasonChoiceSheet, type Reason } from '../../../ui/alerts/ReasonChoiceSheet.tsx'
import { TextInput } from '../../../ui/fields/AppTextField.tsx'
import { open, overlay, type Screen } from '../../../ui/navigation/navigation.ts'
import { formatIntegerThousands } from '../../../ui/texts/numbers.ts'
import { labelled, textOf, type TextKey } from '../../../ui/texts/texts.ts'
import { deleteUser } from '../api.ts'

/** The whole road out: a warning, the question why, the typed account number, and the end of the account. */
export async function deleteAccount(): Promise<void> {
  const pressed = await open(MessageSheet, {
    icon: HeartBroken,
    iconColor: 'text-pak_RedLight05Color',
    title: 'delete_account_stage1_title',
    text: 'delete_account_stage1_desc',
    buttons: [
      { label: 'delete_account_stage1_btn_cancel' },
      { label: 'delete_account_stage1_btn_delete', look: 'danger' },
    ],
  })
  if (pressed !== 1) return
  const answer = await open(ReasonChoiceSheet, {
    title: 'delete_account_survey_title',
    text: 'delete_account_survey_desc',
    reasons,
    action: { label: 'feedback_title', run: () => void open('/support') },
    confirmLabel: 'delete_account_survey_btn_proceed',
    skipLabel: 'delete_account_survey_btn_skip',
  })
  if (!answer || !(await open(DeleteAccountDialog))) return
  const isGone = await showBusy(leaveForGood(answer.reason && reasonText(answer.reason, answer.text)))
  if (!isGone) showNotice('alert_error')
}

const reasons: Reason[] = [
  { label: 'delete_reason_hard', help: 'delete_reason_hard_help', hasAction: true },
  { label: 'delete_reason_rarely' },
  { label: 'delete_reason_lacks', help: 'delete_reason_lacks_help', hasAction: true },
  {
    label: 'delete_reason_another',
    help: 'delete_reason_another_help',
    hint: 'delete_reason_another_hint',
  },
  { label: 'delete_reason_custom', hint: 'delete_reason_custom_hint', needsText: true },
]

/** Only two of the reasons ask for a text; one typed for another reason is not meant. */
function reasonText(reason: TextKey, text: string): string {
  if (text && reason === 'delete_reason_custom') return text
  if (text && reason === 'delete_reason_another') return labelled(textOf(reason), text)
  return textOf(reason)
}

/** Tells whether the account is gone. */
async function leaveForGood(reason: string | undefined): Promise<boolean> {
  // Read by support, in one language whatever the app speaks. It can't be sent once the account is gone.
  if (reason) await postSendMSG({ Тема: 'Причина удаления аккаунта', '': reason })
  const { status } = await deleteUser()
  if (status !== 'success') return false
  await navigateToLogin()
  forgetPersonalThings()
  return true
}

/** Gives true once the account number was typed and the deletion confirmed. */
const DeleteAccountDialog = overlay(function DeleteAccountDialog({ close }: Screen<boolean>) {
  const [id] = useState(currentUser.id)
  const [typed, setTyped] = useState('')
  const isMatching = id !== undefined && typed === String(id)
  return (
    <Dialog
      role="alertdialog"
      label={textOf('delete_account_title')}
      ground="bg-black/55 p-24 pb-[calc(var(--keyboard,0px)+var(--spacing)*24)] duration-200"
      className="w-full max-w-[420px] items-center overflow-y-auto bg-pak_WhiteColor p-24 text-center shadow-[0_10px_30px_rgb(0_0_0/0.1)] round-24"
    >
      <span className="grid size-60 shrink-0 place-items-center rounded-full bg-pak_RedLight05Color/10 text-pak_RedLight05Color">
        <Warning className="size-32" />
      </span>
      <h2 className="mt-16 font-extrabold type-20">{textOf('delete_account_title')}</h2>
      <p className="mt-8 leading-[1.3] font-medium opacity-65 type-14">
        {textOf('delete_account_confirm_id')}
      </p>
      <p className="my-16 font-extrabold tracking-[4px] type-32">
        {id !== undefined && formatIntegerThousands(id)}
      </p>
      <TextInput
        value={typed}
        onChanged={setTyped}
        kind="wholeNumber"
        hint="delete_account_placeholder"
        className="h-52 w-full shrink-0 bg-pak_GrayLight01Color px-16 text-center font-bold round-15 type-17"
      />
      <div className="mt-20 flex w-full gap-12">
        <button
          type="button"
          onClick={() => close()}
          className="min-h-50 flex-1 border border-pak_BlackDark01Color/18 font-bold round-15 press type-15"
        >
          {textOf('cancel')}
        </button>
        <button
          type="button"
          disabled={!isMatching}
          onClick={() => (impact('heavy'), close(true))}
          className={`min-h-50 flex-1 font-bold transition-colors duration-200 round-15 type-15 ${isMatching ? 'bg-danger text-on-accent press' : 'bg-pak_GrayLight03Color text-pak_BlackDark01Color/65'}`}
        >
          {textOf('delete_account_action')}
        </button>
      </div>
    </Dialog>
  )
})
