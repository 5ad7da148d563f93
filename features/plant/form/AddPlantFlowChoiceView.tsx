import Photo from '~icons/material-symbols/image-outline-rounded'
import type { AddPlantFlow } from '../../../model/userPreferences.ts'
import { impact } from '../../../platform/haptics.ts'
import { PressableButton } from '../../../ui/buttons/PressableButton.tsx'
import { textOf } from '../../../ui/texts/texts.ts'

/** Asks in which order plants are to be added. */
export const AddPlantFlowChoiceView = ({ onSelected }: { onSelected(flow: AddPlantFlow): void }) => (
  <div className="flex flex-col gap-15 px-side">
    <p className="leading-[1.35] font-medium opacity-65 type-14">{textOf('add_plant_flow_choice_hint')}</p>
    {(['details_first', 'photo_first'] as const).map(flow => (
      <section key={flow} aria-label={textOf(`add_plant_flow_${flow}`)} className="card p-16">
        <div className="flex items-center gap-20 pb-16">
          <FormDrawing isPhotoFirst={flow === 'photo_first'} />
          <div className="flex-1">
            <h2 className="font-bold type-18">{textOf(`add_plant_flow_${flow}`)}</h2>
            <p className="pt-6 opacity-65 type-14">{textOf(`add_plant_flow_${flow}_desc`)}</p>
          </div>
        </div>
        <PressableButton
          className="w-full"
          onPress={() => {
            impact('light')
            onSelected(flow)
          }}
        >
          {textOf('select')}
        </PressableButton>
      </section>
    ))}
  </div>
)

/** The form in small, in the order of its parts. */
const FormDrawing = ({ isPhotoFirst }: { isPhotoFirst: boolean }) => (
  <div
    aria-hidden
    className="flex h-106 w-76 shrink-0 -rotate-6 flex-col gap-6 border border-pak_BlackDark01Color/10 bg-pak_GrayLight01Color p-8 round-10 *:shrink-0"
  >
    <div className="h-6 w-2/3 rounded-full bg-pak_BlackDark01Color/40" />
    <div className="h-px bg-pak_BlackDark01Color/10" />
    <div className="h-6 w-1/2 rounded-full bg-pak_YellowLight05Color" />
    <div
      className={`grid place-items-center bg-pak_GrayLight03Color/60 round-6 ${isPhotoFirst ? 'h-36' : 'order-last h-26'}`}
    >
      <Photo className="size-16 opacity-50" />
    </div>
    <div className="h-4 rounded-full bg-pak_BlackDark01Color/15" />
    <div className="h-4 w-3/4 rounded-full bg-pak_BlackDark01Color/15" />
  </div>
)
