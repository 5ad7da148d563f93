import { careHistoryPage, careTasksResponse } from '../../model/care.ts'
import { plant, type ServicesType } from '../../model/plant.ts'
import { call } from '../../services/network/call.ts'

/** What is due on these days, bounds in Unix seconds. Without them it is today's. */
export const getPlantsTasks = (period?: { from: number; to: number }) =>
  call('getPlantsTasks', {
    path: 'plants/tasks',
    query: { date_from: period?.from, date_to: period?.to },
    read: careTasksResponse,
  })

export const postPlantsServiceAction = (kind: ServicesType, plantId: number) =>
  call('postPlantsServiceAction', {
    method: 'POST',
    path: `plants/${plantId}/action`,
    body: { action_type: kind },
    read: plant,
  })

export const postPlantsTasksBatchAction = (kind: ServicesType, plantIds: number[]) =>
  call('postPlantsTasksBatchAction', {
    method: 'POST',
    path: 'plants/tasks/batch_action',
    body: { action_type: kind, plant_ids: plantIds },
  })

export const getHistoryPlants = (plantId: number, page: number) =>
  call('getHistoryPlants', { path: `plants/${plantId}/history`, query: { page }, read: careHistoryPage })
