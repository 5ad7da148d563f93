/*
 * Leads the user through adding a plant, from the choice of a flow over its three steps to the
 * saved result. The model holds what was entered and which step is current, and this screen draws
 * that step and passes changes back. Once a flow is known, a draft found from earlier is offered
 * for restoring. Saving on the last step closes the form and shows an overlay for the new plant,
 * with the collection refreshing underneath.
 */
import { observer } from 'mobx-react-lite'
import { useEffect } from 'react'
import { unixToDateText } from '../../../model/dates.ts'
import { impact } from '../../../platform/haptics.ts'
import { plantDraft } from '../../../services/drafts.ts'
import { shell } from '../../../services/shell.ts'
import { confirmFormExit, showDraftFoundDialog } from '../../../ui/alerts/draftAlerts.ts'
import { PressableButton } from '../../../ui/buttons/PressableButton.tsx'
import { closeAll, open, useBackGuard, type Screen } from '../../../ui/navigation/navigation.ts'
import { StepProgressBar } from '../../../ui/page/StepProgressBar.tsx'
import { textOf } from '../../../ui/texts/texts.ts'
import { useModel } from '../../../ui/useModel.ts'
import { AddPlantFlowChoiceView } from './AddPlantFlowChoiceView.tsx'
import { CommonInfoFields } from './CommonInfoFields.tsx'
import { ObjectCreatedOverlay } from './ObjectCreatedOverlay.tsx'
import { PlantFormModel, type KnownFacts } from './PlantFormModel.ts'
import { FormPage } from '../../../ui/page/FormPage.tsx'
import { nameRule } from './nameRule.ts'
import { PlantNotesStep, PlantPhotosStep } from './PlantFormSteps.tsx'
import { savePlant } from './savePlant.ts'

const titles = { details: 'common_information', notes: 'notes_title', photos: 'photo_title' } as const

/** Adds a plant to the collection, perhaps one of which something is known. */
export default observer(function PlantFormScreen({ name, note }: KnownFacts & Screen) {
  const model = useModel(() => new PlantFormModel({ name, note }))
  const { flow, step, position, isLastStep, plant } = model
  // Waits for a flow, so the draft question never covers the choice of one. With a flow remembered
  // from before it comes right after mounting.
  useEffect(() => {
    if (flow) void offerDraft(model)
  }, [model, flow])
  // True lets the screen go. A step back that worked gives false and stays in the form; on the
  // first step it goes freely if nothing has changed, and otherwise the user is asked.
  useBackGuard(() => !model.stepBack() && (!model.hasChanges || mayLeave(model)))

  if (!flow) {
    return (
      <FormPage title="how_add_plant">
        <AddPlantFlowChoiceView onSelected={chosen => model.choosePlantFlow(chosen)} />
      </FormPage>
    )
  }
  // The name rule is spread in on the details step alone, as false spreads nothing. There "ab "
  // keeps the button from going on, since only two characters remain after trimming.
  return (
    <FormPage
      title={titles[step]}
      isFirst={position === 0}
      footer={
        <PressableButton
          {...(step === 'details' && nameRule(plant.name))}
          onPress={() => (isLastStep ? save(model) : model.stepForward())}
        >
          {textOf(isLastStep ? 'save' : 'next')}
        </PressableButton>
      }
    >
      <StepProgressBar steps={model.steps.length} done={position + 1} />
      <div className="pt-15">
        {step === 'details' && (
          <CommonInfoFields plant={plant} onChanged={changes => model.change(changes)} hasHints />
        )}
        {step === 'notes' && <PlantNotesStep model={model} />}
        {step === 'photos' && <PlantPhotosStep model={model} />}
      </div>
    </FormPage>
  )
})

async function offerDraft(model: PlantFormModel) {
  const draft = await model.findDraft()
  if (!draft) return
  const { model: plant } = draft.value
  // A missing date, or 0, gives no text instead of a day in 1970.
  const dateText = (date: number | undefined) => (date ? unixToDateText(date) : undefined)
  const answer = await showDraftFoundDialog(
    {
      field_name: plant.name,
      field_type: plant.variety,
      purchase_price: plant.price_purchase,
      custom_id_title: plant.custom_identifier,
      title_date_of_purchase: dateText(plant.date_purchase),
      title_date_boarding: dateText(plant.date_boarding),
      notes_title: plant.note,
      public_notes_title: plant.public_note,
    },
    draft.photos.length,
  )
  // Any answer but these two leaves both the form and the draft as they are.
  if (answer === 'restore') model.restore(draft)
  if (answer === 'discard') await plantDraft.clear()
}

async function mayLeave({ plantId }: PlantFormModel): Promise<boolean> {
  const isDone = await confirmFormExit(plantDraft)
  // The plant may be there without some of its photos.
  if (isDone && plantId !== undefined) shell.tabs.collection?.show?.('refresh')
  return isDone
}

async function save(model: PlantFormModel) {
  // False means the user was told or gave up, so the form stays open with its entries.
  if (!(await savePlant(model.plant, () => model.save()))) return
  impact('heavy')
  // Closing comes before opening, or the overlay would be closed along with the form.
  closeAll()
  // Meanwhile the collection gets ready under it.
  void open(ObjectCreatedOverlay, { plantId: model.plantId! })
  shell.onMainTabSelected('collection', 'refresh')
}
