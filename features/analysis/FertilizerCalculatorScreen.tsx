/*
 * Computes how much fertilizer to measure out for a watering can from four numbers that the user
 * sets. The numbers are the component's own state, and the dose is worked out anew from them on
 * every render, so there is no button to calculate and no result that could be out of date. The
 * same dose is then shown as drops, teaspoons and millilitres. Nothing is saved: a page opened
 * anew starts from the defaults.
 */
import { useState, type ReactNode } from 'react'
import Syringe from '~icons/material-symbols/syringe-outline-rounded'
import Teaspoon from '~icons/material-symbols/restaurant-rounded'
import Drop from '~icons/material-symbols/water-drop-outline-rounded'
import Warning from '~icons/material-symbols/warning-outline-rounded'
import { selectionClick } from '../../platform/haptics.ts'
import { leaveFieldBeside } from '../../ui/fields/leaveField.ts'
import type { Icon } from '../../ui/icon.ts'
import { CustomAppBar } from '../../ui/page/CustomAppBar.tsx'
import { SectionTitle } from '../../ui/page/SectionHeader.tsx'
import { withDecimalSign } from '../../ui/texts/numbers.ts'
import { plural, textOf, type TextKey } from '../../ui/texts/texts.ts'
import { computeFertilizerDose } from './fertilizerDose.ts'
import { NumberSliderRow } from './NumberSliderRow.tsx'
import { fixedText } from './substrateMix.ts'

/**
 * A CSS variable and not a fixed colour. The sliders put it into their inline style, where the
 * browser resolves it.
 */
const green = 'var(--color-leaf)'
/**
 * Shares of the full dose, also used as keys and as button labels. These three are exact in
 * binary, so share * 100 prints as 25, 50 and 100; a share such as 0.29 would print as
 * 28.999999999999996.
 */
const intensities = [0.25, 0.5, 1]

/** From what a bottle of fertilizer says to what one's own watering can needs. */
export default function FertilizerCalculatorScreen() {
  // The bottle's statement is a pair: this many millilitres of fertilizer for waterLitres of
  // water. The sliders keep to their min and max, but a typed number is passed on without being
  // clamped, so the calculation can get values outside those ranges.
  const [doseMl, setDose] = useState(1)
  const [waterLitres, setWater] = useState(1)
  // In millilitres, while the water on the bottle is in litres: the defaults 1000 and 1 are the
  // same volume. Keep the units apart when changing either row or the calculation.
  const [canMl, setCan] = useState(1000)
  // Has to be one of the intensities, since the buttons compare with ===. Any other number would
  // leave none of them checked.
  const [intensity, setIntensity] = useState(1)
  // The four arguments are plain numbers, so the compiler would not notice two of them swapped.
  const dose = computeFertilizerDose(doseMl, waterLitres, canMl, intensity)
  // Formatted once and shown twice, in the large result and in the syringe row, so the two cannot
  // differ in their rounding or decimal sign.
  const amount = withDecimalSign(fixedText(dose.amountMl, 1))
  return (
    <CustomAppBar title={textOf('fertilizer_calculator_title')}>
      <div onTouchMove={leaveFieldBeside} className="absolute inset-0 overflow-y-auto px-side pt-bar pb-80">
        <SectionTitle title="instr_bottle_title" />
        <div className="divide-y divide-pak_BlackDark01Color/8 card px-16 py-4">
          <NumberSliderRow
            label="fertilizer_dose"
            unit="ml_unit"
            value={doseMl}
            onChanged={setDose}
            min={0.1}
            max={50}
            step={0.1}
            color={green}
          />
          <NumberSliderRow
            label="water_volume"
            unit="l_unit"
            value={waterLitres}
            onChanged={setWater}
            min={0.1}
            max={20}
            step={0.1}
            color={green}
          />
        </div>

        <SectionTitle title="intensity_title" />
        <div role="radiogroup" aria-label={textOf('intensity_title')} className="flex gap-8 card p-8">
          {intensities.map(share => (
            <button
              key={share}
              type="button"
              role="radio"
              aria-checked={share === intensity}
              onClick={() => {
                // Felt also when the chosen share is pressed again; setting the state to the value
                // it already has then changes nothing on the page.
                selectionClick()
                setIntensity(share)
              }}
              className={`h-44 flex-1 font-bold transition-colors duration-200 round-10 type-16 ${share === intensity ? 'bg-leaf text-on-accent' : 'bg-pak_GrayLight01Color'}`}
            >
              {share * 100}%
            </button>
          ))}
        </div>

        <SectionTitle title="can_title" />
        <div className="card px-16 py-4">
          <NumberSliderRow
            label="can_volume"
            unit="ml_unit"
            value={canMl}
            onChanged={setCan}
            min={100}
            max={10_000}
            step={10}
            color={green}
          />
        </div>

        <div role="status">
          {dose.burnWarning && (
            <p className="mt-15 flex items-center gap-10 border border-danger/20 bg-danger/10 p-14 font-bold text-danger round-15 type-15">
              <Warning className="size-22 shrink-0" />
              {textOf('burn_warning')}
            </p>
          )}
        </div>
        <output className="mt-15 block bg-linear-to-r from-[#3f745d] to-pak_GreenLight04Color p-16 text-center text-white round-15">
          <span className="block font-bold type-15">{textOf('need_to_measure')}</span>
          <span className="font-oswald font-extrabold wrap-anywhere type-38">{amount}</span>{' '}
          <span className="font-oswald font-bold type-20">{textOf('ml_unit')}</span>
        </output>

        <SectionTitle title="how_to_measure" />
        <div className="divide-y divide-pak_BlackDark01Color/8 card px-16">
          <Measure icon={Drop} title="drops" description="drops_desc">
            {plural(dose.drops, 'drops', { withCount: true })}
          </Measure>
          <Measure icon={Teaspoon} title="teaspoon" description="teaspoon_desc">
            {withDecimalSign(fixedText(dose.teaspoons, 1))} {textOf('teaspoons_short')}
          </Measure>
          <Measure icon={Syringe} title="syringe" description="syringe_desc">
            {amount} {textOf('ml_unit')}
          </Measure>
        </div>
      </div>
    </CustomAppBar>
  )
}

/**
 * title and description are text keys that Measure looks up itself, whereas children is the
 * finished amount with its unit, because drops need a plural and the other two a decimal sign.
 */
interface MeasureProps {
  icon: Icon
  title: TextKey
  description: TextKey
  children: ReactNode
}

/**
 * icon is renamed to Sign because JSX takes a lowercase tag for an HTML element. The amount may
 * use up to half of the row and wraps within it, and min-w-0 lets the texts beside it shrink, so a
 * long number does not push the row out of the card.
 */
const Measure = ({ icon: Sign, title, description, children }: MeasureProps) => (
  <div className="flex items-center gap-12 py-12">
    <span className="grid size-40 shrink-0 place-items-center rounded-full bg-leaf/12 text-leaf">
      <Sign className="size-22" />
    </span>
    <span className="min-w-0 flex-1">
      <span className="block font-bold type-15">{textOf(title)}</span>
      <span className="block opacity-65 type-13">{textOf(description)}</span>
    </span>
    <span className="max-w-1/2 text-right font-bold wrap-anywhere text-leaf type-16">{children}</span>
  </div>
)
