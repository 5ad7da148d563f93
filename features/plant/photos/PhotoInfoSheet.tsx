import type { ReactNode } from 'react'
import BrokenImage from '~icons/material-symbols/broken-image-outline-rounded'
import Copy from '~icons/material-symbols/content-copy-outline-rounded'
import { unixToDateText } from '../../../model/dates.ts'
import type { Plant, PlantPhoto } from '../../../model/plant.ts'
import { copyTextToClipboard } from '../../../ui/alerts/notice.tsx'
import { Sheet } from '../../../ui/alerts/Sheet.tsx'
import { PressableButton } from '../../../ui/buttons/PressableButton.tsx'
import { overlay, type Screen } from '../../../ui/navigation/navigation.ts'
import { Picture } from '../../../ui/pictures/Picture.tsx'
import { textOf, type TextKey } from '../../../ui/texts/texts.ts'

interface PhotoInfoSheetProps extends Screen {
  photo: PlantPhoto
  plant: Plant | undefined
}

/** What is stored about a photo. */
export const PhotoInfoSheet = overlay(function PhotoInfoSheet({ photo, plant, close }: PhotoInfoSheetProps) {
  const { description } = photo
  const yesOrNo = (is: boolean | undefined) => textOf(is ? 'photo_info_yes' : 'photo_info_no')
  return (
    <Sheet
      label={textOf('edit_photo_title')}
      footer={<PressableButton onPress={() => close()}>{textOf('alert_button_ok')}</PressableButton>}
    >
      <div className="mx-16 overflow-hidden card">
        <div className="flex min-h-100 items-center">
          <Picture
            address={photo.photo_url_small}
            fallback={photo.photo_url}
            alt=""
            placeholder={<BrokenImage className="absolute inset-0 m-auto size-20 opacity-50" />}
            loading={<span className="absolute inset-0 bg-[#9e9e9e]/10" />}
            className="size-110 shrink-0"
          />
          <h2 className="px-16 py-12 font-extrabold wrap-anywhere type-18">
            {[plant?.name, plant?.variety].filter(Boolean).join(' · ')}
          </h2>
        </div>
        <dl>
          <Row label="photo_info_is_main">{yesOrNo(photo.is_main_photo)}</Row>
          <Row label="photo_info_is_hidden">{yesOrNo(photo.is_private)}</Row>
          <Row label="info_creation_date">{dateText(photo.created_at_unix)}</Row>
          <Row label="info_occurrence_date">{dateText(photo.custom_date_unix)}</Row>
          <Row label="description_title">
            {description?.trim() ? (
              <button
                type="button"
                onClick={() => void copyTextToClipboard(description, 'text_copied')}
                className="flex w-full items-start gap-10 text-left"
              >
                <span className="flex-1 wrap-anywhere whitespace-pre-line">{description}</span>
                <Copy className="size-18 shrink-0 opacity-50" />
              </button>
            ) : (
              textOf('no_data')
            )}
          </Row>
        </dl>
      </div>
    </Sheet>
  )
})

const Row = ({ label, children }: { label: TextKey; children: ReactNode }) => (
  <div className="flex border-t-[0.5px] border-pak_BlackDark01Color/8 p-14 leading-[1.3] type-15">
    <dt className="w-120 shrink-0 pr-8 font-medium opacity-65">{textOf(label)}</dt>
    <dd className="min-w-0 flex-1 font-semibold">{children}</dd>
  </div>
)

const dateText = (seconds: number | undefined) => (seconds ? unixToDateText(seconds) : textOf('no_data'))
