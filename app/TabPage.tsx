import { makeAutoObservable, observableRef, when } from 'mobx'
import { observer } from 'mobx-react-lite'
import { useEffect, useRef, type ReactNode } from 'react'
import { shell } from '../services/shell.ts'
import { RetryPlaceholder } from '../ui/page/placeholders.tsx'
import { textOf, type TextKey } from '../ui/texts/texts.ts'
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
    const { name, title, load } = this.tab
    this.hasFailed = false
    if (!load) {
      this.view = <EmptyPage title={title} />
      return
    }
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
  return page.hasFailed ? <RetryPlaceholder onRetry={page.load} /> : view
})

function EmptyPage({ title }: { title: TextKey }) {
  const page = useRef<HTMLDivElement>(null)
  useEffect(() => shell.attachList(page.current!), [])
  return (
    <div ref={page} className="h-full overflow-y-auto px-side pt-[calc(var(--inset-top)+16px)]">
      <h1 className="font-oswald font-bold uppercase type-28">{textOf(title)}</h1>
    </div>
  )
}
