import { servicesTypes } from '../../model/plant.ts'
import { textIn } from '../texts.ts'
import { analysePlant } from './analysePlant.ts'
import { dayIn, type Condition } from './condition.ts'

/** Tells the dates of the care that a question names, else how the plant is. */
export function answerQuestion(question: string, condition: Condition): string {
  const { plant, lastCare, language } = condition
  const asked = question.toLowerCase()
  const day = (moment: number | undefined) => (moment === undefined ? '—' : dayIn(condition, moment))
  const dates = servicesTypes
    .filter(kind =>
      textIn(language, `analysis_words_${kind}`)
        .split(', ')
        .some(word => asked.includes(word)),
    )
    .map(kind =>
      textIn(language, 'analysis_answer_care', {
        care: textIn(language, `title_${kind}`),
        last: day(plant[kind]?.recent ?? lastCare[kind]),
        next: day(plant[kind]?.next_action_unix),
      }),
    )
  return dates.join('\n') || analysePlant(condition).text
}
