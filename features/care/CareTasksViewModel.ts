import { makeAutoObservable, observableRef } from 'mobx'
import type { CareTask } from '../../model/care.ts'
import type { ServicesType } from '../../model/plant.ts'
import { today } from '../../services/today.ts'
import type { PagedList } from '../../services/PagedList.ts'
import type { Period } from '../../ui/pickers/period.ts'
import { dueTasks, isLeaving, recordCare, todayTasks } from './careTasks.ts'

/** The care that is due in a period: today, until another one is chosen. */
export class CareTasksViewModel {
  private chosen: { period: Period; tasks: PagedList<CareTask> } | undefined = undefined

  constructor() {
    makeAutoObservable<this, 'chosen'>(this, { chosen: observableRef })
  }

  get period(): Period | undefined {
    return this.ahead?.period
  }

  get tasks(): PagedList<CareTask> {
    return this.ahead?.tasks ?? todayTasks
  }

  /** Care may have been recorded, or schedules changed, while the calendar was out of view. */
  start(): Promise<void> {
    return this.tasks.reload()
  }

  changeCareTasksPeriod(period: Period): Promise<void> {
    this.chosen = { period, tasks: dueTasks(period.start, lastDay(period)) }
    return this.tasks.reload()
  }

  /** The first task of each kind opens its section. */
  get sectionStarts(): Set<CareTask> {
    const { items } = this.tasks
    return new Set(items.filter((task, index) => task.action !== items[index - 1]?.action))
  }

  /** With all of its tasks. */
  isSectionLeaving(kind: ServicesType): boolean {
    return this.tasks.items.every(task => task.action !== kind || isLeaving(task))
  }

  markAllCareTasksOfKind(kind: ServicesType): Promise<void> {
    const due = this.tasks.items.filter(task => task.action === kind)
    return recordCare(
      kind,
      due.map(task => task.plant_id),
    )
  }

  /** Nothing is due on days that are over. Once no later day is left, the calendar is back at today. */
  private get ahead() {
    const { chosen } = this
    return chosen && lastDay(chosen.period).getTime() > today.get() ? chosen : undefined
  }
}

const lastDay = ({ start, end = start }: Period) => end
