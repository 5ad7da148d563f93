/*
 * Puts one PostsFeedModel on a page and lets the app bar, the filter bar, the menu drawer and the
 * list all work on it. A choice made through the model therefore changes the title and the posts
 * together, since this component observes both mode and type. A feed about a plant has neither
 * menu nor filter bar.
 */
import { observer } from 'mobx-react-lite'
import Menu from '~icons/material-symbols/menu-rounded'
import { selectionClick } from '../../platform/haptics.ts'
import { open, type Screen } from '../../ui/navigation/navigation.ts'
import { CustomAppBar } from '../../ui/page/CustomAppBar.tsx'
import { textOf, type TextKey } from '../../ui/texts/texts.ts'
import { useModel } from '../../ui/useModel.ts'
import type { PostsFeedMode } from './api.ts'
import { PostsFeedMenuDrawer, PostTypeFilterBar } from './FeedMenu.tsx'
import { postTypeMarks } from './post/postTypes.ts'
import { PostsFeed } from './PostsFeed.tsx'
import { PostsFeedModel, type ShownPosts } from './PostsFeedModel.ts'

/**
 * Undefined means no title: the bar then gets undefined instead of a text.
 */
const titles: Record<PostsFeedMode, TextKey | undefined> = {
  global: undefined,
  popular: 'posts_popular_title',
  following: 'posts_following_title',
  bookmarks: 'posts_menu_saved',
}

/** A feed on a page of its own: what is saved, one type of posts, or those about a plant. */
export default observer(function PostsFeedScreen({ mode, postType, plantId }: ShownPosts & Screen) {
  const model = useModel(() => new PostsFeedModel({ mode, postType, plantId }))
  // Compared with undefined and not tested for truth, so that a plant id of 0 would count as a
  // plant too.
  const isAboutPlant = plantId !== undefined
  // The narrowest choice names the page: the plant, then the type, then the mode. Bookmarks
  // filtered by 'sos' carry the title of 'sos', not that of the saved posts.
  const title = isAboutPlant
    ? 'plant_posts_section'
    : model.postType
      ? postTypeMarks[model.postType].title
      : titles[model.mode]
  return (
    <CustomAppBar
      title={title && textOf(title)}
      trailing={
        !isAboutPlant && (
          <button
            type="button"
            aria-label={textOf('more')}
            onClick={() => {
              selectionClick()
              void open(PostsFeedMenuDrawer, { model })
            }}
            className="-mr-10 grid size-44 place-items-center press"
          >
            <Menu className="size-26" />
          </button>
        )
      }
    >
      <PostsFeed
        model={model}
        showPinned
        header={!isAboutPlant && <PostTypeFilterBar model={model} page={postType ?? 'all'} />}
        className="bg-pak_GrayLight01Color pt-bar pb-[calc(var(--inset-bottom)+var(--spacing)*24)]"
      />
    </CustomAppBar>
  )
})
