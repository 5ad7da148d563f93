import { observer } from 'mobx-react-lite'
import { textOf } from '../../ui/texts/texts.ts'
import { FeedModeChips, PostTypeFilterBar } from './FeedMenu.tsx'
import { PostsFeed } from './PostsFeed.tsx'
import { PostsFeedModel } from './PostsFeedModel.ts'

/** The tab of what others write and grow. */
export function openTab() {
  const posts = new PostsFeedModel()
  return { model: { load: () => posts.list.more() }, page: <CommunityPage posts={posts} /> }
}

const CommunityPage = observer(function CommunityPage({ posts }: { posts: PostsFeedModel }) {
  return (
    <PostsFeed
      model={posts}
      header={
        <>
          <h1 className="px-side pb-8 font-oswald font-bold uppercase type-28">
            {textOf('label_community')}
          </h1>
          <FeedModeChips model={posts} />
          <PostTypeFilterBar model={posts} />
        </>
      }
      hidesBar
      className="bg-pak_GrayLight01Color pt-[calc(var(--inset-top)+16px)] pb-[calc(var(--inset-bottom)+var(--spacing)*120)]"
    />
  )
})
