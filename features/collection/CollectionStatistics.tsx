import { observer } from 'mobx-react-lite'
import Analytics from '~icons/material-symbols/analytics-outline-rounded'
import { currentUser } from '../../services/currentUser.ts'
import { showCustomAlert } from '../../ui/alerts/alert.tsx'
import { formatIntegerThousands } from '../../ui/texts/numbers.ts'
import { textOf, type TextKey } from '../../ui/texts/texts.ts'

/** How many plants are grown, and how many lie in the archive. */
export function showCollectionStatistics(): void {
  void currentUser.refresh()
  void showCustomAlert('statistics', {
    buttons: ['good_alert_button'],
    icon: <Analytics className="size-32" />,
    content: <Statistics />,
    dismissible: true,
  })
}

const Statistics = observer(function Statistics() {
  const { cnt_active_plants: active = 0, cnt_archived_plants: archived = 0 } = currentUser.profile
  return (
    <dl>
      <Row name="filter_active" count={active} />
      <Row name="filter_inactive" count={archived} />
      <div className="my-8 h-px bg-pak_BlackDark01Color/5" />
      <Row name="total_plants" count={active + archived} isTotal />
    </dl>
  )
})

const Row = ({ name, count, isTotal }: { name: TextKey; count: number; isTotal?: boolean }) => (
  <div className="flex items-baseline justify-between gap-12 py-4">
    <dt className={`type-14 ${isTotal ? 'font-bold' : 'font-medium opacity-65'}`}>{textOf(name)}</dt>
    <dd className="font-extrabold type-16">{formatIntegerThousands(count)}</dd>
  </div>
)
