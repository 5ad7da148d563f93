import { useState } from 'react'
import { showNotice } from '../alerts/notice.tsx'
import { PressableButton } from '../buttons/PressableButton.tsx'
import { MultilineTextArea } from '../fields/AppTextField.tsx'
import { textOf, type TextKey } from '../texts/texts.ts'
import { CustomAppBar } from './CustomAppBar.tsx'

interface OneFieldEditorScreenProps {
  title: TextKey
  hint: TextKey
  text: string | undefined
  maxLength: number
  /** Tells whether the text was taken. */
  save(text: string): Promise<boolean>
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
      <div className="absolute inset-x-0 bottom-[var(--keyboard,0px)] flex flex-col pb-safe">
        <PressableButton
          onPress={async () => showNotice((await save(edited)) ? savedMessage : 'alert_error')}
        >
          {textOf('save')}
        </PressableButton>
      </div>
    </CustomAppBar>
  )
}
