/*
 * Shows groups of actions in a sheet and runs the one that is picked. The groups travel through
 * open to the overlay, a pressed row hands its entry to close, and open resolves with that entry.
 * The action itself is called out here, after the sheet has answered, so it may open a layer of
 * its own. The rows are a component apart, which tells its owner what was chosen and closes
 * nothing itself.
 */
import type { Icon } from '../icon.ts'
import { open, overlay, type Screen } from '../navigation/navigation.ts'
import { textOf, type TextKey } from '../texts/texts.ts'
import { SheetPanel } from './Sheet.tsx'

export interface ActionEntry {
  icon: Icon
  /**
   * Doubles as the React key of its row, so two entries of one group must not share a label.
   */
  label: TextKey | (string & {})
  run(): unknown
  /** Destroys something, or complains. */
  danger?: boolean
}

interface ActionGroup {
  /**
   * The first group's title also names the whole sheet; 'menu_action_action' stands in when it has
   * none.
   */
  title?: TextKey
  entries: ActionEntry[]
}

/** Groups of actions at the foot of the screen. Runs the chosen one once the sheet is closed, and ends with it. */
export async function showActionSheet(groups: ActionGroup[]): Promise<void> {
  // Cancel calls close without an entry, which gives undefined here, and nothing runs.
  const entry = await open(ActionSheet, { groups })
  await entry?.run()
}

const ActionSheet = overlay(function ActionSheet({
  groups,
  close,
}: { groups: ActionGroup[] } & Screen<ActionEntry>) {
  return (
    <SheetPanel label={textOf(groups[0]?.title ?? 'menu_action_action')} className="gap-10 px-10 pb-safe">
      <div className="flex min-h-0 flex-col gap-10 overflow-y-auto round-15">
        {groups.map((group, index) => (
          <div key={index}>
            {group.title && (
              <h2 className="mb-8 px-4 text-[15px] font-bold text-white">{textOf(group.title)}</h2>
            )}
            {group.entries.length > 0 && <ActionRows entries={group.entries} onChoose={close} />}
          </div>
        ))}
      </div>
      <button
        type="button"
        onClick={() => close()}
        className="min-h-56 shrink-0 bg-pak_WhiteColor font-bold round-15 type-19 press"
      >
        {textOf('cancel')}
      </button>
    </SheetPanel>
  )
})

interface ActionRowsProps {
  entries: ActionEntry[]
  onChoose(entry: ActionEntry): void
}

/** The actions of a sheet, one under the other. */
export const ActionRows = ({ entries, onChoose }: ActionRowsProps) => (
  <div className="divide-y-[0.5px] divide-[#9e9e9e]/30 overflow-hidden bg-pak_WhiteColor round-15">
    {entries.map(entry => (
      <button
        key={entry.label}
        type="button"
        onClick={() => onChoose(entry)}
        className={`flex min-h-54 w-full -outline-offset-2 items-center gap-14 px-16 py-10 text-left font-semibold type-17 active:bg-pak_GrayLight03Color/40 ${entry.danger ? 'text-danger' : ''}`}
      >
        <entry.icon className="size-24 shrink-0" />
        {textOf(entry.label as TextKey)}
      </button>
    ))}
  </div>
)
