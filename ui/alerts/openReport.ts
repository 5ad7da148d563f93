import type { ReportReason, ReportSource, ReportTargetType } from '../../model/report.ts'
import { call } from '../../services/network/call.ts'
import { open } from '../navigation/navigation.ts'
import type { TextKey } from '../texts/texts.ts'
import { showNotice, tellFailure } from './notice.tsx'
import { ReasonChoiceSheet, type Reason } from './ReasonChoiceSheet.tsx'

const meanings: Partial<Record<TextKey, ReportReason>> = {
  report_reason_spam: 'spam',
  report_reason_fraud: 'scam',
  report_reason_abuse: 'abuse',
  report_reason_copyright: 'copyright',
  report_reason_explicit: 'nsfw',
  report_reason_illegal: 'illegal',
  delete_reason_custom: 'other',
}
const reasons = Object.keys(meanings).map(label => ({ label, hint: 'report_custom_hint' }) as Reason)

const gone: Record<ReportTargetType, TextKey> = {
  plant: 'wish_plant_unavailable',
  user: 'profile_unavailable_title',
  comment: 'comments_unavailable',
  market_ad: 'ad_gone_full_text',
  post: 'post_unavailable',
  post_comment: 'comments_unavailable',
}

/** A complaint about anything that people put here. */
export async function openReport(type: ReportTargetType, id: number, source: ReportSource): Promise<void> {
  const send = async (reason: TextKey, text: string) => {
    const result = await call('openReport', {
      method: 'POST',
      path: 'reports',
      body: {
        target_type: type,
        target_id: String(id),
        reason: meanings[reason],
        text: text || undefined,
        source,
      },
    })
    if (result.status === 'success') showNotice('report_success_message')
    else tellFailure(result, { notFound: gone[type] })
    // Of what was deleted meanwhile nobody has to complain any more.
    return result.status === 'success' || result.status === 'notFound'
  }
  await open(ReasonChoiceSheet, {
    title: 'complain',
    text: 'report_desc',
    reasons,
    danger: true,
    confirmLabel: 'report_btn_send',
    confirm: send,
    skipLabel: 'cancel',
  })
}
