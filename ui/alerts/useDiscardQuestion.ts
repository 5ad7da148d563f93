import { useBackGuard } from '../navigation/navigation.ts'
import { showCustomAlert } from './alert.tsx'

/** Whoever leaves a page with changes that nothing keeps is asked first. */
export function useDiscardQuestion(hasChanges: boolean): void {
  useBackGuard(async () => {
    if (!hasChanges) return true
    const pressed = await showCustomAlert('photo_editor_discard_title', {
      buttons: ['photo_editor_keep_editing', 'photo_editor_discard_confirm'],
      danger: true,
    })
    return pressed === 1
  })
}
