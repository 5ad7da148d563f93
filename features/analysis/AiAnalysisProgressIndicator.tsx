import { useEffect, useState } from 'react'
import { ProgressSpinner } from '../../ui/pictures/ProgressSpinner.tsx'
import { textOf } from '../../ui/texts/texts.ts'

const steps = [
  'ai_analysis_progress_prepare',
  'ai_analysis_progress_watering',
  'ai_analysis_progress_conditions',
  'ai_analysis_progress_care',
  'ai_analysis_progress_tips',
  'ai_analysis_progress_almost',
] as const
const stepTime = 3400

/** Nobody tells how far an analysis is: the clock does. Whoever comes back sees it go on. */
export function AiAnalysisProgressIndicator({ since }: { since: number }) {
  const [now, setNow] = useState(Date.now)
  const [passed] = useState(now - since)
  useEffect(() => {
    const clock = setInterval(() => setNow(Date.now()), 200)
    return () => clearInterval(clock)
  }, [])
  const step = steps[Math.floor((now - since) / stepTime) % steps.length]!
  return (
    <div>
      <div className="flex min-h-44 items-center gap-12">
        <ProgressSpinner className="size-20 shrink-0" />
        <p
          key={step}
          role="status"
          className="line-clamp-2 leading-tight font-semibold transition-opacity duration-380 type-17 starting:opacity-0"
        >
          {textOf(step)}
        </p>
      </div>
      <div className="mt-8 h-4 overflow-hidden rounded-full bg-white/18">
        <div
          style={{ transitionDelay: `${-passed}ms` }}
          className="h-full -translate-x-[8%] rounded-full bg-white transition-[translate] duration-[55s] ease-out-cubic starting:-translate-x-[96%]"
        />
      </div>
    </div>
  )
}

const lines = [
  ['w-full', 'h-16'],
  ['w-[92%]', 'h-12'],
  ['w-[78%]', 'h-12'],
  ['w-full', 'h-12'],
  ['w-[86%]', 'h-16'],
  ['w-[64%]', 'h-12'],
  ['w-[95%]', 'h-12'],
  ['w-[72%]', 'h-12'],
] as const

/** Where the text will be. */
export const AiAnalysisSkeleton = () => (
  <div className="flex flex-col gap-10">
    {lines.map(([width, height]) => (
      <div
        key={width + height}
        className={`animate-[breathe_900ms_ease-in-out_infinite_alternate] bg-white/35 round-6 ${width} ${height}`}
      />
    ))}
  </div>
)
