import { observable } from 'mobx'
import * as device from '../platform/keyValues.ts'

interface Kinds {
  text: string
  int: number
  flag: boolean
  texts: string[]
}

/** Everything that the device remembers, and its kind. The names are those under which it is stored. */
export const StorageKeys = {
  isFirstRun: 'flag',
  cachedUserProfile: 'text',
  cachedUserAgent: 'text',
  cachedAppBuildNumber: 'int',
  appSettingsCache: 'text',
  isRegionRu: 'flag',
  lastUserId: 'int',
  plantDraft: 'text',
  adDraft: 'text',
  postDraft: 'text',
  photoUploads: 'text',
  dashboardOrder: 'texts',
  saved_locations: 'texts',
  communityRecentSearches: 'texts',
  communitySearchTabIndex: 'int',
  communityPostIsCoverMode: 'flag',
  community_search_plug_hint: 'flag',
  ad_swipe_plug_hint: 'flag',
  notebookProfileShareBannerDismissed: 'flag',
  notificationsLastSeenCreatedAtUnix: 'int',
  plantCollectionFoldersMode: 'flag',
  hasChosenAddPlantFlow: 'flag',
  hintFeedCollectionSearchClosed: 'flag',
  hintPlantCollectDecorationClosed: 'flag',
  hintPricePurchaseZeroClosed: 'flag',
  hintDeleteWishlist: 'flag',
  hintVariegatedInfoKey: 'flag',
  servicesHowAddInfoKey: 'flag',
  hintPhotoResizeClosed: 'flag',
  hintPostEditPhotoClosed: 'flag',
  hintNotebookProfileShareClosed: 'flag',
} as const satisfies Record<string, keyof Kinds>

export type StorageKey = keyof typeof StorageKeys
type ValueOf<K extends StorageKey> = Kinds[(typeof StorageKeys)[K]]

/** What belongs to one person: it outlives a logout, but not the sign-in of somebody else. */
export const personalKeys = [
  'plantDraft',
  'adDraft',
  'postDraft',
  'saved_locations',
  'communityRecentSearches',
  'notificationsLastSeenCreatedAtUnix',
] as const satisfies StorageKey[]

/** Opened once, then read at once; views that read a value follow its changes. */
export class PreferencesStore {
  private readonly values = observable.map<string, string>()
  private opening?: Promise<void>

  open(): Promise<void> {
    return (this.opening ??= this.load().catch(error => {
      this.opening = undefined
      throw error
    }))
  }

  /** Whether anything at all is stored but the given key. */
  holdsMoreThan(key: StorageKey): boolean {
    return [...this.values.keys()].some(name => name !== key)
  }

  has(key: StorageKey): boolean {
    return this.values.has(key)
  }

  /** Nothing for a key that was never written, or that holds another kind of value. */
  get<K extends StorageKey>(key: K): ValueOf<K> | undefined {
    const text = this.values.get(key)
    return text === undefined ? undefined : (readers[StorageKeys[key]](text) as ValueOf<K> | undefined)
  }

  /** Holds for the next `get` at once; resolves when the device has it too. */
  set<K extends StorageKey>(key: K, value: ValueOf<K>): Promise<void> {
    const text = Array.isArray(value) ? JSON.stringify(value) : String(value)
    this.values.set(key, text)
    return device.write(key, text)
  }

  remove(key: StorageKey): Promise<void> {
    this.values.delete(key)
    return device.remove(key)
  }

  private async load() {
    const values = await device.readAll()
    this.values.replace(values)
  }
}

export const preferences = new PreferencesStore()

const readers: { [K in keyof Kinds]: (text: string) => Kinds[K] | undefined } = {
  text: text => text,
  int: text => (/^-?\d+$/.test(text) ? Number(text) : undefined),
  flag: text => (text === 'true' ? true : text === 'false' ? false : undefined),
  texts: text => {
    try {
      const value: unknown = JSON.parse(text)
      return Array.isArray(value) ? value.map(String) : undefined
    } catch {
      return undefined
    }
  },
}
