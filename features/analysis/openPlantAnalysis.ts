import { open } from '../../ui/navigation/navigation.ts'

/** Asks which plant shall be analysed, and opens its page. */
export async function openPlantAnalysis(): Promise<void> {
  const plantId = await open('/plantPicker')
  if (plantId !== undefined) await open('/aiPlantAnalysis', { plantId })
}
