import Article from '~icons/material-symbols/article-outline-rounded'
import Delete from '~icons/material-symbols/delete-outline-rounded'
import Edit from '~icons/material-symbols/edit-outline-rounded'
import Wish from '~icons/material-symbols/favorite-outline-rounded'
import Flag from '~icons/material-symbols/flag-outline-rounded'
import Sell from '~icons/material-symbols/sell-outline-rounded'
import type { Plant } from '../../../model/plant.ts'
import { attachedPlantOf } from '../../../model/plantRules.ts'
import { showActionSheet } from '../../../ui/alerts/actionSheet.tsx'
import { showCustomAlert } from '../../../ui/alerts/alert.tsx'
import { showBusy } from '../../../ui/alerts/busy.tsx'
import { showNotice, tellFailure } from '../../../ui/alerts/notice.tsx'
import { openReport } from '../../../ui/alerts/openReport.ts'
import { open } from '../../../ui/navigation/navigation.ts'
import { navigateToPostCreate } from '../../../ui/navigation/postCreate.ts'
import { textOf } from '../../../ui/texts/texts.ts'
import { addPlantToWishlist } from '../../wishlist/addPlantToWishlist.ts'
import type { PlantModel } from './PlantModel.ts'
import { sellPlant } from './sellPlant.ts'

/** What can be done with the plant. `close` leaves its page. */
export function openPlantMenu(model: PlantModel, close: () => void): Promise<void> {
  if (!model.isOwnPlant) {
    const { plantId, plant, isArchived } = model
    const addToWishlist = () => addPlantToWishlist({ ...plant, plant_id: plantId })
    const complain = () => openReport('plant', plantId, 'single_plant_screen')
    return showActionSheet([
      {
        entries: [
          ...(isArchived ? [] : [{ icon: Wish, label: 'add_in_wishlist', run: addToWishlist }]),
          { icon: Flag, label: 'complain', run: complain, danger: true },
        ],
      },
    ])
  }
  return showActionSheet([
    {
      entries: [
        // Both forms would begin with what is known of it.
        ...(model.isWhole
          ? [
              { icon: Edit, label: 'edit', run: () => editFacts(model) },
              { icon: Article, label: writingAbout(model.plant), run: () => writePostAboutPlant(model) },
            ]
          : []),
        ...(model.isWhole && !model.isArchived
          ? [{ icon: Sell, label: 'sell_plant', run: () => sellPlant(model) }]
          : []),
        { icon: Delete, label: 'delete_plant', run: () => askAndDelete(model, close), danger: true },
      ],
    },
  ])
}

export const writingAbout = (plant: Plant | undefined) =>
  textOf('write_post_about_plant', plant?.name?.trim() || textOf('plant'))

export async function writePostAboutPlant({ plantId, plant, plantPosts }: PlantModel): Promise<void> {
  const about = attachedPlantOf({ ...plant, plant_id: plantId })
  if (await navigateToPostCreate({ plant: about })) await plantPosts.refresh()
}

export async function askAndDelete(model: PlantModel, close: () => void): Promise<void> {
  const question = `⚠️ ${textOf('delete_plant_question')}\n\n${textOf('delete_plant_alert_text')}`
  if ((await showCustomAlert(question, { buttons: ['cancel', 'delete'], danger: true })) !== 1) return
  const result = await showBusy(model.delete())
  if (result.status !== 'success') return tellFailure(result)
  showNotice('delete_success_plant')
  close()
}

/** Similar plants and growers follow the name. */
async function editFacts(model: PlantModel) {
  if (await open('/plantEdit', { plantId: model.plantId })) await model.reloadPlant()
}
