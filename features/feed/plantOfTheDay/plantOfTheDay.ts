/*
 * Keeps one answer about today's plant together with the time until which it holds. Callers use
 * load, which looks at the clock, or reload, which asks regardless; both end in ask, which stores
 * the outcome and sets the next due time and timer. A failure changes neither plant nor due time,
 * so what was shown stays. Signing out empties the shared instance.
 */
import { makeAutoObservable, observableRef } from 'mobx'
import type { PlantOfTheDay } from '../../../model/feed.ts'
import type { Plant } from '../../../model/plant.ts'
import type { UserProfile } from '../../../model/user.ts'
import type { ApiFailure } from '../../../services/network/call.ts'
import { tokens } from '../../../services/network/tokens.ts'
import { onSignOut } from '../../../services/session.ts'
import { getPlantOfTheDay } from '../api.ts'

/** Today's plant, one for the app. It is kept until the next one is due. */
export class PlantOfTheDayModel {
  current: PlantOfTheDay | undefined = undefined
  /** Why there is none, unless none was chosen today. */
  failure: ApiFailure | undefined = undefined
  /** Until then the last answer holds, in milliseconds. */
  private due = 0
  private timer: ReturnType<typeof setTimeout> | undefined = undefined
  /**
   * The request under way, shared by whoever calls reload meanwhile.
   */
  private loading: Promise<void> | undefined = undefined

  constructor() {
    makeAutoObservable<this, 'due' | 'timer' | 'loading'>(this, {
      current: observableRef,
      failure: observableRef,
      due: true,
      timer: false,
      loading: false,
    })
  }

  /** None was chosen. */
  get isMissing(): boolean {
    // The due time is 0 until an answer has come, which tells none chosen from not asked yet.
    return this.due > 0 && !this.current
  }

  /**
   * Reshapes the answer into an ordinary plant: owner and the viewer's marks move in, and the two
   * photo addresses become the one main photo.
   */
  get plant(): Plant | undefined {
    if (!this.current) return undefined
    const { plant, author, viewer_context: viewer } = this.current
    const { photo_url, photo_url_small, ...facts } = plant
    return {
      ...facts,
      pri_user_id: author.pri_user_id,
      is_liked_by_me: viewer.is_liked_by_me,
      is_wished_by_me: viewer.is_wished_by_me,
      photos: [{ is_main_photo: true, photo_url, photo_url_small }],
    }
  }

  get author(): UserProfile | undefined {
    return (
      this.current && { ...this.current.author, am_i_following: this.current.viewer_context.am_i_following }
    )
  }

  /** Asks only when something new is due. Timers sleep with the phone, so the clock is looked at here. */
  async load(): Promise<void> {
    if (Date.now() >= this.due) await this.reload()
  }

  reload(): Promise<void> {
    return (this.loading ??= this.ask().finally(() => (this.loading = undefined)))
  }

  clear(): void {
    clearTimeout(this.timer)
    this.due = 0
    this.loading = undefined
    this.current = this.failure = undefined
  }

  private async ask() {
    // Compared again after the wait: an answer asked for before a sign-out must not fill the
    // emptied model.
    const { logouts } = tokens
    const result = await getPlantOfTheDay()
    if (tokens.logouts !== logouts) return
    if (result.status === 'success') {
      this.current = result.data
      // At least a second, so that a 0 cannot make the timer ask without pause.
      this.wait(Math.max(result.data.seconds_until_next, 1))
    } else if (result.status === 'notFound') {
      this.current = undefined
      // Hour 24 is the next local midnight: at 22:00 this gives 7200 seconds.
      this.wait((new Date().setHours(24, 0, 0, 0) - Date.now()) / 1000)
    }
    this.failure = result.status === 'success' || result.status === 'notFound' ? undefined : result
  }

  private wait(seconds: number) {
    // Only one timer may be pending, or an earlier one would ask too soon.
    clearTimeout(this.timer)
    this.due = Date.now() + seconds * 1000
    this.timer = setTimeout(() => void this.reload(), seconds * 1000)
  }
}

export const plantOfTheDay = new PlantOfTheDayModel()

onSignOut(() => plantOfTheDay.clear())
