/*
 * Shows the shops grouped by country, with a round button that starts the request to be listed.
 * The view model owns the directory and the failure flag, and the screen chooses from them between
 * spinner, retry, empty state and list. A press on a card opens the shop's profile with what its
 * entry already holds.
 */
import { observer } from 'mobx-react-lite'
import Add from '~icons/material-symbols/add-rounded'
import arrow from '../../../lib/Resources/Images/PNG/png_arrow_down.png'
import shop from '../../../lib/Resources/Images/PNG/png_shop_yellow.png'
import type { StoreEntry, StoresCountry } from '../../../model/stores.ts'
import { showNotice } from '../../../ui/alerts/notice.tsx'
import { PullToRefresh } from '../../../ui/lists/PullToRefresh.tsx'
import { open } from '../../../ui/navigation/navigation.ts'
import { CustomAppBar } from '../../../ui/page/CustomAppBar.tsx'
import { EmptyStateView, RetryPlaceholder } from '../../../ui/page/placeholders.tsx'
import { ProgressSpinner } from '../../../ui/pictures/ProgressSpinner.tsx'
import { textOf } from '../../../ui/texts/texts.ts'
import { useModel } from '../../../ui/useModel.ts'
import { joinCatalog } from './joinCatalog.ts'
import { StoreCard } from './StoreCard.tsx'
import { StoresViewModel } from './StoresViewModel.ts'

/** Shops by country. A new one can ask to be among them. */
export default observer(function StoresScreen() {
  const model = useModel(() => new StoresViewModel())
  // Read while rendering, so the observer draws anew when one of them changes.
  const { directory, hasFailed, isEmpty, isListed } = model
  const refresh = async () => {
    await model.loadStores()
    // Read from the model again, because the `hasFailed` above is the value from the time of
    // rendering. The notice is needed since the retry view doesn't appear while an older directory
    // is on screen.
    if (model.hasFailed) showNotice('alert_error')
  }
  // A directory wins over `hasFailed`, so the retry view is for the case that nothing has loaded
  // yet. The join button waits for the directory as well: until then `isListed` is false even for
  // a shop that is listed.
  return (
    <CustomAppBar title={textOf('stores_title')}>
      {directory ? (
        <PullToRefresh onRefresh={refresh} className="pt-bar pb-120">
          {isEmpty ? (
            <EmptyStateView
              picture={<img src={shop} alt="" className="size-112" />}
              title="stores_empty_title"
              message="stores_empty_hint"
            />
          ) : (
            directory.countries?.map(country => (
              <Country key={country.country_code ?? ''} country={country} />
            ))
          )}
        </PullToRefresh>
      ) : (
        <div className="flex h-full flex-col pt-bar">
          {hasFailed ? (
            <RetryPlaceholder onRetry={model.loadStores} />
          ) : (
            <ProgressSpinner className="m-auto size-24" />
          )}
        </div>
      )}
      {directory && !isListed && (
        <div className="pointer-events-none absolute right-15 bottom-[calc(max(var(--inset-bottom),16px)+var(--spacing)*4)] flex flex-col items-end">
          {isEmpty && <img src={arrow} alt="" className="mr-40 mb-4 h-144 dark:invert" />}
          <button
            type="button"
            aria-label={textOf('stores_sheet_join_title')}
            onClick={() => void joinCatalog(model)}
            className="pointer-events-auto grid size-56 place-items-center rounded-full bg-pak_YellowLight05Color text-pak_BlackDarkStatic01Color shadow-[0_6px_16px_rgb(0_0_0/0.2)] press"
          >
            <Add className="size-28" />
          </button>
        </div>
      )}
    </CustomAppBar>
  )
})

/**
 * One country's cards under a heading such as "Peru · 12". `stores_count` wins over the number of
 * entries received, so the two may differ. `filter(Boolean)` drops a missing name and a count of
 * 0, and the dot goes with them.
 */
const Country = ({
  country: { country_name, country_code, stores_count, stores = [] },
}: {
  country: StoresCountry
}) => (
  <section>
    <h2 className="px-20 pt-12 pb-6 font-bold opacity-65 type-15">
      {[country_name ?? country_code, stores_count ?? stores.length].filter(Boolean).join(' · ')}
    </h2>
    <ul className="flex flex-col gap-14 px-16 pb-10">
      {stores.map(store => (
        <li key={store.pri_user_id}>
          <StoreCard store={store} onPress={() => visit(store)} />
        </li>
      ))}
    </ul>
  </section>
)

/** What is known of the shop shows at once. */
async function visit({ pri_user_id: userId, profile, contacts, about, ...store }: StoreEntry) {
  // Without an id there is no profile to open, so the press does nothing.
  if (userId === undefined) return
  // A user put together from the shop's entry. A given `profile` is taken whole; only without one
  // does a non-empty `about` become a profile of its own. Both flags are fixed, since an entry in
  // the catalogue is a shop with a public profile.
  const user = {
    pri_user_id: userId,
    username: store.username,
    cnt_plants: store.cnt_plants,
    cnt_followers: store.cnt_followers,
    date_registration_unix: store.date_registration_unix,
    avatar_url: store.avatar_url,
    avatar_url_small: store.avatar_url_small,
    is_public: true,
    is_shop: true,
    preferences: { profile: profile ?? (about ? { about } : undefined), contacts },
  }
  await open('/communityUserProfile', { userId, user, forceShopUi: true })
}
