import { currencyTypes, type CurrencyTypes } from '../../model/market.ts'
import { impact } from '../../platform/haptics.ts'
import { Sheet } from '../alerts/Sheet.tsx'
import { overlay, type Screen } from '../navigation/navigation.ts'
import { textOf } from '../texts/texts.ts'

export const CurrencyPicker = overlay(function CurrencyPicker({
  current,
  close,
}: { current: CurrencyTypes | undefined } & Screen<CurrencyTypes>) {
  const choose = (currency: CurrencyTypes) => {
    impact('medium')
    close(currency)
  }
  return (
    <Sheet title={textOf('currency')} height={0.58}>
      <div className="grid grid-cols-3 gap-10 px-15 pt-5">
        {currencyTypes.map(currency => {
          const sign = textOf(currency)
          return (
            <button
              key={currency}
              type="button"
              aria-pressed={currency === current}
              onClick={() => choose(currency)}
              className="group relative flex aspect-square flex-col items-start justify-between overflow-hidden border-[1.5px] border-black/4 bg-pak_WhiteColor p-12 shadow-[0_4px_8px_rgb(0_0_0/0.02)] press round-20 aria-pressed:border-white/15 aria-pressed:bg-leaf aria-pressed:text-on-accent"
            >
              <span
                aria-hidden
                data-sign={sign}
                className="absolute -right-8 -bottom-18 leading-none font-bold whitespace-nowrap text-pak_GreenLight04Color opacity-4 type-70 group-aria-pressed:text-on-accent group-aria-pressed:opacity-8 before:content-[attr(data-sign)]"
              />
              <span className="font-extrabold type-14">{currency}</span>
              {currency === current && (
                <span className="absolute top-12 right-12 size-6 rounded-full bg-on-accent" />
              )}
              <span className="font-bold text-leaf type-20 group-aria-pressed:text-on-accent">{sign}</span>
            </button>
          )
        })}
      </div>
    </Sheet>
  )
})
