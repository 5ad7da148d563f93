const longest = 550
const shortest = 183

/**
 * A table breaks between rows only, so a long note takes several: cut at the end of a line, else between words, unless
 * that leaves too little.
 */
export function splitNoteForTable(note = ''): string[] {
  const parts: string[] = []
  let rest = note.trim()
  while (rest.length > longest) {
    const place = [rest.lastIndexOf('\n', longest), rest.lastIndexOf(' ', longest), longest].find(
      place => place >= shortest,
    )!
    parts.push(rest.slice(0, place).trimEnd())
    rest = rest.slice(place).trimStart()
  }
  return rest || parts.length === 0 ? [...parts, rest || '-'] : parts
}
