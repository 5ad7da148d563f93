import { makeAutoObservable, observableRef } from 'mobx'
import type { AiAnalysis, AiQuickAction } from '../../model/analysis.ts'
import type { Plant } from '../../model/plant.ts'
import { randomText } from '../../platform/random.ts'
import { currentUser } from '../../services/currentUser.ts'
import type { ApiFailure } from '../../services/network/call.ts'
import { tokens } from '../../services/network/tokens.ts'
import { plants } from '../../services/plants.ts'
import { preferences } from '../../services/preferences.ts'
import { onSignOut } from '../../services/session.ts'
import { language, type TextKey } from '../../ui/texts/texts.ts'
import { todayTasks } from '../care/careTasks.ts'
import { getInfoPlantID } from '../plant/api.ts'
import { blockedText, type Allowance } from './Allowance.tsx'
import { getAiAnalysis, postAiAnalysis, postAiAnalysisApplyAction, postAiAnalysisAsk } from './api.ts'

/** Those that wait for an answer. Whoever comes back to such a page finds it at work. */
const waiting = new Map<number, AiPlantAnalysisModel>()
/** The questions that were begun, by plant. */
const unsent = new Map<number, string>()
onSignOut(() => {
  waiting.clear()
  unsent.clear()
})

export const analysisOf = (plantId: number): AiPlantAnalysisModel =>
  waiting.get(plantId) ?? new AiPlantAnalysisModel(plantId)

/**
 * What is known of a plant's health. What the user does here goes on when the page is left. Each method gives the text
 * of what there is to say about it, if anything.
 */
export class AiPlantAnalysisModel {
  readonly plantId: number
  analysis: AiAnalysis | undefined = undefined
  /** Why it isn't known whether there is one. */
  failure: ApiFailure | undefined = undefined
  isLoaded = false
  /** Since when a new one is being made, in milliseconds. */
  generatingSince: number | undefined = undefined
  /** What is written in the field. It stays there until it is answered, also when the page is left. */
  question: string
  isAsking = false
  /** The action that is being carried out. */
  applying: string | undefined = undefined

  /** As it was when the page was opened: a plant that is gone still has a name. */
  private readonly opened: Plant | undefined
  private hasStarted = false
  private works = 0
  private analysisKey = randomText()
  /** The question whose answer was lost. */
  private sent: { question: string; key: string } | undefined

  constructor(plantId: number) {
    this.plantId = plantId
    this.opened = plants.get(plantId)
    this.question = unsent.get(plantId) ?? ''
    makeAutoObservable<this, 'opened' | 'hasStarted' | 'works' | 'analysisKey' | 'sent'>(this, {
      plantId: false,
      analysis: observableRef,
      failure: observableRef,
      opened: false,
      hasStarted: false,
      works: false,
      analysisKey: false,
      sent: false,
    })
  }

  get plant(): Plant | undefined {
    return plants.get(this.plantId) ?? this.opened
  }

  get isPlantGone(): boolean {
    return plants.isDeleted(this.plantId)
  }

  get allowance(): Allowance {
    const { plant } = this
    const { ai_analyses_used = 0, ai_analyses_limit = 0 } = currentUser.profile
    return {
      plant: { used: plant?.ai_analyses_used ?? 0, limit: plant?.ai_analyses_limit ?? 1 },
      account: { used: ai_analyses_used, limit: ai_analyses_limit },
      days: plant?.ai_analyses_period_days ?? 1,
    }
  }

  /** It loads by itself only once, however often the page comes into view. */
  start(): void {
    if (this.hasStarted) return
    this.hasStarted = true
    void this.load()
    // Since they were loaded, a new day may have begun.
    void this.refreshAllowance()
  }

  async load(): Promise<void> {
    const result = await getAiAnalysis(this.plantId)
    const isKnown = result.status === 'success' || result.status === 'notFound'
    if (result.status === 'success') this.analysis = result.data
    if (result.status === 'plantUnavailable') plants.remove(this.plantId)
    this.failure = isKnown ? undefined : result
    this.isLoaded = true
  }

  /** Has a new analysis made. */
  async generate(): Promise<TextKey | undefined> {
    if (this.generatingSince || this.isPlantGone || blockedText(this.allowance)) return undefined
    this.generatingSince = Date.now()
    const notice = await this.wait(() => this.makeAnalysis())
    this.generatingSince = undefined
    return notice
  }

  private async makeAnalysis(): Promise<TextKey | undefined> {
    const { plantId } = this
    const result = await postAiAnalysis(plantId, language(), this.analysisKey)
    if (result.status === 'success') {
      this.take(result.data)
      return undefined
    }
    if (result.status === 'tooManyRequests') {
      await this.refreshAllowance()
      return blockedText(this.allowance) ?? 'ai_analysis_account_limit_today'
    }
    if (result.code !== undefined) return this.explain(result)
    // Without an answer it may have been made all the same.
    const stored = await getAiAnalysis(plantId, { isPatient: false })
    if (stored.status === 'noConnection') return 'no_connection'
    const before = this.analysis?.generated_at_unix ?? 0
    if (stored.status !== 'success' || stored.data.generated_at_unix <= before) return 'ai_analysis_late'
    this.take({ ...stored.data, is_cached: false })
    return undefined
  }

  private take(analysis: AiAnalysis) {
    this.analysis = analysis
    this.failure = undefined
    this.analysisKey = randomText()
    void this.refreshAllowance()
  }

  get canAsk(): boolean {
    const { questions_asked_today = 0, max_questions_per_day = 0 } = this.analysis ?? {}
    return questions_asked_today < max_questions_per_day && !this.isAsking && !this.isPlantGone
  }

  write(question: string): void {
    this.question = question
    unsent.set(this.plantId, question)
  }

  /** Sends the written question. */
  async ask(): Promise<TextKey | undefined> {
    const question = this.question.trim().replace(/\s+/g, ' ')
    if (!this.canAsk || question.length < 2) return undefined
    this.isAsking = true
    const notice = await this.wait(() => this.sendQuestion(question))
    this.isAsking = false
    return notice
  }

  private async sendQuestion(question: string): Promise<TextKey | undefined> {
    const { plantId, question: written } = this
    const before = this.analysis!.questions_asked_today
    if (this.sent?.question !== question) this.sent = { question, key: randomText() }
    const answered = (answer: Partial<AiAnalysis>) => {
      this.analysis = { ...this.analysis!, ...answer }
      this.sent = undefined
      // The next one may be on its way already.
      if (this.question === written) this.write('')
    }
    const result = await postAiAnalysisAsk(plantId, question, this.sent.key)
    if (result.status === 'success') {
      answered(result.data)
      return undefined
    }
    if (result.code === 409) {
      await this.load()
      return 'ai_analysis_replaced'
    }
    if (result.code === 400) return 'ai_analysis_no_text_yet'
    if (result.status !== 'tooManyRequests' && result.code !== undefined) return this.explain(result)

    const stored = await getAiAnalysis(plantId, { isPatient: false })
    if (stored.status === 'success') {
      const { questions_asked_today, questions_history } = stored.data
      if (questions_asked_today > before && questions_history.at(-1)?.question === question) {
        answered(stored.data)
        return undefined
      }
      this.analysis = stored.data
    }
    if (result.status === 'tooManyRequests') return 'ai_analysis_questions_limit'
    return stored.status === 'noConnection' ? 'no_connection' : 'ai_analysis_generic_error'
  }

  /** Carries out what the analysis proposes. */
  async apply(action: AiQuickAction): Promise<TextKey | undefined> {
    if (this.applying) return undefined
    this.applying = action.action_type
    const notice = await this.wait(() => this.carryOut(action))
    this.applying = undefined
    return notice
  }

  private async carryOut(action: AiQuickAction): Promise<TextKey> {
    const { plantId, analysis } = this
    const result = await postAiAnalysisApplyAction(plantId, action, analysis!.generated_at_unix)
    if (result.status !== 'success') return this.explain(result)
    if (!this.isDone(action.action_type)) this.toggleDone(action.action_type)
    // Care that was noted is no longer due. Where it was done before, the answer is as old as that.
    void todayTasks.reload()
    void getInfoPlantID(plantId)
    return 'ai_analysis_action_applied'
  }

  /** Whether the user has ticked this task of the analysis, or has let the action be carried out. */
  isDone(task: string): boolean {
    return preferences.get('analysisDone')?.includes(this.noteOf(task)) ?? false
  }

  toggleDone(task: string): void {
    const note = this.noteOf(task)
    const notes = preferences.get('analysisDone') ?? []
    // Those of the plant's earlier analyses go.
    const others = notes.filter(
      one => one !== note && (one.startsWith(this.noteOf('')) || !one.startsWith(`${this.plantId} `)),
    )
    void preferences.set('analysisDone', notes.includes(note) ? others : [...others, note])
  }

  private noteOf(task: string) {
    return `${this.plantId} ${this.analysis?.generated_at_unix} ${task}`
  }

  private explain({ status, code }: ApiFailure): TextKey {
    if (status === 'noConnection') return 'no_connection'
    if (status !== 'plantUnavailable')
      return code === 503 ? 'ai_analysis_unavailable' : 'ai_analysis_generic_error'
    plants.remove(this.plantId)
    return 'ai_analysis_plant_gone'
  }

  /** Both records tell how many analyses are left. */
  private refreshAllowance() {
    return Promise.all([getInfoPlantID(this.plantId), currentUser.refresh()])
  }

  /** Whoever has signed out meanwhile has nothing to hear. */
  private async wait(work: () => Promise<TextKey | undefined>): Promise<TextKey | undefined> {
    const { logouts } = tokens
    waiting.set(this.plantId, this)
    this.works++
    const notice = await work()
    if (--this.works === 0) waiting.delete(this.plantId)
    return tokens.logouts === logouts ? notice : undefined
  }
}
