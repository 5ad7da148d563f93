import Checked from '~icons/material-symbols/radio-button-checked'
import Unchecked from '~icons/material-symbols/radio-button-unchecked'
import type { ViewMode } from '../../model/userPreferences.ts'
import { Animation } from '../pictures/Animation.tsx'
import { textOf, type TextKey } from '../texts/texts.ts'

const modes = [
  { mode: 'grid', name: 'grid', picture: 'grid' },
  { mode: 'list', name: 'label_list', picture: 'list' },
  { mode: 'simple_list', name: 'label_simple_list', picture: 'sample_grid' },
] as const satisfies { mode: ViewMode; name: TextKey; picture: string }[]

/** How a collection is laid out, shown by three small phones. */
export function ViewModeSelector({
  current,
  onChanged,
}: {
  current: ViewMode
  onChanged(mode: ViewMode): void
}) {
  return (
    <div role="group" aria-label={textOf('decoration')} className="flex py-10">
      {modes.map(({ mode, name, picture }) => {
        const isCurrent = mode === current
        const Mark = isCurrent ? Checked : Unchecked
        return (
          <button
            key={mode}
            type="button"
            aria-pressed={isCurrent}
            aria-label={textOf(name)}
            onClick={() => !isCurrent && onChanged(mode)}
            className="flex flex-1 flex-col items-center gap-10 press"
          >
            <Animation
              name={`${picture}_${isCurrent ? 'selected' : 'unselected'}_iphone`}
              className="h-[calc(var(--screen-height)/5)] [clip-path:inset(0_0_6.7%)]"
            />
            <Mark
              className={`size-24 ${isCurrent ? 'text-pak_YellowLight06Color' : 'text-pak_GrayLight08Color'}`}
            />
          </button>
        )
      })}
    </div>
  )
}
