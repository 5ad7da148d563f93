/*
 * Shows the facts noted about a plant, the private place of purchase and the identifying numbers,
 * as three sections that share nothing but the model. The facts are built as pairs of label and
 * value, and those without a value are dropped before drawing. The place is the one part that
 * writes: it opens a map, sends the chosen point and remembers it if that fails. An archived plant
 * is dimmed, and its place can't be changed.
 */
import { observer } from 'mobx-react-lite'
import { useState } from 'react'
import Chevron from '~icons/material-symbols/chevron-right-rounded'
import Place from '~icons/material-symbols/location-on-outline-rounded'
import { unixToDateText } from '../../../model/dates.ts'
import { pointOf, type Point } from '../../../model/place.ts'
import type { Plant } from '../../../model/plant.ts'
import { currentUser } from '../../../services/currentUser.ts'
import { showBusy } from '../../../ui/alerts/busy.tsx'
import { tellFailure } from '../../../ui/alerts/notice.tsx'
import { open } from '../../../ui/navigation/navigation.ts'
import { SectionHeader } from '../../../ui/page/SectionHeader.tsx'
import { formatIntegerThousands, formatPrice } from '../../../ui/texts/numbers.ts'
import { labelled, type TextKey, textOf } from '../../../ui/texts/texts.ts'
import { LocationPreviewMap } from '../../location/LocationPreviewMap.tsx'
import { patchPlant } from '../api.ts'
import type { PlantModel } from './PlantModel.ts'

/** The facts that the owner has noted. */
export const PlantInformation = observer(function PlantInformation({ model }: { model: PlantModel }) {
  const { plant, isOwnPlant, isArchived } = model
  if (!plant) return null
  const facts = factsOf(plant, isOwnPlant)
  // Checked after filtering, so that no heading stands above an empty card.
  if (facts.length === 0) return null
  return (
    <section className={isArchived ? 'opacity-65' : ''}>
      <SectionHeader title="account_general_information" />
      <div className="px-side">
        <dl className="divide-y-[0.5px] divide-pak_BlackDark01Color/10 card">
          {facts.map(([label, value]) => (
            <div key={label} className="flex items-center justify-between gap-16 px-16 py-14">
              {/* What is dimmed already would be too faint to read. */}
              <dt className={`font-medium type-15 ${isArchived ? '' : 'opacity-65'}`}>{textOf(label)}</dt>
              <dd className="text-right font-bold wrap-anywhere type-16">{value}</dd>
            </div>
          ))}
        </dl>
      </div>
    </section>
  )
})

/** Where an own plant was bought. Nobody else sees it. */
export const PurchasePlace = observer(function PurchasePlace({ model }: { model: PlantModel }) {
  const { plantId, plant, isArchived } = model
  const place = pointOf(plant?.purchase_location_lat, plant?.purchase_location_lon)
  /** After a failure the map opens there again. */
  const [unsaved, setUnsaved] = useState<Point>()
  // Resolves the picker first and then the request. A failure leaves the section as it was, with
  // the point kept for another try.
  const choose = async () => {
    // A point that failed to save goes before the stored one, so the user needn't find it again.
    const chosen = await open('/mapPicker', { start: unsaved ?? place })
    // Leaving the map without a choice sends nothing and keeps an earlier unsaved point.
    if (!chosen) return
    // Both coordinates go in one request, so that a latitude isn't saved without its longitude.
    const result = await showBusy(
      patchPlant(plantId, { purchase_location_lat: chosen.lat, purchase_location_lon: chosen.lon }),
    )
    // Success forgets the point, and the next opening starts from the plant's own place again.
    setUnsaved(result.status === 'success' ? undefined : chosen)
    if (result.status !== 'success') tellFailure(result, { notFound: 'wish_plant_unavailable' })
  }
  // The hint drops its own dimming when the section is dimmed: 0.65 times 0.65 would leave about
  // 0.42.
  return (
    <section className={isArchived ? 'opacity-65' : ''}>
      <SectionHeader title="purchase_location" />
      <p className={`px-side pb-8 font-medium type-14 ${isArchived ? '' : 'opacity-65'}`}>
        {textOf('purchase_location_private_hint')}
      </p>
      {place ? (
        <LocationPreviewMap
          point={place}
          title="purchase_location"
          onEdit={isArchived ? undefined : choose}
        />
      ) : (
        <div className="px-side">
          <button
            type="button"
            disabled={isArchived}
            onClick={choose}
            className="flex w-full items-center gap-12 card px-16 py-14 text-left font-semibold type-15 enabled:press"
          >
            <Place className="size-20 shrink-0" />
            <span className="flex-1">{textOf('select_location')}</span>
            {!isArchived && <Chevron className="size-20 shrink-0 opacity-35" />}
          </button>
        </div>
      )}
    </section>
  )
})

/** By which numbers plant and owner are known. */
export const PlantIdentifiers = observer(function PlantIdentifiers({ model }: { model: PlantModel }) {
  // The owner's number is shown just for another's plant, and not before the model knows it.
  const { plantId, plant, ownerId, isOwnPlant } = model
  const added = plant?.date_added_unix
  return (
    <div className="px-side font-bold opacity-65 type-13">
      <p>
        {labelled(textOf('plant_id'), formatIntegerThousands(plantId))}
        {!isOwnPlant && ownerId !== undefined && (
          <>
            {' • '}
            {labelled(textOf('user_id'), formatIntegerThousands(ownerId))}
          </>
        )}
      </p>
      {added !== undefined && <p className="mt-4">{textOf('card_add', { date: unixToDateText(added) })}</p>}
    </div>
  )
})

/**
 * The order of the entries is the order on the page, and the labels serve as React keys, so a
 * label may appear once.
 */
function factsOf(plant: Plant, isOwn: boolean): [TextKey, string][] {
  const { custom_identifier, price_purchase: price, date_purchase, date_boarding } = plant
  // Price and dates treat zero differently. A price of 0 is a gift and gets a text, so it is
  // compared with undefined; a date of 0 isn't set and is left out.
  const facts: [TextKey, string | undefined | false][] = [
    ['custom_id_title', custom_identifier],
    ['purchase_price', price !== undefined && priceText(price, isOwn)],
    ['buy_plant', date_purchase ? unixToDateText(date_purchase) : undefined],
    ['title_date_boarding', date_boarding ? unixToDateText(date_boarding) : undefined],
  ]
  // Drops undefined, false and the empty string alike, and tells the compiler that what is left
  // are strings.
  return facts.filter((fact): fact is [TextKey, string] => Boolean(fact[1]))
}

/** Nobody knows in which currency another one has paid. */
function priceText(price: number, isOwn: boolean): string {
  // Comes before the question of whose plant it is, so a gift reads the same to everyone.
  if (price === 0) return textOf('gift_label')
  // The user's own price takes the currency from the preferences, or "-" when none is set.
  // Another's 15 stays a plain 15.
  return isOwn
    ? formatPrice(String(price), currentUser.preferences.app?.currency ?? '-')
    : formatIntegerThousands(price)
}
