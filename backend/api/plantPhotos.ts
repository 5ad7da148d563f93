import type { PlantPhoto } from '../../model/plant.ts'
import { notFound } from '../../model/refusals.ts'
import { Refusal } from '../answers.ts'
import { routes, uploads, writes } from '../calls.ts'
import { run, update, value } from '../database.ts'
import { flag, given, text, time } from '../input.ts'
import type { User } from '../people.ts'
import { addPhoto, expectPhoto, photosOf, type Photo } from '../photos.ts'
import type { Picture } from '../pictures.ts'
import { findOwnPlant, photoRecord } from '../plants.ts'

routes.post(
  '/plants/:id/photos',
  uploads(
    ({ user, params }) => expectPhoto('plant_id', findOwnPlant(user, params.id).id),
    ({ user, params, query, picture, now }) => ({
      photo: addPlantPhoto(user, params.id, picture, query.is_main_photo === '1', now),
    }),
  ),
)

routes.patch(
  '/plants/:id/photos/:photo',
  writes(({ user, params, body }) => changePlantPhoto(user, params.id, params.photo, body)),
)

// When it was the main one, no other is marked: the first one counts.
routes.delete(
  '/plants/:id/photos/:photo',
  writes(({ user, params }) => {
    run('DELETE FROM photos WHERE id = ?', findOwnPhoto(user, params.id, params.photo).id)
  }),
)

export function addPlantPhoto(
  user: User,
  plantId: number,
  picture: Picture,
  isMain: boolean,
  now: number,
): PlantPhoto {
  findOwnPlant(user, plantId)
  const isFirst = value<number>('SELECT count(*) FROM photos WHERE plant_id = ?', plantId) === 0
  const { id } = addPhoto('plant_id', plantId, picture, now)
  if (isMain || isFirst || user.preferences.plants_view.new_photo_as_main) markMain(plantId, id)
  return photoRecord(findOwnPhoto(user, plantId, id))
}

/** Changes what the input holds. Another photo takes the mark of the main one, but none can give it away. */
export function changePlantPhoto(user: User, plantId: number, photoId: number, input: object): PlantPhoto {
  findOwnPhoto(user, plantId, photoId)
  const { is_main_photo, custom_date_unix, ...changes } = given(input, {
    is_private: flag,
    is_main_photo: flag,
    description: text(2000),
    custom_date_unix: time,
  })
  update('photos', photoId, {
    ...changes,
    ...(custom_date_unix !== undefined && { custom_date: custom_date_unix }),
  })
  if (is_main_photo) markMain(plantId, photoId)
  return photoRecord(findOwnPhoto(user, plantId, photoId))
}

const markMain = (plantId: number, photoId: number) =>
  run('UPDATE photos SET is_main = (id = ?) WHERE plant_id = ?', photoId, plantId)

function findOwnPhoto(user: User, plantId: number, photoId: number): Photo {
  findOwnPlant(user, plantId)
  const photo = photosOf('plant_id', plantId).find(({ id }) => id === photoId)
  if (!photo) throw new Refusal(404, notFound)
  return photo
}
