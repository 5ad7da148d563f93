import { observer } from 'mobx-react-lite'
import { useState } from 'react'
import Archive from '~icons/material-symbols/archive-outline-rounded'
import Arrow from '~icons/material-symbols/chevron-right-rounded'
import Info from '~icons/material-symbols/info-outline-rounded'
import Florist from '~icons/material-symbols/local-florist-rounded'
import NotChosen from '~icons/material-symbols/radio-button-unchecked'
import type { KeptPlant } from '../../model/plant.ts'
import { attachedPlantOf, mainPhoto } from '../../model/plantRules.ts'
import type { AttachedPlant } from '../../model/post.ts'
import { selectionClick } from '../../platform/haptics.ts'
import { plants } from '../../services/plants.ts'
import { showNotice } from '../../ui/alerts/notice.tsx'
import { Sheet } from '../../ui/alerts/Sheet.tsx'
import { overlay, type Screen } from '../../ui/navigation/navigation.ts'
import { Picture } from '../../ui/pictures/Picture.tsx'
import { textOf } from '../../ui/texts/texts.ts'
import { useModel } from '../../ui/useModel.ts'
import { loadSorted, PlantChoices, PlantChoicesHead, PlantChoicesList } from './PlantChoices.tsx'

interface AttachPlantsPickerProps extends Screen<AttachedPlant[]> {
  max: number
  /** The ids of the plants that are attached already, in their order. */
  chosen?: number[]
}

/** Chooses own plants, in the order in which they are tapped. */
export default overlay(
  observer(function AttachPlantsPicker({ max, chosen: attached = [], close }: AttachPlantsPickerProps) {
    const choices = useModel(() => new PlantChoices(() => loadSorted('all')))
    const [chosen, setChosen] = useState(() => [...new Set(attached)].slice(0, max))
    const toggle = (id: number) => {
      selectionClick()
      if (chosen.includes(id)) setChosen(chosen.filter(other => other !== id))
      else if (chosen.length < max) setChosen([...chosen, id])
      else showNotice(textOf('post_attach_plants_limit', { count: max }), 'done', { icon: Info })
    }
    return (
      <Sheet
        title={textOf('post_attach_plant')}
        height={0.9}
        onClose={close}
        trailing={
          <button
            type="button"
            // Before they are loaded, the attached plants would lose their names.
            disabled={!choices.all.isComplete}
            onClick={() => (selectionClick(), close(chosen.map(attachedPlant)))}
            className="rounded-full bg-pak_YellowLight05Color px-14 py-6 font-bold text-pak_BlackDarkStatic01Color press type-16 disabled:opacity-50"
          >
            {textOf('select')}
          </button>
        }
        head={
          <PlantChoicesHead choices={choices}>
            {chosen.length > 0 && textOf('post_attach_plants_selected', { count: chosen.length, max })}
          </PlantChoicesHead>
        }
      >
        <PlantChoicesList choices={choices}>
          {plant => (
            <div className="border-b border-pak_BlackDark01Color/8 py-2">
              <SelectablePlantRow
                plant={plant}
                place={chosen.indexOf(plant.plant_id) + 1}
                onPress={() => toggle(plant.plant_id)}
              />
            </div>
          )}
        </PlantChoicesList>
      </Sheet>
    )
  }),
)

interface SelectablePlantRowProps {
  plant: KeptPlant
  /** Its number among the chosen ones, from 1; 0 while it isn't chosen. Without it a tap is the choice. */
  place?: number
  onPress(): void
}

/** A plant that can be chosen, with its place in the choice. */
export function SelectablePlantRow({ plant, place, onPress }: SelectablePlantRowProps) {
  const isArchived = plant.is_active === false
  const End = place === undefined ? Arrow : NotChosen
  const details = [plant.variety, isArchived && textOf('archive_label')].filter(Boolean).join(' · ')
  return (
    <button
      type="button"
      aria-pressed={place === undefined ? undefined : place > 0}
      onClick={onPress}
      className={`flex w-full items-center gap-12 px-8 py-10 text-left -outline-offset-2 transition-colors duration-200 round-12 ${place ? 'bg-pak_BlackDark01Color/6' : ''}`}
    >
      <span className="relative shrink-0">
        <Picture
          address={mainPhoto(plant)?.photo_url_small}
          alt=""
          loading={null}
          placeholder={
            <span className="grid size-full place-items-center">
              <Florist className="size-22 opacity-35" />
            </span>
          }
          className={`size-48 bg-pak_BlackDark01Color/6 round-8 ${isArchived ? 'grayscale' : ''}`}
        />
        {isArchived && (
          <Archive className="absolute right-2 bottom-2 size-18 rounded-full bg-black/55 p-3 text-white" />
        )}
      </span>
      <span className="min-w-0 flex-1 leading-tight">
        <span className={`line-clamp-2 font-bold type-15 ${isArchived ? 'opacity-70' : ''}`}>
          {plant.name || '—'}
        </span>
        {details && <span className="mt-2 line-clamp-2 font-medium opacity-65 type-12">{details}</span>}
      </span>
      {place ? (
        <span className="grid size-24 shrink-0 place-items-center rounded-full bg-pak_YellowLight05Color font-bold text-pak_BlackDarkStatic01Color type-12">
          {place}
        </span>
      ) : (
        <End className="mx-1 size-22 shrink-0 opacity-25" />
      )}
    </button>
  )
}

/** Of a plant that is gone only the id is known. */
function attachedPlant(id: number): AttachedPlant {
  const plant = plants.get(id)
  return plant ? attachedPlantOf(plant) : { plant_id: id }
}
