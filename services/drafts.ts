import { adFacts, adImage } from '../model/market.ts'
import { plant, plantPhoto } from '../model/plant.ts'
import {
  attachedAd,
  attachedPlant,
  postImage,
  postType,
  type AttachedAd,
  type AttachedPlant,
} from '../model/post.ts'
import {
  firstOf,
  int,
  isObject,
  list,
  orElse,
  record,
  text,
  type Reader,
  type RecordOf,
} from '../model/record.ts'
import { onLeave } from '../platform/app.ts'
import { deleteFile, readFile, writeFile } from '../platform/files.ts'
import { preferences } from './preferences.ts'
import { photoKey, restorePhotoKey } from './uploads.ts'

const delay = 1000

type DraftKey = 'plantDraft' | 'adDraft' | 'postDraft' | 'photoUploads'

interface Kept<T> {
  value: T
  photos: Blob[]
}

/** One unfinished thing that is kept between visits, with its photos. */
export class Draft<T extends object> {
  /** What the device doesn't have yet. */
  private unsaved: Kept<T> | undefined
  private timer: ReturnType<typeof setTimeout> | undefined
  /** Writing and clearing follow one another, so that none undoes the other halfway. */
  private last: Promise<unknown> = Promise.resolve()
  private readonly key: DraftKey
  private readonly read: Reader<T>

  constructor(key: DraftKey, read: Reader<T>) {
    this.key = key
    this.read = read
    onLeave(() => void this.saveNow())
  }

  /** What an earlier visit left. A photo that is lost leaves the others, and what can't be read is cleared. */
  async find(): Promise<Kept<T> | undefined> {
    await this.last
    const stored = preferences.get(this.key)
    if (!stored) return undefined
    try {
      const value = this.read(JSON.parse(stored))
      const photos = await Promise.all(this.photoNames().map(restorePhoto))
      return { value, photos: photos.filter(photo => photo !== undefined) }
    } catch (error) {
      console.log(`🔴 [${this.key}] ${error}`)
      await this.clear()
      return undefined
    }
  }

  /** Stores it once nothing has changed for a second, or when the app is left before. */
  keep(value: T, photos: readonly Blob[]): void {
    this.unsaved = { value, photos: [...photos] }
    clearTimeout(this.timer)
    this.timer = setTimeout(() => void this.saveNow(), delay)
  }

  /** Stores what was kept last. False when that failed: it can be tried again. */
  saveNow(): Promise<boolean> {
    clearTimeout(this.timer)
    return this.follow(async () => {
      const { unsaved } = this
      if (!unsaved) return true
      await this.write(unsaved)
      if (this.unsaved === unsaved) this.unsaved = undefined
      return true
    })
  }

  clear(): Promise<boolean> {
    clearTimeout(this.timer)
    this.unsaved = undefined
    return this.follow(async () => {
      const photos = this.photoNames()
      await preferences.remove(this.key)
      await Promise.all(photos.map(deleteFile))
      return true
    })
  }

  /** New photos first, the text next and the old photos last: whenever it ends, the draft is whole. */
  private async write({ value, photos }: Kept<T>) {
    const before = this.photoNames()
    const names = photos.map(photoKey)
    for (const [index, name] of names.entries()) {
      if (!before.includes(name)) await writeFile(name, photos[index]!)
    }
    await preferences.set(this.key, JSON.stringify({ ...value, image_paths: names }))
    await Promise.all(before.filter(name => !names.includes(name)).map(deleteFile))
  }

  private photoNames(): string[] {
    try {
      return photoNames(JSON.parse(preferences.get(this.key) ?? '{}')).image_paths
    } catch {
      return []
    }
  }

  private follow(step: () => Promise<boolean>): Promise<boolean> {
    const result = this.last.then(step).catch(error => {
      console.log(`🔴 [${this.key}] ${error}`)
      return false
    })
    this.last = result
    return result
  }
}

const photoNames = record({ image_paths: orElse(list(text), []) })

async function restorePhoto(name: string) {
  const photo = await readFile(name).catch(() => undefined)
  if (photo) restorePhotoKey(photo, name)
  return photo
}

/**
 * How far a form has come: its step, the key of what it sends first, what was changed after that was sent, and the
 * number of what was made of it.
 */
const progress = record({ step: text, key: text, changed: list(text), id: int })

export interface Unfinished<Facts, Photo> extends RecordOf<typeof progress> {
  model: Facts
  /** The photos that have arrived. */
  sent?: readonly Photo[] | undefined
}

const draftOf =
  <Facts, Photo>(model: Reader<Facts>, photo: Reader<Photo>): Reader<Unfinished<Facts, Photo>> =>
  value => ({
    ...progress(value),
    ...record({ sent: list(photo) })(value),
    model: model(isObject(value) && value.model),
  })

export const plantDraft = new Draft('plantDraft', draftOf(plant, plantPhoto))
export const adDraft = new Draft('adDraft', draftOf(adFacts, adImage))

/** Earlier drafts hold one plant, or only the numbers of plant and ad. */
const plantsOrOne: Reader<AttachedPlant[]> = value =>
  Array.isArray(value)
    ? list(attachedPlant)(value)
    : [isObject(value) ? attachedPlant(value) : { plant_id: int(value) }]
const adOrNumber: Reader<AttachedAd> = value => (isObject(value) ? attachedAd(value) : { ad_id: int(value) })

const unfinishedPost = record({
  text: orElse(text, ''),
  post_type: postType,
  attached_plants: orElse(firstOf(plantsOrOne, 'attached_plants', 'attached_plant', 'attached_plant_id'), []),
  attached_market_ad: firstOf(adOrNumber, 'attached_market_ad', 'attached_market_ad_id'),
})
export interface UnfinishedPost extends RecordOf<typeof unfinishedPost> {}

const postProgress = draftOf(unfinishedPost, postImage)

/** Earlier drafts are the post itself. */
export const postDraft = new Draft('postDraft', value =>
  postProgress(isObject(value) && !value.model ? { model: value } : value),
)

/** The keys of a plant's photos that the backend doesn't have yet. */
const photosOfPlant = record({ plant_id: orElse(int, 0), photos: orElse(list(text), []) })

export const photoUploads = new Draft('photoUploads', record({ plants: orElse(list(photosOfPlant), []) }))
