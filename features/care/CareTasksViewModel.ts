import { makeAutoObservable, observableRef } from 'mobx'
import type { CareTask } from '../../model/care.ts'
import { isSameDay } from '../../model/dates.ts'
import type { ServicesType } from '../../model/plant.ts'
import type { PagedList } from '../../ui/lists/PagedList.ts'
import type { Period } from '../../ui/pickers/period.ts'
import { dueTasks, recordCare, todayTasks } from './careTasks.ts'

/** The care that is due in a period: today, until another one is chosen. */
export class CareTasksViewModel {
  period: Period | undefined = undefined
  tasks: PagedList<CareTask> = todayTasks

  constructor() {
    makeAutoObservable(this, { period: observableRef, tasks: observableRef })
  }

  /** Care may have been recorded, or schedules changed, while the calendar was out of view. */
  start(): Promise<void> {
    return this.tasks.reload()
  }

  changeCareTasksPeriod(period: Period): Promise<void> {
    const { start, end = start } = period
    // Whoever chooses today shall not find its care there tomorrow.
    const isToday = isSameDay(end, new Date())
    this.period = isToday ? undefined : period
    this.tasks = isToday ? todayTasks : dueTasks(start, end)
    return this.tasks.reload()
  }

  /** The first task of each kind opens its section. */
  get sectionStarts(): Set<CareTask> {
    const { items } = this.tasks
    return new Set(items.filter((task, index) => task.action !== items[index - 1]?.action))
  }

  markAllCareTasksOfKind(kind: ServicesType): Promise<void> {
    const due = this.tasks.items.filter(task => task.action === kind)
    return recordCare(
      kind,
      due.map(task => task.plant_id!),
    )
  }
}
