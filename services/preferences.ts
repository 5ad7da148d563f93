import { observable } from 'mobx'
import * as device from '../platform/keyValues.ts'

interface Kinds {
  text: string
  int: number
  flag: boolean
  texts: string[]
}

type Kind = keyof Kinds

/** What belongs to one person, by the name under which it is stored: it outlives a logout, but no sign-in of another. */
const personalKeys = {
  plantDraft: 'text',
  adDraft: 'text',
  postDraft: 'text',
  editedPostImages: 'texts',
  saved_locations: 'texts',
  communityRecentSearches: 'texts',
  analysisDone: 'texts',
  notificationsLastSeenCreatedAtUnix: 'int',
  latestNotification: 'text',
} as const satisfies Record<string, Kind>

/** What the device remembers, whoever uses it. */
const deviceKeys = {
  isFirstRun: 'flag',
  cachedUserProfile: 'text',
  cachedUserAgent: 'text',
  cachedAppBuildNumber: 'int',
  appSettingsCache: 'text',
  isRegionRu: 'flag',
  lastUserId: 'int',
  photoUploads: 'text',
  dashboardOrder: 'texts',
  todayCareKinds: 'int',
  communitySearchTabIndex: 'int',
  communityPostIsCoverMode: 'flag',
  community_search_plug_hint: 'flag',
  ad_swipe_plug_hint: 'flag',
  notebookProfileShareBannerDismissed: 'flag',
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
} as const satisfies Record<string, Kind>

const StorageKeys = { ...personalKeys, ...deviceKeys }

export type StorageKey = keyof typeof StorageKeys
type ValueOf<K extends StorageKey> = Kinds[(typeof StorageKeys)[K]]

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

  /** Before somebody else signs in. */
  removePersonal(): void {
    for (const key of Object.keys(personalKeys) as StorageKey[]) void this.remove(key)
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
