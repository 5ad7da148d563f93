/*
 * Draws the parts of an ad's form: the edit screen shows them together, the form for a new ad one
 * per step. The ad itself is not kept here. Each part shows the facts it is given and reports the
 * few that were touched, which the model merges and hands down again.
 */
import { useState } from 'react'
import {
  currencyTypes,
  productTypes,
  type AdFacts,
  type CurrencyTypes,
  type MarketDealType,
} from '../../../model/market.ts'
import { pointOf } from '../../../model/place.ts'
import { impact } from '../../../platform/haptics.ts'
import { LabeledTextField, MultilineTextArea } from '../../../ui/fields/AppTextField.tsx'
import { SectionTitle } from '../../../ui/page/SectionHeader.tsx'
import { textOf, type TextKey } from '../../../ui/texts/texts.ts'
import { LocationFieldRow } from '../../location/LocationFieldRow.tsx'
import { ChoiceChips, currencyLabel } from '../ChoiceChips.tsx'

interface AdFieldsProps {
  ad: AdFacts
  /**
   * A cleared fact must be reported with its key: { title: undefined } laid over the old facts
   * empties the title, while {} would leave it. patchAd later turns such an undefined into null,
   * which clears it at the backend too.
   */
  onChanged(changes: AdFacts): void
}

/**
 * "satisfies" checks the texts but keeps the two exact keys, so deals[deal] is known to be there,
 * though MarketDealType may have further kinds.
 */
const deals = { sell: 'ad_deal_sell', buy: 'ad_deal_buy' } as const satisfies Partial<
  Record<MarketDealType, TextKey>
>

export const AdKindFields = ({ ad, onChanged }: AdFieldsProps) => (
  <div className="px-side">
    <SectionTitle title="ad_type_deal" />
    <div
      role="group"
      aria-label={textOf('ad_type_deal')}
      className="flex h-52 bg-pak_WhiteColor p-4 round-15"
    >
      {(['sell', 'buy'] as const).map(deal => (
        <button
          key={deal}
          type="button"
          aria-pressed={deal === ad.deal_type}
          onClick={() => {
            impact('light')
            onChanged({ deal_type: deal })
          }}
          className={`flex-1 font-bold transition-colors duration-200 round-11 type-15 ${deal === ad.deal_type ? 'bg-pak_YellowLight05Color text-pak_BlackDarkStatic01Color' : ''}`}
        >
          {textOf(deals[deal])}
        </button>
      ))}
    </div>
    <SectionTitle title="ad_type_product" />
    <ChoiceChips
      title="ad_type_product"
      options={productTypes}
      chosen={ad.product_type}
      label={product => textOf(product)}
      onChosen={product_type => onChanged({ product_type })}
      ground="bg-pak_WhiteColor"
    />
  </div>
)

/**
 * Text is passed on untrimmed. Three spaces count as a title here, and it is missingInAdStep that
 * trims them and finds fewer than three characters.
 */
export const AdTextFields = ({ ad, onChanged }: AdFieldsProps) => (
  <>
    <LabeledTextField
      title="ad_title_field"
      hint="ad_title_placeholder"
      maxLength={100}
      value={ad.title}
      onChanged={title => onChanged({ title: title || undefined })}
    />
    <div className="px-side">
      <SectionTitle title="description_title" />
    </div>
    <MultilineTextArea
      label="description_title"
      hint="ad_desc_placeholder"
      maxLength={3000}
      value={ad.description}
      onChanged={description => onChanged({ description: description || undefined })}
    />
  </>
)

/**
 * The price stays the text that was typed, and missingInAdStep judges it. Its 11 characters are
 * the longest price allowed there: eight digits, a point and two decimals, as in 12345678.90.
 */
export function AdPriceFields({ ad: { price, currency }, onChanged }: AdFieldsProps) {
  // Pressing the currency beside the price shakes the chips below, where it is chosen. The end of
  // the animation must reset this, or the class would stay and a second press would shake nothing.
  const [isShaking, setShaking] = useState(false)
  return (
    <>
      <LabeledTextField
        title="price"
        hint="450"
        kind="decimalNumber"
        maxLength={11}
        value={price}
        onChanged={typed => onChanged({ price: typed || undefined })}
        suffix={currency ? textOf(currency as TextKey) : '[?]'}
        onSuffixPress={() => setShaking(true)}
      />
      <div className={`px-side ${isShaking ? 'shake' : ''}`} onAnimationEnd={() => setShaking(false)}>
        <SectionTitle title="currency" />
        <ChoiceChips
          title="currency"
          options={currencyTypes}
          chosen={currency as CurrencyTypes | undefined}
          label={currencyLabel}
          onChosen={chosen => onChanged({ currency: chosen })}
          ground="bg-pak_WhiteColor"
        />
      </div>
    </>
  )
}

/**
 * Both coordinates are reported together, so a place that is taken away leaves neither of them
 * behind.
 */
export const AdPlaceFields = ({ ad, onChanged }: AdFieldsProps) => (
  <LocationFieldRow
    title="location"
    hint="ad_location_hint"
    point={pointOf(ad.location_lat, ad.location_lon)}
    onChanged={place => onChanged({ location_lat: place?.lat, location_lon: place?.lon })}
  />
)
