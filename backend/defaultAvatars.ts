import { existsSync } from 'node:fs'
import { join } from 'node:path'
import type { Context, Next } from 'hono'
import { avatarDrawing } from './demo/drawings.ts'
import { drawPicture, picturesFolder, storePicture } from './pictures.ts'

/** The ready-made avatars, by the names of their pictures. */
export const defaultAvatars = Array.from({ length: 12 }, (_, index) => `avatar-${index + 1}`)

/**
 * Draws a ready-made avatar when somebody looks at it and its files aren't there: at first, and after one of its users
 * has taken another.
 */
export async function drawDefaultAvatar(context: Context, next: Next): Promise<void> {
  const file = context.req.param('file')!
  const name = file.replace(/(-small)?\.jpg$/, '')
  const isMissing = () => !existsSync(join(picturesFolder(), file))
  if (defaultAvatars.includes(name) && isMissing()) {
    const picture = await drawPicture(avatarDrawing(defaultAvatars.indexOf(name)))
    // Whoever was faster is reading the files by now.
    if (isMissing()) storePicture(picture, name)
  }
  await next()
}
