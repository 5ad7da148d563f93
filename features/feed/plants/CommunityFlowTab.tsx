import { observer } from 'mobx-react-lite'
import { useEffect } from 'react'
import type { FlowFeedEntry } from '../../../model/feed.ts'
import { shell } from '../../../services/shell.ts'
import type { PlantFeedModel } from './PlantFeedModel.ts'
import { PlantPager } from './PlantPager.tsx'

/** The stream of other people's plants. It has the screen for itself. */
export const CommunityFlowTab = observer(function CommunityFlowTab({ model }: { model: PlantFeedModel }) {
  useEffect(() => {
    shell.barOff = true
    return () => void (shell.barOff = false)
  }, [])
  return <PlantPager list={model.list} entryOf={itself} canRefresh />
})

const itself = (entry: FlowFeedEntry) => entry
