/*
 * Shows the editable facts of a plant and reports each edit as a partial plant that holds just the
 * fields concerned. The component keeps no copy of its own: values come from the plant that is
 * passed in, so the owner has to merge a change and pass the result back. The currency beside the
 * price belongs to the user's preferences, not to the plant, and can't be changed from here.
 */
import { observer } from 'mobx-react-lite'
import Settings from '~icons/material-symbols/settings-outline-rounded'
import { pointOf } from '../../../model/place.ts'
import { longestPlantName, type Plant } from '../../../model/plant.ts'
import { parsePurchasePrice } from '../../../model/plantRules.ts'
import { currentUser } from '../../../services/currentUser.ts'
import { showNotice } from '../../../ui/alerts/notice.tsx'
import { LabeledTextField } from '../../../ui/fields/AppTextField.tsx'
import { OptionCheckSection } from '../../../ui/fields/options.tsx'
import { HintCard } from '../../../ui/page/HintCard.tsx'
import { SectionTitle } from '../../../ui/page/SectionHeader.tsx'
import { DateField } from '../../../ui/pickers/DateField.tsx'
import { textOf, type TextKey } from '../../../ui/texts/texts.ts'
import { LocationFieldRow } from '../../location/LocationFieldRow.tsx'

interface CommonInfoFieldsProps {
  /**
   * A missing price leaves its field empty, but 0 is shown as "0", since only null and undefined
   * skip toString. Dates that are null reach their fields as undefined.
   */
  plant: Plant
  /**
   * Gets the fields of one edit, to be laid over the plant. A key that is there with undefined
   * means that the fact was cleared, so a merge must not skip it: an emptied name comes as { name:
   * undefined }, and a removed place sets both coordinates to undefined, so that no half of a
   * point stays behind.
   */
  onChanged(changes: Partial<Plant>): void
  /**
   * Adds a card below the variegated option and another below the price.
   */
  hasHints?: boolean
}

/** The facts of a plant, from its name to its dates. */
export const CommonInfoFields = observer(function CommonInfoFields({
  plant,
  onChanged,
  hasHints = false,
}: CommonInfoFieldsProps) {
  // Undefined while the preferences have no app part, and the price then ends in "[?]". Otherwise
  // the currency itself serves as a text key, so each one needs an entry in the texts.
  const { currency } = currentUser.preferences.app ?? {}
  return (
    <>
      <LabeledTextField
        title="field_name"
        hint="field_placeholder_filodendron"
        maxLength={longestPlantName}
        value={plant.name}
        onChanged={name => onChanged({ name: name || undefined })}
      />
      <LabeledTextField
        title="field_type"
        hint="field_placeholder_sello_satin_gold"
        maxLength={longestPlantName}
        value={plant.variety}
        onChanged={variety => onChanged({ variety: variety || undefined })}
      />
      <LabeledTextField
        title="custom_id_title"
        hint="custom_id_placeholder"
        maxLength={100}
        value={plant.custom_identifier}
        onChanged={custom_identifier => onChanged({ custom_identifier })}
      />
      <OptionCheckSection
        title="additionally"
        options={['variegated']}
        chosen={plant.is_variegated ? ['variegated'] : []}
        onToggled={(_, is_variegated) => onChanged({ is_variegated })}
      />
      {hasHints && <HintCard type="variegatedInfo" className="mx-side mt-12" />}
      <LabeledTextField
        title="purchase_price"
        hint="450"
        kind="wholeNumber"
        maxLength={8}
        value={plant.price_purchase?.toString()}
        onChanged={price => onChanged({ price_purchase: parsePurchasePrice(price) })}
        suffix={currency ? textOf(currency as TextKey) : '[?]'}
        onSuffixPress={() => showNotice('alert_currency_change_message', 'done', { icon: Settings })}
      />
      {hasHints && <HintCard type="pricePurchaseZero" className="mx-side mt-12" />}
      <div className="-mb-10 px-side">
        <SectionTitle title="dates_title" />
      </div>
      <DateField
        label="title_date_of_purchase"
        value={plant.date_purchase || undefined}
        onChanged={date_purchase => onChanged({ date_purchase })}
      />
      <DateField
        label="title_date_boarding"
        value={plant.date_boarding || undefined}
        onChanged={date_boarding => onChanged({ date_boarding })}
      />
      <LocationFieldRow
        title="purchase_location"
        hint="purchase_location_private_hint"
        point={pointOf(plant.purchase_location_lat, plant.purchase_location_lon)}
        onChanged={place =>
          onChanged({ purchase_location_lat: place?.lat, purchase_location_lon: place?.lon })
        }
      />
    </>
  )
})
