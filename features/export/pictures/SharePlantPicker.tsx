/*
 * Lets the user pick which plants appear on the profile picture and hands them back through
 * `close`. The plants are loaded with the photographed ones first, and the first `max` of them
 * count as chosen until the user changes something. From then on a list of ids holds the choice,
 * and its order gives the numbers on the tiles as well as the order of the result.
 */
import { observer } from 'mobx-react-lite'
import { useState } from 'react'
import type { KeptPlant } from '../../../model/plant.ts'
import { mainPhoto } from '../../../model/plantRules.ts'
import { impact, selectionClick } from '../../../platform/haptics.ts'
import type { ApiResult } from '../../../services/network/call.ts'
import { plants } from '../../../services/plants.ts'
import { Sheet } from '../../../ui/alerts/Sheet.tsx'
import { PressableButton } from '../../../ui/buttons/PressableButton.tsx'
import { overlay, type Screen } from '../../../ui/navigation/navigation.ts'
import { Picture } from '../../../ui/pictures/Picture.tsx'
import { textOf } from '../../../ui/texts/texts.ts'
import { useModel } from '../../../ui/useModel.ts'
import { loadAllPlants } from '../../collection/api.ts'
import { PlantChoices, PlantChoicesHead, PlantChoicesList } from '../../collection/PlantChoices.tsx'
import { NoPhoto } from '../../collection/PlantTile.tsx'

/** Those of which the picture would show nothing come last. */
async function loadPictured(): Promise<ApiResult<KeptPlant[]>> {
  const result = await loadAllPlants('active')
  // A failure is passed on as it is, so that `PlantChoices` gets the original status.
  if (result.status !== 'success') return result
  // The key is 0 with a photo and 1 without. Sorting is stable, so the order within both groups
  // stays: A without, B and C with a photo become B, C, A. `toSorted` leaves the loaded array
  // untouched.
  const data = result.data.toSorted((a, b) => Number(!mainPhoto(a)) - Number(!mainPhoto(b)))
  return { ...result, data }
}

/** Which plants stand on the picture of the own profile, in the order in which they are chosen. */
export default overlay(
  observer(function SharePlantPicker({ max, close }: { max: number } & Screen<KeptPlant[]>) {
    const choices = useModel(() => new PlantChoices(loadPictured))
    // Undefined means that nothing was tapped yet, which differs from a list of ids.
    const [changed, setChanged] = useState<number[]>()
    // Derived on each render, so the preselection fills itself once the plants have loaded. With a
    // `max` of 3 and the ids 5, 8, 2, 7 it is 5, 8, 2. Storing it as initial state would keep the
    // empty list from before loading.
    const chosen = changed ?? choices.all.items.slice(0, max).map(plant => plant.plant_id)

    const toggleSharePlant = (id: number) => {
      const isChosen = chosen.includes(id)
      // The last chosen plant can't be removed and none is added beyond `max`. Such taps do
      // nothing, not even the haptic click.
      if (isChosen ? chosen.length === 1 : chosen.length === max) return
      selectionClick()
      // Removing closes the gap, and adding appends. From 5, 8, 2 a tap on 5 leaves 8, 2 with the
      // places 1 and 2, and another tap puts 5 at place 3.
      setChanged(isChosen ? chosen.filter(one => one !== id) : [...chosen, id])
    }
    const confirm = () => {
      impact('medium')
      // The ids are looked up only now, in the shared store. One that is no longer found there is
      // left out, so the result can be shorter than the choice.
      close(chosen.map(id => plants.get(id)).filter(plant => plant !== undefined))
    }
    return (
      <Sheet
        label={textOf('share_image_select_plants')}
        height={0.88}
        head={
          <>
            <div className="px-side pb-6 text-center">
              <h2 className="font-extrabold type-18">{textOf('share_image_select_plants')}</h2>
              <p className="mt-4 font-medium opacity-65 type-15">
                {textOf('share_image_select_plants_subtitle')}
              </p>
              <p role="status" className="mt-6 font-bold type-14">
                {textOf('share_image_plants_selected', `${chosen.length}/${max}`)}
              </p>
            </div>
            <PlantChoicesHead choices={choices} />
          </>
        }
        footer={
          <PressableButton isEnabled={chosen.length > 0} onPress={confirm}>
            {textOf('share_image_continue')}
          </PressableButton>
        }
      >
        <PlantChoicesList choices={choices} columns={3} gap={6}>
          {plant => (
            <PlantChoice
              plant={plant}
              place={chosen.indexOf(plant.plant_id) + 1}
              onPress={() => toggleSharePlant(plant.plant_id)}
            />
          )}
        </PlantChoicesList>
      </Sheet>
    )
  }),
)

/**
 * `place` alone decides about the frame, the number and the pressed state. The caller adds 1 to
 * `indexOf`, which turns its -1 for a plant that isn't chosen into 0.
 */
const PlantChoice = ({
  plant,
  place,
  onPress,
}: {
  plant: KeptPlant
  /** From 1; 0 for one that isn't chosen. */
  place: number
  onPress(): void
}) => (
  <button
    type="button"
    aria-pressed={place > 0}
    aria-label={plant.name || textOf('plant')}
    onClick={onPress}
    className="relative block aspect-[0.85] w-full overflow-hidden round-10"
  >
    <Picture
      address={mainPhoto(plant)?.photo_url_small}
      alt=""
      placeholder={<NoPhoto />}
      className="size-full"
    />
    {place > 0 && (
      <span className="absolute inset-0 border-3 border-pak_YellowLight05Color bg-black/18 round-10">
        <span className="absolute top-3 right-3 grid size-22 place-items-center rounded-full bg-pak_YellowLight05Color font-extrabold text-pak_BlackDarkStatic01Color type-13">
          {place}
        </span>
      </span>
    )}
  </button>
)
