import { useState } from 'react'
import type { ApiResult } from '../../services/network/call.ts'
import { showBusy } from '../alerts/busy.tsx'
import { showNotice, tellFailure } from '../alerts/notice.tsx'
import { useDiscardQuestion } from '../alerts/useDiscardQuestion.ts'
import { PressableButton } from '../buttons/PressableButton.tsx'
import { MultilineTextArea } from '../fields/AppTextField.tsx'
import { textOf, type TextKey } from '../texts/texts.ts'
import { CustomAppBar } from './CustomAppBar.tsx'
import { PageFooter } from './PageFooter.tsx'

interface OneFieldEditorScreenProps {
  title: TextKey
  hint: TextKey
  text: string | undefined
  maxLength: number
  /** Nothing comes back when the user has left meanwhile. */
  save(text: string): Promise<ApiResult<unknown> | undefined>
  savedMessage: TextKey
}

/** A page for one text. It stays when the text was not saved, and also when it was. */
export function OneFieldEditorScreen({
  title,
  hint,
  text = '',
  maxLength,
  save,
  savedMessage,
}: OneFieldEditorScreenProps) {
  const [edited, setEdited] = useState(text)
  const [saved, setSaved] = useState(text)
  useDiscardQuestion(edited !== saved)

  const press = async () => {
    const result = await showBusy(save(edited))
    if (!result) return
    if (result.status !== 'success') return tellFailure(result)
    setSaved(edited)
    showNotice(savedMessage)
  }
  return (
    <CustomAppBar title={textOf(title)}>
      <div className="absolute inset-0 overflow-y-auto pt-bar">
        <div className="pt-20 pb-100">
          <MultilineTextArea
            label={title}
            hint={hint}
            value={edited}
            maxLength={maxLength}
            onChanged={setEdited}
          />
        </div>
      </div>
      <PageFooter>
        <PressableButton onPress={press}>{textOf('save')}</PressableButton>
      </PageFooter>
    </CustomAppBar>
  )
}
