import type { AdFacts } from '../../../model/market.ts'
import type { TextKey } from '../../../ui/texts/texts.ts'

export const adFormSteps = ['kind', 'texts', 'price', 'place', 'photos'] as const
export type AdFormStep = (typeof adFormSteps)[number]

/** What a step still lacks, in words. */
export function missingInAdStep(step: AdFormStep, ad: AdFacts, photos: number): TextKey | undefined {
  switch (step) {
    case 'kind':
      return ad.product_type ? undefined : 'set_type_alert'
    case 'texts':
      return (ad.title ?? '').trim().length < 3 ? 'error_title_min_length' : undefined
    case 'price':
      return isPrice(ad.price) && ad.currency ? undefined : 'mandatory_fields_info_2'
    case 'place':
      return undefined
    case 'photos':
      return photos > 0 ? undefined : 'error_photo_mandatory'
  }
}

/** As the backend takes it: up to eight digits and two decimals. */
const isPrice = (price = '') => /^\d{1,8}(\.\d{1,2})?$/.test(price)
