import { useState } from 'react'
import type { Plant } from '../../../model/plant.ts'
import { isValidPurchasePrice } from '../../../model/plantRules.ts'
import { plants } from '../../../services/plants.ts'
import { showCustomAlert } from '../../../ui/alerts/alert.tsx'
import { showNotice } from '../../../ui/alerts/notice.tsx'
import { PressableButton } from '../../../ui/buttons/PressableButton.tsx'
import type { Screen } from '../../../ui/navigation/navigation.ts'
import { textOf } from '../../../ui/texts/texts.ts'
import { patchPlant } from '../api.ts'
import { CommonInfoFields } from './CommonInfoFields.tsx'
import { clearing, commonFacts } from './PlantFormModel.ts'
import { nameRule, PlantFormPage, saveOrRepeat } from './PlantFormPage.tsx'

/** Changes the facts of an own plant. Gives true when they were saved. */
export default function PlantEditScreen({ plantId, close }: { plantId: number } & Screen<boolean>) {
  const [plant, setPlant] = useState<Plant>(() => ({ ...plants.get(plantId) }))

  const save = async () => {
    if (!isValidPurchasePrice(plant.price_purchase)) {
      await showCustomAlert('purchase_price_invalid', { buttons: ['good_alert_button'] })
      return
    }
    const facts = clearing(commonFacts(plant))
    if (!(await saveOrRepeat(async () => (await patchPlant(plantId, facts)).status === 'success'))) return
    close(true)
    showNotice('common_information_saved')
  }
  return (
    <PlantFormPage
      title="edit"
      footer={
        <PressableButton {...nameRule(plant.name)} onPress={save}>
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
