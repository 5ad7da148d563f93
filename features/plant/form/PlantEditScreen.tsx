/*
 * Edits a copy of a kept plant and sends only the fields that were touched. The plant as it was
 * opened and the changes are held apart: together they fill the form and give the name to be
 * checked, while the changes alone decide whether there is something to discard and what is sent.
 * A successful save first closes the screen with true, then shows a notice.
 */
import { useEffect, useEffectEvent, useState } from 'react'
import type { Plant } from '../../../model/plant.ts'
import { plants } from '../../../services/plants.ts'
import { showNotice } from '../../../ui/alerts/notice.tsx'
import { useDiscardQuestion } from '../../../ui/alerts/useDiscardQuestion.ts'
import { PressableButton } from '../../../ui/buttons/PressableButton.tsx'
import type { Screen } from '../../../ui/navigation/navigation.ts'
import { textOf } from '../../../ui/texts/texts.ts'
import { patchPlant } from '../api.ts'
import { CommonInfoFields } from './CommonInfoFields.tsx'
import { clearing } from './PlantFormModel.ts'
import { FormPage } from '../../../ui/page/FormPage.tsx'
import { nameRule } from './nameRule.ts'
import { savePlant } from './savePlant.ts'

/** Changes the facts of an own plant. Gives true when they were saved. */
export default function PlantEditScreen({ plantId, close }: { plantId: number } & Screen<boolean>) {
  // Copied once, at the first render, so a later change to the kept plant doesn't shift what the
  // edits are compared with.
  const [opened] = useState<Plant>(() => ({ ...plants.get(plantId) }))
  // Only these are sent: another device may have changed the rest.
  const [changes, setChanges] = useState<Partial<Plant>>({})
  const plant = { ...opened, ...changes }
  // Compares values instead of counting keys: a name that was changed and then typed back as
  // before is nothing to discard.
  useDiscardQuestion(Object.entries(changes).some(([key, value]) => value !== opened[key as keyof Plant]))
  const rule = nameRule(plant.name)
  // A name from other times may be too short.
  const remind = useEffectEvent(() => plant.name && !rule.isEnabled && rule.onDisabledPress())
  useEffect(() => void remind(), [])

  const save = async () => {
    const send = async () => (await patchPlant(plantId, clearing(changes))).status
    // After a failure the screen stays open with its changes, so saving can be tried again.
    if (!(await savePlant(plant, send))) return
    close(true)
    showNotice('common_information_saved')
  }
  return (
    <FormPage
      title="edit"
      footer={
        <PressableButton {...rule} onPress={save}>
          {textOf('save')}
        </PressableButton>
      }
    >
      <CommonInfoFields
        plant={plant}
        onChanged={changed => setChanges(before => ({ ...before, ...changed }))}
      />
    </FormPage>
  )
}
