import { useState } from 'react'
import { selectionClick, vibrate } from '../../../platform/haptics.ts'
import { Sheet } from '../../../ui/alerts/Sheet.tsx'
import { PressableButton } from '../../../ui/buttons/PressableButton.tsx'
import { AppTextField } from '../../../ui/fields/AppTextField.tsx'
import { overlay, type Screen } from '../../../ui/navigation/navigation.ts'
import { textOf, type TextKey } from '../../../ui/texts/texts.ts'

const hints = ['album_name_hint_1', 'album_name_hint_2', 'album_name_hint_3'] as const
const maxLength = 100

interface AlbumNameSheetProps {
  title: TextKey
  button: TextKey
  /** The name so far. */
  text?: string
}

/** Asks for the name of an album. */
export default overlay(function AlbumNameSheet({
  title,
  button,
  text = '',
  close,
}: AlbumNameSheetProps & Screen<string>) {
  const [typed, setTyped] = useState(text)
  const [isRefused, setRefused] = useState(false)
  const [hint] = useState(() => hints[Math.floor(Math.random() * hints.length)]!)
  const confirm = () => {
    const name = typed.trim()
    if (name) {
      selectionClick()
      close(name)
    } else {
      vibrate()
      setRefused(true)
    }
  }
  return (
    <Sheet
      title={textOf(title)}
      footer={
        <div className="grid grid-cols-2 gap-12 px-side">
          <button
            type="button"
            onClick={() => close()}
            className="min-h-52 rounded-full bg-pak_GrayLight03Color/70 font-bold press type-14"
          >
            {textOf('cancel')}
          </button>
          <PressableButton onPress={confirm} className="min-h-52">
            {textOf(button)}
          </PressableButton>
        </div>
      }
    >
      <div className="px-side">
        <AppTextField
          value={typed}
          onChanged={next => (setTyped(next), setRefused(false))}
          maxLength={maxLength}
          hint={hint}
          label={title}
          autoFocus
        />
        <div className="mt-6 flex justify-between gap-12 type-13">
          <p role="alert" className="font-medium text-danger">
            {isRefused && textOf('album_name_error')}
          </p>
          <span className="tabular-nums opacity-65">
            {typed.length}/{maxLength}
          </span>
        </div>
      </div>
    </Sheet>
  )
})
