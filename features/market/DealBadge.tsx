import type { MarketDealType } from '../../model/market.ts'
import { textOf } from '../../ui/texts/texts.ts'

interface DealBadgeProps {
  deal: MarketDealType | undefined
  /** The seller reads it as what he does, others as what they get. */
  isOwn?: boolean
  className?: string
}

/** Whether an ad offers something or looks for it. */
export const DealBadge = ({
  deal,
  isOwn = false,
  className = 'border border-current/25',
}: DealBadgeProps) => {
  const isWanted = deal === 'buy'
  const text = isOwn
    ? isWanted
      ? 'ad_deal_buy'
      : 'ad_deal_sell'
    : isWanted
      ? 'ad_type_looking_for'
      : 'ad_type_sale'
  return (
    <span
      className={`block w-fit px-8 py-4 leading-tight font-extrabold uppercase round-8 type-12 ${isWanted ? 'text-link' : 'text-danger'} ${className}`}
    >
      {textOf(text)}
    </span>
  )
}
