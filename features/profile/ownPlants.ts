import type { KeptPlant } from '../../model/plant.ts'
import { currentUser } from '../../services/currentUser.ts'
import { PagedList, type Records } from '../../services/PagedList.ts'
import { plants } from '../../services/plants.ts'
import { onSignOut } from '../../services/session.ts'
import { getUserProfileInfo } from './api.ts'

/** Without the archived ones if the user hides them from his profile. */
const shownPlants: Records<KeptPlant> = {
  idOf: plants.idOf,
  keep: known => plants.keep(known),
  ask: () => plants.ask(),
  get(id) {
    const plant = plants.get(id)
    const isHidden =
      plant?.is_active === false && currentUser.preferences.privacy?.show_archived_plants === false
    return isHidden ? undefined : plant
  },
}

/** What the user's own profile shows: for its page and the small picture on the home page alike. */
export const ownPlants = new PagedList(async page => {
  const result = await getUserProfileInfo(currentUser.id!, page)
  return result.status === 'success' ? { ...result, data: result.data.plants } : result
}, shownPlants)

onSignOut(() => ownPlants.clear())
