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
import { clearing, commonFacts } from './PlantFormModel.ts'
import { nameRule, PlantFormPage } from './PlantFormPage.tsx'
import { saveOrRepeat } from './saveOrRepeat.ts'

/** Changes the facts of an own plant. Gives true when they were saved. */
export default function PlantEditScreen({ plantId, close }: { plantId: number } & Screen<boolean>) {
  const [opened] = useState<Plant>(() => ({ ...plants.get(plantId) }))
  const [plant, setPlant] = useState(opened)
  useDiscardQuestion(JSON.stringify(commonFacts(plant)) !== JSON.stringify(commonFacts(opened)))
  const rule = nameRule(plant.name)
  // A name from other times may be too short.
  const remind = useEffectEvent(() => plant.name && !rule.isEnabled && rule.onDisabledPress())
  useEffect(() => void remind(), [])

  const save = async () => {
    const facts = clearing(commonFacts(plant))
    if (!(await saveOrRepeat(plant, async () => (await patchPlant(plantId, facts)).status))) return
    close(true)
    showNotice('common_information_saved')
  }
  return (
    <PlantFormPage
      title="edit"
      footer={
        <PressableButton {...rule} onPress={save}>
          {textOf('save')}
        </PressableButton>
      }
    >
      <CommonInfoFields
        plant={plant}
        onChanged={changes => setPlant(before => ({ ...before, ...changes }))}
      />
    </PlantFormPage>
  )
}
