/*
 * Gives each kind of care its title, icon, picture and colour in one place, for the views that
 * draw them.
 */
import Transfer from '~icons/material-symbols/autorenew-rounded'
import Fertilizer from '~icons/material-symbols/science'
import Spraying from '~icons/material-symbols/shower-rounded'
import Watering from '~icons/material-symbols/water-drop-rounded'
import fertilizerPicture from '../../lib/Resources/Images/PNG/png_FertilizerSaturation.png'
import sprayingPicture from '../../lib/Resources/Images/PNG/png_SprayingSaturation.png'
import transferPicture from '../../lib/Resources/Images/PNG/png_TransplantSaturation.png'
import wateringPicture from '../../lib/Resources/Images/PNG/png_WateringCanSaturation.png'
import type { ServicesType } from '../../model/plant.ts'
import type { Icon } from '../../ui/icon.ts'
import type { TextKey } from '../../ui/texts/texts.ts'

interface CareKind {
  /**
   * A key rather than the text itself; the views look it up with textOf when they draw.
   */
  title: TextKey
  icon: Icon
  picture: string
  /**
   * Has to be six-digit hex, because TodayCareSummary appends two alpha digits to it.
   */
  color: string
}

/**
 * The Record type demands an entry for every ServicesType, so views can index it without checking.
 */
export const careKinds: Record<ServicesType, CareKind> = {
  watering: { title: 'title_watering', icon: Watering, picture: wateringPicture, color: '#5B9BDB' },
  spraying: { title: 'title_spraying', icon: Spraying, picture: sprayingPicture, color: '#87C76F' },
  fertilizer: { title: 'title_fertilizer', icon: Fertilizer, picture: fertilizerPicture, color: '#B280C5' },
  transfer: { title: 'title_transfer', icon: Transfer, picture: transferPicture, color: '#F3A738' },
}
