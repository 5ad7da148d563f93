/*
 * Puts the date, period, wheel, colour and currency pickers on one page to be tried by hand. The
 * chosen values live in the state of the section and nowhere else. Pickers that stand in the page
 * get a value and report through onChanged; the period and currency pickers are opened as
 * overlays, and what they resolve to is awaited and stored. The headings of the period, wheel,
 * colour and currency pieces are built from that state, so a choice shows up there with the next
 * render.
 */
import { useState } from 'react'
import { unixToDateText, toUnixSeconds } from '../../model/dates.ts'
import type { CurrencyTypes } from '../../model/market.ts'
import { PressableButton } from '../buttons/PressableButton.tsx'
import { colorToHexText, type Color } from '../colors.ts'
import { open } from '../navigation/navigation.ts'
import { ColorSwatchRows, palettes } from '../pickers/ColorSwatchRows.tsx'
import { CurrencyPicker } from '../pickers/CurrencyPicker.tsx'
import { DateField } from '../pickers/DateField.tsx'
import { DatePeriodPicker } from '../pickers/DatePeriodPicker.tsx'
import type { Period } from '../pickers/period.ts'
import { Wheel } from '../pickers/Wheel.tsx'
import { textOf } from '../texts/texts.ts'
import { Piece } from './KitPage.tsx'

export const title = 'Pickers'

/**
 * The texts '1' to '30'. The wheel deals in positions, so the number shown is one more than its
 * index.
 */
const counts = Array.from({ length: 30 }, (_, index) => String(index + 1))

export default function PickersSection() {
  // Both date fields read and write this one date, so a choice in either fills the other. It
  // begins undefined, which gives the empty look.
  const [date, setDate] = useState<number>()
  const [period, setPeriod] = useState<Period>()
  // An index into counts, not the count itself: 6 stands for '7', so the heading starts as 'Wheel:
  // 7 days'.
  const [count, setCount] = useState(6)
  // Also an index: 0 is days and 1 is weeks. The heading tests it for truth, so a third unit would
  // read as weeks there.
  const [unit, setUnit] = useState(0)
  const [color, setColor] = useState<Color>()
  // Unlike the others it is never undefined. A picker that resolves to nothing leaves the current
  // currency through the ?? in its button.
  const [currency, setCurrency] = useState<CurrencyTypes>('EUR')

  // Replaces the former period with whatever the picker resolves to, so undefined brings back
  // 'nothing chosen'. A period that lacks one of its days shows '?' in its place.
  const choosePeriod = async (limits: { disablePast?: boolean; maxPeriodDays: number }) =>
    setPeriod(await open(DatePeriodPicker, { isPeriod: true, ...limits }))
  return (
    <>
      <Piece name="DateField: empty, with a date, with the chip">
        <div className="-mx-15">
          <DateField label="title_date_boarding" value={date} onChanged={setDate} />
          <DateField label="title_date_of_purchase" value={date} onChanged={setDate} />
        </div>
      </Piece>
      <Piece
        name={`DatePeriodPicker: ${
          period
            ? [period.start, period.end]
                .map(day => (day ? unixToDateText(toUnixSeconds(day)) : '?'))
                .join(' to ')
            : 'nothing chosen'
        }`}
      >
        <div className="flex flex-col gap-12">
          <PressableButton onPress={() => choosePeriod({ disablePast: true, maxPeriodDays: 90 })}>
            From today, up to 90 days
          </PressableButton>
          <PressableButton onPress={() => choosePeriod({ maxPeriodDays: 180 })}>
            Up to 180 days
          </PressableButton>
          <PressableButton onPress={() => open(DatePeriodPicker, { disableFuture: true })}>
            A day in the past
          </PressableButton>
        </div>
      </Piece>
      <Piece name={`Wheel: ${counts[count]} ${unit ? 'weeks' : 'days'}`}>
        <div className="flex gap-8 bg-pak_WhiteColor p-12 round-15">
          <Wheel label="Count" values={counts} index={count} onChanged={setCount} />
          <Wheel label="Unit" values={[textOf('day'), textOf('week')]} index={unit} onChanged={setUnit} />
        </div>
      </Piece>
      <Piece name={`ColorSwatchRows: ${color ? colorToHexText(color) : 'none'}`}>
        <div className="flex flex-col gap-20">
          {(['pastel', 'browns', 'monochrome'] as const).map(palette => (
            <div key={palette}>
              <h4 className="mb-10 font-oswald font-bold uppercase type-14">
                {textOf(palettes[palette].title)}
              </h4>
              <ColorSwatchRows palette={palette} color={color} onChanged={setColor} />
            </div>
          ))}
        </div>
      </Piece>
      <Piece name={`CurrencyPicker: ${currency}`}>
        <PressableButton
          onPress={async () => setCurrency((await open(CurrencyPicker, { current: currency })) ?? currency)}
        >
          Choose
        </PressableButton>
      </Piece>
    </>
  )
}
