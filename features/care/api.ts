import { careHistoryPage, careTasksResponse } from '../../model/care.ts'
import { keptPlant, type ServicesType } from '../../model/plant.ts'
import { list } from '../../model/record.ts'
import { call } from '../../services/network/call.ts'

/**
 * What is due on these days, bounds in Unix seconds. Without them it is today's. Each care of a plant stands there once,
 * or as often as it returns.
 */
export const getPlantsTasks = (period?: { from: number; to: number; repeats?: 'all' }) =>
  call('getPlantsTasks', {
    path: 'plants/tasks',
    query: { date_from: period?.from, date_to: period?.to, repeats: period?.repeats },
    read: careTasksResponse,
  })

/** Care is recorded under the name of its request, by which it can be taken back. */
export const postPlantsServiceAction = (kind: ServicesType, plantId: number, request: string) =>
  call('postPlantsServiceAction', {
    method: 'POST',
    path: `plants/${plantId}/action`,
    body: { action_type: kind },
    key: request,
    read: keptPlant,
  })

export const postPlantsTasksBatchAction = (kind: ServicesType, plantIds: number[], request: string) =>
  call('postPlantsTasksBatchAction', {
    method: 'POST',
    path: 'plants/tasks/batch_action',
    body: { action_type: kind, plant_ids: plantIds },
    key: request,
  })

/** Gives the plants as they are again. Asked for twice, it is done once. */
export const postPlantsTasksUndoAction = (request: string) =>
  call('postPlantsTasksUndoAction', {
    method: 'POST',
    path: 'plants/tasks/undo_action',
    body: { request },
    key: request,
    read: list(keptPlant),
  })

export const getHistoryPlants = (plantId: number, page: number) =>
  call('getHistoryPlants', { path: `plants/${plantId}/history`, query: { page }, read: careHistoryPage })
