import { makeAutoObservable } from 'mobx'
import { nowUnixSeconds } from '../../model/dates.ts'
import type { CareSchedule, ServicesType } from '../../model/plant.ts'
import { units } from '../../model/schedules.ts'
import { loadAllPages } from '../../services/PagedList.ts'
import { getAllPlants } from '../collection/api.ts'
import { PlantChoices } from '../collection/PlantChoices.tsx'
import { patchPlant } from '../plant/api.ts'

/** In the order of the table's columns. */
export const quickCareKinds = [
  'spraying',
  'watering',
  'fertilizer',
  'transfer',
] as const satisfies ServicesType[]

export const careActions = ['leave', 'set', 'clear'] as const
export type CareAction = (typeof careActions)[number]

/** One decision for each kind of care, for many plants at once. */
export class QuickCareSetupModel {
  /** How many plants have arrived so far. */
  loadedCount = 0
  readonly choices = new PlantChoices(() => this.loadQuickCarePlants())
  readonly actions: Record<ServicesType, CareAction> = {
    watering: 'leave',
    spraying: 'leave',
    fertilizer: 'leave',
    transfer: 'leave',
  }
  readonly schedules: Partial<Record<ServicesType, CareSchedule>> = {}
  /** How many plants are changed already, while that is under way. */
  changedCount: number | undefined = undefined
  /** Every plant is chosen until it is tapped. */
  private readonly deselected = new Set<number>()

  constructor() {
    makeAutoObservable(this, { choices: false })
  }

  start(): Promise<void> {
    return this.plants.more()
  }

  get plants() {
    return this.choices.all
  }

  get shownIds() {
    return this.choices.shown.ids as number[]
  }

  /** What the search hides isn't changed. */
  get selectedIds(): number[] {
    return this.shownIds.filter(id => !this.deselected.has(id))
  }

  get isAllSelected(): boolean {
    return this.selectedIds.length === this.shownIds.length
  }

  get canApplyQuickCareSetup(): boolean {
    return this.selectedIds.length > 0 && quickCareKinds.some(kind => this.actions[kind] !== 'leave')
  }

  isSelected(plantId: number): boolean {
    return !this.deselected.has(plantId)
  }

  toggle(plantId: number): void {
    if (!this.deselected.delete(plantId)) this.deselected.add(plantId)
  }

  toggleAll(): void {
    const change = this.isAllSelected ? 'add' : 'delete'
    for (const id of this.shownIds) this.deselected[change](id)
  }

  choose(kind: ServicesType, action: CareAction): void {
    this.actions[kind] = action
    if (action === 'set') this.schedules[kind] ??= defaultQuickCareSchedule(kind)
  }

  changeSchedule(kind: ServicesType, schedule: CareSchedule): void {
    this.schedules[kind] = schedule
  }

  /**
   * Tells how many plants were changed. When some weren't, they alone stay chosen. A kind that is left as it is isn't
   * sent.
   */
  async applyQuickCareSetup(): Promise<number> {
    const changes: Partial<Record<ServicesType, CareSchedule>> = {}
    for (const kind of quickCareKinds) {
      if (this.actions[kind] === 'set') changes[kind] = this.schedules[kind]!
      if (this.actions[kind] === 'clear') changes[kind] = {}
    }
    const chosen = this.selectedIds
    const waiting = [...chosen]
    const changed: number[] = []
    const work = async () => {
      for (let id = waiting.shift(); id !== undefined; id = waiting.shift()) {
        const { status, code = 500 } = await patchPlant(id, changes)
        if (status === 'success') this.changedCount = changed.push(id)
        // One plant that fails leaves the rest to the others. Without a connection or a backend they all stop.
        else if (code >= 500) return
      }
    }
    this.changedCount = 0
    await Promise.all(Array.from({ length: plantsAtATime }, work))
    this.changedCount = undefined
    if (changed.length < chosen.length) for (const id of changed) this.deselected.add(id)
    return changed.length
  }

  private loadQuickCarePlants() {
    return loadAllPages(async page => {
      // It begins anew when another device changes the list meanwhile.
      if (page === 1) this.loadedCount = 0
      const result = await getAllPlants(page, {}, 'active')
      if (result.status === 'success') this.loadedCount += result.data.items.length
      return result
    })
  }
}

const plantsAtATime = 6

/** Every day, week or month, from today on. */
const defaultQuickCareSchedule = (kind: ServicesType): CareSchedule => ({
  type: 'each',
  frequency: 1,
  howOften: { watering: units.day, spraying: units.day, fertilizer: units.week, transfer: units.month }[kind],
  recent: nowUnixSeconds(),
})
