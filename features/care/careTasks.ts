import { isSameDay, nowUnixSeconds, toUnixSeconds } from '../../model/dates.ts'
import type { CareTask } from '../../model/care.ts'
import { servicesTypes, type ServicesType } from '../../model/plant.ts'
import { onReturn } from '../../platform/app.ts'
import { impact } from '../../platform/haptics.ts'
import type { ApiResult } from '../../services/network/call.ts'
import { optimistic } from '../../services/optimistic.ts'
import { plants } from '../../services/plants.ts'
import { onSignOut } from '../../services/session.ts'
import { PagedList } from '../../ui/lists/PagedList.ts'
import { getPlantsTasks, postPlantsServiceAction, postPlantsTasksBatchAction } from './api.ts'

let todayLoaded: Date | undefined

/** One for the whole app. */
export const todayTasks = taskList(() => {
  todayLoaded = new Date()
  return getPlantsTasks()
})

/** What is due from one day to another. */
export const dueTasks = (start: Date, end: Date): PagedList<CareTask> =>
  taskList(() => getPlantsTasks({ from: toUnixSeconds(start), to: toUnixSeconds(end) }))

/** The id of a task in its list: a plant has one of each kind at most. */
export const taskId = (kind: ServicesType | undefined, plantId: number | undefined) => `${kind} ${plantId}`

/** Plants got their care just now. While the same is on its way, nothing happens and nothing is answered. */
export async function recordCare(kind: ServicesType, plantIds: number[]): Promise<ApiResult | undefined> {
  const [plantId] = plantIds
  if (plantId === undefined) return undefined
  const result = await optimistic<unknown>(
    `care ${kind} ${plantIds.join()}`,
    () => tick(kind, plantIds),
    async () => {
      if (plantIds.length > 1) return postPlantsTasksBatchAction(kind, plantIds)
      const answer = await postPlantsServiceAction(kind, plantId)
      if (answer.status === 'success') plants.keep([answer.data])
      return answer
    },
  )
  if (result?.status !== 'success') return result
  for (const id of plantIds) todayTasks.remove(taskId(kind, id))
  impact('light')
  return { ...result, data: undefined }
}

function tick(kind: ServicesType, plantIds: number[]) {
  const ticked = plantIds.flatMap(id => {
    const before = plants.get(id)?.[kind]
    if (!before) return []
    const after = { ...before, recent: nowUnixSeconds(), isChecked: true, showWarningTag: false }
    plants.change(id, { [kind]: after })
    return [{ id, before, after }]
  })
  return () => {
    for (const { id, before, after } of ticked) {
      // Loaded anew meanwhile, it is right already.
      if (plants.get(id)?.[kind] === after) plants.change(id, { [kind]: before })
    }
  }
}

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
  todayLoaded = undefined
})
onReturn(() => {
  if (todayLoaded && !isSameDay(todayLoaded, new Date())) void todayTasks.reload()
})
