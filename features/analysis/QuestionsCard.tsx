/*
 * Shows the questions put to the plant's analysis with their answers, how many of today's
 * allowance are used, and a field for the next one. All of it is read from the observed model: the
 * card draws the history, and the field below writes its draft into the model and leaves the
 * asking to onAsk. When the history grows, the card reacts with a light impact and scrolls the new
 * answer into view. The field gives way to a notice once the allowance is used up, and both are
 * left out when the plant is gone.
 */
import { observer } from 'mobx-react-lite'
import { useEffect, useRef } from 'react'
import Send from '~icons/material-symbols/send-rounded'
import { impact } from '../../platform/haptics.ts'
import { smoothly } from '../../platform/motion.ts'
import { BusyLabel } from '../../ui/buttons/BusyLabel.tsx'
import { TextArea, type TextAreaHandle } from '../../ui/fields/AppTextField.tsx'
import { textOf } from '../../ui/texts/texts.ts'
import type { AiPlantAnalysisModel } from './AiPlantAnalysisModel.ts'

/**
 * Counted in characters and enforced by the text area alone; send does not check the length again.
 */
const longestQuestion = 500

interface QuestionsCardProps {
  model: AiPlantAnalysisModel
  onAsk(): Promise<void>
}

/** What was asked about the plant, and the field for the next question. */
export const QuestionsCard = observer(function QuestionsCard({ model, onAsk }: QuestionsCardProps) {
  // The analysis must be there before this card is rendered, as the assertion does not check it.
  const { questions_asked_today: asked, max_questions_per_day: most, questions_history } = model.analysis!
  const newest = useRef<HTMLParagraphElement>(null)
  const count = questions_history.length
  // Starts with the count of the first render, so a history that is already there neither scrolls
  // nor vibrates.
  const known = useRef(count)
  useEffect(() => {
    if (count > known.current) {
      impact('light')
      // The ref is set by now: a count above the known one is at least 1, so the card is drawn,
      // and its last answer carries the ref.
      newest.current!.scrollIntoView({ block: 'nearest', behavior: smoothly() })
    }
    known.current = count
  }, [count])
  // Has to stay below the hooks, which must run in the same order on every render. With an
  // allowance of 0 but an old history, the card still shows that history, without counter or
  // field.
  if (most === 0 && count === 0) return null
  return (
    <section className="flex flex-col gap-12 card p-16">
      <div className="flex items-baseline justify-between gap-12">
        <h2 className="font-semibold type-17">{textOf('ai_analysis_chat_title')}</h2>
        {most > 0 && (
          <span className="shrink-0 font-oswald font-semibold opacity-65 type-15">
            {asked} / {most}
          </span>
        )}
      </div>
      {questions_history.map(({ question, answer }, index) => (
        <div
          key={index}
          className="flex flex-col gap-6 leading-[1.35] wrap-anywhere whitespace-pre-line select-text type-15"
        >
          <p className="max-w-[85%] self-end bg-accent px-12 py-10 font-medium text-on-accent round-14">
            {question}
          </p>
          <p
            ref={index === count - 1 ? newest : undefined}
            className="max-w-[92%] self-start bg-pak_GrayLight03Color px-12 py-10 round-14 dark:bg-pak_GrayDark09Color"
          >
            {answer}
          </p>
        </div>
      ))}
      {most > 0 &&
        !model.isPlantGone &&
        (asked >= most ? (
          <p className="leading-[1.35] font-medium opacity-65 type-15">
            {textOf('ai_analysis_questions_limit')}
          </p>
        ) : (
          <QuestionField model={model} onAsk={onAsk} />
        ))}
    </section>
  )
})

const QuestionField = observer(function QuestionField({ model, onAsk }: QuestionsCardProps) {
  const field = useRef<TextAreaHandle>(null)
  const { question, isAsking } = model
  // Spaces around don't count, so " a " has length 1 and can't be sent, while "ok" can.
  const isReady = question.trim().length > 1 && !isAsking
  const send = async () => {
    // Needed although the button looks disabled: aria-disabled does not stop clicks, and the text
    // area calls send as well.
    if (!isReady) return
    // The field may be gone after this, when the answer used up the last question, hence the
    // optional call below. The model is read anew there, because the question taken above is still
    // the one from before the wait.
    await onAsk()
    // What is typed in is left alone, but a question that was answered goes.
    field.current?.write(model.question)
  }
  return (
    <div className="flex items-end gap-8">
      <div className="min-w-0 flex-1 bg-pak_GrayLight01Color round-14">
        <TextArea
          ref={field}
          value={question}
          onChanged={text => model.write(text)}
          onSend={() => void send()}
          maxLength={longestQuestion}
          hint="ai_analysis_ask_hint"
          className="max-h-100 min-h-44 px-12 py-12 leading-[1.25] type-16"
        />
      </div>
      <button
        type="button"
        aria-label={textOf('send')}
        aria-disabled={!isReady}
        aria-busy={isAsking}
        // The field keeps the focus, and so the keyboard stays.
        onMouseDown={event => event.preventDefault()}
        onClick={() => void send()}
        className={`grid size-44 shrink-0 place-items-center transition-colors duration-200 round-14 press ${isReady || isAsking ? 'bg-accent text-on-accent' : 'bg-pak_GrayLight03Color text-pak_BlackDark01Color/65'}`}
      >
        <BusyLabel isBusy={isAsking}>
          <Send className="size-20" />
        </BusyLabel>
      </button>
    </div>
  )
})
