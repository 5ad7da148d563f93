/*
 * Lays out the care calendar: a button for the period, one for the quick setup, and below them the
 * due tasks, grouped by kind. CareTasksViewModel decides which list is current, which tasks open a
 * section and when a section is leaving; the screen renders that and passes the user's choices
 * back. Rows that are done fold away first, and the head of a section folds when the last of its
 * rows does.
 */
import { observer } from 'mobx-react-lite'
import type { ReactNode } from 'react'
import ArrowDown from '~icons/material-symbols/arrow-drop-down-rounded'
import Share from '~icons/material-symbols/share-outline'
import type { ServicesType } from '../../model/plant.ts'
import { impact } from '../../platform/haptics.ts'
import { BusyLabel } from '../../ui/buttons/BusyLabel.tsx'
import { PagedListView } from '../../ui/lists/PagedListView.tsx'
import { open } from '../../ui/navigation/navigation.ts'
import { CustomAppBar } from '../../ui/page/CustomAppBar.tsx'
import { HintCard } from '../../ui/page/HintCard.tsx'
import { Animation } from '../../ui/pictures/Animation.tsx'
import { DatePeriodPicker } from '../../ui/pickers/DatePeriodPicker.tsx'
import { labelled, textOf } from '../../ui/texts/texts.ts'
import { formatDateRange } from '../../ui/texts/times.ts'
import { useAction } from '../../ui/useAction.ts'
import { useModel } from '../../ui/useModel.ts'
import { careKinds } from './careKinds.ts'
import { CareTaskRow } from './CareTaskRow.tsx'
import { isLeaving } from './careTasks.ts'
import { CareTasksViewModel } from './CareTasksViewModel.ts'
import { openCareTasksPdf } from './openCareTasksPdf.ts'
import { QuickCareSetupSheet } from './QuickCareSetupSheet.tsx'

/** The care calendar: what is due today, or in the days that the user chooses. */
export default observer(function CareTasksScreen() {
  const model = useModel(() => new CareTasksViewModel())
  // Not one fixed list: the model answers with the shared list of today or with one made for the
  // chosen days, so it is read in each render.
  const { tasks } = model
  const setUp = async () => {
    await open(QuickCareSetupSheet)
    // The sheet may have changed schedules and with them what is due, so the list loads only after
    // the sheet has closed.
    await tasks.reload()
  }
  return (
    <CustomAppBar
      title={textOf('tab_bar_events_title')}
      trailing={tasks.state === 'filled' && <ShareButton model={model} />}
    >
      <div className="flex h-full flex-col bg-pak_GrayLight01Color pt-bar">
        <div className="flex gap-10 px-side py-10">
          <PeriodButton model={model} />
          <button
            type="button"
            onClick={() => void setUp()}
            className="relative flex-1 overflow-hidden rounded-full bg-pak_BlackDarkStatic01Color px-16 py-10 font-bold text-white press type-14"
          >
            <span className="absolute inset-0 animate-[sweep_3s_ease-in-out_infinite_alternate] bg-[linear-gradient(to_right,transparent,rgb(from_var(--color-pak_YellowLight05Color)_r_g_b/0.3),transparent)]" />
            <span className="relative line-clamp-2">{textOf('quick_care_setup_title')}</span>
          </button>
        </div>
        <div className="min-h-0 flex-1">
          <PagedListView
            // Another period begins at its top.
            key={periodText(model)}
            list={tasks}
            header={tasks.state === 'filled' && <HintCard type="servicesHowAddInfo" className="mb-10" />}
            empty={<NothingDue />}
            className="px-side pb-150"
          >
            {task => (
              <>
                {model.sectionStarts.has(task) && (
                  <Folding isFolded={model.isSectionLeaving(task.action)}>
                    <SectionHead
                      kind={task.action}
                      onMarkAll={() => model.markAllCareTasksOfKind(task.action)}
                    />
                  </Folding>
                )}
                <Folding isFolded={isLeaving(task)}>
                  <div className="pb-10">
                    <CareTaskRow task={task} />
                  </div>
                </Folding>
              </>
            )}
          </PagedListView>
        </div>
      </div>
    </CustomAppBar>
  )
})

/**
 * For today the model has no period, so one that starts now and has no end is passed instead. The
 * period is read at the click and not while rendering, which is why this needs no observer.
 */
const ShareButton = ({ model }: { model: CareTasksViewModel }) => (
  <button
    type="button"
    aria-label={textOf('share_button')}
    onClick={() => void openCareTasksPdf(model.period ?? { start: new Date() })}
    className="-mr-10 grid size-44 place-items-center press"
  >
    <Share className="size-24" />
  </button>
)

/**
 * A grid row can shrink from 1fr to 0fr without its height being known, which a plain height could
 * not animate. The inner min-h-0 lets it become smaller than its content. Clipping applies only
 * while folded, so an open row may draw beyond its box. The 200 ms have to fit into the end of the
 * pause after which done tasks leave the list.
 */
const Folding = ({ isFolded, children }: { isFolded: boolean; children: ReactNode }) => (
  <div
    className={`grid transition-[grid-template-rows,opacity] duration-200 ease-out-cubic ${isFolded ? 'grid-rows-[0fr] opacity-0' : 'grid-rows-[1fr]'}`}
  >
    <div className={`min-h-0 min-w-0 ${isFolded ? 'overflow-hidden' : ''}`}>{children}</div>
  </div>
)

/**
 * Both the label of the button and the key of the list. When the text changes, React builds the
 * list anew. For today both arguments are undefined.
 */
const periodText = ({ period }: CareTasksViewModel) => formatDateRange(period?.start, period?.end)

const PeriodButton = observer(function PeriodButton({ model }: { model: CareTasksViewModel }) {
  const { period } = model
  const choose = async () => {
    // The initial dates are left out, not passed as undefined, when there is nothing to begin
    // with: today gives neither, a single day gives the start, a longer period gives both.
    const chosen = await open(DatePeriodPicker, {
      isPeriod: true,
      disablePast: true,
      maxPeriodDays: 90,
      ...(period && { initialDate: period.start }),
      ...(period?.end && { initialEndDate: period.end }),
    })
    // Closing the picker without a choice keeps the period. A choice whose last day is not after
    // today leads back to the list of today.
    if (chosen) await model.changeCareTasksPeriod(chosen)
  }
  return (
    <button
      type="button"
      onClick={() => void choose()}
      className="flex items-center gap-4 rounded-full bg-pak_BlackDarkStatic01Color py-10 pr-10 pl-16 font-bold text-white press type-14"
    >
      {periodText(model)}
      <ArrowDown className="size-20 shrink-0" />
    </button>
  )
})

function SectionHead({ kind, onMarkAll }: { kind: ServicesType; onMarkAll(): Promise<void> }) {
  // isBusy changes the label and aria-busy, but the button gets no disabled attribute. Plants
  // whose care is already on its way are left out by recordCare.
  const [markAll, isBusy] = useAction(onMarkAll)
  return (
    <div className="flex items-center justify-between gap-12 pt-10 pb-10">
      <h2 className="font-oswald font-bold uppercase opacity-65 type-14">{textOf(careKinds[kind].title)}</h2>
      <button
        type="button"
        aria-busy={isBusy}
        aria-label={labelled(textOf('mark_all'), textOf(careKinds[kind].title))}
        onClick={() => (impact('light'), void markAll())}
        className="-my-10 -mr-15 py-15 pr-15 pl-20 font-medium press type-14"
      >
        <BusyLabel isBusy={isBusy}>{textOf('mark_all')}</BusyLabel>
      </button>
    </div>
  )
}

/**
 * Brings its own hint, as the header of the list shows one only while there are tasks.
 */
const NothingDue = () => (
  <div className="flex flex-1 flex-col items-center px-9">
    <Animation name="plant_1" className="size-195" />
    <p className="mb-16 text-center font-extrabold type-20">{textOf('calendar_empty_title')}</p>
    <HintCard type="servicesHowAddInfo" />
  </div>
)
