import { storeEntry, type StoreEntry, type StoresDirectory } from '../../model/stores.ts'
import { reads, routes, type Asked } from '../calls.ts'
import { countryName, countryOf } from '../countries.ts'
import { all } from '../database.ts'
import { people, type User } from '../people.ts'
import { compareNames, idsOf } from '../plants.ts'
import { readPreferences } from '../preferences.ts'

routes.get('/stores', reads(listStores))

/** The shops of each country. A shop of which no country is known stands at the end. */
function listStores({ user, language }: Asked<''>): StoresDirectory {
  const stores = findStores(user, language)
  const countries = Map.groupBy(stores, ({ country_code }) => country_code)
    .values()
    .map(stores => {
      const { country_code, country_name } = stores[0]!
      return { country_code, country_name, stores_count: stores.length, stores }
    })
    .toArray()
    .sort(
      (a, b) =>
        Number(!a.country_name) - Number(!b.country_name) ||
        compareNames(a.country_name ?? '', b.country_name ?? ''),
    )
  const is_public = user.is_public && user.ban === null
  return {
    meta: {
      total_stores: stores.length,
      countries_count: countries.length,
      available_countries: countries.map(({ stores: _, ...country }) => country),
      applied_countries_filter: [],
      viewer: { is_public, is_shop: user.is_shop, can_appear_in_catalog: is_public },
    },
    countries,
  }
}

interface StoreRow {
  id: number
  country_code_override: string | null
  is_featured: boolean
  sort_weight: number
  preferences: string
}

/** All whom the operator has marked as a shop, in his order, then by followers. */
function findStores(user: User, language: string): StoreEntry[] {
  const rows = all<StoreRow>(
    `SELECT id, country_code_override, is_featured, sort_weight, preferences FROM visible_users AS shop
     WHERE is_shop
     ORDER BY is_featured DESC, sort_weight DESC, (SELECT count(*) FROM visible_follows WHERE user_id = shop.id) DESC, id`,
  )
  const shops = people(idsOf(rows), user.id)
  return rows.map(({ preferences, ...row }, index) => {
    const { app, profile, contacts } = readPreferences(preferences)
    const country_code = row.country_code_override ?? countryOf(app.timezone)
    return storeEntry({
      ...shops[index],
      ...row,
      has_avatar: shops[index]!.avatar_url !== undefined,
      currency: app.currency,
      timezone: app.timezone,
      country_code,
      country_name: country_code && countryName(country_code, language),
      profile,
      contacts,
    })
  })
}
