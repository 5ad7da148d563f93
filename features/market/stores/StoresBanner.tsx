import Chevron from '~icons/material-symbols/chevron-right-rounded'
import shop from '../../../lib/Resources/Images/PNG/png_shop_yellow.png'
import { selectionClick } from '../../../platform/haptics.ts'
import { open } from '../../../ui/navigation/navigation.ts'
import { textOf } from '../../../ui/texts/texts.ts'

/** The way to the shops. `className` gives it its margins. */
export const StoresBanner = ({ className = '' }: { className?: string }) => (
  <div className={className}>
    <button
      type="button"
      onClick={() => (selectionClick(), void open('/stores'))}
      className="relative flex w-full items-center gap-15 overflow-hidden border border-white/25 bg-linear-to-br from-pak_YellowLight05Color to-[#d3a91a] px-16 py-14 text-left text-pak_BlackDarkStatic01Color press round-15"
    >
      <img src={shop} alt="" className="absolute -right-6 -bottom-14 size-96 -rotate-7 opacity-18" />
      <span className="rounded-full bg-white p-9">
        <img src={shop} alt="" className="size-26 max-w-none" />
      </span>
      <span className="min-w-0 flex-1">
        <span className="block font-bold type-16">{textOf('stores_title')}</span>
        <span className="mt-2 block font-medium type-13">{textOf('stores_home_subtitle')}</span>
      </span>
      <span className="rounded-full bg-white/30 p-8">
        <Chevron className="size-18" />
      </span>
    </button>
  </div>
)
