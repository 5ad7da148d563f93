import { compareStructural, makeAutoObservable, observableRef } from 'mobx'
import { userProfile, type UserProfile } from '../model/user.ts'
import type { AddPlantFlow, UserPreferences } from '../model/userPreferences.ts'
import { getDeviceTimezone } from './client.ts'
import { call, type ApiResult } from './network/call.ts'
import { setRegion } from './network/hosts.ts'
import { tokens } from './network/tokens.ts'
import { preferences } from './preferences.ts'

/** The signed-in user with his settings. An empty profile is nobody. */
export class CurrentUserStore {
  profile: UserProfile = nobody
  /** True once the backend has said that the terms were not accepted; a profile from the device can't tell. */
  owesTerms = false

  constructor() {
    makeAutoObservable(this, { profile: observableRef })
  }

  get id(): number | undefined {
    return this.profile.pri_user_id
  }

  get preferences(): UserPreferences {
    return this.profile.preferences ?? {}
  }

  /**
   * Takes over what a record tells. Records are often partial: an empty text and a missing group never empty what is
   * held, while a count of 0 does replace another.
   */
  update(profile: UserProfile): void {
    const merged = { ...this.profile, ...told(profile) }
    merged.preferences = { ...this.profile.preferences, ...told(profile.preferences ?? {}) }
    merged.current_page = this.profile.current_page
    merged.total_pages = this.profile.total_pages
    if (!compareStructural(this.profile, merged)) this.profile = merged
    const region = profile.preferences?.region?.is_region_ru
    if (region !== undefined) setRegion(region, 'user')
    this.keep()
  }

  /** Sets single settings, also to nothing. */
  change(groups: Groups): void {
    const preferences: Groups = { ...(this.preferences as Groups) }
    for (const [group, keys] of Object.entries(groups)) {
      const values = Object.entries(keys ?? {}).map(([key, value]) => [key, value ?? undefined])
      preferences[group] = { ...preferences[group], ...Object.fromEntries(values) }
    }
    this.profile = { ...this.profile, preferences: preferences as UserPreferences }
    this.keep()
  }

  /** The profile that was kept at the last start, or false when there is none that can be read. */
  restore(): boolean {
    try {
      const profile = userProfile(JSON.parse(preferences.get('cachedUserProfile') ?? ''))
      if (profile.pri_user_id === undefined && !profile.username) return false
      this.update(profile)
      return true
    } catch {
      return false
    }
  }

  clear(): void {
    this.profile = nobody
    this.owesTerms = false
    setRegion(undefined, 'user')
    void preferences.remove('cachedUserProfile')
  }

  /** Asks for the own record, the one road by which it enters the app, and tells the backend where the user is. */
  async refresh(): Promise<boolean> {
    const { logouts } = tokens
    const first = await getUserInfo()
    if (first.status !== 'success') return false
    let fresh = first.data
    const timezone = getDeviceTimezone()
    if (timezone && timezone !== fresh.preferences?.app?.timezone) {
      await patch('patchPreferencesApp', { preferences: { app: { timezone } } })
      const second = await getUserInfo()
      if (second.status === 'success') fresh = second.data
    }
    // He may have left meanwhile, and another one come.
    if (tokens.logouts !== logouts) return false
    const consent = fresh.preferences?.consent
    // Before anybody hears who the user is, and opens something for him.
    this.owesTerms = consent?.terms_accepted_at === undefined
    this.update(fresh)
    // Profiles that went public before the date was kept get it now.
    if (!this.owesTerms && fresh.is_public && consent?.profile_made_public_at === undefined) {
      await changePublicAccount(true)
    }
    return true
  }

  /** The terms were accepted, as the answer of the call tells. */
  termsAccepted(profile?: UserProfile): void {
    if (profile) this.update(profile)
    this.owesTerms = false
  }

  private keep() {
    if (this.id === undefined) return
    void preferences.set('cachedUserProfile', JSON.stringify({ ...this.profile, plants: undefined }))
  }
}

const nobody: UserProfile = { is_shop: false }

export const currentUser = new CurrentUserStore()

/** Somebody as he is now: lists may hold the user himself under a name or picture that he has changed since. */
export const newestOf = <Person extends { pri_user_id?: number | undefined }>(person: Person) =>
  person.pri_user_id !== undefined && person.pri_user_id === currentUser.id ? currentUser.profile : person

type Changes = {
  [G in keyof UserPreferences]: {
    [K in keyof NonNullable<UserPreferences[G]>]?: NonNullable<UserPreferences[G]>[K] | null
  }
}

/** The settings that are on their way, with what the backend holds of them and their last change. */
const underway = new Map<string, { held: Groups; last: Promise<ApiResult | undefined> }>()

/**
 * Sends these settings only; null clears one. They are shown at once, and what holds comes back unless the last change
 * of them succeeded. Answers nothing when the user has left meanwhile.
 */
export function patchPreferences(
  changes: Changes,
  send = () => patch('patchPreferences', { preferences: changes }),
): Promise<ApiResult | undefined> {
  const groups = changes as Groups
  const { logouts } = tokens
  const names = Object.entries(groups).flatMap(([group, keys]) =>
    Object.keys(keys ?? {}).map(key => `${group}.${key}`),
  )
  if (names.length === 0) return Promise.resolve({ status: 'success', data: undefined, code: 200 })
  const name = `${logouts} ${names.join()}`
  const held = valuesOf(currentUser.preferences as Groups, groups)
  const setting = underway.get(name) ?? { held, last: Promise.resolve(undefined) }
  underway.set(name, setting)
  currentUser.change(groups)

  const isOver = () => tokens.logouts !== logouts
  const turn = setting.last.then(async () => {
    const result = isOver() ? undefined : await send()
    const isDone = result?.status === 'success'
    if (isDone) setting.held = groups
    if (setting.last === turn) {
      underway.delete(name)
      if (!isDone && !isOver()) currentUser.change(setting.held)
    }
    return result
  })
  setting.last = turn
  return turn
}

export async function changePublicAccount(isPublic: boolean): Promise<ApiResult> {
  const result = await patch('changePublicAccount', { is_public: isPublic })
  if (result.status === 'success') {
    const answer = await getUserInfo()
    currentUser.update(
      answer.status === 'success' ? answer.data : { ...currentUser.profile, is_public: isPublic },
    )
  }
  return result
}

export const setPreferredAddPlantFlow = (flow: AddPlantFlow) =>
  patchPreferences({ plants_view: { add_plant_flow: flow } })

/** The own record. One that was read while something changed may hold the old value, so it is asked for again. */
async function getUserInfo(): Promise<ApiResult<UserProfile>> {
  const { profile } = currentUser
  await Promise.all([...underway.values()].map(({ last }) => last))
  const result = await call('getUserInfo', { path: 'users/me', read: userProfile })
  return result.status === 'success' && profile !== currentUser.profile ? getUserInfo() : result
}

const patch = (name: string, body: Record<string, unknown>) =>
  call(name, {
    method: 'PATCH',
    path: 'users/me',
    body,
    statuses: { 422: 'notValidHttps', 403: 'closedProfile' },
    // Whoever flips a switch wants to know at once whether it holds, and can flip it again.
    repeat: 'never',
  })

/** The entries that say something. */
function told<T extends object>(record: T): Partial<T> {
  return Object.fromEntries(
    Object.entries(record).filter(([, value]) => value !== undefined && value !== null && value !== ''),
  ) as Partial<T>
}

type Groups = Record<string, Record<string, unknown> | undefined>

/** What `groups` holds under the keys of `changes`. */
function valuesOf(groups: Groups, changes: Groups): Groups {
  return Object.fromEntries(
    Object.entries(changes).map(([group, keys]) => [
      group,
      Object.fromEntries(Object.keys(keys ?? {}).map(key => [key, groups[group]?.[key]])),
    ]),
  )
}
