/*
 * Takes up to a few photos or the profile picture, works out the shades of each, and offers them
 * as a fan of photos with a row of swatches below. The results live in the card's own state, while
 * the chosen colour belongs to the parent and comes back as a prop. A finished analysis, a tap on
 * a photo and a tap on a swatch each report a colour through the same callback. The fan works out
 * from that colour which photo to raise.
 */
import { useState } from 'react'
import AddPhoto from '~icons/material-symbols/add-photo-alternate-outline-rounded'
import Face from '~icons/material-symbols/face-outline'
import Camera from '~icons/material-symbols/photo-camera-outline-rounded'
import { impact } from '../../platform/haptics.ts'
import { currentUser } from '../../services/currentUser.ts'
import { imageBytes } from '../../services/images.ts'
import { showAddPhotoSheet } from '../../ui/alerts/choosePhotos.ts'
import { showNotice } from '../../ui/alerts/notice.tsx'
import { colorToHexText, type Color } from '../../ui/colors.ts'
import { ColorSwatchRow } from '../../ui/pickers/ColorSwatchRows.tsx'
import { PickedPhoto } from '../../ui/pictures/PickedPhoto.tsx'
import { ProgressSpinner } from '../../ui/pictures/ProgressSpinner.tsx'
import { textOf } from '../../ui/texts/texts.ts'
import { photoColors, photoShades } from './photoColors.ts'

/**
 * Once it is in the state, it has at least one shade, since analyze turns away photos without any.
 * The code that reads the first shade relies on this.
 */
interface Analyzed {
  picture: Blob
  /** The fullest one first. */
  shades: Color[]
}

interface PhotoColorAnalysisCardProps {
  color: Color | undefined
  onChanged(color: Color): void
}

/** Finds colours in photos or in the own avatar, to choose from. */
export function PhotoColorAnalysisCard({ color, onChanged }: PhotoColorAnalysisCardProps) {
  const [photos, setPhotos] = useState<Analyzed[]>([])
  const [selected, setSelected] = useState(0)
  const [isAnalyzing, setAnalyzing] = useState(false)
  // Colours are compared as hex text, here as well as in the fan and the swatch row.
  const current = color && colorToHexText(color)
  // Undefined as long as there are no photos, which also hides the fan and the swatches.
  const shades = photos[selected]?.shades

  // All or nothing: if one picture is missing or gives no shade, none is shown. With four pictures
  // and three results, the error notice comes and the card stays empty.
  const analyze = async (pictures: readonly (Blob | undefined)[]) => {
    // Emptied before the work starts, so that a failed analysis doesn't leave the shades of
    // earlier photos standing.
    setPhotos([])
    setAnalyzing(true)
    // The pictures are worked on side by side, yet the results keep the order in which they were
    // chosen. A missing picture passes through as undefined and is dropped by the filter below.
    const found = await Promise.all(
      pictures.map(async picture => picture && { picture, shades: photoShades(await photoColors(picture)) }),
    )
    setAnalyzing(false)
    const analyzed = found.filter(one => one?.shades[0]) as Analyzed[]
    if (analyzed.length < pictures.length) return showNotice('alert_error')
    setPhotos(analyzed)
    setSelected(0)
    // The count was compared above, so with at least one picture there is a first result here.
    onChanged(analyzed[0]!.shades[0]!)
    showNotice('color_analysis_success')
  }
  const choose = async () => {
    const { avatar_url_small, avatar_url } = currentUser.profile
    // The small picture goes first. With || an empty address also counts as none, and without an
    // address the avatar isn't offered at all.
    const address = avatar_url_small || avatar_url
    const useAvatar = {
      icon: Face,
      label: 'use_current_avatar',
      run: async () => analyze([await imageBytes(address!)]),
    }
    const chosen = await showAddPhotoSheet(4, address ? [useAvatar] : [])
    // An empty choice starts nothing, so photos analysed earlier stay. The avatar doesn't need
    // this path, because its option calls analyze itself.
    if (chosen.length > 0) await analyze(chosen)
  }
  return (
    <div className="my-[8px] rounded-[20px] bg-pak_WhiteColor p-12 shadow-[0_5px_15px_rgb(0_0_0/0.04)]">
      <button
        type="button"
        disabled={isAnalyzing}
        onClick={choose}
        className="flex w-full items-center gap-[16px] text-left font-oswald press"
      >
        <span className="grid size-48 shrink-0 place-items-center overflow-hidden rounded-full border border-pak_BlackDark01Color/12 bg-pak_GrayLight01Color">
          {photos[0] ? <PickedPhoto photo={photos[0].picture} /> : <Camera className="size-20 opacity-65" />}
        </span>
        <span className="flex-1">
          <span className="block text-[16px] font-bold">{textOf('analyze_photo_color_title')}</span>
          <span className="mt-[2px] block text-[13px] font-medium opacity-65">
            {textOf(
              isAnalyzing
                ? 'analyzing'
                : shades
                  ? 'choose_photos_for_analysis'
                  : 'analyze_photo_color_desc_short',
            )}
          </span>
        </span>
        <span className="mr-4 grid size-40 place-items-center rounded-full bg-pak_GrayLight01Color">
          {isAnalyzing ? <ProgressSpinner /> : <AddPhoto className="size-20" />}
        </span>
      </button>
      {shades && (
        <>
          <PhotoFan
            photos={photos}
            selected={selected}
            current={current}
            onSelected={index => {
              setSelected(index)
              // A photo stands for its first shade. Reporting it makes the tapped photo the
              // matching one in the fan, and moves the mark in the swatch row.
              onChanged(photos[index]!.shades[0]!)
            }}
          />
          <div className="border-t-[0.5px] border-pak_BlackDark01Color/12 pt-12">
            <ColorSwatchRow
              colors={shades.map(colorToHexText)}
              current={current}
              onChanged={shade => {
                impact('light')
                onChanged(shade)
              }}
            />
          </div>
        </>
      )}
    </div>
  )
}

/** By how many photos there are: how far apart, how much turned and how much lower each one lies than the next. */
const fans: Record<number, [number, number, number]> = { 2: [90, 0.16, 4], 3: [75, 0.14, 6] }

/** The photos lie like cards in a hand. The one that has the current colour lies on top. */
function PhotoFan({
  photos,
  selected,
  current,
  onSelected,
}: {
  photos: readonly Analyzed[]
  selected: number
  current: string | undefined
  onSelected(index: number): void
}) {
  /** The others make room for a moment. */
  const [isSpread, setSpread] = useState(false)
  // Four photos take the fallback. So does a single one, but its place is 0, so spacing, tilt and
  // lift have no effect on it.
  const [spacing, tilt, lift] = fans[photos.length] ?? [66, 0.15, 6.5]
  const colors = photos.map(({ shades }) => colorToHexText(shades[0]!))
  // It is -1 once a shade other than a photo's first is chosen. Then no photo is raised and none
  // moves aside, though the selected one stays larger. Of two photos with the same first shade,
  // the earlier one matches.
  const matching = colors.indexOf(current ?? '')
  return (
    <div className="relative my-16 h-190">
      {photos.map(({ picture }, index) => {
        // Counted from the middle of the fan: four photos get -1.5, -0.5, 0.5 and 1.5. The outer
        // ones then lie 99 units from the middle, turned by 0.225 rad, and 13 units lower than the
        // inner ones, because the place is squared for the height.
        const place = index - (photos.length - 1) / 2
        // Those on the left go left and those on the right go right, while the matching one stays.
        // With the second of three matching, the shifts are -22, 0 and 22.
        const aside = isSpread && matching !== -1 ? Math.sign(index - matching) * 22 : 0
        const isSelected = index === selected
        return (
          <button
            key={index}
            type="button"
            aria-label={textOf('label_photo', { index: index + 1 })}
            aria-pressed={isSelected}
            onClick={() => {
              impact('medium')
              setSpread(true)
              // The transition lasts 300 ms, so the photos are called back shortly before they
              // would come to rest.
              setTimeout(() => setSpread(false), 275)
              onSelected(index)
            }}
            style={{
              left: `calc(50% + var(--spacing) * ${place * spacing - 50})`,
              top: `calc(var(--spacing) * ${50 / 3 + place * place * lift})`,
              translate: `calc(var(--spacing) * ${aside})`,
              rotate: `${place * tilt}rad`,
              zIndex: index === matching ? 1 : 0,
              borderColor: isSelected ? current : `${colors[index]}66`,
            }}
            className={`absolute h-140 w-100 border-[3.5px] bg-white transition-[scale,translate] duration-300 ease-back round-12 motion-reduce:translate-none! ${isSelected ? 'scale-115 shadow-[0_8px_16px_rgb(0_0_0/0.25)]' : 'shadow-[0_4px_6px_rgb(0_0_0/0.15)]'}`}
          >
            <span className="block size-full overflow-hidden round-8">
              <PickedPhoto photo={picture} />
            </span>
            <span
              style={{ background: colors[index] }}
              className="absolute top-8 right-8 size-24 rounded-full border-2 border-white shadow-[0_1px_4px_rgb(0_0_0/0.15)]"
            />
          </button>
        )
      })}
    </div>
  )
}
