import { useEffect, useEffectEvent, useRef, useState } from 'react'
import Night from '~icons/material-symbols/nightlight-rounded'
import Evening from '~icons/material-symbols/cloud'
import Day from '~icons/material-symbols/sunny-rounded'
import Morning from '~icons/material-symbols/wb-twilight-rounded'
import { selectionClick } from '../../platform/haptics.ts'
import { textOf, type TextKey } from '../texts/texts.ts'

interface HourSliderProps {
  title: TextKey
  /** Such as "07:00"; minutes don't count. */
  time: string
  /** Once, when the slider is let go. */
  onChanged(time: string): void
}

export function HourSlider({ title, time, onChanged }: HourSliderProps) {
  const slider = useRef<HTMLInputElement>(null)
  const [dragged, setDragged] = useState<number>()
  const hour = dragged ?? hourOf(time)
  const part = partOfDay(hour)

  const letGo = useEffectEvent(() => {
    onChanged(timeOf(hour))
    setDragged(undefined)
  })
  useEffect(() => {
    // React's own "onChange" tells every step.
    const element = slider.current!
    element.addEventListener('change', letGo)
    return () => element.removeEventListener('change', letGo)
  }, [])

  return (
    <div className={`py-12 ${hour >= 5 && hour < 18 ? 'text-pak_YellowLight05Color' : 'text-[#5c6bc0]'}`}>
      <div className="flex items-center gap-12 px-16">
        <span className="relative grid size-36 place-items-center overflow-hidden round-10">
          <span className="absolute inset-0 bg-current opacity-12" />
          <part.icon className="size-20" />
        </span>
        <span className="flex-1 text-pak_BlackDark01Color">
          <span className="block font-bold type-15">{textOf(title)}</span>
          <span className="block font-medium opacity-65 type-12">{textOf(part.name)}</span>
        </span>
        <span className="font-oswald font-extrabold text-pak_BlackDark01Color type-18">{timeOf(hour)}</span>
      </div>
      <div className="mt-8 px-16">
        <input
          ref={slider}
          type="range"
          max={23}
          aria-label={textOf(title)}
          aria-valuetext={timeOf(hour)}
          value={hour}
          onChange={event => {
            selectionClick()
            setDragged(event.target.valueAsNumber)
          }}
          style={{ '--filled': hour / 23 }}
          className="block range"
        />
      </div>
      <div
        aria-hidden
        className="flex justify-between px-20 font-medium text-pak_BlackDark01Color/65 tabular-nums type-12"
      >
        {['00', '06', '12', '18', '23'].map(mark => (
          <span key={mark}>{mark}</span>
        ))}
      </div>
    </div>
  )
}

const timeOf = (hour: number) => `${String(hour).padStart(2, '0')}:00`

/** Noon, when the text is no time. */
function hourOf(time: string) {
  const hour = Number.parseInt(time, 10)
  return hour >= 0 && hour < 24 ? hour : 12
}

function partOfDay(hour: number) {
  if (hour < 5 || hour > 21) return { name: 'nighttime', icon: Night } as const
  if (hour < 12) return { name: 'morning', icon: Morning } as const
  if (hour < 18) return { name: 'daytime', icon: Day } as const
  return { name: 'evening', icon: Evening } as const
}
