import { create, type Font } from 'fontkit'
import { covers, fontFiles, type FontFile } from './fontFiles.ts'

export interface LoadedFont {
  regular: Font
  medium: Font
}

/** Pictures among the letters. Some signs, such as ©, are both, and letters unless something says otherwise. */
export const isEmoji = (sign: string): boolean => /\p{Emoji_Presentation}|\uFE0F/u.test(sign)

/** The fonts that have the characters of a text, and no others. */
export async function loadFonts(text: string): Promise<LoadedFont[]> {
  const loaded = new Map<FontFile, Promise<LoadedFont>>()
  const load = (file: FontFile) => {
    if (!loaded.has(file)) loaded.set(file, loadFont(file))
    return loaded.get(file)!
  }
  const find = async (character: string) => {
    const code = character.codePointAt(0)!
    for (const file of fontFiles)
      if (covers(file, code) && (await load(file)).regular.hasGlyphForCodePoint(code)) return
  }
  // A blank is in every document, and so are the signs of a cut.
  const characters = new Set(`${text} …`.normalize())
  await Promise.all([...characters].filter(character => !isEmoji(character)).map(find))
  const inOrder = fontFiles.filter(file => loaded.has(file))
  return Promise.all(inOrder.map(load))
}

async function loadFont({ regular, medium }: FontFile): Promise<LoadedFont> {
  const [font, bolder] = await Promise.all([readFont(regular), medium && readFont(medium)])
  return { regular: font, medium: bolder || font }
}

async function readFont(address: string): Promise<Font> {
  const response = await fetch(address)
  if (!response.ok) throw new Error(`no font: ${response.status}`)
  return create(new Uint8Array(await response.arrayBuffer()) as Buffer) as Font
}
