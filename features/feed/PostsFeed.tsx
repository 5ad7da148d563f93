import { autorun } from 'mobx'
import { observer } from 'mobx-react-lite'
import { useCallback, useEffect, type ReactNode } from 'react'
import type { CommunityPost } from '../../model/post.ts'
import { PagedListView } from '../../ui/lists/PagedListView.tsx'
import { EmptyStateView } from '../../ui/page/placeholders.tsx'
import { PostCard } from './post/PostCard.tsx'
import type { PostsFeedModel } from './PostsFeedModel.ts'

interface PostsFeedProps {
  model: PostsFeedModel
  /** Scrolls along above the posts. */
  header?: ReactNode
  /** What pulling down does, where it is more than to load the posts anew. */
  onRefresh?(): Promise<unknown>
  showPinned?: boolean
  hidesBar?: boolean
  className: string
}

/** The posts of a feed, one under the other. */
export const PostsFeed = observer(function PostsFeed({ model, showPinned = false, ...list }: PostsFeedProps) {
  useEffect(() => autorun(() => model.takePublished()), [model])
  const isAboutPlant = model.plantId !== undefined
  const card = useCallback(
    (post: CommunityPost) => (
      <div className="border-b border-pak_BlackDark01Color/8">
        <PostCard post={post} showPinned={showPinned} isAboutPlant={isAboutPlant} />
      </div>
    ),
    [showPinned, isAboutPlant],
  )
  return (
    <PagedListView
      {...list}
      // A new post is seen, wherever one was before.
      key={model.newest}
      list={model.list}
      empty={<EmptyStateView message={emptyText(model)} />}
    >
      {card}
    </PagedListView>
  )
})

const emptyText = ({ mode, plantId }: PostsFeedModel) =>
  plantId !== undefined ? 'plant_posts_empty' : mode === 'popular' ? 'posts_popular_empty' : 'post_empty_feed'
