/*
 * Offers the two choices that decide what a feed of posts shows: its mode and the type of its
 * posts. They come in two forms, as rows of chips above a feed and together in a drawer, both
 * built from the same tables. What is chosen is kept in none of them: they read it from the
 * `PostsFeedModel`, call its methods on a tap, and as observers are drawn anew when it changes.
 */
import { observer } from 'mobx-react-lite'
import Grid from '~icons/material-symbols/apps'
import BookmarkOutline from '~icons/material-symbols/bookmark-outline-rounded'
import Bookmark from '~icons/material-symbols/bookmark-rounded'
import Check from '~icons/material-symbols/check-rounded'
import Close from '~icons/material-symbols/close-rounded'
import PeopleOutline from '~icons/material-symbols/group-outline-rounded'
import People from '~icons/material-symbols/group-rounded'
import FireOutline from '~icons/material-symbols/local-fire-department-outline-rounded'
import Fire from '~icons/material-symbols/local-fire-department-rounded'
import Globe from '~icons/material-symbols/public'
import Tag from '~icons/material-symbols/tag-rounded'
import { postTypes, type PostType } from '../../model/post.ts'
import { impact, selectionClick } from '../../platform/haptics.ts'
import { Sheet } from '../../ui/alerts/Sheet.tsx'
import type { Icon } from '../../ui/icon.ts'
import { open, overlay, type Screen } from '../../ui/navigation/navigation.ts'
import { textOf, type TextKey } from '../../ui/texts/texts.ts'
import type { PostsFeedMode } from './api.ts'
import { postTypeMarks } from './post/postTypes.ts'
import type { PostsFeedModel } from './PostsFeedModel.ts'

/**
 * The order of the keys is the order on the screen, in the chips and in the drawer. The `Record`
 * makes the compiler ask for an entry when a mode is added. `outline` is for a chip that isn't
 * chosen, and for the rows of the drawer, chosen or not.
 */
const modes: Record<PostsFeedMode, { title: TextKey; icon: Icon; outline: Icon }> = {
  global: { title: 'posts_menu_all', icon: Globe, outline: Globe },
  popular: { title: 'posts_popular_title', icon: Fire, outline: FireOutline },
  following: { title: 'posts_following_title', icon: People, outline: PeopleOutline },
  bookmarks: { title: 'posts_menu_saved', icon: Bookmark, outline: BookmarkOutline },
}
/**
 * `Object.keys` gives plain strings, so their type has to be told again.
 */
const modeNames = Object.keys(modes) as PostsFeedMode[]
/**
 * `undefined` means no filter, just as in `model.postType`, so one comparison finds the chosen
 * entry, "all" included. Where a key or a title is needed, 'all' takes its place.
 */
const typesAndAll = [undefined, ...postTypes]

/** Chooses among the feeds. */
export const FeedModeChips = observer(function FeedModeChips({ model }: { model: PostsFeedModel }) {
  return (
    <div className="flex [scrollbar-width:none] gap-8 overflow-x-auto px-12 pt-2 pb-6">
      {modeNames.map(mode => {
        const isChosen = mode === model.mode
        const { title, icon, outline } = modes[mode]
        // With a capital, since JSX takes a name in lower case for an HTML element.
        const Icon = isChosen ? icon : outline
        return (
          <button
            key={mode}
            type="button"
            aria-pressed={isChosen}
            onClick={() => {
              selectionClick()
              // Called for the chosen mode too; unlike with the types below, nothing here tells a
              // second tap from the first.
              model.switchListModeAndReload(mode)
            }}
            // As high as a finger, though it looks smaller.
            className="group shrink-0 py-2 press"
          >
            <span
              className={`flex h-40 items-center gap-6 rounded-full px-14 font-bold transition-colors duration-180 type-14 ${isChosen ? 'bg-accent text-on-accent' : 'bg-pak_BlackDark01Color/6 text-pak_BlackDark01Color/70'}`}
            >
              <Icon className="size-18" />
              {textOf(title)}
            </span>
          </button>
        )
      })}
    </div>
  )
})

interface PostTypeFilterBarProps {
  model: PostsFeedModel
  /** The type that this page was opened for; "all" for none. Elsewhere the chosen type, tapped again, gets a page. */
  page?: PostType | 'all'
}

/** Narrows a feed to one type of posts. */
export const PostTypeFilterBar = observer(function PostTypeFilterBar({
  model,
  page,
}: PostTypeFilterBarProps) {
  // A new type filters this feed in place. The chosen one, tapped again, opens a page of its own,
  // unless this is that page already. With `page` "all" and no filter, a tap on "all" does
  // nothing; after a type is chosen there, a second tap on it opens its page, as the type and
  // `page` differ.
  const choose = (type: PostType | undefined) => {
    if (type !== model.postType) {
      selectionClick()
      model.setPostTypeFilter(type)
    } else if (page !== (type ?? 'all')) {
      impact('medium')
      // The new page takes over the mode of this feed, so only the type becomes fixed.
      void open('/postsFeed', { mode: model.mode, postType: type })
    }
  }
  return (
    <div className="flex [scrollbar-width:none] gap-4 overflow-x-auto border-b border-pak_BlackDark01Color/10 px-6">
      {typesAndAll.map(type => {
        const isChosen = type === model.postType
        const Icon = type ? postTypeMarks[type].outline : Grid
        return (
          <button
            key={type ?? 'all'}
            type="button"
            aria-pressed={isChosen}
            onClick={() => choose(type)}
            className={`relative flex h-44 shrink-0 items-center gap-5 px-10 font-bold -outline-offset-2 transition-opacity duration-180 type-15 after:absolute after:inset-x-10 after:bottom-0 after:h-2 after:rounded-full after:bg-current after:transition-opacity after:duration-180 ${isChosen ? '' : 'opacity-65 after:opacity-0'}`}
          >
            <Icon className="size-17" />
            {textOf(type ? postTypeMarks[type].title : 'all')}
          </button>
        )
      })}
    </div>
  )
})

/** Both choices on a sheet from the right. */
export const PostsFeedMenuDrawer = overlay(function PostsFeedMenuDrawer({
  model,
  close,
}: { model: PostsFeedModel } & Screen) {
  // Shared by both kinds of rows, which pass their change as a function. The sheet is told to
  // close first, and the change doesn't wait for it; it works on the model, which belongs to the
  // caller and outlives the sheet. A tap on the chosen row closes the sheet as well.
  const choose = (change: () => void) => {
    selectionClick()
    close()
    change()
  }
  return (
    <Sheet from="right" label={textOf('posts_topics_section')}>
      <div className="flex flex-col px-8">
        <button
          type="button"
          aria-label={textOf('alert_button_close')}
          onClick={() => close()}
          className="mb-8 grid size-44 place-items-center self-end press"
        >
          <Close className="size-22" />
        </button>
        {modeNames.map(mode => (
          <MenuRow
            key={mode}
            icon={modes[mode].outline}
            title={modes[mode].title}
            isChosen={mode === model.mode}
            onPress={() => choose(() => model.switchListModeAndReload(mode))}
          />
        ))}
        <h2 className="px-14 pt-24 pb-6 font-bold tracking-wide uppercase opacity-65 type-12">
          {textOf('posts_topics_section')}
        </h2>
        {typesAndAll.map(type => (
          <MenuRow
            key={type ?? 'all'}
            icon={type ? Tag : Grid}
            title={type ? postTypeMarks[type].title : 'all'}
            isChosen={type === model.postType}
            onPress={() => choose(() => model.setPostTypeFilter(type))}
          />
        ))}
      </div>
    </Sheet>
  )
})

interface MenuRowProps {
  icon: Icon
  /**
   * A key and not a finished text: the row looks it up itself.
   */
  title: TextKey
  isChosen: boolean
  onPress(): void
}

/**
 * One row of the drawer, for modes and types alike. The chosen one is told in three ways, by its
 * background, its full opacity and a check mark, and to screen readers by `aria-pressed`.
 */
const MenuRow = ({ icon: Icon, title, isChosen, onPress }: MenuRowProps) => (
  <button
    type="button"
    aria-pressed={isChosen}
    onClick={onPress}
    className={`flex min-h-50 items-center gap-12 px-14 py-12 text-left font-bold -outline-offset-2 round-14 type-17 ${isChosen ? 'bg-pak_BlackDark01Color/10' : ''}`}
  >
    <Icon className={`size-22 shrink-0 ${isChosen ? '' : 'opacity-65'}`} />
    <span className={`flex-1 ${isChosen ? '' : 'opacity-70'}`}>{textOf(title)}</span>
    {isChosen && <Check className="size-20" />}
  </button>
)
