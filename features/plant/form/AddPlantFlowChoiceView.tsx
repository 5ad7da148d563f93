/*
 * Shows one card for each of two orders of adding a plant, details first or photo first, and hands
 * the chosen order to the caller when its button is pressed. Nothing is stored here, so keeping
 * the choice is up to onSelected. The name of a flow also builds the text keys of its card and
 * decides how the small drawing is arranged, so a further flow needs texts under matching keys.
 */
import Ticked from '~icons/material-symbols/check-circle-rounded'
import Photo from '~icons/material-symbols/image-outline-rounded'
import Open from '~icons/material-symbols/radio-button-unchecked'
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
            // Comes before onSelected, so the tap is felt whatever the caller does next.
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
function FormDrawing({ isPhotoFirst }: { isPhotoFirst: boolean }) {
  // Grows into the height that the lines leave free, so the drawing keeps its size in both orders.
  const photo = (
    <div className="grid flex-1 place-items-center bg-pak_GrayLight03Color/60 round-6">
      <Photo className="size-16 opacity-50" />
    </div>
  )
  // A fragment, so that the bars are direct children of the flex column and get its gap.
  const lines = (
    <>
      <div className="h-4 rounded-full bg-pak_BlackDark01Color/15" />
      <div className="h-4 w-3/4 rounded-full bg-pak_BlackDark01Color/15" />
      {!isPhotoFirst && <div className="h-4 w-1/2 rounded-full bg-pak_BlackDark01Color/15" />}
    </>
  )
  // Hidden from screen readers, as the heading beside it says the same. The ticked row stands for
  // the first step and the open one for the second: only what lies below them is swapped.
  return (
    <div
      aria-hidden
      className="flex h-106 w-76 shrink-0 -rotate-6 flex-col gap-5 border border-pak_BlackDark01Color/10 bg-pak_GrayLight01Color p-8 round-10"
    >
      <div className="h-6 w-2/3 rounded-full bg-pak_BlackDark01Color/40" />
      <div className="h-px bg-pak_BlackDark01Color/10" />
      <Row icon={Ticked} className="text-pak_YellowLight05Color" />
      {isPhotoFirst ? photo : lines}
      <Row icon={Open} className="text-pak_BlackDark01Color/25" />
      {isPhotoFirst ? lines : photo}
    </div>
  )
}

/**
 * One text color class paints both parts: the icon takes it over and the bar uses it through
 * bg-current. The prop is renamed because JSX takes a lower-case tag for an HTML element.
 */
const Row = ({ icon: Icon, className }: { icon: typeof Ticked; className: string }) => (
  <div className={`flex items-center gap-4 ${className}`}>
    <Icon className="size-10 shrink-0" />
    <div className="h-4 w-1/2 rounded-full bg-current" />
  </div>
)
