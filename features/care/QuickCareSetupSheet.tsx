/*
 * Lets the user pick plants and one decision for each kind of care, then sends them together and
 * deals with partial failure. The model holds selection, decisions and progress; the components
 * here read it as observers and write back through its methods. Applying ends in one of three
 * ways: an error notice when nothing changed, a notice and a closed sheet when everything did, or
 * an alert that lists the rest and can repeat the run for them.
 */
import { observer } from 'mobx-react-lite'
import { useState } from 'react'
import Arrow from '~icons/material-symbols/keyboard-arrow-down-rounded'
import type { Plant, ServicesType } from '../../model/plant.ts'
import { selectionClick } from '../../platform/haptics.ts'
import { clearPrimaryQuarantine } from '../../services/network/hosts.ts'
import { showCustomAlert } from '../../ui/alerts/alert.tsx'
import { BusyOverlay } from '../../ui/alerts/busy.tsx'
import { showNotice } from '../../ui/alerts/notice.tsx'
import { Sheet } from '../../ui/alerts/Sheet.tsx'
import { useDiscardQuestion } from '../../ui/alerts/useDiscardQuestion.ts'
import { PressableButton } from '../../ui/buttons/PressableButton.tsx'
import { isPhoneLying } from '../../ui/isTablet.ts'
import { open, overlay, type Screen } from '../../ui/navigation/navigation.ts'
import { ProgressSpinner } from '../../ui/pictures/ProgressSpinner.tsx'
import { labelled, textOf } from '../../ui/texts/texts.ts'
import { useModel } from '../../ui/useModel.ts'
import { PlantChoicesHead } from '../collection/PlantChoices.tsx'
import { careKinds } from './careKinds.ts'
import { careActions, quickCareKinds, QuickCareSetupModel, type CareAction } from './QuickCareSetupModel.ts'
import { QuickCareTable } from './QuickCareTable.tsx'
import { RepeatWheelPicker } from './RepeatWheelPicker.tsx'

/** Gives many plants their schedules at once. */
export const QuickCareSetupSheet = overlay(
  observer(function QuickCareSetupSheet({ close }: Screen) {
    const model = useModel(() => new QuickCareSetupModel())
    const { plants } = model
    // Armed as soon as a plant is selected and at least one kind is no longer 'leave', which is
    // also when the apply button is enabled.
    useDiscardQuestion(model.canApplyQuickCareSetup)
    const apply = async (): Promise<void> => {
      selectionClick()
      // Must be read before the run, because a partial one deselects the plants it changed. With 3
      // chosen and 2 changed, selectedIds has length 1 afterwards, and comparing with that would
      // miss the partial case.
      const chosen = model.selectedIds.length
      const changed = await model.applyQuickCareSetup()
      // The model deselects nothing when no plant was changed, so the sheet stays open with the
      // same selection and the button tries all of them again.
      if (changed === 0) return showNotice('alert_error')
      if (changed === chosen) {
        showNotice(changedText(changed))
        return close()
      }
      // By now selectedIds holds only the plants that failed, so it serves as the list to show.
      // The answer is compared as an index into the buttons: 1 is 'repeat_request'.
      const pressed = await showCustomAlert(changedText(`${changed}/${chosen}`), {
        buttons: ['cancel', 'repeat_request'],
        content: <NotChanged plants={model.selectedIds.map(id => plants.get(id)!)} />,
      })
      // Any other answer leaves the sheet open, with the failed plants still chosen and the
      // decisions kept.
      if (pressed !== 1) return
      clearPrimaryQuarantine()
      // The new round counts afresh: after 2/3 it starts with 1 chosen, and if that one succeeds
      // it reports 1 and closes.
      return apply()
    }
    // The footer needs a filled list, while the table is drawn in every state but 'loading' and so
    // also covers an empty collection. Adding a plant closes this sheet before the form opens.
    return (
      <>
        <Sheet
          title={textOf('quick_care_setup_title')}
          height={0.9}
          head={<PlantChoicesHead choices={model.choices} />}
          footer={
            plants.state === 'filled' && (
              <>
                <KindPanel model={model} />
                <PressableButton isEnabled={model.canApplyQuickCareSetup} onPress={apply}>
                  {textOf('quick_care_setup_apply')}
                </PressableButton>
              </>
            )
          }
        >
          {plants.state === 'loading' ? (
            <Loading count={model.loadedCount} />
          ) : (
            <QuickCareTable model={model} onAddPlant={() => (close(), void open('/plantForm'))} />
          )}
        </Sheet>
        <Progress model={model} />
      </>
    )
  }),
)

/**
 * Takes a plain number for a finished run, and text such as "2/3" for a partial or running one.
 */
const changedText = (count: number | string) => textOf('quick_care_setup_success', { count })

/**
 * Being an observer of its own, it redraws with each changed plant without redrawing the sheet.
 * The check is against undefined because 0 is a valid count: the overlay has to appear before the
 * first plant is done. The total holds still during a run, since the model deselects changed
 * plants only after it has cleared changedCount.
 */
const Progress = observer(function Progress({ model }: { model: QuickCareSetupModel }) {
  const { changedCount, selectedIds } = model
  return (
    changedCount !== undefined && (
      <BusyOverlay caption={changedText(`${changedCount}/${selectedIds.length}`)} />
    )
  )
})

/**
 * A blank name becomes a dash and a blank variety drops out, so a plant without a name but with
 * the variety "Lyrata" reads "— Lyrata".
 */
const NotChanged = ({ plants }: { plants: Plant[] }) => (
  <>
    <p className="opacity-65 type-14">{textOf('not_success_alert_text')}</p>
    <ul className="mt-12 max-h-140 overflow-y-auto font-semibold type-14">
      {plants.map(({ plant_id, name, variety }) => (
        <li key={plant_id} className="py-2 wrap-anywhere">
          {[name?.trim() || '—', variety?.trim()].filter(Boolean).join(' ')}
        </li>
      ))}
    </ul>
  </>
)

/**
 * The number stays hidden until the first plants have arrived, and goes away again if loading
 * starts over at page 1.
 */
const Loading = ({ count }: { count: number }) => (
  <div role="status" className="mx-15 mt-20 flex flex-col items-center gap-12 card p-24 text-center">
    <ProgressSpinner className="size-32" />
    <p className="font-semibold type-15">{textOf('quick_care_setup_loading_collection')}</p>
    {count > 0 && <p className="font-bold type-20">{count}</p>}
  </div>
)

/**
 * Keyed by CareAction, so a new action doesn't compile until it has a colour here.
 */
const dots: Record<CareAction, string> = {
  leave: 'bg-pak_GrayLight03Color',
  set: 'bg-pak_BlackDark01Color',
  clear: 'bg-pak_RedLight05Color',
}

/** What is to become of each kind of care. */
const KindPanel = observer(function KindPanel({ model }: { model: QuickCareSetupModel }) {
  // Only says which kind is being edited. Switching it changes no decision, as those live in the
  // model.
  const [kind, setKind] = useState<ServicesType>('spraying')
  // Else no plant could be seen on a phone on its side.
  const [isExpanded, setExpanded] = useState(!isPhoneLying())
  // The schedule is undefined until 'set' is first chosen for this kind. It outlives a change to
  // 'leave' or 'clear', so going back to 'set' brings the earlier one back.
  const { actions, schedules } = model
  const schedule = schedules[kind]
  // The height limit follows the sheet's own 0.9 of the screen and makes the panel scroll by
  // itself. The picker is keyed by kind, so switching kinds mounts a new one, which starts from
  // that kind's schedule and scrolls itself into view.
  return (
    <div className="mx-15 mb-12 max-h-[calc(var(--screen-height)*0.9-var(--spacing)*150)] overflow-y-auto card p-12">
      <div className="flex items-center gap-8">
        {quickCareKinds.map(one => (
          <button
            key={one}
            type="button"
            aria-label={labelled(textOf(careKinds[one].title), textOf(`quick_care_action_${actions[one]}`))}
            aria-pressed={one === kind}
            onClick={() => (selectionClick(), setKind(one), setExpanded(true))}
            className="relative grid h-44 flex-1 place-items-center border border-transparent bg-pak_GrayLight01Color press round-12 aria-pressed:border-pak_BlackDark01Color"
          >
            <img src={careKinds[one].picture} alt="" className="size-30 round-6" />
            <span className={`absolute top-5 right-5 size-8 rounded-full ${dots[actions[one]]}`} />
          </button>
        ))}
        <button
          type="button"
          aria-label={textOf('quick_care_setup_title')}
          aria-expanded={isExpanded}
          onClick={() => setExpanded(!isExpanded)}
          className="grid size-44 place-items-center press"
        >
          <Arrow className={`size-26 transition-[rotate] duration-200 ${isExpanded ? '' : 'rotate-180'}`} />
        </button>
      </div>
      {isExpanded && (
        <>
          <h3 className="mt-10 font-bold type-15">{textOf(careKinds[kind].title)}</h3>
          <div className="mt-8 flex gap-6">
            {careActions.map(action => (
              <button
                key={action}
                type="button"
                aria-pressed={actions[kind] === action}
                onClick={() => (selectionClick(), model.choose(kind, action))}
                className={`flex-1 bg-pak_GrayLight01Color px-6 py-8 leading-tight font-semibold press round-10 type-13 aria-pressed:text-on-accent ${action === 'clear' ? 'aria-pressed:bg-danger' : 'aria-pressed:bg-accent'}`}
              >
                {textOf(`quick_care_action_${action}`)}
              </button>
            ))}
          </div>
          {actions[kind] === 'set' && schedule && (
            <RepeatWheelPicker
              key={kind}
              schedule={schedule}
              onChanged={changed => model.changeSchedule(kind, changed)}
            />
          )}
        </>
      )}
    </div>
  )
})
