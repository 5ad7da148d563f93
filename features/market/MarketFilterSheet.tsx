/*
 * Lets the user edit a working copy of the ad filter and hands it back whole when he applies it.
 * The sheet owns that copy, and its parts get the filter with a callback that merges their changes
 * into it. What stays in a part is what the filter can't hold: the progress of a position search
 * and the raw text of a price. MarketScreen opens the sheet and passes the result to its model,
 * which sends it to the backend.
 */
import { useRef, useState } from 'react'
import {
  currencyTypes,
  marketDealTypes,
  marketSortFields,
  productTypes,
  wholeWorld,
  type CurrencyTypes,
  type MarketDealType,
  type MarketSortField,
} from '../../model/market.ts'
import type { Point } from '../../model/place.ts'
import type { MarketFilter } from '../../model/userPreferences.ts'
import { impact } from '../../platform/haptics.ts'
import { findPosition } from '../../platform/position.ts'
import { Sheet } from '../../ui/alerts/Sheet.tsx'
import { PressableButton } from '../../ui/buttons/PressableButton.tsx'
import { TextInput } from '../../ui/fields/AppTextField.tsx'
import { SettingsSwitchRow } from '../../ui/fields/AppToggleSwitch.tsx'
import { formatDecimal, parseDecimalInput } from '../../ui/fields/decimals.ts'
import { OptionCard, OptionRows } from '../../ui/fields/options.tsx'
import { open, overlay, type Screen } from '../../ui/navigation/navigation.ts'
import { ProgressSpinner } from '../../ui/pictures/ProgressSpinner.tsx'
import { formatKilometres } from '../../ui/texts/numbers.ts'
import { textOf, type TextKey } from '../../ui/texts/texts.ts'
import { ChoiceChips, currencyLabel } from './ChoiceChips.tsx'

/**
 * The text for each kind of deal. The satisfies clause makes a new MarketDealType without a text a
 * compile error, while the literal keys stay known to textOf.
 */
const deals = {
  all: 'all',
  sell: 'ad_type_sale',
  buy: 'ad_type_looking_for',
} as const satisfies Record<MarketDealType, TextKey>

const orders = {
  newest: 'sort_date_newest',
  price_asc: 'sort_cheapest_first',
  price_desc: 'sort_expensive_first',
  views_desc: 'sort_by_views',
} as const satisfies Record<MarketSortField, TextKey>

/**
 * What a part of the sheet works with. Changes may hold just a few fields: those left out stay as
 * they are, while a field given as undefined overwrites the old value and so lifts that limit.
 */
interface PartProps {
  filter: MarketFilter
  onChanged(changes: MarketFilter): void
}

/** Which ads of others are shown, and in which order. Nothing changes before "apply", which gives the whole choice. */
export const MarketFilterSheet = overlay(function MarketFilterSheet({
  filter: given,
  close,
}: { filter: MarketFilter } & Screen<MarketFilter>) {
  // Starts from the stored filter with the gaps filled, because the option rows below assert that
  // a deal type and an order exist. No product types, or an empty list, means all of them, so
  // every type shows as chosen. Prices, currency and place stay undefined, which stands for no
  // limit.
  const [filter, setFilter] = useState<MarketFilter>({
    ...given,
    deal_type: given.deal_type ?? 'all',
    sort_by: given.sort_by ?? 'newest',
    product_types: given.product_types?.length ? given.product_types : [...productTypes],
  })
  // Merges into the latest state, not into the filter of the render that made the callback. A
  // position may arrive long after the switch was turned, and prices typed meanwhile must survive
  // it.
  const change = (changes: MarketFilter) => setFilter(before => ({ ...before, ...changes }))
  return (
    <Sheet
      title={textOf('additionally')}
      onClose={close}
      footer={
        <PressableButton onPress={() => (impact('medium'), close(filter))}>
          {textOf('accent_button_apply')}
        </PressableButton>
      }
    >
      <div className="px-side pb-12">
        <OptionRows
          title="ad_type_deal"
          options={marketDealTypes}
          chosen={[filter.deal_type!]}
          label={deal => textOf(deals[deal])}
          onPress={deal_type => change({ deal_type })}
        />
        <Surroundings filter={filter} onChanged={change} />
        <Products filter={filter} onChanged={change} />
        <Prices filter={filter} onChanged={change} />
        <OptionRows
          title="sorted_collection_title"
          options={marketSortFields}
          chosen={[filter.sort_by!]}
          label={order => textOf(orders[order])}
          onPress={sort_by => change({ sort_by })}
        />
      </div>
    </Sheet>
  )
})

/**
 * Kilometres, except that wholeWorld is a marker with its own label. With it isNearby is false, so
 * a chosen place then doesn't count as a filter.
 */
const radii = [1, 5, 10, 25, 50, 100, 500, 1000, wholeWorld]

/** Around the user, or around a place on the map where nobody can tell where he is. */
function Surroundings({ filter: { radius_km, location_lat }, onChanged }: PartProps) {
  // Set when no position was found. It brings up the message and the button for choosing a place
  // by hand.
  const [isLost, setLost] = useState(false)
  const [isLocating, setLocating] = useState(false)
  // Counts the turns of the switch, so that a late position can be told from a current one. It is
  // a ref because a new count needs no redraw and must be readable after an await.
  const turns = useRef(0)
  // Derived from the filter, so a sheet opened with a stored place has its switch on at once.
  const isOn = radius_km !== undefined || location_lat !== undefined
  // Keeps a radius that was already chosen and otherwise takes 50, which is one of the radii and
  // so shows as a chosen chip.
  const searchAround = ({ lat, lon }: Point) => {
    setLost(false)
    onChanged({ location_lat: lat, location_lon: lon, radius_km: radius_km ?? 50 })
  }
  // When the map is closed without a place, nothing changes and the message stays for another try.
  const choosePlace = async () => {
    const place = await open('/mapPicker')
    if (place) searchAround(place)
  }
  // Turning on shows the switch as on while the position is still sought, and if none is found it
  // falls back to off. Turning off clears radius and place together. Example: on makes the count
  // 1, off makes it 2, and when the first search ends, 1 is no longer current and its position is
  // dropped.
  const turn = async (isWanted: boolean) => {
    const turned = ++turns.current
    setLost(false)
    setLocating(isWanted)
    // The explicit undefined values matter: applyMarketFilter leaves them out of what it sends, so
    // its own nulls remain and clear the stored place.
    if (!isWanted)
      return onChanged({ radius_km: undefined, location_lat: undefined, location_lon: undefined })
    // Gives either a point or a string, and the string stands for failure.
    const found = await findPosition({ precise: false, wait: 10_000 })
    // Whoever has changed his mind meanwhile stays where he is.
    if (turned !== turns.current) return
    setLocating(false)
    if (typeof found === 'string') setLost(true)
    else searchAround(found)
  }
  return (
    <OptionCard title="location">
      <SettingsSwitchRow title="search_nearby" isOn={isOn || isLocating} onChanged={turn} />
      {isLocating && <ProgressSpinner className="mx-auto mb-12 size-20" />}
      {isLost && (
        <div role="alert" className="px-16 pb-8 type-14">
          <p className="text-danger">{textOf('geo_error_text')}</p>
          <button
            type="button"
            onClick={() => void choosePlace()}
            className="py-10 font-bold text-link press"
          >
            {textOf('choose_geo_placeholder')}
          </button>
        </div>
      )}
      {isOn && (
        <div className="border-t border-pak_BlackDark01Color/5 p-16">
          <p className="mb-10 font-bold opacity-65 type-13">{textOf('search_radius')}</p>
          <ChoiceChips
            title="search_radius"
            options={radii}
            chosen={radius_km}
            label={radius => (radius === wholeWorld ? textOf('whole_world') : formatKilometres(radius))}
            onChosen={radius => onChanged({ radius_km: radius })}
          />
        </div>
      )}
    </OptionCard>
  )
}

/**
 * The row "all" exists just on the screen and never enters product_types. It is ticked while every
 * type is chosen, and pressing it then empties the list. Taking one type away unticks "all" and
 * leaves the others.
 */
function Products({ filter: { product_types: chosen = [] }, onChanged }: PartProps) {
  // Comparing lengths is enough as long as the list holds no type twice, which the includes check
  // below ensures for what is pressed here.
  const isWhole = chosen.length === productTypes.length
  return (
    <OptionRows
      isMultiple
      title="ad_type_product"
      options={['all', ...productTypes]}
      chosen={isWhole ? ['all', ...chosen] : chosen}
      label={product => textOf(product)}
      onPress={product => {
        if (product === 'all') onChanged({ product_types: isWhole ? [] : [...productTypes] })
        else
          onChanged({
            product_types: chosen.includes(product)
              ? chosen.filter(one => one !== product)
              : [...chosen, product],
          })
      }}
    />
  )
}

/**
 * The first currency chip has the value undefined and is labelled "all", so choosing it lifts the
 * limit to one currency.
 */
const Prices = ({ filter: { price_min, price_max, currency }, onChanged }: PartProps) => (
  <OptionCard title="price">
    <div className="flex gap-12 p-16">
      <PriceInput hint="price_min" price={price_min} onChanged={price => onChanged({ price_min: price })} />
      <PriceInput hint="price_max" price={price_max} onChanged={price => onChanged({ price_max: price })} />
    </div>
    <ChoiceChips
      title="currency"
      options={[undefined, ...currencyTypes]}
      chosen={currency as CurrencyTypes | undefined}
      label={one => (one ? currencyLabel(one) : textOf('all'))}
      onChosen={one => onChanged({ currency: one })}
      className="[scrollbar-width:none] overflow-x-auto px-16 pb-16"
    />
  </OptionCard>
)

interface PriceInputProps {
  hint: TextKey
  price: number | undefined
  onChanged(price: number | undefined): void
}

/**
 * Keeps the typed text apart from the number parsed from it. The price sets the text just once, at
 * the start, so a half-typed decimal isn't reformatted while the user is still writing.
 */
function PriceInput({ hint, price, onChanged }: PriceInputProps) {
  const [text, setText] = useState(price === undefined ? '' : formatDecimal(price))
  return (
    <TextInput
      kind="decimalNumber"
      hint={hint}
      value={text}
      onChanged={typed => {
        setText(typed)
        onChanged(parseDecimalInput(typed))
      }}
      className="h-44 w-full flex-1 bg-pak_GrayLight01Color text-center round-12 type-16"
    />
  )
}
