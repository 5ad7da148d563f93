/*
 * Lists a section for each kind of care and saves the edits of them together. The sections share
 * one CareScheduleEditorModel: they read their schedule from it and write changes back, while
 * whether a section is open is their own state. Save sends what the model has gathered, and the
 * screen closes only after success.
 */
import { observer } from 'mobx-react-lite'
import { useState } from 'react'
import Arrow from '~icons/material-symbols/expand-more-rounded'
import { servicesTypes, type KeptPlant, type ServicesType } from '../../model/plant.ts'
import { showBusy } from '../../ui/alerts/busy.tsx'
import { showNotice, tellFailure } from '../../ui/alerts/notice.tsx'
import { useDiscardQuestion } from '../../ui/alerts/useDiscardQuestion.ts'
import { PressableButton } from '../../ui/buttons/PressableButton.tsx'
import type { Screen } from '../../ui/navigation/navigation.ts'
import { CloseButton, CustomAppBar } from '../../ui/page/CustomAppBar.tsx'
import { PageFooter } from '../../ui/page/PageFooter.tsx'
import { labelled, textOf } from '../../ui/texts/texts.ts'
import { useModel } from '../../ui/useModel.ts'
import { careKinds } from './careKinds.ts'
import { CareScheduleEditorModel } from './CareScheduleEditorModel.ts'
import { scheduleText } from './careTexts.ts'
import { RepeatWheelPicker } from './RepeatWheelPicker.tsx'

interface CareScheduleEditorProps {
  /**
   * The starting point of the edits, which gather in the model until they are saved.
   */
  plant: KeptPlant
  /** The kind of care that the user wants to add. */
  added?: ServicesType | undefined
}

/** How often an own plant gets each kind of care. */
export default observer(function CareScheduleEditorScreen({
  plant,
  added,
  close,
}: CareScheduleEditorProps & Screen) {
  const model = useModel(() => new CareScheduleEditorModel(plant, added))
  // An added schedule is begun in the model's constructor, before it notes its first state. So
  // opening the editor with one enables Save, yet closing it at once loses nothing that the user
  // did.
  useDiscardQuestion(model.isTouched)
  const save = async () => {
    const result = await showBusy(model.saveCareSchedules())
    // The screen stays open and the model keeps its changes, so Save can be pressed again.
    if (result.status !== 'success') return tellFailure(result, { notFound: 'wish_plant_unavailable' })
    close()
    showNotice('service_saved')
  }
  return (
    <CustomAppBar title={textOf('services_title')} leading={<CloseButton />}>
      <div className="absolute inset-0 scroll-pb-100 overflow-y-auto scroll-smooth pt-bar">
        <div className="flex flex-col gap-16 px-side pt-10 pb-150">
          {servicesTypes.map(kind => (
            <CareScheduleSection key={kind} kind={kind} model={model} startsOpen={kind === added} />
          ))}
        </div>
      </div>
      <PageFooter>
        <PressableButton isEnabled={model.isChanged} onPress={save}>
          {textOf('save')}
        </PressableButton>
      </PageFooter>
    </CustomAppBar>
  )
})

const CareScheduleSection = observer(function CareScheduleSection({
  kind,
  model,
  startsOpen,
}: {
  kind: ServicesType
  model: CareScheduleEditorModel
  startsOpen: boolean
}) {
  // startsOpen counts for the first render alone; afterwards the user's taps decide.
  const [isOpen, setOpen] = useState(startsOpen)
  // Undefined for a kind without care and also after a removal here: the empty object in the
  // model's changes wins over the plant's own schedule.
  const schedule = model.scheduleOf(kind)
  const title = textOf(careKinds[kind].title)

  const toggle = () => {
    // The picker needs a schedule to show, so opening an unused kind already begins one, which is
    // then a change to save. Closing the section again does not take it back.
    if (!schedule) model.begin(kind)
    setOpen(!isOpen)
  }
  const remove = () => {
    model.remove(kind)
    // An open section must have a schedule. If it stayed open here, the next tap would begin a new
    // schedule and hide it at once.
    setOpen(false)
  }
  return (
    <section aria-label={title}>
      <div className="flex min-h-44 items-center justify-between gap-12">
        <h2 className="font-oswald font-medium uppercase type-15">{title}</h2>
        {schedule && (
          <button
            type="button"
            aria-label={labelled(textOf('delete'), title)}
            onClick={remove}
            className="min-h-44 font-medium text-danger press type-14"
          >
            {textOf('delete')}
          </button>
        )}
      </div>
      <div className="card">
        <button
          type="button"
          aria-expanded={isOpen}
          onClick={toggle}
          className="flex min-h-52 w-full items-center gap-12 px-15 py-8 text-left type-15"
        >
          <img src={careKinds[kind].picture} alt="" className="size-36 shrink-0 object-cover round-10" />
          <span className={`flex-1 ${schedule ? 'font-bold' : 'opacity-65'}`}>
            {schedule ? scheduleText(schedule) : textOf('placeholder_periodicity')}
          </span>
          <Arrow className={`size-24 shrink-0 transition-[rotate] ${isOpen ? 'rotate-180' : ''}`} />
        </button>
        {isOpen && schedule && (
          <RepeatWheelPicker schedule={schedule} onChanged={changed => model.change(kind, changed)} />
        )}
      </div>
    </section>
  )
})
