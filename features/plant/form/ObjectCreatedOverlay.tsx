/*
 * Lays the tile of a plant over the screen, with confetti, and closes itself after 2.5 seconds.
 * The plant is looked up by its id among those kept on the device, so it has to be kept before
 * this opens: otherwise only the confetti and the text appear.
 */
import { useEffect } from 'react'
import { plants } from '../../../services/plants.ts'
import { overlay, useBackGuard, type Screen } from '../../../ui/navigation/navigation.ts'
import { Animation } from '../../../ui/pictures/Animation.tsx'
import { textOf } from '../../../ui/texts/texts.ts'
import { PlantGridTile } from '../../collection/PlantTile.tsx'

/** Celebrates a new plant for a moment. */
export const ObjectCreatedOverlay = overlay(function ObjectCreatedOverlay({
  plantId,
  close,
}: { plantId: number } & Screen) {
  const plant = plants.get(plantId)
  useBackGuard(() => false)
  useEffect(() => {
    const timer = setTimeout(close, 2500)
    // Without this, close would still be called after the overlay has gone. When close itself
    // changes, the 2.5 seconds start again.
    return () => clearTimeout(timer)
  }, [close])
  return (
    <div
      role="status"
      className="absolute inset-0 grid place-items-center overflow-hidden bg-black/50 backdrop-blur-[10px] transition-opacity duration-500 group-data-leaving/layer:opacity-0 starting:opacity-0"
    >
      <Animation name="Confetti" className="absolute inset-0 size-full object-cover" />
      <div className="relative w-3/5 transition-[scale] duration-600 ease-back starting:scale-0">
        {plant && (
          <div className="overflow-hidden shadow-[0_15px_30px_rgb(0_0_0/0.3)] round-25 *:aspect-[0.7]">
            <PlantGridTile plant={plant} />
          </div>
        )}
        <p className="absolute inset-x-0 -bottom-40 text-center font-oswald font-bold text-white uppercase text-shadow-[0_0_6px_rgb(0_0_0/0.6)] type-18">
          {textOf('object_created')}
        </p>
      </div>
    </div>
  )
})
