import { randomBytes } from 'node:crypto'
import { mkdirSync, writeFileSync } from 'node:fs'
import { rm } from 'node:fs/promises'
import { join } from 'node:path'
import sharp, { type Sharp } from 'sharp'
import { fileTooLarge, notAPicture } from '../model/refusals.ts'
import { all, run } from './database.ts'
import { Refusal } from './answers.ts'
import { settings } from './settings.ts'

/** A picture that has arrived, upright and without metadata, which may tell where somebody lives. */
export interface Picture {
  large: Buffer
  small: Buffer
  width: number
  height: number
  /** One that can be drawn again needn't wait for the disk. */
  isDrawn?: boolean
  name?: string
}

export const largestUpload = 12_000_000
const readable = ['jpeg', 'png', 'webp', 'heif']

/** Reads a picture that a user has sent, when it is its turn. */
export async function makePicture(bytes: Uint8Array, user: number): Promise<Picture> {
  if (bytes.length > largestUpload) throw new Refusal(413, fileTooLarge)
  await new Promise<void>(begin => {
    waiting.push({ user, begin })
    beginNext()
  })
  try {
    // Some phones write small faults into their photos, which any viewer forgives. Half a photo is refused.
    const source = sharp(bytes, { limitInputPixels: 100_000_000, failOn: 'error' })
    const { format } = await source.metadata()
    if (!readable.includes(format)) throw new TypeError(`unknown format ${format}`)
    return await inBothSizes(source.autoOrient())
  } catch {
    throw new Refusal(400, notAPicture)
  } finally {
    busy.delete(user)
    beginNext()
  }
}

const waiting: { user: number; begin(): void }[] = []
const busy = new Set<number>()

/**
 * A few kilobytes can hold a picture that takes seconds and hundreds of megabytes, in threads that all reading of files
 * shares. So there are two at a time, and one of each user: nobody has to wait for all the photos of another.
 */
function beginNext() {
  const next = waiting.findIndex(({ user }) => !busy.has(user))
  if (next < 0 || busy.size === 2) return
  const [{ user, begin }] = waiting.splice(next, 1) as [(typeof waiting)[number]]
  busy.add(user)
  begin()
}

/** Makes a picture of an SVG drawing of our own. */
export async function drawPicture(drawing: string): Promise<Picture> {
  return { ...(await inBothSizes(sharp(Buffer.from(drawing)))), isDrawn: true }
}

/** The two JPEGs that are kept, with longer sides of at most 1920 and 480 pixels. */
async function inBothSizes(source: Sharp): Promise<Picture> {
  const { data: large, info } = await shrink(source, 1920)
  const { data: small } = await shrink(sharp(large), 480)
  return { large, small, width: info.width, height: info.height }
}

/**
 * Writes the files and gives the name under which a row keeps the picture. The files go when the row has gone. What a
 * user has sent is on the disk before the row is, so that a power cut can't leave one without the other.
 */
export function storePicture(picture: Picture, name = picture.name ?? newName()): string {
  const [largeFile, smallFile] = files(name)
  const options = { flush: !picture.isDrawn }
  try {
    writeFileSync(largeFile, picture.large, options)
    writeFileSync(smallFile, picture.small, options)
  } catch (error) {
    // On a full disk they would stay behind empty.
    void Promise.allSettled(files(name).map(remove))
    throw error
  }
  run('DELETE FROM dropped_pictures WHERE picture = ?', name)
  return name
}

/**
 * Gives a picture its name just before the transaction that stores it. Its files count as dropped until that holds: no
 * refusal and no kill leaves them behind.
 */
export function withName(picture: Picture): Picture {
  const name = newName()
  run('INSERT INTO dropped_pictures VALUES (?)', name)
  return { ...picture, name }
}

const newName = () => randomBytes(16).toString('hex')

let host = ''

/** Addresses of pictures begin with the host that was asked, unless the settings name one. */
export function answerAs(origin: string): void {
  host = settings.publicUrl ?? origin
}

export const photoUrls = (picture: string | null) => ({
  photo_url: picture ? `${host}/pictures/${picture}.jpg` : undefined,
  photo_url_small: picture ? `${host}/pictures/${picture}-small.jpg` : undefined,
})

export const avatarUrls = (avatar: string | null) => {
  const { photo_url, photo_url_small } = photoUrls(avatar)
  return { avatar_url: photo_url, avatar_url_small: photo_url_small }
}

export const picturesFolder = () => join(settings.data, 'pictures')

export const openPictures = () => mkdirSync(picturesFolder(), { recursive: true })

/** Deletes the files of pictures that no row holds any more. Nobody has to wait for it. */
export function removeDroppedPictures(): Promise<void> {
  removing ??= removeAll()
    .catch(console.error)
    .finally(() => (removing = undefined))
  return removing
}

let removing: Promise<void> | undefined

async function removeAll() {
  const dropped = () =>
    all<{ picture: string }>('SELECT picture FROM dropped_pictures').map(({ picture }) => picture)
  for (let names = dropped(); names.length > 0; names = dropped()) {
    // One after the other, since whoever looks at pictures meanwhile needs the same threads.
    for (const name of names) await Promise.all(files(name).map(remove))
    run(
      'DELETE FROM dropped_pictures WHERE picture IN (SELECT value FROM json_each(?))',
      JSON.stringify(names),
    )
  }
}

const files = (name: string): [string, string] => [
  join(picturesFolder(), `${name}.jpg`),
  join(picturesFolder(), `${name}-small.jpg`),
]

const remove = (file: string) => rm(file, { force: true })

const shrink = (source: Sharp, longest: number) =>
  source
    .resize(longest, longest, { fit: 'inside', withoutEnlargement: true })
    .flatten({ background: 'white' })
    .jpeg({ quality: 85 })
    .toBuffer({ resolveWithObject: true })
