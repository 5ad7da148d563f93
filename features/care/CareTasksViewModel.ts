import { makeAutoObservable, observableRef } from 'mobx'
import type { CareTask } from '../../model/care.ts'
import type { ServicesType } from '../../model/plant.ts'
import type { ApiResult } from '../../services/network/call.ts'
import type { PagedList } from '../../ui/lists/PagedList.ts'
import type { Period } from '../../ui/pickers/period.ts'
import { dueTasks, recordCare, taskId, todayTasks } from './careTasks.ts'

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
    this.period = period
    this.tasks = dueTasks(period.start, period.end ?? period.start)
    return this.tasks.refresh()
  }

  /** The first task of each kind opens its section. */
  get sectionStarts(): Set<CareTask> {
    const { items } = this.tasks
    return new Set(items.filter((task, index) => task.action !== items[index - 1]?.action))
  }

  markCareTaskDone({ action, plant_id }: CareTask): Promise<ApiResult | undefined> {
    return this.record(action!, [plant_id!])
  }

  markAllCareTasksOfKind(kind: ServicesType): Promise<ApiResult | undefined> {
    const due = this.tasks.items.filter(task => task.action === kind)
    return this.record(
      kind,
      due.map(task => task.plant_id!),
    )
  }

  private async record(kind: ServicesType, plantIds: number[]): Promise<ApiResult | undefined> {
    const { tasks } = this
    const result = await recordCare(kind, plantIds)
    if (result?.status !== 'success') return result
    for (const id of plantIds) tasks.remove(taskId(kind, id))
    return result
  }
}
