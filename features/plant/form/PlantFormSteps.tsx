/*
 * Draws the notes step and the photos step of the form for a new plant. Neither keeps state of its
 * own: they read from the model, hand each edit back to it, and are drawn again as observers when
 * it changes.
 */
import { observer } from 'mobx-react-lite'
import { impact } from '../../../platform/haptics.ts'
import { appConfig } from '../../../services/appConfig.ts'
import { showAddPhotoSheet } from '../../../ui/alerts/choosePhotos.ts'
import { MultilineTextArea } from '../../../ui/fields/AppTextField.tsx'
import { moved } from '../../../ui/lists/useReorder.ts'
import { SectionTitle } from '../../../ui/page/SectionHeader.tsx'
import { textOf } from '../../../ui/texts/texts.ts'
import { PhotoReorderGrid } from '../photos/PhotoReorderGrid.tsx'
import type { PlantFormModel } from './PlantFormModel.ts'

const longestNote = 4000

export const PlantNotesStep = observer(function PlantNotesStep({ model }: { model: PlantFormModel }) {
  // An emptied field is stored as undefined and not as an empty string, so it counts as a missing
  // note.
  const { note, public_note } = model.plant
  return (
    <>
      <div className="px-side">
        <SectionTitle title="notes_title" />
      </div>
      <MultilineTextArea
        label="notes_title"
        hint="notes_placeholder"
        maxLength={longestNote}
        value={note}
        onChanged={text => model.change({ note: text || undefined })}
      />
      <div className="px-side">
        <SectionTitle title="public_notes_title" />
      </div>
      <MultilineTextArea
        label="public_notes_title"
        hint="profile_always_public_hint"
        maxLength={longestNote}
        value={public_note}
        onChanged={text => model.change({ public_note: text || undefined })}
      />
    </>
  )
})

export const PlantPhotosStep = observer(function PlantPhotosStep({ model }: { model: PlantFormModel }) {
  // Uploaded photos and those still to be sent are separate lists. Removing and reordering work on
  // the unsent ones, so their indexes count from the first unsent photo.
  const { photos, uploaded, hasCover } = model
  const max = appConfig.maxPhotosPerPlant
  const add = async () => {
    // Both lists use up places: with a maximum of 10, 2 uploaded and 3 waiting, 5 more can be
    // chosen.
    const chosen = await showAddPhotoSheet(max - uploaded.length - photos.length)
    if (chosen.length > 0) model.setPhotos([...photos, ...chosen])
  }
  return (
    <>
      <PhotoReorderGrid
        uploaded={uploaded}
        photos={photos}
        hasCover={hasCover}
        max={max}
        onAdd={add}
        onRemove={index => model.setPhotos(photos.toSpliced(index, 1))}
        onReorder={(from, to) => {
          impact('light')
          // The model gets a new list each time, here as with toSpliced, and the one it holds is
          // not altered in place.
          model.setPhotos(moved(photos, from, to))
        }}
      />
      <p className="px-side pt-15 text-center opacity-65 type-13">
        {textOf('want_more_photos_title_in_plant_card')}
      </p>
    </>
  )
})
