/*
 * Lets one swipe through a profile's plants, starting at the one that was tapped. It goes on with
 * the same PagedList as the profile, so pages loaded here are there too. PlantPager reports the
 * place it has reached, and that index is handed to close on the way back.
 */
import { observer } from 'mobx-react-lite'
import { useCallback, useState } from 'react'
import type { KeptPlant } from '../../../model/plant.ts'
import type { UserProfile } from '../../../model/user.ts'
import type { PagedList } from '../../../services/PagedList.ts'
import { GlassBackButton } from '../../../ui/buttons/GlassBackButton.tsx'
import { useBackGuard, type Screen } from '../../../ui/navigation/navigation.ts'
import { CollectionViewerEndCard } from './CollectionViewerEndCard.tsx'
import { PlantPager } from './PlantPager.tsx'

interface CollectionViewerScreenProps extends Screen<number> {
  /** The list of the profile below, which goes on here. */
  plants: PagedList<KeptPlant>
  index: number
  owner: UserProfile
}

/** A walk through somebody's collection. Gives the place of the last plant that was seen. */
export default observer(function CollectionViewerScreen({
  plants,
  index,
  owner,
  close,
}: CollectionViewerScreenProps) {
  // PlantPager reports no index for the end card, so this stays at the last plant seen.
  const [seen, setSeen] = useState(index)
  useBackGuard(() => {
    close(seen)
    return false
  })
  // An effect in PlantPager depends on entryOf; a new function on each render would run its image
  // preloading again.
  const entryOf = useCallback((plant: KeptPlant) => ({ plant, user: owner }), [owner])
  return (
    <>
      <PlantPager
        list={plants}
        entryOf={entryOf}
        start={index}
        onShown={setSeen}
        // His profile lies below.
        onOwner={() => close(seen)}
        end={toStart => <CollectionViewerEndCard ownerName={owner.username} onBackToStart={toStart} />}
      />
      <div className="absolute top-[calc(var(--inset-top)+10px)] left-15">
        <GlassBackButton title={owner.username ?? ''} />
      </div>
    </>
  )
})
