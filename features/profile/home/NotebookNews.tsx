/*
 * Stacks the plant of the day, the stores, the latest posts and the collectors. The posts are
 * loaded here, while the plant comes from a shared store whose state decides when the blocks below
 * it may appear.
 */
import { observer } from 'mobx-react-lite'
import { useEffect, useState } from 'react'
import { onReturn } from '../../../platform/app.ts'
import type { CommunityPost } from '../../../model/post.ts'
import { PagedList } from '../../../services/PagedList.ts'
import { posts } from '../../../services/posts.ts'
import { StoresBanner } from '../../market/stores/StoresBanner.tsx'
import { getFeed } from '../../feed/api.ts'
import { LatestPostsBlock } from '../../feed/LatestPostsBlock.tsx'
import { PlantOfTheDayCard } from '../../feed/plantOfTheDay/PlantOfTheDayCard.tsx'
import { plantOfTheDay } from '../../feed/plantOfTheDay/plantOfTheDay.ts'
import { CollectorsStrip } from './CollectorsStrip.tsx'

/** What others grow and write, in the lower part of the home page. */
export const NotebookNews = observer(function NotebookNews() {
  // The initializer runs once, so the list survives renders and the effect below does not start
  // again. It asks for the first page only.
  const [latest] = useState(() => new PagedList<CommunityPost>(() => getFeed('global', 1), posts))
  useEffect(() => {
    void latest.refresh()
    // What onReturn gives back serves as the clean-up, tying the refreshing to the life of this
    // component.
    return onReturn(() => void latest.refresh())
  }, [latest])
  const { current, isMissing, failure } = plantOfTheDay
  // What comes first stands first: nothing is pushed down while it is being read.
  const hasPlant = current !== undefined || isMissing || failure !== undefined
  return (
    <div className="flex flex-col gap-15">
      <PlantOfTheDayCard />
      {hasPlant && (
        <>
          <StoresBanner className="px-side" />
          <LatestPostsBlock posts={latest.items.slice(0, 10)} />
          <CollectorsStrip />
        </>
      )}
    </div>
  )
})
