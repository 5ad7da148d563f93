import { observer } from 'mobx-react-lite'
import { useEffect, useRef, type ReactNode } from 'react'
import Checked from '~icons/material-symbols/check-circle-rounded'
import Copy from '~icons/material-symbols/content-copy-outline-rounded'
import Image from '~icons/material-symbols/image-outline-rounded'
import Info from '~icons/material-symbols/info-outline-rounded'
import More from '~icons/material-symbols/more-horiz'
import Share from '~icons/material-symbols/share-outline'
import Unchecked from '~icons/material-symbols/radio-button-unchecked'
import type { AiAnalysis } from '../../model/analysis.ts'
import type { Plant } from '../../model/plant.ts'
import { impact, selectionClick } from '../../platform/haptics.ts'
import { showActionSheet } from '../../ui/alerts/actionSheet.tsx'
import { showCustomAlert } from '../../ui/alerts/alert.tsx'
import { copyTextToClipboard, showNotice } from '../../ui/alerts/notice.tsx'
import { BusyLabel } from '../../ui/buttons/BusyLabel.tsx'
import { PressableButton } from '../../ui/buttons/PressableButton.tsx'
import { leaveFieldBeside } from '../../ui/fields/leaveField.ts'
import type { Screen } from '../../ui/navigation/navigation.ts'
import { CustomAppBar } from '../../ui/page/CustomAppBar.tsx'
import { PageFooter } from '../../ui/page/PageFooter.tsx'
import { EmptyStateView, RetryPlaceholder } from '../../ui/page/placeholders.tsx'
import { ProgressSpinner } from '../../ui/pictures/ProgressSpinner.tsx'
import { textOf, type TextKey } from '../../ui/texts/texts.ts'
import { formatDate } from '../../ui/texts/times.ts'
import { useModel } from '../../ui/useModel.ts'
import { AiAnalysisHeaderCard } from './AiAnalysisHeaderCard.tsx'
import { AiAnalysisProgressIndicator, AiAnalysisSkeleton } from './AiAnalysisProgressIndicator.tsx'
import { analysisOf, type AiPlantAnalysisModel } from './AiPlantAnalysisModel.ts'
import { AllowanceCard, allowanceLabel, allowanceNote, blockedText } from './Allowance.tsx'
import { HealthStatus } from './HealthStatus.tsx'
import { QuestionsCard } from './QuestionsCard.tsx'
import { shareAnalysisImage } from './shareAnalysisImage.tsx'

/** How an own plant is, what to do for it, and answers to questions about it. */
export default observer(function AiPlantAnalysisScreen({ plantId, close }: { plantId: number } & Screen) {
  const model = useModel(() => analysisOf(plantId))
  const { analysis, failure, isLoaded, isPlantGone, generatingSince } = model
  const tellHere = useTellHere()
  return (
    <CustomAppBar
      title={`${textOf('ai_analysis_title')} ${textOf('community_beta')}`}
      trailing={analysis?.text.trim() && <MenuButton text={analysis.text.trim()} plant={model.plant} />}
    >
      <div
        onTouchMove={leaveFieldBeside}
        className="absolute inset-0 scroll-pb-[max(var(--keyboard,0px)+var(--spacing)*20,var(--spacing)*130)] overflow-y-auto pt-bar"
      >
        {analysis || (isLoaded && !failure && !isPlantGone) ? (
          <div className="flex flex-col gap-15 px-side pt-10 pb-[calc(var(--keyboard,0px)+var(--spacing)*150)]">
            {analysis && generatingSince && <StatusLine text="ai_analysis_generating" />}
            {analysis && isPlantGone && <StatusLine text="ai_analysis_plant_gone" />}
            <AiAnalysisHeaderCard
              plant={model.plant}
              badge={
                !analysis ? 'community_beta' : analysis.is_cached ? 'ai_analysis_saved' : 'ai_analysis_new'
              }
            >
              {analysis ? (
                <Findings model={model} analysis={analysis} tell={tellHere} />
              ) : generatingSince ? (
                <>
                  <AiAnalysisProgressIndicator since={generatingSince} />
                  <AiAnalysisSkeleton />
                </>
              ) : (
                <FirstAnalysis model={model} />
              )}
            </AiAnalysisHeaderCard>
            {!isPlantGone && (analysis || !generatingSince) && <AllowanceCard allowance={model.allowance} />}
            {analysis && <QuestionsCard model={model} onAsk={async () => tellHere(await model.ask())} />}
          </div>
        ) : isPlantGone ? (
          <EmptyStateView message="ai_analysis_plant_gone">
            <PressableButton onPress={() => close()}>{textOf('cancel')}</PressableButton>
          </EmptyStateView>
        ) : failure ? (
          <RetryPlaceholder
            message={failure.status === 'noConnection' ? 'no_connection' : 'ai_analysis_generic_error'}
            onRetry={() => model.load()}
          />
        ) : (
          <div className="grid h-full place-items-center">
            <ProgressSpinner className="size-24" />
          </div>
        )}
      </div>
      {analysis && !isPlantGone && <RefreshBar model={model} />}
    </CustomAppBar>
  )
})

const tell = (notice: TextKey | undefined) => {
  if (!notice) return
  if (notice === 'ai_analysis_action_applied') showNotice(notice)
  else showNotice(notice, 'error', { seconds: 4 })
}

/** Only says something while the page is in view. */
function useTellHere() {
  const isShown = useRef(false)
  useEffect(() => {
    isShown.current = true
    return () => {
      isShown.current = false
    }
  }, [])
  return (notice: TextKey | undefined) => {
    if (isShown.current) tell(notice)
  }
}

/** It takes long, and whoever has gone on waits for it too. */
const generate = async (model: AiPlantAnalysisModel) => tell(await model.generate())

/** Has a newer analysis made. An open keyboard covers it. */
const RefreshBar = observer(function RefreshBar({ model }: { model: AiPlantAnalysisModel }) {
  const { allowance, generatingSince } = model
  return (
    <div className="[--keyboard:0px]">
      <PageFooter>
        <PressableButton
          isEnabled={!blockedText(allowance)}
          isBusy={generatingSince !== undefined}
          onPress={() => generate(model)}
        >
          {allowanceLabel('ai_analysis_refresh', allowance)}
        </PressableButton>
        <p className="mx-20 mt-8 text-center font-medium opacity-65 type-14 empty:hidden">
          {allowanceNote(allowance)}
        </p>
      </PageFooter>
    </div>
  )
})

const FirstAnalysis = observer(function FirstAnalysis({ model }: { model: AiPlantAnalysisModel }) {
  const { allowance } = model
  return (
    <>
      <p className="leading-[1.4] type-16">{textOf('ai_analysis_empty')}</p>
      <InfoPlaque />
      <div>
        <CardButton isEnabled={!blockedText(allowance)} onPress={() => void generate(model)}>
          {allowanceLabel('ai_analysis_generate', allowance)}
        </CardButton>
        <p className="mt-8 text-center font-medium text-white/78 type-14 empty:hidden">
          {allowanceNote(allowance)}
        </p>
      </div>
    </>
  )
})

interface CardButtonProps {
  isEnabled: boolean
  isBusy?: boolean
  onPress(): void
  children: ReactNode
}

const CardButton = ({ isEnabled, isBusy = false, onPress, children }: CardButtonProps) => (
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

const StatusLine = ({ text }: { text: TextKey }) => (
  <p role="status" className="flex items-center gap-10 card p-14 font-medium type-15">
    <Info className="size-20 shrink-0" />
    {textOf(text)}
  </p>
)

const MenuButton = ({ text, plant }: { text: string; plant: Plant | undefined }) => (
  <button
    type="button"
    aria-label={textOf('more')}
    onClick={() =>
      void showActionSheet([
        {
          entries: [
            {
              icon: Copy,
              label: 'ai_analysis_copy_text',
              run: () => copyTextToClipboard(text, 'text_copied'),
            },
            {
              icon: Image,
              label: 'ai_analysis_generate_image',
              run: () => shareAnalysisImage(plant, text),
            },
          ],
        },
      ])
    }
    className="grid size-44 place-items-center press"
  >
    <More className="size-26" />
  </button>
)

/** Tells that a machine looks at the plant, and can be wrong. */
const InfoPlaque = () => (
  <button
    type="button"
    onClick={() => {
      selectionClick()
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

interface FindingsProps {
  model: AiPlantAnalysisModel
  analysis: AiAnalysis
  tell(notice: TextKey | undefined): void
}

/** The analysis itself, with what is to be done. */
const Findings = observer(function Findings({ model, analysis, tell }: FindingsProps) {
  const { generated_at_unix, text, growth_dynamics, checklist, quick_actions } = analysis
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

const Task = ({ text, isDone, onPress }: { text: string; isDone: boolean; onPress(): void }) => {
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
