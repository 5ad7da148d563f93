import { observer } from 'mobx-react-lite'
import Close from '~icons/material-symbols/close-rounded'
import Restart from '~icons/material-symbols/restart-alt-rounded'
import { impact } from '../../platform/haptics.ts'
import { showBusy } from '../../ui/alerts/busy.tsx'
import { showNotice } from '../../ui/alerts/notice.tsx'
import { useDiscardQuestion } from '../../ui/alerts/useDiscardQuestion.ts'
import { leaveField } from '../../ui/fields/leaveField.ts'
import type { Icon } from '../../ui/icon.ts'
import { goBack, useBackGuard, type Screen } from '../../ui/navigation/navigation.ts'
import { textOf, type TextKey } from '../../ui/texts/texts.ts'
import { useAction } from '../../ui/useAction.ts'
import { useModel } from '../../ui/useModel.ts'
import { exportEditedPhoto } from './drawEdit.ts'
import { EditorCanvas } from './EditorCanvas.tsx'
import { EditorToolPanel } from './EditorToolPanel.tsx'
import type { PhotoEditorResult, PhotoEditorSnapshot } from './photoEdit.ts'
import { PhotoEditorModel } from './PhotoEditorModel.ts'

interface PhotoEditorScreenProps extends Screen<PhotoEditorResult> {
  /** As it was before any edit. */
  photo: Blob
  decoded: ImageBitmap
  /** What was done to it last time. */
  snapshot?: PhotoEditorSnapshot | undefined
  /** Under which it flies. */
  name: string
}

/** Cuts, colours and paints on a photo, and gives a new one. The edits can be changed again later. */
export default observer(function PhotoEditorScreen({
  photo,
  decoded,
  snapshot,
  name,
  close,
}: PhotoEditorScreenProps) {
  const model = useModel(() => new PhotoEditorModel(decoded, snapshot))
  useDiscardQuestion(model.hasUnsavedChanges)
  // One step at a time: out of the field, out of the texts, and then out of the editor.
  useBackGuard(() => {
    if (model.tab !== 'text') return true
    if (model.isTextInputActive) model.finishTextInput()
    else model.selectEditorTool('filters')
    return false
  })
  const [finish] = useAction(async () => {
    leaveField()
    // Frames and what lies outside the cut would fly along.
    model.selectEditorTool('filters')
    const { edit, hasEdits, hasUnsavedChanges } = model
    if (!hasUnsavedChanges) return close()
    if (!hasEdits) return close({ photo })
    const edited = await showBusy(exportEditedPhoto(decoded, edit).catch(() => undefined))
    if (!edited) return showNotice('photo_editor_save_failed', 'error')
    impact('light')
    close({ photo: edited, snapshot: edit })
  })
  const isQuiet = model.drag !== undefined
  // They lie over the canvas: a layer may be larger than the photo, and must not take their taps.
  const quiet = `relative z-1 bg-black transition-opacity duration-150 ease-linear ${isQuiet ? 'opacity-0' : ''}`
  return (
    // Photos are judged on black, in both themes. While one types, the tools stay under the keyboard and leave their room
    // to the photo.
    <div className="absolute inset-0 grid overflow-clip bg-black text-white scheme-dark grid-cols-[minmax(0,1fr)] grid-rows-[auto_minmax(0,1fr)_auto] gap-8 pt-(--inset-top) pb-[max(var(--inset-bottom),16px,calc(var(--keyboard,0px)-var(--spacing)*178))] lying:grid-cols-[minmax(0,1fr)_calc(var(--spacing)*390)] lying:grid-rows-[auto_minmax(0,1fr)]">
      <div inert={isQuiet} className={`flex items-center px-10 lying:col-start-2 ${quiet}`}>
        <BarButton icon={Close} label="alert_button_close" onPress={() => void goBack()} />
        <div
          inert={!model.hasEdits}
          className={`ml-auto transition-opacity duration-150 ${model.hasEdits ? '' : 'opacity-0'}`}
        >
          <BarButton
            icon={Restart}
            label="reset_button"
            onPress={() => (impact('medium'), model.resetAllEdits())}
          />
        </div>
        <button type="button" onClick={() => void finish()} className="px-6 py-6 text-black press">
          <span className="block h-32 bg-pak_YellowLight07Color px-14 leading-[calc(var(--spacing)*32)] font-bold round-16 type-14">
            {textOf('alert_successfully_button')}
          </span>
        </button>
      </div>
      <EditorCanvas photo={decoded} model={model} name={name} />
      <div inert={isQuiet} className={`lying:col-start-2 lying:self-end ${quiet}`}>
        <EditorToolPanel photo={decoded} model={model} />
      </div>
    </div>
  )
})

const BarButton = ({ icon: Icon, label, onPress }: { icon: Icon; label: TextKey; onPress(): void }) => (
  <button
    type="button"
    aria-label={textOf(label)}
    onClick={onPress}
    className="grid size-44 place-items-center press"
  >
    <span className="rounded-full bg-white/12 p-7">
      <Icon className="size-18" />
    </span>
  </button>
)
