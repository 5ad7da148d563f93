/*
 * Stores places as a list of JSON strings, one for each place, so that each is parsed on its own.
 * Saving replaces the whole list, so callers must pass every place that is to remain.
 */
import { locationTags, savedLocation, type SavedLocation } from '../../model/place.ts'
import { preferences } from '../../services/preferences.ts'
import { textOf } from '../../ui/texts/texts.ts'

/** The places that the device keeps. One that can't be read hides no other. */
export const loadSavedLocations = (): SavedLocation[] =>
  (preferences.get('saved_locations') ?? []).flatMap(text => {
    try {
      return [savedLocation(JSON.parse(text))]
    } catch (error) {
      console.log(`Ошибка при загрузке адресов из локального хранилища: ${error}`)
      return []
    }
  })

export async function saveLocations(places: readonly SavedLocation[]): Promise<void> {
  // A missing name becomes null because JSON.stringify would leave out an undefined field.
  const texts = places.map(({ lat, lon, address, tag, customName = null }) =>
    JSON.stringify({ lat, lon, address, tag, customName }),
  )
  try {
    await preferences.set('saved_locations', texts)
  } catch (error) {
    // The promise resolves even when writing fails.
    console.log(`Ошибка при записи адресов в локальное хранилище: ${error}`)
  }
}

export const savedLocationTitle = ({ tag, customName }: SavedLocation): string =>
  tag === locationTags.meetingPoint ? textOf('tag_meeting_point') : customName || textOf('tag_custom_name')
