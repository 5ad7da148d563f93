/*
 * Works out whether one more analysis may be made and puts that into words. Two quotas apply at
 * once, one for the plant and one for the account, and the tighter one decides. blockedText gives
 * the reason against it, and the label and the note for the buttons are built from the same
 * numbers, so they agree with each other. Nothing is stored here; the results depend on the
 * allowance passed in.
 */
import { plural, textOf, type TextKey } from '../../ui/texts/texts.ts'

/**
 * used may exceed limit; leftOf then counts nothing left.
 */
interface Quota {
  used: number
  limit: number
}

/** How many analyses one plant and the whole account may have in so many days. */
export interface Allowance {
  plant: Quota
  account: Quota
  /**
   * Matters for the wording alone: above 1 the label takes the text for several days.
   */
  days: number
}

/**
 * A limit of 9999 or more means no limit, and used is then ignored.
 */
const isUnlimited = ({ limit }: Quota) => limit >= 9999

/**
 * Infinity lets Math.min in left pick the other quota. With a limit of 3 and 5 used the result is
 * 0, not -2.
 */
const leftOf = (quota: Quota) => (isUnlimited(quota) ? Infinity : Math.max(quota.limit - quota.used, 0))

/**
 * With 2 left for the plant and 1 for the account, 1 is left.
 */
const left = ({ plant, account }: Allowance) => Math.min(leftOf(plant), leftOf(account))

/** Why no new analysis can be made now. */
export function blockedText(allowance: Allowance): TextKey | undefined {
  // The order matters. An account limit of 0 also leaves nothing over, so it is checked first, or
  // it would be reported as a limit reached today.
  const { plant, account } = allowance
  if (account.limit === 0) return 'ai_analysis_disabled'
  if (leftOf(plant) === 0) return 'ai_analysis_plant_limit_today'
  return leftOf(account) === 0 ? 'ai_analysis_account_limit_today' : undefined
}

/** What the button says that has an analysis made: "Analyze plant · 3 a day". */
export function allowanceLabel(key: TextKey, allowance: Allowance): string {
  const { plant, account, days } = allowance
  if (account.limit === 0) return textOf(key)
  // The limit and not what remains: with 2 of 3 used the label still says 3, and the note says 1.
  const period = { count: plant.limit, days }
  // Three cases: no limit at all; a limit on the account alone, where 4 of 10 used gives 6; else
  // the plant's limit for its period.
  const allowed =
    left(allowance) === Infinity
      ? textOf('ai_analysis_left_unlimited')
      : isUnlimited(plant)
        ? plural(left(allowance), 'analyses', { withCount: true })
        : textOf(days > 1 ? 'ai_analysis_period_days' : 'ai_analysis_period_day', period)
  return `${textOf(key)} · ${allowed}`
}

/** What stands at the button: why it does nothing, else how many analyses are left. */
export function allowanceNote(allowance: Allowance): string | undefined {
  const blocked = blockedText(allowance)
  if (blocked) return textOf(blocked)
  // Else the button says it.
  return isUnlimited(allowance.plant) ? undefined : plural(left(allowance), 'analyses', { withCount: true })
}

export const AllowanceCard = ({ allowance: { plant, account } }: { allowance: Allowance }) => (
  <section className="flex flex-col gap-16 card p-16">
    <Meter quota={plant} label="ai_analysis_left_plant" hint="ai_analysis_quota_hint_plant" />
    <Meter quota={account} label="ai_analysis_left_account" hint="ai_analysis_quota_hint_account" />
  </section>
)

function Meter({ quota, label, hint }: { quota: Quota; label: TextKey; hint: TextKey }) {
  const { used } = quota
  // At least 1, so that the bar's width is not computed from 0 / 0. Use beyond the limit, such as
  // 5 of 4, fills the bar to 100% and no further.
  const limit = Math.max(quota.limit, 1)
  return (
    <div>
      <p className="flex items-baseline justify-between gap-12">
        <span className="font-medium type-15">{textOf(label)}</span>
        <span className="font-oswald font-semibold type-16">
          {isUnlimited(quota) ? textOf('ai_analysis_left_unlimited') : `${used} / ${limit}`}
        </span>
      </p>
      <div className="my-6 h-8 overflow-hidden rounded-full bg-pak_GrayLight03Color">
        <div
          className={`h-full rounded-full transition-[width] duration-300 ${isUnlimited(quota) ? 'bg-pak_GrayLight08Color/45' : 'bg-pak_BlackDark01Color'}`}
          style={{ width: isUnlimited(quota) ? '100%' : `${Math.min(used / limit, 1) * 100}%` }}
        />
      </div>
      <p className="opacity-65 type-13">{textOf(hint)}</p>
    </div>
  )
}
