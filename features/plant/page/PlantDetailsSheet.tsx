/*
 * Builds a plant model from what the opener already has and lays the page's sections out in a
 * sheet to be read. Just the related plants are loaded; the plant itself isn't fetched again. The
 * sheet's promise carries the user's choice back: "page" or "comments" for the opener to act on,
 * and nothing when it is closed with the button in the footer. The sections share the one model,
 * so a change in it reaches all that read it.
 */
import { observer } from 'mobx-react-lite'
import { useEffect, useState } from 'react'
import Arrow from '~icons/material-symbols/arrow-forward-rounded'
import Book from '~icons/material-symbols/menu-book-outline-rounded'
import type { KeptPlant } from '../../../model/plant.ts'
import { Sheet } from '../../../ui/alerts/Sheet.tsx'
import { overlay, type Screen } from '../../../ui/navigation/navigation.ts'
import { textOf } from '../../../ui/texts/texts.ts'
import { PlantCounts } from './PlantCounts.tsx'
import { PlantCountersCard } from './PlantCountersCard.tsx'
import { PlantIdentifiers, PlantInformation } from './PlantInformation.tsx'
import { PlantModel } from './PlantModel.ts'
import { PlantNotes } from './PlantNotes.tsx'
import { PlantTitle } from './PlantTitle.tsx'
import { SimilarPlants } from './SimilarPlants.tsx'

/**
 * The owner's id comes along with the plant, so the model needn't look it up to tell whether the
 * plant is the user's own.
 */
interface PlantDetailsSheetProps {
  plant: KeptPlant
  ownerId: number
}

/** What there is to know of a plant whose photos fill the screen below. Tells what the user wants to see next. */
export default overlay(
  observer(function PlantDetailsSheet({
    plant,
    ownerId,
    close,
  }: PlantDetailsSheetProps & Screen<'page' | 'comments'>) {
    // The initializer runs once, so the sheet keeps its model through later renders. Building it
    // in the body would throw away the related plants that have loaded.
    const [model] = useState(() => new PlantModel({ plantId: plant.plant_id, ownerId, plant }))
    // This takes the place of the model's start(), which would also load the plant and its posts.
    // The `void` keeps the promise from being returned to React as a cleanup function.
    useEffect(() => void model.related.load(), [model])
    return (
      <Sheet
        label={plant.name}
        footer={
          <button
            type="button"
            onClick={() => close()}
            className="mx-15 min-h-50 bg-pak_YellowLight05Color font-bold text-pak_BlackDarkStatic01Color round-12 press type-15"
          >
            {textOf('alert_button_close')}
          </button>
        }
      >
        <div className="flex flex-col gap-10">
          <PlantTitle model={model} />
          <PlantCounts model={model} onComments={() => close('comments')} />
          <div className="px-side">
            <button
              type="button"
              onClick={() => close('page')}
              className="flex w-full items-center gap-12 border border-pak_YellowLight05Color/30 px-13 py-10 text-left font-bold press card type-14"
            >
              <Book className="size-20 shrink-0" />
              <span className="flex-1">{textOf('go_to_plant_card')}</span>
              <Arrow className="size-14 shrink-0 opacity-30" />
            </button>
          </div>
          <SimilarPlants model={model} compact />
          <PlantNotes model={model} compact />
          <PlantCountersCard model={model} />
          <PlantInformation model={model} />
          <PlantIdentifiers model={model} />
        </div>
      </Sheet>
    )
  }),
)
