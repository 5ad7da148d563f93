/*
 * Leads the user through one or two sheets to a request for a place in the catalogue. Whoever is
 * listed already is just told so. A private profile has to go public first, and only success there
 * leads on to the sheet that sends the request.
 */
import { selectionClick } from '../../../platform/haptics.ts'
import { MessageSheet } from '../../../ui/alerts/MessageSheet.tsx'
import { showNotice } from '../../../ui/alerts/notice.tsx'
import { open } from '../../../ui/navigation/navigation.ts'
import type { StoresViewModel } from './StoresViewModel.ts'

/** Asks for a place in the catalogue. Whoever has a private profile makes it public before. */
export async function joinCatalog(model: StoresViewModel): Promise<void> {
  selectionClick()
  if (model.isListed) {
    await open(MessageSheet, {
      title: 'stores_already_in_catalog_title',
      text: 'stores_already_in_catalog_body',
      buttons: [{ label: 'alert_button_ok', look: 'yellow' }],
    })
    return
  }
  if (!model.mayBeListed && !(await goPublic(model))) return
  await open(MessageSheet, {
    title: 'stores_sheet_join_title',
    text: 'stores_sheet_join_body',
    buttons: [{ label: 'stores_write_us_cta', run: () => sendRequest(model) }],
  })
}

async function goPublic(model: StoresViewModel): Promise<boolean> {
  // Its boolean tells the sheet how the press went. After a failure the same button can be pressed
  // again.
  const run = async () => {
    const { status } = await model.openProfileForCatalog()
    if (status !== 'success') showNotice('stores_open_profile_error', 'error')
    return status === 'success'
  }
  const pressed = await open(MessageSheet, {
    title: 'stores_sheet_open_profile_title',
    text: 'stores_sheet_open_profile_body',
    buttons: [{ label: 'stores_open_profile_cta', look: 'yellow', run }],
  })
  // Undefined means the sheet was left without a successful press, which ends the joining in
  // `joinCatalog`.
  return pressed !== undefined
}

async function sendRequest(model: StoresViewModel): Promise<boolean> {
  const { status } = await model.requestCatalogListing()
  if (status === 'success') showNotice('stores_feedback_sent')
  else showNotice('stores_feedback_error', 'error')
  return status === 'success'
}
