import { useState } from 'react'
import type { PlantPhoto } from '../../../model/plant.ts'
import { impact } from '../../../platform/haptics.ts'
import { tellFailure } from '../../../ui/alerts/notice.tsx'
import { Sheet } from '../../../ui/alerts/Sheet.tsx'
import { useDiscardQuestion } from '../../../ui/alerts/useDiscardQuestion.ts'
import { PressableButton } from '../../../ui/buttons/PressableButton.tsx'
import { MultilineTextArea } from '../../../ui/fields/AppTextField.tsx'
import { overlay, type Screen } from '../../../ui/navigation/navigation.ts'
import { SectionTitle } from '../../../ui/page/SectionHeader.tsx'
import { DateField } from '../../../ui/pickers/DateField.tsx'
import { textOf } from '../../../ui/texts/texts.ts'
import { patchPlantPhoto } from '../api.ts'

interface PhotoEditSheetProps extends Screen {
  plantId: number
  photoId: number
  photo: PlantPhoto
}

/** The day that a photo shows, and what its owner says about it. It stays open when they could not be saved. */
export const PhotoEditSheet = overlay(function PhotoEditSheet({
  plantId,
  photoId,
  photo,
  close,
}: PhotoEditSheetProps) {
  const day = photo.custom_date_unix ?? photo.created_at_unix
  const [date, setDate] = useState(day)
  const [description, setDescription] = useState(photo.description)
  useDiscardQuestion(date !== day || (description ?? '') !== (photo.description ?? ''))
  const save = async () => {
    impact('medium')
    const result = await patchPlantPhoto(plantId, photoId, {
      description: description ?? null,
      custom_date_unix: date ?? null,
    })
    if (result.status === 'success') close()
    else tellFailure(result)
  }
  return (
    <Sheet
      title={textOf('edit_photo_title')}
      footer={<PressableButton onPress={save}>{textOf('save')}</PressableButton>}
    >
      <DateField label="event_date_label" value={date} onChanged={setDate} />
      <div className="px-side">
        <SectionTitle title="description_title" />
      </div>
      <MultilineTextArea
        label="description_title"
        value={description}
        maxLength={2000}
        onChanged={setDescription}
      />
    </Sheet>
  )
})
