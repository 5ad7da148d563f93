import { when } from 'mobx'
import { observer } from 'mobx-react-lite'
import { useEffect, useRef, useState } from 'react'
import { userLink } from '../../../model/links.ts'
import type { Plant } from '../../../model/plant.ts'
import { appConfig } from '../../../services/appConfig.ts'
import { currentUser } from '../../../services/currentUser.ts'
import { getUserProfileInfo } from '../../profile/api.ts'
import { ownPlants } from '../../profile/ownPlants.ts'
import { loadPicture } from './drawPicture.tsx'
import { CollectionShareCard, loadPlantPhotos } from './ProfileShareCards.tsx'

/** The very picture that the user would share, as small as a stamp. */
export const ProfileMiniature = observer(function ProfileMiniature() {
  const { profile, id } = currentUser
  const [pictures, setPictures] = useState<{ avatar: string | undefined; photos: string[] }>()
  const address = profile.avatar_url_small ?? profile.avatar_url
  // Whoever comes back to the page has changed nothing of it, most times.
  const shows = `${address} ${profile.cnt_plants}`
  const shown = useRef<string>(undefined)
  useEffect(() => {
    if (shown.current === shows) return
    let isCurrent = true
    void loadPictures(id!, address).then(loaded => {
      if (!isCurrent || !loaded) return
      shown.current = shows
      setPictures(loaded)
    })
    return () => {
      isCurrent = false
    }
  }, [id, address, shows])
  if (!pictures) return null
  // Without photos there is little to show, which fills the room when it is larger.
  const size =
    pictures.photos.length > 0 ? 'min-h-506 w-390 scale-[calc(108/390)]' : 'min-h-350 w-270 scale-40'
  return (
    <span
      inert
      className={`grid origin-top-left transition-opacity duration-300 [color-scheme:light] starting:opacity-0 ${size}`}
    >
      <CollectionShareCard user={profile} link={userLink(appConfig.site, id!)} {...pictures} />
    </span>
  )
})

async function loadPictures(id: number, address: string | undefined) {
  const plants = await firstPlants(id)
  if (!plants) return undefined
  const [avatar, photos] = await Promise.all([
    loadPicture(address),
    loadPlantPhotos(plants, 'photo_url_small'),
  ])
  return { avatar, photos }
}

/** At the start the user's own page asks for them anyway. */
async function firstPlants(id: number): Promise<Plant[] | undefined> {
  if (ownPlants.state === 'loading') {
    await when(() => ownPlants.state !== 'loading')
    return ownPlants.failure ? undefined : ownPlants.items
  }
  const result = await getUserProfileInfo(id)
  return result.status === 'success' ? result.data.plants.items : undefined
}
