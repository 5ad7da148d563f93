import { toUnixSeconds } from '../../model/dates.ts'
import { showBusy } from '../../ui/alerts/busy.tsx'
import { showNotice, tellFailure } from '../../ui/alerts/notice.tsx'
import { open } from '../../ui/navigation/navigation.ts'
import type { Period } from '../../ui/pickers/period.ts'
import { getPlantsTasks } from './api.ts'

/** A list for whoever waters meanwhile: he has nothing else to tell him of the second time. */
export async function openCareTasksPdf({ start, end = start }: Period): Promise<void> {
  const period = { from: toUnixSeconds(start), to: toUnixSeconds(end) }
  const result = await showBusy(getPlantsTasks({ ...period, repeats: 'all' }))
  if (result.status !== 'success') return tellFailure(result)
  const { tasks = [] } = result.data
  if (tasks.length === 0) return showNotice('no_data')
  void open('/pdfPreview', { document: { kind: 'servicesTasksList', tasks } })
}
