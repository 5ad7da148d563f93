import { action, compareStructural, observable, reaction, runInAction } from 'mobx'
import type { CareTask } from '../../model/care.ts'
import { nowUnixSeconds, toUnixSeconds } from '../../model/dates.ts'
import { servicesTypes, type ServicesType } from '../../model/plant.ts'
import { nextCare } from '../../model/schedules.ts'
import { onOnline } from '../../platform/app.ts'
import { randomText } from '../../platform/random.ts'
import { getDeviceTimezone } from '../../services/client.ts'
import { currentUser } from '../../services/currentUser.ts'
import type { ApiResult } from '../../services/network/call.ts'
import { optimistic } from '../../services/optimistic.ts'
import { plants } from '../../services/plants.ts'
import { onSignOut } from '../../services/session.ts'
import { today } from '../../services/today.ts'
import { showNotice, tellFailure } from '../../ui/alerts/notice.tsx'
import { PagedList } from '../../services/PagedList.ts'
import {
  getPlantsTasks,
  postPlantsServiceAction,
  postPlantsTasksBatchAction,
  postPlantsTasksUndoAction,
} from './api.ts'

let hasLoadedToday = false

/** One for the whole app. */
export const todayTasks = taskList(() => {
  hasLoadedToday = true
  return getPlantsTasks()
})

/** All that can be in view: today's care, and that of the days chosen last. */
let dueLists = [todayTasks]

/** What is due from one day to another. */
export function dueTasks(start: Date, end: Date): PagedList<CareTask> {
  const tasks = taskList(() => getPlantsTasks({ from: toUnixSeconds(start), to: toUnixSeconds(end) }))
  dueLists = [todayTasks, tasks]
  return tasks
}

/** The tasks that show a tick: their care is on its way to the backend, noted there, or on its way out of the list. */
const ticked = observable.map<string, 'sent' | 'noted' | 'leaving'>()
let pause: ReturnType<typeof setTimeout> | undefined

/**
 * The backend may have carried out a request that failed here. Whoever ticks the same tasks again soon repeats it, and the
 * lists ask for what is still due.
 */
const failed = new Map<string, string>()
let mustReload = false

export const isTicked = ({ action, plant_id }: CareTask) => ticked.has(taskId(action, plant_id))

/** Its row folds before it goes, so that those below follow it. */
export const isLeaving = ({ action, plant_id }: CareTask) =>
  ticked.get(taskId(action, plant_id)) === 'leaving'

/** Notes that plants got their care just now, tells whether that worked, and offers to take it back. */
export async function recordCare(kind: ServicesType, plantIds: number[]): Promise<void> {
  const ids = plantIds.filter(id => !ticked.has(taskId(kind, id)))
  if (ids.length === 0) return
  const tasks = ids.map(id => taskId(kind, id))
  const name = tasks.join()
  const request = failed.get(name) ?? randomText()
  for (const task of tasks) ticked.set(task, 'sent')
  updateListsLater()
  const result = await optimistic(
    `care ${request}`,
    () => tick(kind, ids),
    () => sendCare(kind, ids, request),
  )
  if (result?.status !== 'success') {
    for (const task of tasks) ticked.delete(task)
    failed.set(name, request)
    setTimeout(() => failed.delete(name), 600_000)
    mustReload = true
    updateListsLater()
    tellFailure(result, { notFound: 'wish_plant_unavailable' })
    return
  }
  failed.delete(name)
  for (const task of tasks) ticked.set(task, 'noted')
  updateListsLater()
  showNotice(`success_${kind}`, 'done', { onUndo: () => takeCareBack(request, tasks) })
}

/** Whoever ticks one plant after another would tick a wrong one if the lists moved meanwhile: they wait for a pause. */
function updateListsLater() {
  clearTimeout(pause)
  const update = action(() => {
    const leaving = [...ticked.keys()].filter(task => ticked.get(task) === 'noted')
    for (const task of leaving) ticked.set(task, 'leaving')
    if (leaving.length > 0) setTimeout(() => void leave(leaving), 200)
    if (mustReload) for (const list of dueLists) void list.reload()
    mustReload = false
  })
  pause = setTimeout(update, 1300)
}

async function leave(tasks: string[]) {
  for (const task of tasks) todayTasks.remove(task)
  const [, chosenDays] = dueLists
  // On one of them the same care may be due again.
  await chosenDays?.reload()
  runInAction(() => {
    for (const task of tasks) {
      if (chosenDays?.refreshFailure) chosenDays.remove(task)
      ticked.delete(task)
    }
  })
}

async function sendCare(
  kind: ServicesType,
  plantIds: number[],
  request: string,
): Promise<ApiResult<unknown>> {
  if (plantIds.length > 1) return postPlantsTasksBatchAction(kind, plantIds, request)
  const result = await postPlantsServiceAction(kind, plantIds[0]!, request)
  if (result.status === 'success') plants.keep([result.data])
  return result
}

async function takeCareBack(request: string, tasks: string[]): Promise<void> {
  const result = await postPlantsTasksUndoAction(request)
  if (result.status !== 'success') {
    return showNotice('alert_error', 'error', { onUndo: () => takeCareBack(request, tasks) })
  }
  for (const task of tasks) ticked.delete(task)
  plants.keep(result.data)
  for (const list of dueLists) void list.reload()
}

function tick(kind: ServicesType, plantIds: number[]) {
  const changed = plantIds.flatMap(id => {
    const before = plants.get(id)?.[kind]
    if (!before) return []
    const done = { ...before, recent: nowUnixSeconds() }
    const after = { ...done, next_action_unix: nextCare(done, getDeviceTimezone()) }
    plants.change(id, { [kind]: after })
    return [{ id, before, after }]
  })
  return () => {
    for (const { id, before, after } of changed) {
      // Loaded anew meanwhile, it is right already.
      if (plants.get(id)?.[kind] === after) plants.change(id, { [kind]: before })
    }
  }
}

/** Names a task in its list: a plant has one of each kind at most. */
const taskId = (kind: ServicesType, plantId: number) => `${kind} ${plantId}`

/** The whole list at once, kind after kind. */
function taskList(load: () => ReturnType<typeof getPlantsTasks>): PagedList<CareTask> {
  return new PagedList<CareTask>(
    async () => {
      const result = await load()
      if (result.status !== 'success') return result
      const tasks = result.data.tasks ?? []
      return { ...result, data: servicesTypes.flatMap(kind => tasks.filter(task => task.action === kind)) }
    },
    task => taskId(task.action, task.plant_id),
  )
}

onSignOut(() => {
  todayTasks.clear()
  dueLists = [todayTasks]
  hasLoadedToday = false
})
// A new day has other tasks, and whoever has travelled has other days.
reaction(
  () => [today.get(), currentUser.preferences.app?.timezone] as const,
  ([, timezone]) => {
    if (timezone && hasLoadedToday) for (const list of dueLists) void list.reload()
  },
  { equals: compareStructural },
)
// A phone wakes up before its connection does, and would show yesterday's tasks all day.
onOnline(() => {
  for (const list of dueLists) if (list.refreshFailure || list.failure) void list.reload()
})
