import { makeAutoObservable, observableRef } from 'mobx'
import type { AttachedAd, AttachedPlant, CommunityPost, PostImage, PostType } from '../../model/post.ts'
import { appConfig } from '../../services/appConfig.ts'
import { Creation, type FoundDraft } from '../../services/Creation.ts'
import { postDraft, type UnfinishedPost } from '../../services/drafts.ts'
import type { ApiFailure, ApiResult } from '../../services/network/call.ts'
import { deletePost, getPost } from '../../services/posts.ts'
import { moved } from '../../ui/lists/useReorder.ts'
import { publishOrigin } from '../photo/keptEdits.ts'
import { createPost, patchPost, uploadPostImage } from './api.ts'

/** A new post. Whatever fails, trying again goes on where it stopped. */
export class PostCreateModel {
  private published: CommunityPost | undefined = undefined
  /** Also when all has arrived: the page leaves as it was. */
  private isSending = false
  private readonly creation: Creation<UnfinishedPost, CommunityPost, PostImage>

  constructor({ plant, ad }: { plant?: AttachedPlant | undefined; ad?: AttachedAd | undefined } = {}) {
    const facts: UnfinishedPost = {
      text: '',
      post_type: 'showcase',
      attached_plants: plant ? [plant] : [],
      attached_market_ad: plant ? undefined : ad,
    }
    this.creation = new Creation(postDraft, facts, {
      make: async (post, key) => this.take(await createPost(post, key)),
      idOf: post => post.post_id,
      change: (id, changes) => this.sendChanges(id, changes),
      sendPhoto: (id, photo) => this.sendPhoto(id, photo),
      inOrder: true,
    })
    makeAutoObservable<this, 'creation' | 'published'>(this, { published: observableRef, creation: false })
  }

  /** As it was published, perhaps without some of its photos. */
  get post(): CommunityPost | undefined {
    return this.published && { ...this.published, images: [...this.creation.sent] }
  }

  get text(): string {
    return this.creation.facts.text
  }

  get postType(): PostType {
    return this.creation.facts.post_type
  }

  get attachedPlants(): AttachedPlant[] {
    return this.creation.facts.attached_plants
  }

  get attachedAd(): AttachedAd | undefined {
    return this.creation.facts.attached_market_ad
  }

  /** Those that have arrived, and after them those that are still to be sent. */
  get photos(): readonly (PostImage | Blob)[] {
    return [...this.creation.sent, ...this.creation.photos]
  }

  get photosLeft(): number {
    return Math.max(appConfig.maxPhotosPerPost - this.photos.length, 0)
  }

  /** Only its text and the missing photos can change any more. While they are sent, nothing moves. */
  get isPublished(): boolean {
    return this.creation.id !== undefined && !this.isSending
  }

  get canPublish(): boolean {
    return this.text.trim() !== ''
  }

  get hasChanges(): boolean {
    return this.creation.hasChanges
  }

  /** There is something that would be lost. */
  get hasContent(): boolean {
    return this.hasChanges && isWorthKeeping(this.creation.facts, this.photos.length)
  }

  setText(text: string): void {
    this.creation.change({ text })
  }

  choosePostType(post_type: PostType): void {
    this.creation.change({ post_type })
  }

  /** A post is about plants or an ad, never about both. */
  setAttachedPlants(attached_plants: AttachedPlant[]): void {
    this.creation.change({
      attached_plants,
      ...(attached_plants.length > 0 && { attached_market_ad: undefined }),
    })
  }

  moveAttachedPlant(from: number, to: number): void {
    this.creation.change({ attached_plants: moved(this.attachedPlants, from, to) })
  }

  setAttachedAd(ad: AttachedAd | undefined): void {
    this.creation.change({ attached_market_ad: ad, ...(ad && { attached_plants: [] }) })
  }

  addPhotos(photos: readonly Blob[]): void {
    this.creation.setPhotos([...this.creation.photos, ...photos.slice(0, this.photosLeft)])
  }

  /** Unless it was taken out meanwhile. */
  replacePhoto(photo: Blob, edited: Blob): void {
    const { photos } = this.creation
    if (photos.includes(photo)) this.creation.setPhotos(photos.map(one => (one === photo ? edited : one)))
  }

  removePhoto(index: number): void {
    this.creation.setPhotos(this.creation.photos.toSpliced(index - this.creation.sent.length, 1))
  }

  movePhoto(from: number, to: number): void {
    const { sent, photos } = this.creation
    this.creation.setPhotos(moved(photos, from - sent.length, Math.max(to - sent.length, 0)))
  }

  /** What an earlier visit left, if it is worth a question. */
  async findDraft(): Promise<FoundDraft<UnfinishedPost, PostImage> | undefined> {
    const draft = await this.creation.findDraft()
    if (!draft) return undefined
    const { model, sent = [] } = draft.value
    return isWorthKeeping(model, draft.photos.length + sent.length) ? draft : undefined
  }

  restore({ value, photos }: FoundDraft<UnfinishedPost, PostImage>): void {
    const { model } = value
    const ad = model.attached_plants.length > 0 ? undefined : model.attached_market_ad
    this.creation.restore({ value: { ...value, model: { ...model, attached_market_ad: ad } }, photos })
  }

  /** Gives the reason when something is still missing. */
  async submit(): Promise<ApiFailure | undefined> {
    this.isSending = true
    const failure = await this.creation.save()
    if (failure) this.isSending = false
    return failure
  }

  private async sendChanges(
    id: number,
    { text, ...fixed }: Partial<UnfinishedPost>,
  ): Promise<ApiResult<unknown>> {
    // Nobody has seen the answer to an earlier try, and what it made can't be changed in this: it is written anew.
    if (Object.keys(fixed).length > 0) {
      const deleted = await deletePost(id)
      return deleted.status === 'success' ? { status: 'notFound' } : deleted
    }
    return this.take(await (text === undefined ? getPost(id) : patchPost(id, text)))
  }

  private async sendPhoto(id: number, photo: Blob): Promise<ApiResult<PostImage>> {
    const result = await uploadPostImage(id, photo)
    if (result.status === 'success') await publishOrigin(photo, result.data.image_id)
    return result
  }

  private take(result: ApiResult<CommunityPost>) {
    if (result.status === 'success') this.published = result.data
    return result
  }
}

const isWorthKeeping = (post: UnfinishedPost, photos: number): boolean =>
  post.text.trim() !== '' ||
  post.post_type !== 'showcase' ||
  post.attached_plants.length > 0 ||
  post.attached_market_ad !== undefined ||
  photos > 0
