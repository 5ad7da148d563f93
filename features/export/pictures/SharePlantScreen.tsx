/*
 * Offers a plant or a profile for sharing, and whether `plant` is given decides on the link, the
 * texts and the kind of picture. One link is made at the top and used in the QR code, as the text
 * sent with its image, and in the field that copies it. The card on the screen is also the one
 * that gets drawn for sending. The larger picture is made by the functions of `shareImages.ts`,
 * called from the second button.
 */
import { useEffect, useState, type ReactNode } from 'react'
import Copy from '~icons/material-symbols/content-copy-outline-rounded'
import Eco from '~icons/material-symbols/eco-rounded'
import Image from '~icons/material-symbols/image-outline-rounded'
import Link from '~icons/material-symbols/link-rounded'
import Person from '~icons/material-symbols/person-rounded'
import Share from '~icons/material-symbols/share-outline'
import { plantLink, userLink } from '../../../model/links.ts'
import type { KeptPlant } from '../../../model/plant.ts'
import { mainPhoto } from '../../../model/plantRules.ts'
import type { UserProfile } from '../../../model/user.ts'
import { share } from '../../../platform/share.ts'
import { appConfig } from '../../../services/appConfig.ts'
import { currentUser } from '../../../services/currentUser.ts'
import { copyTextToClipboard, showNotice } from '../../../ui/alerts/notice.tsx'
import { BusyLabel } from '../../../ui/buttons/BusyLabel.tsx'
import type { Icon } from '../../../ui/icon.ts'
import { overlay, type Screen } from '../../../ui/navigation/navigation.ts'
import { textOf, type TextKey } from '../../../ui/texts/texts.ts'
import { useAction } from '../../../ui/useAction.ts'
import { PrivateProfileNotice } from '../../profile/PrivateProfileNotice.tsx'
import { drawPicture, loadPicture } from './drawPicture.tsx'
import { QrShareCard } from './QrShareCard.tsx'
import { shareProfileImage, sharePlantImage } from './shareImages.ts'
import { CloseButton } from './ShareImagePreview.tsx'

type SharePlantScreenProps = {
  /** Without it the profile is shared. */
  plant?: KeptPlant
  /** The plant's owner, or whose profile it is. */
  user: UserProfile & { pri_user_id: number }
  /**
   * Shows the profile as a shop even when `is_shop` isn't set.
   */
  forceShopUi?: boolean
} & Screen

/** The ways to show a plant or a profile to somebody: as a code, as a picture, as a link. */
export default overlay(function SharePlantScreen({ plant, user, forceShopUi, close }: SharePlantScreenProps) {
  // Chooses only the button's label. `shareProfileImage` gets `forceShopUi` itself along with the
  // user.
  const isShop = forceShopUi || user.is_shop
  const link = plant ? plantLink(appConfig.site, plant.plant_id) : userLink(appConfig.site, user.pri_user_id)
  // The small size is enough for the round picture of the card. A plant without a photo gives
  // undefined, and the card then shows the leaf, not the owner's avatar.
  const picture = usePicture(plant ? mainPhoto(plant)?.photo_url_small : user.avatar_url_small)
  // One element for two uses, in the page and in `shareQrCardImage`, so both have the same
  // content. A card sent before the picture has loaded carries the sign instead.
  const card = (
    <QrShareCard
      title={plant ? plant.name || textOf('plant') : user.username}
      subtitle={plant?.variety}
      picture={picture}
      sign={plant ? <Eco /> : <Person />}
      link={link}
    />
  )
  const shareQrCardImage = async () => {
    try {
      // The width is that of the column on the screen, 312, plus the padding of 10 on both sides,
      // which makes 332. A change to one of them has to be made to the others too.
      const image = await drawPicture(<div className="p-10">{card}</div>, { width: 332 })
      const file = new File([image], 'frondaria_qr.png', { type: image.type })
      // Only success leaves here. A falsy result and an exception both get to the notice below,
      // the exception being logged first.
      if (await share({ text: link, files: [file] })) return
    } catch (error) {
      console.log(`❌ frondaria_qr: ${error}`)
    }
    showNotice('ai_analysis_save_error', 'error')
  }
  // A tap closes the screen only when it hits this outermost element itself. One on the card, the
  // buttons or the gaps between them has another target and is ignored. The notice about a private
  // profile is limited to the user's own id, also when one of the own plants is shared.
  return (
    <div
      role="dialog"
      aria-modal
      aria-label={textOf(plant ? 'plant_link_title' : 'user_link_title')}
      tabIndex={-1}
      onClick={event => event.target === event.currentTarget && close()}
      className="absolute inset-0 flex flex-col overflow-y-auto bg-pak_BlackDarkStatic01Color/55 pt-(--inset-top) pb-safe outline-none backdrop-blur-[15px] transition-opacity duration-300 group-data-leaving/layer:opacity-0 starting:opacity-0"
    >
      <CloseButton onPress={() => close()} />
      <div className="m-auto flex w-312 flex-col gap-12">
        <Rising delay={0}>{card}</Rising>
        <Rising delay={100}>
          <ActionButton
            icon={Share}
            label="share_qr_code"
            onPress={shareQrCardImage}
            className="mt-4 bg-pak_YellowLight05Color"
          />
        </Rising>
        <Rising delay={160}>
          <ActionButton
            icon={Image}
            label={plant ? 'plant_generate_image' : isShop ? 'shop_generate_image' : 'profile_generate_image'}
            onPress={() => (plant ? sharePlantImage(plant, user) : shareProfileImage(user, forceShopUi))}
            className="bg-white"
          />
        </Rising>
      </div>
      <div className="pt-16">
        {user.pri_user_id === currentUser.id && (
          <div className="scheme-dark text-white">
            <PrivateProfileNotice />
          </div>
        )}
        <Rising delay={200}>
          <LinkField link={link} title={plant ? 'plant_link_title' : 'user_link_title'} />
        </Rising>
      </div>
    </div>
  )
})

/** Known once it has come, so that the card can be drawn with it. */
function usePicture(address: string | undefined) {
  // Stays undefined until the first load is done, which leaves the card with its sign.
  const [picture, setPicture] = useState<string>()
  // `void` drops the promise, because React takes whatever an effect returns for its cleanup
  // function.
  useEffect(() => void loadPicture(address).then(setPicture), [address])
  return picture
}

/** They come in one after the other. */
const Rising = ({ delay, children }: { delay: number; children: ReactNode }) => (
  <div
    style={{ transitionDelay: `${delay}ms` }}
    className="transition-[opacity,translate] duration-600 ease-out-cubic starting:translate-y-20 starting:opacity-0"
  >
    {children}
  </div>
)

interface ActionButtonProps {
  icon: Icon
  label: TextKey
  /**
   * Returns the promise of the whole action, which is handed to `useAction` for the busy state.
   */
  onPress(): Promise<void>
  className: string
}

/**
 * Each button calls `useAction` for itself, so one being busy doesn't mark the other. Here no
 * button is disabled through the state of its neighbour, unlike in `ShareImagePreview`.
 */
function ActionButton({ icon: Sign, label, onPress, className }: ActionButtonProps) {
  const [press, isBusy] = useAction(onPress)
  return (
    <button
      type="button"
      aria-busy={isBusy}
      onClick={() => void press()}
      className={`grid min-h-52 w-full place-items-center px-16 font-bold text-pak_BlackDarkStatic01Color round-15 press type-16 ${className}`}
    >
      <BusyLabel isBusy={isBusy}>
        <span className="flex items-center gap-10">
          <Sign className="size-20 shrink-0" />
          {textOf(label)}
        </span>
      </BusyLabel>
    </button>
  )
}

/** A link on one line. A tap copies all of it. */
const LinkField = ({ link, title }: { link: string; title: TextKey }) => (
  <div className="px-side">
    <button
      type="button"
      onClick={() => void copyTextToClipboard(link)}
      className="flex w-full items-center gap-12 card px-15 py-12 text-left press"
    >
      <Link className="size-36 shrink-0 rounded-full bg-pak_GrayLight03Color p-8" />
      <span className="min-w-0 flex-1">
        <span className="block font-bold type-16">{textOf(title)}</span>
        <span className="block truncate opacity-65 type-14">{link.replace(/^https?:\/\//, '')}</span>
      </span>
      <Copy className="size-20 shrink-0 opacity-65" />
    </button>
  </div>
)
