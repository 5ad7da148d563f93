/*
 * Draws one shop as a single large button: picture, name, an optional text about it and a row of
 * three figures. Missing fields are settled before the markup, which then only has to choose
 * between present and absent. A press gives a haptic click and runs the caller's `onPress`, so the
 * card doesn't know where it leads.
 */
import shopBadge from '../../../lib/Resources/Images/PNG/png_shop_yellow.png'
import type { StoreEntry } from '../../../model/stores.ts'
import { selectionClick } from '../../../platform/haptics.ts'
import { UserAvatar } from '../../../ui/pictures/UserAvatar.tsx'
import { formatIntegerThousands } from '../../../ui/texts/numbers.ts'
import { plural, textOf } from '../../../ui/texts/texts.ts'

/** A shop with its three figures. */
export function StoreCard({ store, onPress }: { store: StoreEntry; onPress(): unknown }) {
  // A count that is left out shows as 0.
  const { cnt_followers: followers = 0, cnt_plants: plants = 0 } = store
  // Text of nothing but spaces is trimmed to an empty string and counts as none: its line is left
  // out and the card's content is centred instead of aligned to the top.
  const about = store.about?.trim()
  // The code stands in when the name is null or undefined. With neither, the third figure shows
  // the on-sale text and has no label.
  const country = (store.country_name ?? store.country_code)?.trim()
  return (
    <button
      type="button"
      onClick={() => {
        selectionClick()
        void onPress()
      }}
      className={`flex w-full gap-14 card p-14 text-left press ${about ? 'items-start' : 'items-center'}`}
    >
      <UserAvatar
        user={{ avatar_url_small: store.avatar_url ?? store.avatar_url_small, is_shop: true }}
        size={68}
      />
      <span className="min-w-0 flex-1">
        <span className="flex items-start gap-6 leading-tight font-extrabold type-17">
          <img src={shopBadge} alt="" className="size-18 shrink-0" />
          <span className="line-clamp-2 wrap-anywhere">{store.username}</span>
        </span>
        {about && <span className="mt-5 line-clamp-2 wrap-anywhere opacity-65 type-14">{about}</span>}
        <span className="mt-10 flex divide-x divide-pak_BlackDark01Color/10">
          <Figure value={formatIntegerThousands(followers)} label={plural(followers, 'followers')} />
          <Figure value={formatIntegerThousands(plants)} label={plural(plants, 'plants')} />
          <Figure
            value={country || textOf('stores_card_on_sale')}
            label={country ? textOf('stores_card_country_label') : ''}
          />
        </span>
      </span>
    </button>
  )
}

/** The country's name may be long; where there is no room for all, it alone is cut. */
const Figure = ({ value, label }: { value: string; label: string }) => (
  <span className="flex-auto shrink-0 px-4 text-center last:min-w-0 last:shrink">
    <span className="block truncate font-extrabold type-14">{value}</span>
    {label && <span className="mt-2 block truncate font-medium opacity-65 type-12">{label}</span>}
  </span>
)
