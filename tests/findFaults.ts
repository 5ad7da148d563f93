import axe, { type AxeResults } from 'axe-core'
import type { Page } from 'playwright-core'

/** The themes differ in nothing but their colours. */
const rules = { light: {}, dark: { runOnly: ['color-contrast'] } }

/** What a part of the people can't read or use on top of the stack. What is out of view is not checked. */
export async function findFaults(page: Page): Promise<string[]> {
  const faults: string[] = []
  if (!(await page.evaluate('"axe" in window'))) await page.evaluate(axe.source)
  for (const colorScheme of ['light', 'dark'] as const) {
    await page.emulateMedia({ colorScheme })
    const options = JSON.stringify({ resultTypes: ['violations'], ...rules[colorScheme] })
    const { violations } = await page.evaluate<AxeResults>(`axe.run("#app > :not([inert])", ${options})`)
    for (const { id, impact, nodes } of violations) {
      if (impact !== 'serious' && impact !== 'critical') continue
      for (const { html, failureSummary } of nodes)
        faults.push(`${colorScheme}, ${id}: ${html}\n${failureSummary}`)
    }
  }
  return faults
}
