/*
 * Draws the body of an analysis, from its date and health down to the checklist, the quick actions
 * and sharing. What is ticked or applied is not kept here: the model is asked with isDone on every
 * render, by a task's text or an action's type, and presses go back to it through toggleDone and
 * apply. As the component is an observer, a change in the model redraws the marks. The white
 * button and the info plaque are also used by the screen before there is a first analysis.
 */
import { observer } from 'mobx-react-lite'
import type { ReactNode } from 'react'
import Checked from '~icons/material-symbols/check-circle-rounded'
import Info from '~icons/material-symbols/info-outline-rounded'
import Share from '~icons/material-symbols/share-outline'
import Unchecked from '~icons/material-symbols/radio-button-unchecked'
import type { AiAnalysis } from '../../model/analysis.ts'
import { impact, selectionClick } from '../../platform/haptics.ts'
import { showCustomAlert } from '../../ui/alerts/alert.tsx'
import { BusyLabel } from '../../ui/buttons/BusyLabel.tsx'
import { textOf, type TextKey } from '../../ui/texts/texts.ts'
import { formatDate } from '../../ui/texts/times.ts'
import type { AiPlantAnalysisModel } from './AiPlantAnalysisModel.ts'
import { HealthStatus } from './HealthStatus.tsx'
import { shareAnalysisImage } from './shareAnalysisImage.tsx'

interface FindingsProps {
  model: AiPlantAnalysisModel
  analysis: AiAnalysis
  /**
   * Gets what model.apply gave back, which may be undefined. The screen passes a function that
   * stays silent once the page is closed.
   */
  tell(notice: TextKey | undefined): void
}

/** The analysis itself, with what is to be done. */
export const Findings = observer(function Findings({ model, analysis, tell }: FindingsProps) {
  // Parts that are missing leave no gap: a time of 0 hides the date, and an empty growth_dynamics
  // or checklist hides its block. A blank text is replaced by a placeholder and also takes away
  // the share button.
  const { generated_at_unix, text, growth_dynamics, checklist, quick_actions } = analysis
  // The time comes in seconds and Date wants milliseconds: 1700000000 becomes 1700000000000.
  const date = new Date(generated_at_unix * 1000)
  return (
    <>
      {generated_at_unix > 0 && (
        <p className="-mt-8 text-white/78 type-14">
          {textOf('ai_analysis_generated_at', formatDate(date, { dateStyle: 'long', timeStyle: 'short' }))}
        </p>
      )}
      <div className="flex flex-wrap items-center gap-8">
        <span className="rounded-full border border-white/18 px-12 py-6 font-medium type-14">
          {textOf('ai_analysis_title')}
        </span>
        <InfoPlaque />
      </div>
      <HealthStatus analysis={analysis} />
      <p className="leading-[1.45] wrap-anywhere whitespace-pre-line type-16">
        {text.trim() || textOf('ai_analysis_no_text_yet')}
      </p>
      {growth_dynamics && <p className="leading-[1.45] wrap-anywhere type-16">{growth_dynamics}</p>}
      {checklist.length > 0 && (
        <ul className="-my-4">
          {checklist.map((task, index) => (
            <li key={index}>
              <Task text={task} isDone={model.isDone(task)} onPress={() => model.toggleDone(task)} />
            </li>
          ))}
        </ul>
      )}
      {!model.isPlantGone &&
        quick_actions.map(action => {
          // action_type identifies an action for the done mark, the busy state and the React key,
          // so it has to be unique within the list. While model.applying is set, every action
          // button is disabled but just the matching one looks busy, which keeps the user to one
          // action at a time.
          const isDone = model.isDone(action.action_type)
          return (
            <CardButton
              key={action.action_type}
              isEnabled={!isDone && !model.applying}
              isBusy={model.applying === action.action_type}
              onPress={async () => tell(await model.apply(action))}
            >
              <span className="flex items-center gap-8">
                {isDone && <Checked className="size-20 shrink-0" />}
                {action.title}
              </span>
            </CardButton>
          )
        })}
      {text.trim() && (
        <CardButton isEnabled onPress={() => void shareAnalysisImage(model.plant, text.trim())}>
          <span className="flex items-center gap-8">
            <Share className="size-20 shrink-0" />
            {textOf('share_button')}
          </span>
        </CardButton>
      )}
    </>
  )
})

/**
 * The model knows a task by its text, so two tasks with the same wording are ticked together. The
 * list uses the index as key, which keeps such twins apart for React.
 */
const Task = ({ text, isDone, onPress }: { text: string; isDone: boolean; onPress(): void }) => {
  // In a capitalised variable so that JSX treats it as a component.
  const Mark = isDone ? Checked : Unchecked
  return (
    <button
      type="button"
      role="checkbox"
      aria-checked={isDone}
      onClick={() => {
        impact('light')
        onPress()
      }}
      className="flex min-h-44 w-full items-center gap-12 text-left type-16"
    >
      <Mark className="size-24 shrink-0" />
      <span className={`wrap-anywhere ${isDone ? 'line-through opacity-78' : ''}`}>{text}</span>
    </button>
  )
}

/**
 * isBusy changes the label and aria-busy but does not block presses. A caller that wants that must
 * also pass isEnabled as false, as the quick actions do.
 */
interface CardButtonProps {
  isEnabled: boolean
  isBusy?: boolean
  /**
   * An async function fits here too, but nobody waits for its promise, so it has to deal with its
   * own result.
   */
  onPress(): void
  children: ReactNode
}

export const CardButton = ({ isEnabled, isBusy = false, onPress, children }: CardButtonProps) => (
  <button
    type="button"
    disabled={!isEnabled}
    aria-busy={isBusy}
    onClick={onPress}
    className="grid min-h-48 w-full place-items-center rounded-full bg-white px-16 py-8 font-bold text-pak_BlackDarkStatic01Color type-16 press disabled:bg-white/72"
  >
    <BusyLabel isBusy={isBusy}>{children}</BusyLabel>
  </button>
)

/** Tells that a machine looks at the plant, and can be wrong. */
export const InfoPlaque = () => (
  <button
    type="button"
    onClick={() => {
      selectionClick()
      // Title and description are looked up here and joined with a blank line, because the alert
      // gets them as one text.
      const text = `${textOf('ai_analysis_info_title')}\n\n${textOf('ai_analysis_info_desc')}`
      void showCustomAlert(text, { buttons: ['good_alert_button'], dismissible: true })
    }}
    // As large as a finger, though it looks smaller.
    className="relative flex items-center gap-6 self-start rounded-full border border-transparent bg-white/12 px-12 py-6 font-medium type-14 press before:absolute before:-inset-y-8 before:inset-x-0"
  >
    <Info className="size-16" />
    {textOf('ai_analysis_info_plaque')}
  </button>
)
