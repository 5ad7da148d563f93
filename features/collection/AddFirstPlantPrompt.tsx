import Add from '~icons/material-symbols/add-rounded'
import { impact } from '../../platform/haptics.ts'
import { open } from '../../ui/navigation/navigation.ts'
import { Animation } from '../../ui/pictures/Animation.tsx'
import { textOf } from '../../ui/texts/texts.ts'

/** Fills the page of somebody who has no plants yet. */
export const AddFirstPlantPrompt = () => (
  <div className="relative flex flex-1 flex-col px-20 pb-20">
    <div className="pointer-events-none absolute -top-100 -left-50 size-[300px] bg-radial from-pak_YellowLight05Color/30 to-transparent to-70%" />
    <Animation
      name="plant_1"
      className="relative m-auto w-4/5 transition-opacity duration-800 starting:opacity-0"
    />
    <button
      type="button"
      onClick={() => {
        impact('medium')
        void open('/plantForm')
      }}
      className="relative flex flex-col items-center rounded-[35px] border-2 border-pak_WhiteColor bg-pak_WhiteColor/80 p-24 text-center transition-[opacity,translate,scale] duration-800 ease-out-cubic active:scale-96 starting:translate-y-1/4 starting:opacity-0"
    >
      <span className="font-oswald font-bold type-24">{textOf('add_first_plant_title')}</span>
      <span className="mt-12 font-medium opacity-65 type-15">{textOf('add_first_plant_description')}</span>
      <span className="mt-30 grid size-60 place-items-center rounded-full bg-pak_BlackDark01Color text-pak_WhiteColor shadow-[0_8px_15px_rgb(0_0_0/0.1)]">
        <Add className="size-[35px]" />
      </span>
    </button>
  </div>
)
