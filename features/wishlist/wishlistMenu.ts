import Pdf from '~icons/material-symbols/picture-as-pdf-outline-rounded'
import Share from '~icons/material-symbols/share-outline'
import { plantLink } from '../../model/links.ts'
import type { Wish } from '../../model/wish.ts'
import { share } from '../../platform/share.ts'
import { appConfig } from '../../services/appConfig.ts'
import { showActionSheet } from '../../ui/alerts/actionSheet.tsx'
import { showBusy } from '../../ui/alerts/busy.tsx'
import { copyTextToClipboard, showNotice, tellFailure } from '../../ui/alerts/notice.tsx'
import { open } from '../../ui/navigation/navigation.ts'
import { textOf } from '../../ui/texts/texts.ts'
import { fetchAllWishes } from './api.ts'

/** What can be done with the wishlist as a whole. */
export const showWishlistMenu = (): Promise<void> =>
  showActionSheet([
    {
      title: 'menu_action_action',
      entries: [
        { icon: Pdf, label: 'create_pdf', run: openWishlistPdf },
        { icon: Share, label: 'share_wishes_in_text', run: shareWishlistText },
      ],
    },
  ])

/** The open wishes, to be read by somebody else; empty when there are none. */
export function wishlistText(wishes: readonly Wish[]): string {
  const wanted = wishes.filter(wish => !wish.is_checked)
  if (wanted.length === 0) return ''
  const entries = wanted.map(({ name, note, source_plant_id, meta }, index) => {
    const plantId = source_plant_id ?? meta?.source?.plant_id
    const lines = [`${index + 1}. ${name}`]
    if (plantId !== undefined) lines.push(`   🔗 ${plantLink(appConfig.site, plantId)}`)
    if (note?.trim()) lines.push(`   📝 ${note}`)
    return `${lines.join('\n')}\n\n`
  })
  return `🌟 ${textOf('wish_share_text')}:\n\n${entries.join('')}`
}

async function openWishlistPdf() {
  const result = await showBusy(fetchAllWishes())
  if (result.status !== 'success') return tellFailure(result)
  await open('/pdfPreview', { document: { kind: 'wishlistTable', wishes: result.data } })
}

async function shareWishlistText() {
  const result = await showBusy(fetchAllWishes())
  if (result.status !== 'success') return tellFailure(result)
  const text = wishlistText(result.data)
  if (!text) return showNotice('all_wishes_done')
  if (!(await share({ text }))) await copyTextToClipboard(text, 'text_copied')
}
