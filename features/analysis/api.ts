import { aiAnalysis, aiAskResult, type AiQuickAction } from '../../model/analysis.ts'
import { keptPlant, type KeptPlant } from '../../model/plant.ts'
import { plantNotFound } from '../../model/refusals.ts'
import { call, type ApiResult } from '../../services/network/call.ts'
import { plants } from '../../services/plants.ts'

const pathOf = (plantId: number) => `plants/${plantId}/ai-analysis`

/** The newest one. "notFound" says that there is none yet. */
export const getAiAnalysis = (plantId: number, { isPatient = true } = {}) =>
  call('getAiAnalysis', {
    path: pathOf(plantId),
    read: aiAnalysis,
    statuses: (_, detail) => (detail === plantNotFound ? 'plantUnavailable' : undefined),
    repeat: isPatient ? 'always' : 'never',
  })

/** Somebody looks at the plant, and that takes its time. `key` stays the same until there is a new analysis. */
export const postAiAnalysis = (plantId: number, language: string, key: string) =>
  call('postAiAnalysis', {
    method: 'POST',
    path: pathOf(plantId),
    body: { language },
    read: aiAnalysis,
    statuses: { 404: 'plantUnavailable' },
    repeat: 'never',
    timeout: 70_000,
    key,
  })

/** `key` stays the same until the question is answered. */
export const postAiAnalysisAsk = (plantId: number, question: string, key: string) =>
  call('postAiAnalysisAsk', {
    method: 'POST',
    path: `${pathOf(plantId)}/ask`,
    body: { question },
    read: aiAskResult,
    statuses: { 404: 'plantUnavailable' },
    repeat: 'never',
    timeout: 50_000,
    key,
  })

/** Does for the plant what the analysis of that moment proposes. However often it is sent, it is done once. */
export async function postAiAnalysisApplyAction(
  plantId: number,
  { action_type, params }: AiQuickAction,
  generatedAt: number,
): Promise<ApiResult<KeptPlant>> {
  const result = await call('postAiAnalysisApplyAction', {
    method: 'POST',
    path: `${pathOf(plantId)}/apply-action`,
    body: { action_type, params },
    read: keptPlant,
    statuses: { 404: 'plantUnavailable' },
    repeat: 'never',
    key: `${plantId}-${generatedAt}-${encodeURIComponent(action_type)}`,
  })
  if (result.status === 'success') plants.keep([result.data])
  return result
}
