/*
 * Shows one due task as a row with two targets side by side: the large button opens the plant's
 * page, and the checkbox records this care for this plant alone. Whether the box is ticked is
 * asked of careTasks, not kept in the row, so marking a whole section ticks it too. For the page,
 * the task's fields are put into a small plant with a single main photo.
 */
import { observer } from 'mobx-react-lite'
import Warning from '~icons/material-symbols/warning-rounded'
import type { CareTask } from '../../model/care.ts'
import { unixToDateText } from '../../model/dates.ts'
import { currentUser } from '../../services/currentUser.ts'
import { open } from '../../ui/navigation/navigation.ts'
import { Picture } from '../../ui/pictures/Picture.tsx'
import { labelled, textOf } from '../../ui/texts/texts.ts'
import { CareDoneCheckbox } from './CareDoneCheckbox.tsx'
import { careKinds } from './careKinds.ts'
import { isTicked, recordCare } from './careTasks.ts'

/** A plant whose care is due. */
export const CareTaskRow = observer(function CareTaskRow({ task }: { task: CareTask }) {
  // Without a variety, filter(Boolean) leaves no empty line in the picture's placeholder and no
  // trailing space in the checkbox label: 'Hoya' stays 'Hoya', while 'Hoya' and 'Kerrii' become
  // two lines there and 'Hoya Kerrii' in the label. Without due_date there is no date in the
  // corner, but the warning sign still follows is_overdue.
  const { plant_id, name, variety, action, due_date, is_overdue, photo_url_small } = task
  return (
    <div className="relative flex h-[max(56px,calc(var(--spacing)*70))] items-center overflow-hidden card">
      <button
        type="button"
        onClick={() => void openPlant(task)}
        className="flex h-full min-w-0 flex-1 items-center gap-12 pr-8 text-left -outline-offset-2"
      >
        <Picture
          address={photo_url_small}
          alt=""
          placeholder={
            <span
              aria-hidden
              className="grid size-full place-items-center bg-pak_GrayLight03Color/50 p-4 text-center font-medium whitespace-pre-line type-10"
            >
              <span className="line-clamp-4 wrap-anywhere opacity-65">
                {[name, variety].filter(Boolean).join('\n')}
              </span>
            </span>
          }
          className="aspect-square h-full shrink-0"
        />
        <span className="min-w-0 flex-1 leading-tight">
          <span className="line-clamp-2 font-bold type-15">{name}</span>
          {variety && <span className="line-clamp-2 opacity-70 type-13">{variety}</span>}
        </span>
        {is_overdue && <Warning className="size-20 shrink-0 text-pak_RedLight05Color" />}
      </button>
      <CareDoneCheckbox
        label={labelled(textOf(careKinds[action].title), [name, variety].filter(Boolean).join(' '))}
        isChecked={isTicked(task)}
        onDone={() => recordCare(action, [plant_id])}
      />
      {due_date !== undefined && (
        <span
          className={`pointer-events-none absolute right-0 bottom-0 rounded-tl-[8px] pr-10 pl-8 leading-[1.8] font-medium type-11 ${is_overdue ? 'bg-danger text-on-accent' : 'text-pak_BlackDark01Color/65'}`}
        >
          {unixToDateText(due_date)}
        </span>
      )}
    </div>
  )
})

/** Until the plant has loaded, its page shows what the task tells of it. */
const openPlant = ({ plant_id, name, variety, photo_url_small }: CareTask) =>
  open('/plant', {
    plantId: plant_id,
    ownerId: currentUser.id,
    plant: { plant_id, name, variety, photos: [{ photo_id: 0, is_main_photo: true, photo_url_small }] },
  })
