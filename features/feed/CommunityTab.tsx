/*
 * Shows the community tab, which is either a list of posts under a header or a flow of plants that
 * fills the page. `openTab` makes the model of the posts once and gives it to both the loader and
 * the page, so what `load` fetches is what the list shows. The page itself holds the model of the
 * flow and the switch between the two views.
 */
import { observer } from 'mobx-react-lite'
import { useState } from 'react'
import Write from '~icons/material-symbols/edit-square-outline-rounded'
import Flow from '~icons/material-symbols/swipe-vertical-outline-rounded'
import Trophy from '~icons/material-symbols/trophy-outline-rounded'
import { GlassBackButton } from '../../ui/buttons/GlassBackButton.tsx'
import { RoundIconButton } from '../../ui/buttons/RoundIconButton.tsx'
import { open } from '../../ui/navigation/navigation.ts'
import { navigateToPostCreate } from '../../ui/navigation/postCreate.ts'
import { textOf } from '../../ui/texts/texts.ts'
import { useModel } from '../../ui/useModel.ts'
import { FeedModeChips, PostTypeFilterBar } from './FeedMenu.tsx'
import { CommunityFlowTab } from './plants/CommunityFlowTab.tsx'
import { PlantFeedModel } from './plants/PlantFeedModel.ts'
import { PostsFeed } from './PostsFeed.tsx'
import { PostsFeedModel } from './PostsFeedModel.ts'

/** The tab of what others write and grow. */
export function openTab() {
  const posts = new PostsFeedModel()
  return { model: { load: () => posts.list.more() }, page: <CommunityPage posts={posts} /> }
}

const CommunityPage = observer(function CommunityPage({ posts }: { posts: PostsFeedModel }) {
  // Held here and not in the flow's own view, which is unmounted on the way back to the posts. As
  // a hook it must also stand before the early return below.
  const flow = useModel(() => new PlantFeedModel())
  const [isFlow, setFlow] = useState(false)
  // The list of posts is unmounted meanwhile, but its model comes from outside the page, so what
  // was loaded is still there afterwards.
  if (isFlow) {
    return (
      <>
        <CommunityFlowTab model={flow} />
        <div className="absolute top-[calc(var(--inset-top)+10px)] left-15">
          <GlassBackButton title={textOf('label_community')} onBack={() => setFlow(false)} />
        </div>
      </>
    )
  }
  // The chips in the header get the same model as the list, and that is how a choice up there
  // reaches the posts below.
  return (
    <PostsFeed
      model={posts}
      header={
        <>
          <div className="flex items-center justify-between px-side pb-8">
            <h1 className="font-oswald font-bold uppercase type-28">{textOf('label_community')}</h1>
            <div className="flex gap-8">
              <RoundIconButton
                icon={Trophy}
                label={textOf('plant_of_the_day')}
                onPress={() => open('/plantOfTheDay')}
              />
              <RoundIconButton icon={Flow} label={textOf('label_flow')} onPress={() => setFlow(true)} />
              <RoundIconButton
                icon={Write}
                label={textOf('post_create_title')}
                onPress={() => navigateToPostCreate()}
              />
            </div>
          </div>
          <FeedModeChips model={posts} />
          <PostTypeFilterBar model={posts} />
        </>
      }
      hidesBar
      className="bg-pak_GrayLight01Color pt-[calc(var(--inset-top)+10px)] pb-[calc(var(--inset-bottom)+var(--spacing)*120)]"
    />
  )
})
