import { goBack } from '../navigation/navigation.ts'
import { BackSign } from '../page/CustomAppBar.tsx'
import { labelled, textOf } from '../texts/texts.ts'

/** "Back" with the title of the page, floating over its content. */
export function GlassBackButton({ title, onBack = goBack }: { title: string; onBack?(): unknown }) {
  return (
    <button
      type="button"
      aria-label={labelled(textOf('label_back'), title)}
      onClick={() => onBack()}
      className="flex h-44 max-w-full items-center gap-8 rounded-full pr-22 pl-5 text-pak_BlackDark01Color/70 glass dark:text-white"
    >
      <BackSign />
      <span className="truncate font-oswald font-bold tracking-[1px] uppercase type-13">{title}</span>
    </button>
  )
}
