/*
 * Makes the card with which a plant is shared. As the pictures are awaited before the element is
 * created, the component only arranges what it is given, and puts a drawn substitute where the
 * photo is missing.
 */
import type { Plant } from '../../../model/plant.ts'
import { mainPhoto } from '../../../model/plantRules.ts'
import type { UserProfile } from '../../../model/user.ts'
import { newestOf } from '../../../services/currentUser.ts'
import { AppLine, NoPlantPhoto, PersonRow, QrBadge, ShareCard, shareCardPalette } from './cardParts.tsx'
import { loadPicture } from './drawPicture.tsx'

export async function plantCard(plant: Plant, owner: Partial<UserProfile> = {}, link: string) {
  // Used for the avatar as well as for the card, so that name, colours and picture belong to the
  // same state of the profile.
  const shown = newestOf(owner)
  const { photo_url, photo_url_small } = mainPhoto(plant) ?? {}
  // The small photo is asked for only after the large one came back as undefined. The avatar loads
  // meanwhile and doesn't wait for either.
  const [photo, avatar] = await Promise.all([
    loadPicture(photo_url).then(large => large ?? loadPicture(photo_url_small)),
    loadPicture(shown.avatar_url_small ?? shown.avatar_url),
  ])
  return <PlantShareCard {...{ plant, owner: shown, photo, avatar, link }} />
}

interface PlantShareCardProps {
  plant: Plant
  owner: Partial<UserProfile>
  /**
   * Undefined when the plant has no photo or neither size could be had.
   */
  photo: string | undefined
  avatar: string | undefined
  link: string
}

/** A plant, its owner and the code that leads to it. */
const PlantShareCard = ({ plant, owner, photo, avatar, link }: PlantShareCardProps) => (
  <ShareCard palette={shareCardPalette(owner)} minHeight={360} className="p-18">
    <span className="aspect-[0.85] overflow-hidden round-16">
      {photo ? (
        <img src={photo} crossOrigin="anonymous" alt="" className="size-full object-cover" />
      ) : (
        <NoPlantPhoto className="size-48" />
      )}
    </span>
    {plant.name?.trim() && (
      <h1 className="mt-14 line-clamp-4 leading-tight font-extrabold type-24">{plant.name.trim()}</h1>
    )}
    {plant.variety?.trim() && (
      <p className="mt-4 line-clamp-2 font-semibold opacity-75 type-15">{plant.variety.trim()}</p>
    )}
    <PersonRow name={owner.username} avatar={avatar} isShop={owner.is_shop} className="mt-14 mr-100" />
    <AppLine className="mt-18 mr-100" />
    <QrBadge link={link} />
  </ShareCard>
)
