/*
 * Feeds the endless list of the model into PlantPager, with pull to refresh and a way to the
 * owner's profile.
 */
import { observer } from 'mobx-react-lite'
import { useEffect } from 'react'
import type { FlowFeedEntry } from '../../../model/feed.ts'
import type { UserProfile } from '../../../model/user.ts'
import { shell } from '../../../services/shell.ts'
import { open } from '../../../ui/navigation/navigation.ts'
import type { PlantFeedModel } from './PlantFeedModel.ts'
import { PlantPager } from './PlantPager.tsx'

/** The stream of other people's plants. It has the screen for itself. */
export const CommunityFlowTab = observer(function CommunityFlowTab({ model }: { model: PlantFeedModel }) {
  useEffect(() => {
    // Off while the tab is mounted; the cleanup brings the bar back.
    shell.barOff = true
    return () => void (shell.barOff = false)
  }, [])
  return <PlantPager list={model.list} entryOf={itself} canRefresh onOwner={showOwner} />
})

const showOwner = (user: UserProfile) => {
  const { pri_user_id: userId } = user
  if (userId !== undefined) void open('/communityUserProfile', { userId, user })
}

/**
 * Outside the component, so its identity stays the same and effects in PlantPager don't rerun.
 */
const itself = (entry: FlowFeedEntry) => entry
