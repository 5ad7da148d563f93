/*
 * Builds the community tab: one model, a page that observes it, and a header whose taps change it.
 * Section, scope and search live in the model, so the header and the page agree without passing
 * anything between them. Text in the search hides the posts and the collections and shows the hits
 * in their place. The flow has no search, so the header gets none there. Failures of a refresh or
 * of a new order come back from the model as values and are told here.
 */
import { observer } from 'mobx-react-lite'
import { Activity, useEffect } from 'react'
import Add from '~icons/material-symbols/add-rounded'
import Leaf from '~icons/material-symbols/eco-outline-rounded'
import Person from '~icons/material-symbols/person-outline-rounded'
import Tune from '~icons/material-symbols/tune-rounded'
import { currentUser } from '../../../services/currentUser.ts'
import { shell } from '../../../services/shell.ts'
import { tellFailure } from '../../../ui/alerts/notice.tsx'
import { RoundIconButton } from '../../../ui/buttons/RoundIconButton.tsx'
import { ListHeader } from '../../../ui/lists/ListHeader.tsx'
import { open } from '../../../ui/navigation/navigation.ts'
import { navigateToPostCreate } from '../../../ui/navigation/postCreate.ts'
import { textOf } from '../../../ui/texts/texts.ts'
import { FeedModeChips, PostTypeFilterBar } from '../../feed/FeedMenu.tsx'
import { CommunityFlowTab } from '../../feed/plants/CommunityFlowTab.tsx'
import { PostsFeed } from '../../feed/PostsFeed.tsx'
import { Collectors } from './Collectors.tsx'
import { CollectorsSortSheet } from './CollectorsSortSheet.tsx'
import { CommunityModel, type Section } from './CommunityModel.ts'
import { HighlightsRow } from './HighlightsRow.tsx'
import { RecentSearches } from './RecentSearches.tsx'
import { SearchModesTutorial } from './SearchModesTutorial.tsx'
import { SearchResults } from './SearchResults.tsx'
import { SectionSwitch } from './SectionSwitch.tsx'

/** The tab of other people. */
export function openTab() {
  // Made outside the component, so the section, the lists and the search belong to the opened tab
  // and not to a single mount of its page.
  const model = new CommunityModel()
  return { model, page: <CommunityScreen model={model} /> }
}

/**
 * The posts, the collections and the hits all take this padding, so their first rows start at the
 * same height when one gives way to another. The insets of the device are added to it at both
 * ends.
 */
const underHeader =
  'bg-pak_GrayLight01Color pt-[calc(var(--inset-top)+var(--spacing)*66)] pb-[calc(var(--inset-bottom)+var(--spacing)*120)]'

const CommunityScreen = observer(function CommunityScreen({ model }: { model: CommunityModel }) {
  const { section, scope, search } = model
  // Section and scope are not used inside; they are listed so that the check runs again at each
  // switch. That costs little, because the model returns at once when the count of follow changes
  // is the same as before.
  useEffect(() => model.takeFollowChanges(), [model, section, scope])
  const isSearching = search.text !== ''
  // Only a failure of the section's own list arrives here. The leader and the plant of the day are
  // loaded along with it, but their failures are not part of the result.
  const refresh = async () => {
    const failure = await model.refreshCommunity()
    tellFailure(failure)
  }
  // A hidden Activity keeps its state and its DOM, while its effects are undone until it shows
  // again. With the section 'posts' and the text 'fern' both lists are hidden; once the text is
  // empty, the posts are back as they were. The flow is mounted by a plain condition instead and
  // keeps nothing.
  const modeOf = (name: Section) => (name === section && !isSearching ? 'visible' : 'hidden')
  return (
    <>
      <h1 className="sr-only">{textOf('label_community')}</h1>
      <Header model={model} />
      {/* Whoever comes back is where he was. */}
      <Activity mode={modeOf('posts')}>
        <PostsFeed
          model={model.posts}
          header={
            <>
              <HighlightsRow />
              <FeedModeChips model={model.posts} />
              <PostTypeFilterBar model={model.posts} />
            </>
          }
          onRefresh={refresh}
          hidesBar
          className={underHeader}
        />
      </Activity>
      <Activity mode={modeOf('collections')}>
        <Collectors model={model} onRefresh={refresh} className={underHeader} />
      </Activity>
      {section === 'flow' && <CommunityFlowTab model={model.flow} />}
      {isSearching && <SearchResults search={search} className={underHeader} />}
      <SearchModesTutorial search={search} />
      <RecentSearches search={search} />
    </>
  )
})

const Header = observer(function Header({ model }: { model: CommunityModel }) {
  const { section, search } = model
  const isFlow = section === 'flow'
  const choose = (chosen: Section) => {
    // The model is called even for the section already shown: it returns early for posts and
    // collections, but a second tap on the flow gives it a new feed.
    if (chosen === section) shell.scrollToTop()
    model.selectFeedSection(chosen)
  }
  const chooseOrder = async () => {
    // Without a stored view or order the sheet opens with 'date_updated'.
    const { sort_by: order = 'date_updated' } = currentUser.preferences.feed_view ?? {}
    const chosen = await open(CollectorsSortSheet, { order })
    // If the sheet gives nothing back, nothing is sent and nothing is told. A result that is
    // undefined is passed over in silence too.
    const result = chosen && (await model.applyFeedSort(chosen))
    if (result && result.status !== 'success') tellFailure(result)
  }
  return (
    <ListHeader
      search={isFlow ? undefined : search}
      hint={search.mode === 'users' ? 'search_hint_users_title' : 'plant_search_placeholder'}
      mode={{
        label: textOf(`community_search_mode_${search.mode}`),
        entries: [
          { icon: Person, label: 'community_search_mode_users', run: () => search.selectMode('users') },
          { icon: Leaf, label: 'community_search_mode_plants', run: () => search.selectMode('plants') },
        ],
      }}
      left={<SectionSwitch section={section} onChosen={choose} />}
      buttons={
        section === 'posts' ? (
          <RoundIconButton
            icon={Add}
            label={textOf('post_create_title')}
            onPress={() => navigateToPostCreate()}
          />
        ) : (
          section === 'collections' && (
            <RoundIconButton icon={Tune} label={textOf('additionally')} onPress={chooseOrder} />
          )
        )
      }
      hidesRows={!isFlow}
      onFreeTap={() => shell.scrollToTop()}
    />
  )
})
