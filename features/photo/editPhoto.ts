import { open } from '../../ui/navigation/navigation.ts'
import { keepOrigin, type Origin } from './keptEdits.ts'

/**
 * Lets a photo be edited, and gives the new one. One that was edited before starts again from the unedited picture, with
 * all that was done to it.
 */
export async function editPhoto({ photo, snapshot }: Partial<Origin> & Pick<Origin, 'photo'>) {
  const edited = await open('/photoEditor', { photo, snapshot })
  if (edited?.snapshot) await keepOrigin(edited.photo, { photo, snapshot: edited.snapshot })
  return edited?.photo
}
