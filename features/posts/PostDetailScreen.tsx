/*
 * Shows a post with its comments below, or in its place why there is none. The post is read
 * through PostDetailModel from the shared store, so the observer draws again when it changes
 * there. When it disappears after loading, the page closes itself.
 */
import { observer } from 'mobx-react-lite'
import { useEffect } from 'react'
import { tellFailure } from '../../ui/alerts/notice.tsx'
import type { Screen } from '../../ui/navigation/navigation.ts'
import { CustomAppBar } from '../../ui/page/CustomAppBar.tsx'
import { EmptyStateView, RetryPlaceholder } from '../../ui/page/placeholders.tsx'
import { ProgressSpinner } from '../../ui/pictures/ProgressSpinner.tsx'
import { textOf } from '../../ui/texts/texts.ts'
import { useModel } from '../../ui/useModel.ts'
import { PostCard } from '../feed/post/PostCard.tsx'
import { Comments } from './Comments.tsx'
import { PostDetailModel } from './PostDetailModel.ts'

/** A post in full, and what is said about it. */
export default observer(function PostDetailScreen({ postId, close }: { postId: number } & Screen) {
  const model = useModel(() => new PostDetailModel(postId))
  const { post, failure, isDeleted } = model
  // Closing changes the navigation, so it waits for an effect instead of happening while
  // rendering. A post that was missing from the start has a failure and doesn't come here.
  useEffect(() => {
    if (isDeleted) close()
  }, [isDeleted, close])

  const refresh = async () => {
    await model.refresh()
    // With a post on screen the failure has no other place to show. Without one, the branches
    // below tell it, and a notice would repeat them.
    if (model.post && model.failure) tellFailure(model.failure)
  }
  // A post comes before a failure, so a refresh that fails leaves it readable. Only 'notFound'
  // gets no button to try again.
  return (
    <CustomAppBar title={textOf('post_detail_title')}>
      {post ? (
        <div className="h-full pb-(--keyboard)">
          <Comments
            model={model.comments}
            onRefresh={refresh}
            header={
              <>
                <PostCard post={post} whole />
                <h2 className="border-t border-pak_BlackDark01Color/8 px-side pt-14 pb-8 font-bold type-16">
                  {textOf('post_comments_title')}
                </h2>
              </>
            }
            className="pt-bar"
          />
        </div>
      ) : (
        <div className="flex h-full flex-col items-center justify-center pt-bar">
          {failure?.status === 'notFound' ? (
            <EmptyStateView message="post_unavailable" />
          ) : failure ? (
            <RetryPlaceholder onRetry={() => model.refresh()} />
          ) : (
            <ProgressSpinner className="size-24" />
          )}
        </div>
      )}
    </CustomAppBar>
  )
})
