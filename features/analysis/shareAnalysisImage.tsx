/*
 * Turns the text of an analysis into a shareable picture. The exported function hands
 * makeShareImage a callback that loads the photo, derives a colour from it and returns the card to
 * be drawn. The card itself only lays out what it is given, and works without a plant or a photo
 * too.
 */
import Sparkle from '~icons/material-symbols/auto-awesome-rounded'
import type { Plant } from '../../model/plant.ts'
import { mainPhoto } from '../../model/plantRules.ts'
import { colorToHexText } from '../../ui/colors.ts'
import { textOf } from '../../ui/texts/texts.ts'
import { makeShareImage } from '../export/pictures/shareImages.ts'
import { extractPhotoColor } from '../photo/photoColors.ts'

/** An analysis as a picture, in the colour of the plant's photo. */
export const shareAnalysisImage = (plant: Plant | undefined, text: string): Promise<void> =>
  makeShareImage('frondaria_ai_analysis', undefined, async () => {
    // Imported here rather than at the top, so that this code is loaded only once a picture is
    // made.
    const { loadPicture } = await import('../export/pictures/drawPicture.tsx')
    // Without a plant or a main photo both addresses are undefined. A photo that has no small
    // version uses the large one for both.
    const { photo_url, photo_url_small = photo_url } = (plant && mainPhoto(plant)) ?? {}
    // Both run side by side: the large photo is for drawing, and the small one is enough to find a
    // colour.
    const [photo, color] = await Promise.all([
      loadPicture(photo_url ?? photo_url_small),
      extractPhotoColor(photo_url_small),
    ])
    return <AnalysisCard {...{ plant, text, photo, color: colorToHexText(color) }} />
  })

interface AnalysisCardProps {
  plant: Plant | undefined
  text: string
  /**
   * When undefined, the card drops the banner and gets more space at the top instead.
   */
  photo: string | undefined
  color: string
}

/**
 * The gradient over the photo ends in the card's own background colour, so the picture fades into
 * it without an edge. A name or variety made only of spaces is left out, heading and all.
 */
const AnalysisCard = ({ plant, text, photo, color }: AnalysisCardProps) => (
  <div className="min-h-320 wrap-anywhere text-white" style={{ background: color }}>
    {photo && (
      <div className="relative h-164">
        <img src={photo} crossOrigin="anonymous" alt="" className="size-full object-cover" />
        <span
          className="absolute inset-0"
          style={{ background: `linear-gradient(transparent 35%, ${color})` }}
        />
      </div>
    )}
    <div className={`px-20 pb-20 ${photo ? 'pt-4' : 'pt-20'}`}>
      <div className="flex items-center gap-8 font-bold type-16">
        <Sparkle className="size-18 opacity-75" />
        <span className="flex-1">{textOf('ai_analysis_title')}</span>
        <span className="font-extrabold uppercase opacity-75 type-12">{textOf('community_beta')}</span>
      </div>
      {plant?.name?.trim() && (
        <h1 className="mt-12 font-oswald leading-tight font-semibold type-24">{plant.name.trim()}</h1>
      )}
      {plant?.variety?.trim() && (
        <p className="mt-2 font-medium opacity-85 type-16">{plant.variety.trim()}</p>
      )}
      <p className="mt-12 leading-[1.35] whitespace-pre-line type-15">{text}</p>
      <p className="mt-16 font-semibold opacity-75 type-13">{textOf('report_was_generated_in_the_app')}</p>
    </div>
  </div>
)
