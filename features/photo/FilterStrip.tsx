/*
 * Draws a small picture of the photo for each filter, with a slider for the strength of the chosen
 * one. The photo is shrunk once, and the thumbnails share those pixels, each colouring them into a
 * buffer of its own. Presses and the slider only write to the model, which the large photo reads
 * as well.
 */
import { observer } from 'mobx-react-lite'
import { useLayoutEffect, useMemo, useRef } from 'react'
import Check from '~icons/material-symbols/check-rounded'
import { selectionClick } from '../../platform/haptics.ts'
import { textOf } from '../../ui/texts/texts.ts'
import { openCanvas, showStill } from './canvas.ts'
import { EditorValueSlider } from './controls.tsx'
import { wholePhoto } from './cropRect.ts'
import { cutPhoto } from './drawEdit.ts'
import { colorPixels, filterMatrix } from './filters.ts'
import { photoFilters, type PhotoFilterType } from './photoEdit.ts'
import type { PhotoEditorModel } from './PhotoEditorModel.ts'

/** The photo in ten looks, and how strong the chosen one is. */
export const FilterStrip = observer(function FilterStrip({
  photo,
  model,
}: {
  photo: ImageBitmap
  model: PhotoEditorModel
}) {
  // The same object has to come back from each render: it is a dependency of the effect in
  // Thumbnail, and a new one would colour all the tiles again whenever a filter is chosen.
  const small = useMemo(() => shrink(photo), [photo])
  const { filter } = model
  return (
    <div className="flex h-full flex-col justify-end gap-6">
      {filter !== 'original' && <Intensity model={model} />}
      <div className="flex shrink-0 [scrollbar-width:none] gap-10 overflow-x-auto px-16">
        {photoFilters.map(one => (
          <button
            key={one}
            type="button"
            aria-pressed={one === filter}
            onClick={() => (selectionClick(), model.selectFilter(one))}
            className={`relative h-86 w-70 shrink-0 scale-95 overflow-hidden border border-white/12 ring-over transition-all duration-150 round-14 aria-pressed:scale-100 aria-pressed:border-[2.5px] aria-pressed:border-pak_YellowLight07Color aria-pressed:text-pak_YellowLight07Color`}
          >
            <Thumbnail small={small} filter={one} />
            <span className="absolute inset-0 bg-linear-to-b from-transparent from-45% to-black/75" />
            <span className="absolute inset-x-6 bottom-7 truncate text-center font-bold type-12">
              {textOf(`photo_editor_filter_${one}`)}
            </span>
            {one === filter && one !== 'original' && (
              <span className="absolute top-6 right-6 rounded-full bg-pak_YellowLight07Color p-2 text-black">
                <Check className="size-14" />
              </span>
            )}
          </button>
        ))}
      </div>
    </div>
  )
})

/** While it moves, only this and the photo are drawn anew. */
const Intensity = observer(function Intensity({ model }: { model: PhotoEditorModel }) {
  return (
    <EditorValueSlider
      label={textOf(`photo_editor_filter_${model.filter}`)}
      value={model.edit.filterIntensity}
      onChanged={value => model.setFilterIntensity(value)}
      showsPercent
    />
  )
})

function Thumbnail({ small, filter }: { small: ImageData; filter: PhotoFilterType }) {
  const canvas = useRef<HTMLCanvasElement>(null)
  useLayoutEffect(() => {
    // The small pixels belong to all tiles, so the colours go into a new buffer; written in place,
    // one look would be laid upon another.
    const colored = new ImageData(small.width, small.height)
    // 1 is the full strength, wherever the slider stands.
    colorPixels(small.data, colored.data, filterMatrix(filter, 1))
    showStill(canvas.current!, small, context => context.putImageData(colored, 0, 0))
  }, [small, filter])
  return <canvas ref={canvas} className="size-full object-cover" />
}

/** As large as a tile needs it, once for all. */
function shrink(photo: ImageBitmap): ImageData {
  // A small photo is never enlarged. At a pixel ratio of 2, one that is 4000 wide gets the scale
  // 260 / 4000 = 0.065.
  const scale = Math.min(1, (130 * devicePixelRatio) / photo.width)
  // A very flat photo could round to no rows at all, and ImageData cannot have a side of 0.
  const size = {
    width: Math.max(1, Math.round(photo.width * scale)),
    height: Math.max(1, Math.round(photo.height * scale)),
  }
  return cutPhoto(openCanvas(size), photo, wholePhoto)
}
