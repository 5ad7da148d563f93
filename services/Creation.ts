import { makeAutoObservable, observableRef } from 'mobx'
import { randomText } from '../platform/random.ts'
import type { Draft, Unfinished } from './drafts.ts'
import type { ApiFailure, ApiResult } from './network/call.ts'
import { uploadPhotos } from './uploads.ts'

/** What differs from one kind of thing to another. */
interface CreationCalls<Facts, Made, Photo> {
  make(facts: Facts, key: string): Promise<ApiResult<Made>>
  idOf(made: Made): number
  /** Sends what was changed since the first try, perhaps nothing. "notFound" says that the thing was deleted since. */
  change(id: number, facts: Partial<Facts>): Promise<ApiResult<unknown>>
  sendPhoto(id: number, photo: Blob, isFirst: boolean): Promise<ApiResult<Photo>>
  /** The photos stand in the order of their arrival, so that one that fails holds up the others. */
  inOrder?: boolean
}

/**
 * What a form makes, with its photos: once, however often that is tried. After a failure it goes on with what is
 * missing, and so does its draft on a later visit.
 */
export class Creation<Facts extends object, Made, Photo> {
  facts: Facts
  /** Those that are still to be sent. */
  photos: readonly Blob[] = []
  /** Those that have arrived. */
  sent: readonly Photo[] = []
  /** Known once the thing is made. */
  id: number | undefined = undefined
  /** Where the form stands. */
  step: string | undefined = undefined
  hasChanges = false
  /** Marks all tries to make the thing, so that it is made once. */
  private key: string | undefined
  /** The names of all facts that were changed after they were sent. The others may have been changed elsewhere. */
  private changed = new Set<string>()
  private wasDraftAsked = false
  private draft: Draft<Unfinished<Facts, Photo>> | undefined
  private readonly calls: CreationCalls<Facts, Made, Photo>

  /** Without a draft nothing is kept, unless the user asks for it. */
  constructor(
    draft: Draft<Unfinished<Facts, Photo>> | undefined,
    facts: Facts,
    calls: CreationCalls<Facts, Made, Photo>,
  ) {
    this.draft = draft
    this.facts = facts
    this.calls = calls
    makeAutoObservable<this, 'key' | 'changed' | 'wasDraftAsked' | 'draft' | 'calls'>(
      this,
      {
        facts: observableRef,
        photos: observableRef,
        sent: observableRef,
        key: false,
        changed: false,
        wasDraftAsked: false,
        draft: false,
        calls: false,
      },
      { autoBind: true },
    )
  }

  change(changes: Partial<Facts>): void {
    this.facts = { ...this.facts, ...changes }
    if (this.key) for (const fact in changes) this.changed.add(fact)
    this.hasChanges = true
    this.keepDraft()
  }

  setPhotos(photos: readonly Blob[]): void {
    this.photos = photos
    this.hasChanges = true
    // Unlike a text, they would take too long once the app is being closed.
    void this.keepDraftNow()
  }

  stepTo(step: string): void {
    this.step = step
    if (this.hasChanges) this.keepDraft()
  }

  /** What an earlier visit left. The form asks for it once. */
  async findDraft(): Promise<FoundDraft<Facts, Photo> | undefined> {
    if (this.wasDraftAsked) return undefined
    this.wasDraftAsked = true
    return this.draft?.find()
  }

  restore({ value, photos }: FoundDraft<Facts, Photo>): void {
    this.facts = value.model
    this.photos = photos
    this.sent = value.sent ?? []
    this.id = value.id
    this.step = value.step
    this.key = value.key
    this.changed = new Set(value.changed)
    this.hasChanges = true
    // What was typed before the question may have taken its place.
    this.keepDraft()
  }

  /** Keeps it there from now on, in place of what that draft holds. */
  keepIn(draft: Draft<Unfinished<Facts, Photo>>): Promise<boolean> {
    this.draft = draft
    return this.keepDraftNow()
  }

  /** Makes the thing and sends its photos. Gives the first failure: then something is still missing. */
  async save(): Promise<ApiFailure | undefined> {
    const failure = (await this.sendFacts()) ?? (await this.sendPhotos())
    if (failure) return failure
    this.hasChanges = false
    await this.draft?.clear()
    return undefined
  }

  private async sendFacts(): Promise<ApiFailure | undefined> {
    const isRepeat = this.key !== undefined
    this.key ??= randomText()
    if (this.id === undefined) {
      await this.keepDraftNow()
      const made = await this.calls.make(this.facts, this.key)
      if (made.status !== 'success') return made
      this.id = this.calls.idOf(made.data)
      await this.keepDraftNow()
    }
    if (!isRepeat) return undefined
    // An earlier try may have made it, with the facts of that time.
    const changes = Object.entries(this.facts).filter(([fact]) => this.changed.has(fact))
    const result = await this.calls.change(this.id, Object.fromEntries(changes) as Partial<Facts>)
    if (result.status === 'success') {
      this.changed.clear()
      this.keepDraft()
      return undefined
    }
    if (result.status !== 'notFound') return result
    this.key = undefined
    this.changed.clear()
    this.id = undefined
    this.sent = []
    return this.sendFacts()
  }

  private async sendPhotos(): Promise<ApiFailure | undefined> {
    let failure: ApiFailure | undefined
    const send = async (photo: Blob, index: number) => {
      const result = await this.calls.sendPhoto(this.id!, photo, index === 0)
      if (result.status === 'success') {
        this.sent = [...this.sent, result.data]
        this.photos = this.photos.filter(one => one !== photo)
        await this.keepDraftNow()
      } else failure ??= result
      return result
    }
    await uploadPhotos(this.photos, send, { inOrder: this.calls.inOrder })
    return failure
  }

  private keepDraft() {
    if (!this.draft) return
    const { facts: model, id, sent, step, key, changed } = this
    this.draft.keep({ model, id, sent, step, key, changed: [...changed] }, this.photos)
  }

  private async keepDraftNow(): Promise<boolean> {
    this.keepDraft()
    return this.draft?.saveNow() ?? true
  }
}

export interface FoundDraft<Facts, Photo> {
  value: Unfinished<Facts, Photo>
  photos: Blob[]
}
