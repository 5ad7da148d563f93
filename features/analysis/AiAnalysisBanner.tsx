import { observer } from 'mobx-react-lite'
import Spark from '~icons/material-symbols/auto-awesome-rounded'
import Leaf from '~icons/material-symbols/eco-rounded'
import { impact } from '../../platform/haptics.ts'
import { plants } from '../../services/plants.ts'
import { open } from '../../ui/navigation/navigation.ts'
import { textOf } from '../../ui/texts/texts.ts'

/** The way to the analysis of an own plant. An archived one needs none. */
export const AiAnalysisBanner = observer(function AiAnalysisBanner({ plantId }: { plantId: number }) {
  const plant = plants.get(plantId)
  if (!plant || plant.is_active === false) return null
  return (
    <button
      type="button"
      onClick={() => {
        impact('medium')
        void open('/aiPlantAnalysis', { plantId })
      }}
      className="relative flex min-h-104 w-full flex-col justify-between gap-6 overflow-hidden bg-linear-to-br from-[#0f3e2a] via-[#17573b] via-55% to-[#278a5e] p-12 pr-130 text-left text-white shadow-[0_8px_22px_rgb(11_51_34/0.35)] round-15 press"
    >
      <span className="absolute top-8 right-40 size-72 rounded-full bg-radial from-[#34d399]/40 to-transparent" />
      <span className="absolute top-14 right-46 grid size-54 -rotate-20 place-items-center bg-linear-to-br from-[#e6fffa] via-[#a7f3d0] to-[#34d399] text-[#064e3b] shadow-[4px_8px_18px_rgb(0_0_0/0.25)] round-16">
        <Leaf className="size-30" />
      </span>
      <span className="absolute right-18 bottom-12 grid size-34 rotate-15 place-items-center bg-linear-to-br from-white to-[#d1fae5] text-[#059669] shadow-[2px_4px_10px_rgb(0_0_0/0.18)] round-11">
        <Spark className="size-18" />
      </span>
      <span className="flex flex-col items-start gap-6">
        <span className="rounded-full border border-white/25 bg-white/14 px-8 py-1 font-extrabold text-[#6ee7b7] type-12">
          {textOf('community_beta')}
        </span>
        <span className="leading-[1.12] font-extrabold type-19">{textOf('ai_analysis_banner_title')}</span>
      </span>
      <span className="flex items-center gap-6 font-extrabold text-[#6ee7b7] type-13">
        <Spark className="size-14" />
        {textOf('ai_analysis_open')}
      </span>
    </button>
  )
})
