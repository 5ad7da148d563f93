/*
 * Shows the analysis of one plant and turns presses into calls on its model. The model's state
 * picks the view: an analysis at hand wins over everything else, then a plant that is gone, then a
 * failed load with a retry, and a spinner while nothing is known yet. Generating, asking and
 * applying an action go to the model, which answers with the key of a notice or with nothing. That
 * answer ends in a notice, but asking and applying report only while the page is mounted, whereas
 * generating reports wherever the user is by then.
 */
import { observer } from 'mobx-react-lite'
import { useEffect, useRef } from 'react'
import Copy from '~icons/material-symbols/content-copy-outline-rounded'
import Image from '~icons/material-symbols/image-outline-rounded'
import Info from '~icons/material-symbols/info-outline-rounded'
import More from '~icons/material-symbols/more-horiz'
import type { Plant } from '../../model/plant.ts'
import { showActionSheet } from '../../ui/alerts/actionSheet.tsx'
import { copyTextToClipboard, showNotice } from '../../ui/alerts/notice.tsx'
import { PressableButton } from '../../ui/buttons/PressableButton.tsx'
import { leaveFieldBeside } from '../../ui/fields/leaveField.ts'
import type { Screen } from '../../ui/navigation/navigation.ts'
import { CustomAppBar } from '../../ui/page/CustomAppBar.tsx'
import { PageFooter } from '../../ui/page/PageFooter.tsx'
import { EmptyStateView, RetryPlaceholder } from '../../ui/page/placeholders.tsx'
import { ProgressSpinner } from '../../ui/pictures/ProgressSpinner.tsx'
import { textOf, type TextKey } from '../../ui/texts/texts.ts'
import { useModel } from '../../ui/useModel.ts'
import { AiAnalysisHeaderCard } from './AiAnalysisHeaderCard.tsx'
import { AiAnalysisProgressIndicator, AiAnalysisSkeleton } from './AiAnalysisProgressIndicator.tsx'
import { analysisOf, type AiPlantAnalysisModel } from './AiPlantAnalysisModel.ts'
import { AllowanceCard, allowanceLabel, allowanceNote, blockedText } from './Allowance.tsx'
import { CardButton, Findings, InfoPlaque } from './Findings.tsx'
import { QuestionsCard } from './QuestionsCard.tsx'
import { shareAnalysisImage } from './shareAnalysisImage.tsx'

/** How an own plant is, what to do for it, and answers to questions about it. */
export default observer(function AiPlantAnalysisScreen({ plantId, close }: { plantId: number } & Screen) {
  // One model serves the whole page: the header card, the findings, the questions and the refresh
  // bar get this same object, so a change made through one of them shows in the others.
  const model = useModel(() => analysisOf(plantId))
  // These are read during render so that the observer follows them. An analysis is checked before
  // failure and isPlantGone below, so a failed load or a removed plant does not take a readable
  // analysis off the page; a removed plant just adds a status line and drops the allowance card
  // and the refresh bar.
  const { analysis, failure, isLoaded, isPlantGone, generatingSince } = model
  // Given to the findings and the questions, whose notices make sense on this page. The refresh
  // bar and the first analysis go through generate instead, which does not look at whether the
  // page is still there.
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

/**
 * Takes what a model call gave back. Undefined means there is nothing to say, so callers can pass
 * the result on unchecked.
 */
const tell = (notice: TextKey | undefined) => {
  if (!notice) return
  // This one key counts as good news. Any other key is shown as an error for 4 seconds, so a new
  // success notice has to be added to this condition.
  if (notice === 'ai_analysis_action_applied') showNotice(notice)
  else showNotice(notice, 'error', { seconds: 4 })
}

/** Only says something while the page is in view. */
function useTellHere() {
  // A ref and not state: a callback made in an earlier render must see the present value once its
  // wait is over, and changing it need not draw anything.
  const isShown = useRef(false)
  useEffect(() => {
    // Set in the effect and not as the ref's first value, because React may run the cleanup and
    // then the effect again on the same component, as strict mode does in development. The flag
    // would then stay false and the page would fall silent.
    isShown.current = true
    return () => {
      isShown.current = false
    }
  }, [])
  // The flag is read when this is called, not when it is made. In tellHere(await model.ask()) the
  // wait comes first, so a page closed in the meantime says nothing.
  return (notice: TextKey | undefined) => {
    if (isShown.current) tell(notice)
  }
}

/** It takes long, and whoever has gone on waits for it too. */
const generate = async (model: AiPlantAnalysisModel) => tell(await model.generate())

/** Has a newer analysis made. An open keyboard covers it. */
const RefreshBar = observer(function RefreshBar({ model }: { model: AiPlantAnalysisModel }) {
  // Around the footer --keyboard is set to 0px, so what reads the variable in there ignores an
  // open keyboard, while the scrolling area outside still pads itself by the real height. The
  // button is disabled once blockedText gives a reason, and busy for as long as generatingSince is
  // set.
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

/**
 * Stands in the header card when loading is done, there is no analysis and none is being made. It
 * needs no busy state of its own: once the model has a generatingSince, the screen puts the
 * progress indicator and the skeleton in its place.
 */
const FirstAnalysis = observer(function FirstAnalysis({ model }: { model: AiPlantAnalysisModel }) {
  // The same allowance decides whether the button works and what is written below it, so a
  // disabled button has its reason next to it. When there is no note the paragraph is empty and
  // empty:hidden removes it with its margin.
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

/**
 * The status role lets a screen reader announce the line without moving the focus. The screen can
 * show two of them at once, as generating and a missing plant are checked separately.
 */
const StatusLine = ({ text }: { text: TextKey }) => (
  <p role="status" className="flex items-center gap-10 card p-14 font-medium type-15">
    <Info className="size-20 shrink-0" />
    {textOf(text)}
  </p>
)

/**
 * The screen passes the trimmed text and leaves the button out when nothing remains after
 * trimming, so both entries have something to work on. The plant may be undefined and is handed on
 * as it is.
 */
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
              // The same call with the same trimmed text as the share button in the findings, so a
              // change to its arguments concerns both places.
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
