const characters = new Intl.Segmenter()

/** Cuts between characters as people see them: half an emoji would be broken text. The length is in UTF-16 units. */
export const limitText = (text: string, length: number): string =>
  text.length > length ? text.slice(0, characters.segment(text).containing(length)!.index) : text
