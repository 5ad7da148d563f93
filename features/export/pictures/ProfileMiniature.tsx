import { observer } from 'mobx-react-lite'
import { useEffect, useState } from 'react'
import { userLink } from '../../../model/links.ts'
import { appConfig } from '../../../services/appConfig.ts'
import { currentUser } from '../../../services/currentUser.ts'
import { getUserProfileInfo } from '../../profile/api.ts'
import { loadPicture } from './drawPicture.tsx'
import { CollectionShareCard, loadPlantPhotos } from './ProfileShareCards.tsx'

/** The very picture that the user would share, as small as a stamp. */
export const ProfileMiniature = observer(function ProfileMiniature() {
  const { profile, id } = currentUser
  const [pictures, setPictures] = useState<{ avatar: string | undefined; photos: string[] }>()
  const address = profile.avatar_url_small ?? profile.avatar_url
  useEffect(() => {
    let isCurrent = true
    void loadPictures(id!, address).then(loaded => isCurrent && setPictures(loaded))
    return () => {
      isCurrent = false
    }
  }, [id, address])
  if (!pictures) return null
  return (
    <span
      inert
      className="block w-390 origin-top-left scale-[calc(108/390)] transition-opacity duration-300 [color-scheme:light] starting:opacity-0"
    >
      <CollectionShareCard user={profile} link={userLink(appConfig.site, id!)} {...pictures} />
    </span>
  )
})

async function loadPictures(id: number, address: string | undefined) {
  const result = await getUserProfileInfo(id)
  const plants = result.status === 'success' ? result.data.plants.items : []
  const [avatar, photos] = await Promise.all([loadPicture(address), loadPlantPhotos(plants)])
  return { avatar, photos }
}
