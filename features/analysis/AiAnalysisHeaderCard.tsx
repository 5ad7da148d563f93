import { useEffect, useState, type ReactNode } from 'react'
import Flower from '~icons/material-symbols/local-florist-rounded'
import type { Plant } from '../../model/plant.ts'
import { mainPhoto } from '../../model/plantRules.ts'
import { colorToHexText } from '../../ui/colors.ts'
import { Picture } from '../../ui/pictures/Picture.tsx'
import { textOf, type TextKey } from '../../ui/texts/texts.ts'
import { extractPhotoColor, plainCardColor } from '../photo/photoColors.ts'

interface AiAnalysisHeaderCardProps {
  plant: Plant | undefined
  badge: TextKey
  children: ReactNode
}

/** A plant with what is said of it, all in the colour of its photo. */
export function AiAnalysisHeaderCard({ plant, badge, children }: AiAnalysisHeaderCardProps) {
  const photo = plant && mainPhoto(plant)
  const small = photo?.photo_url_small ?? photo?.photo_url
  const [color, setColor] = useState(plainCardColor)
  useEffect(() => {
    let isShown = true
    void extractPhotoColor(small).then(found => isShown && setColor(found))
    return () => {
      isShown = false
    }
  }, [small])
  const variety = plant?.variety?.trim()
  return (
    <section
      style={{ '--card': colorToHexText(color) }}
      className="overflow-hidden bg-(--card) text-white shadow-[0_10px_24px_rgb(from_var(--card)_r_g_b/0.35)] transition-[background-color] duration-300 round-15"
    >
      <Picture
        address={photo?.photo_url ?? small}
        fallback={small}
        alt=""
        loading={null}
        placeholder={
          <span className="grid size-full place-items-center">
            <Flower className="size-48 opacity-35" />
          </span>
        }
        // It fades into the card.
        className="h-164 [mask-image:linear-gradient(black_35%,rgb(0_0_0/0.8)_62%,rgb(0_0_0/0.2)_85%,transparent)]"
      />
      <div className="px-16 pb-16">
        <div className="flex items-start gap-10">
          <div className="min-w-0 flex-1">
            <h2 className="line-clamp-3 leading-tight font-bold wrap-anywhere type-24">
              {plant?.name?.trim() || textOf('ai_analysis_title')}
            </h2>
            {variety && (
              <p className="mt-4 line-clamp-3 leading-tight font-medium wrap-anywhere text-white/78 type-17">
                {variety}
              </p>
            )}
          </div>
          <span className="rounded-full border border-white/18 bg-black/28 px-10 py-4 font-semibold type-14">
            {textOf(badge)}
          </span>
        </div>
        <div className="mt-12 flex flex-col gap-16">{children}</div>
      </div>
    </section>
  )
}
