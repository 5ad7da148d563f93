import { makeAutoObservable, observableRef, when } from 'mobx'
import { observer } from 'mobx-react-lite'
import { useEffect, type ReactNode } from 'react'
import { shell } from '../services/shell.ts'
import { RetryPlaceholder } from '../ui/page/placeholders.tsx'
import { ProgressSpinner } from '../ui/pictures/ProgressSpinner.tsx'
import type { TabEntry } from './tabs.ts'

/** The page of a tab. Its code, its model and its data come behind the home page, or when it is first shown. */
export class TabPage {
  view: ReactNode = null
  hasFailed = false
  readonly tab: TabEntry
  private loading: Promise<void> | undefined

  constructor(tab: TabEntry) {
    this.tab = tab
    makeAutoObservable<this, 'loading'>(this, { view: observableRef, tab: false, loading: false })
  }

  load = (): Promise<void> => (this.loading ??= this.open())

  private async open() {
    const { name, load } = this.tab
    this.hasFailed = false
    if (!load) return
    try {
      const { model, page } = (await load()).openTab()
      shell.addTab(name, model)
      // What is hidden is drawn once: with its data, unless somebody waits for it.
      await Promise.race([model.load?.(), when(() => shell.currentTab === name)])
      this.view = page
    } catch (error) {
      console.log(`❌ ${name}: ${error}`)
      this.hasFailed = true
      this.loading = undefined
    }
  }
}

/** A hidden page follows no changes by itself, so it is told of its `view`. */
export const TabPageView = observer(function TabPageView({ page, view }: { page: TabPage; view: ReactNode }) {
  useEffect(() => void page.load(), [page])
  if (page.hasFailed) return <RetryPlaceholder onRetry={page.load} />
  return (
    view ?? (
      <div className="grid h-full place-items-center transition-opacity delay-150 duration-200 starting:opacity-0">
        <ProgressSpinner className="size-24 text-pak_YellowLight05Color" />
      </div>
    )
  )
})
