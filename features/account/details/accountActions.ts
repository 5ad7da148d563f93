import { isWebLink } from '../../../model/links.ts'
import type { ProfileVisibilitySettings } from '../../../model/userPreferences.ts'
import { changePublicAccount, currentUser, patchPreferences } from '../../../services/currentUser.ts'
import { turn, turnedTo } from '../../../services/optimistic.ts'
import { showNotice, tellFailure } from '../../../ui/alerts/notice.tsx'
import type { TextKey } from '../../../ui/texts/texts.ts'
import { patchUserInfoUsername } from '../api.ts'

/** The messages for what guests see from now on, and no more. */
const visibilityMessages = {
  show_plant_price: ['purchase_price_visible', 'purchase_price_hidden'],
  show_plant_services: ['services_visible', 'services_hidden'],
  show_plant_notes: ['notes_visible', 'notes_hidden'],
  show_archived_plants: ['archived_plants_visible', 'archived_plants_hidden'],
} as const satisfies Record<keyof ProfileVisibilitySettings, [TextKey, TextKey]>

export async function changeVisibility(
  setting: keyof ProfileVisibilitySettings,
  isVisible: boolean,
): Promise<void> {
  const result = await patchPreferences({ privacy: { [setting]: isVisible } })
  if (!result) return
  if (result.status !== 'success') return tellFailure(result)
  const [visible, hidden] = visibilityMessages[setting]
  showNotice(isVisible ? visible : hidden)
}

const publicAccount = 'public account'

/** As the switch shows it. */
export const isAccountPublic = () => turnedTo(publicAccount) ?? currentUser.profile.is_public ?? false

export async function setPublicAccount(isPublic: boolean): Promise<void> {
  tellFailure(await turn(publicAccount, isPublic, () => {}, changePublicAccount))
}

/** An empty text removes the link. Tells whether the text was taken. */
export async function saveContactLink(text: string): Promise<boolean> {
  const link = text.trim()
  if (link === (currentUser.preferences.contacts?.contact_link ?? '')) return true
  if (link && !isWebLink(link)) {
    showNotice(/^https?:\/\//i.test(link) ? 'link_invalid_format' : 'link_validation_error', 'error')
    return false
  }
  const result = await patchPreferences({ contacts: { contact_link: link || null } })
  if (result?.status === 'success') showNotice(link ? 'link_other_text_successfull_changed' : 'link_deleted')
  else if (result) tellFailure(result, { notValidHttps: 'link_validation_error' })
  return result?.status === 'success'
}

export const saveContactText = (text: string) =>
  patchPreferences({ contacts: { contact_text: text.trim() || null } })

export const saveAbout = (text: string) => patchPreferences({ profile: { about: text.trim() || null } })

/** Tells whether the name was taken. */
export async function saveUsername(text: string): Promise<boolean> {
  const username = text.trim()
  if (username.length < 2) {
    showNotice(username ? 'error_username_short' : 'error_empty_field', 'error')
    return false
  }
  const result = await patchUserInfoUsername(username)
  if (result.status === 'success') currentUser.update({ ...currentUser.profile, username })
  else tellFailure(result)
  return result.status === 'success'
}
