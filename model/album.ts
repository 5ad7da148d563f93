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
