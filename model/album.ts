import { isObject, orElse, parseIntOrZero, record, text, type Reader, type RecordOf } from './record.ts'

const addresses: Reader<string[]> = value =>
  Array.isArray(value) ? value.map(entry => String(entry ?? '')).filter(entry => entry !== '') : []

export const plantAlbum = record({
  album_id: parseIntOrZero,
  name: orElse(text, ''),
  plants_count: parseIntOrZero,
  preview_photos: orElse(addresses, []),
})
export interface PlantAlbum extends RecordOf<typeof plantAlbum> {}

const albums: Reader<PlantAlbum[]> = value =>
  Array.isArray(value) ? value.filter(isObject).map(plantAlbum) : []

/** All albums at once. */
export const albumsList = record({ items: orElse(albums, []), total_count: parseIntOrZero })
export interface AlbumsList extends RecordOf<typeof albumsList> {}

/** How many plants came into an album, and how many were in it already or aren't there. */
export const albumAddCounts = record({ added_count: parseIntOrZero, ignored_count: parseIntOrZero })
export interface AlbumAddCounts extends RecordOf<typeof albumAddCounts> {}

export const albumRemoveCounts = record({ removed_count: parseIntOrZero })
export interface AlbumRemoveCounts extends RecordOf<typeof albumRemoveCounts> {}
