import Article from '~icons/material-symbols/article-outline-rounded'
import Wish from '~icons/material-symbols/bookmark-add-outline-rounded'
import Delete from '~icons/material-symbols/delete-outline-rounded'
import Edit from '~icons/material-symbols/edit-outline-rounded'
import Flag from '~icons/material-symbols/flag-outline-rounded'
import Image from '~icons/material-symbols/image-outline-rounded'
import Link from '~icons/material-symbols/link-rounded'
import Sell from '~icons/material-symbols/sell-outline-rounded'
import type { Plant } from '../../../model/plant.ts'
import { attachedPlantOf } from '../../../model/plantRules.ts'
import { currentUser } from '../../../services/currentUser.ts'
import { showActionSheet, type ActionEntry } from '../../../ui/alerts/actionSheet.tsx'
import { confirmDeletion } from '../../../ui/alerts/alert.tsx'
import { showBusy } from '../../../ui/alerts/busy.tsx'
import { showNotice, tellFailure } from '../../../ui/alerts/notice.tsx'
import { openReport } from '../../../ui/alerts/openReport.ts'
import { open } from '../../../ui/navigation/navigation.ts'
import { navigateToPostCreate } from '../../../ui/navigation/postCreate.ts'
import { textOf } from '../../../ui/texts/texts.ts'
import { sharePlantImage } from '../../export/pictures/shareImages.ts'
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
          ...sharingOf(model),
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
        ...sharingOf(model),
        { icon: Delete, label: 'delete_plant', run: () => askAndDelete(model, close), danger: true },
      ],
    },
  ])
}

/** Once it is known whose plant it is. */
function sharingOf(model: PlantModel): ActionEntry[] {
  const shared = sharedPlant(model)
  if (!shared) return []
  const { plant, user } = shared
  return [
    { icon: Link, label: 'plant_link_title', run: () => open('/sharePlant', shared) },
    { icon: Image, label: 'plant_generate_image', run: () => sharePlantImage(plant, user) },
  ]
}

export function sharedPlant({ plant, plantId, ownerId, owner, isOwnPlant }: PlantModel) {
  const user = isOwnPlant ? currentUser.profile : owner
  if (ownerId === undefined || !user) return undefined
  return { plant: { ...plant, plant_id: plantId }, user: { ...user, pri_user_id: ownerId } }
}

export const writingAbout = (plant: Plant | undefined) =>
  textOf('write_post_about_plant', plant?.name?.trim() || textOf('plant'))

export async function writePostAboutPlant({ plantId, plant, plantPosts }: PlantModel): Promise<void> {
  const about = attachedPlantOf({ ...plant, plant_id: plantId })
  if (await navigateToPostCreate({ plant: about })) await plantPosts.refresh()
}

export async function askAndDelete(model: PlantModel, close: () => void): Promise<void> {
  const question = `${textOf('delete_plant_question')}\n\n${textOf('delete_plant_alert_text')}`
  if (!(await confirmDeletion(question))) return
  const result = await showBusy(model.delete())
  if (result.status !== 'success') return tellFailure(result)
  showNotice('delete_success_plant')
  close()
}

/** Similar plants and growers follow the name. */
async function editFacts(model: PlantModel) {
  if (await open('/plantEdit', { plantId: model.plantId })) await model.reloadPlant()
}
