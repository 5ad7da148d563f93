/*
 * Picks the list for the chosen tab of the view model and fills it with plant cells, post cards or
 * ad tiles. The three lists take the same header and page props and differ in their columns and in
 * what stands in for missing content. A tap on a plant or an ad opens a page that gets the whole
 * list along with the place or id of what was tapped. When the plant page closes, the grid scrolls
 * to the plant that was seen last.
 */
import { observer } from 'mobx-react-lite'
import { useCallback, useRef, type ReactNode } from 'react'
import Leaf from '~icons/material-symbols/eco-rounded'
import Lock from '~icons/material-symbols/lock-outline'
import type { MarketAd } from '../../../model/market.ts'
import type { KeptPlant } from '../../../model/plant.ts'
import type { CommunityPost } from '../../../model/post.ts'
import { PagedListView, type ListHandle } from '../../../ui/lists/PagedListView.tsx'
import { open } from '../../../ui/navigation/navigation.ts'
import { textOf, type TextKey } from '../../../ui/texts/texts.ts'
import { PostCard } from '../../feed/post/PostCard.tsx'
import { CollectionPlantCell } from './CollectionPlantCell.tsx'
import type { CommunityUserProfileViewModel } from './CommunityUserProfileViewModel.ts'
import { ProfileAdCard } from './ProfileAdCard.tsx'

interface ProfileTabContentsProps {
  model: CommunityUserProfileViewModel
  /** The profile itself, which stays where it is when another tab is chosen. */
  header: ReactNode
  /** A tap on the author of a post: this is his page already. */
  onAuthor(): void
  className: string
}

/** The plants, posts or ads of somebody, under what he tells of himself. */
export const ProfileTabContents = observer(function ProfileTabContents({
  model,
  onAuthor,
  ...page
}: ProfileTabContentsProps) {
  // Set by the plants list alone, since the other two tabs pass no ref. It is null while one of
  // them is shown, hence the optional call in the cell.
  const list = useRef<ListHandle>(null)
  const { plants, wall, ads, isClosed, user } = model
  // The function stays the same until the model or its plants change, so a mere redraw of the page
  // hands the list no new renderer. The card and the tile below do likewise.
  const cell = useCallback(
    (plant: KeptPlant) => (
      <CollectionPlantCell
        plant={plant}
        onPress={async () => {
          // Looked up at the tap and not at drawing, so it fits the list as it is now, even if
          // plants were added or removed since.
          const index = plants.ids.indexOf(plant.plant_id)
          const seen = await open('/communityContentScroll', { plants, index, owner: model.user })
          // Opened at 4 and left at 9, the grid scrolls to the id at 9. It stays put when the page
          // gives nothing back, when the reader ends where he began, or when the index no longer
          // has a plant.
          const last = seen !== undefined && seen !== index && plants.ids[seen]
          if (last) list.current?.scrollTo(last)
        }}
      />
    ),
    [model, plants],
  )
  const card = useCallback(
    (post: CommunityPost) => (
      <div className="border-b border-current/10">
        <PostCard post={post} onWallAuthor={onAuthor} />
      </div>
    ),
    [onAuthor],
  )
  // The photo name comes from the tile itself and is passed on unchanged, because the transition
  // pairs two pictures by equal names.
  const tile = useCallback(
    (ad: MarketAd) => (
      <ProfileAdCard
        ad={ad}
        onPress={photoName => open('/singleAd', { adId: ad.ad_id, list: ads, photoName })}
      />
    ),
    [ads],
  )
  // Shared by two tabs that learn of a closed profile differently: the posts by the failure of
  // their request, the plants by isClosed once their list is empty.
  const locked = <Notice text="close_profile_subtitle" isLocked />
  if (model.tab === 'ads') {
    return (
      <PagedListView
        {...page}
        onRefresh={null}
        list={ads}
        columns={3}
        gap={1}
        loading={<EmptyCells count={6} />}
        empty={<Notice text="empty_profile_ads_placeholder" />}
      >
        {tile}
      </PagedListView>
    )
  }
  // Whatever is neither ads nor posts falls through to the plants. For posts, a failure other than
  // closedProfile gives false here, so the lock isn't shown for a lost connection.
  return model.tab === 'posts' ? (
    <PagedListView
      {...page}
      onRefresh={null}
      list={wall}
      empty={<Notice text="post_empty_wall" />}
      failed={wall.failure?.status === 'closedProfile' && locked}
    >
      {card}
    </PagedListView>
  ) : (
    <PagedListView
      {...page}
      onRefresh={null}
      ref={list}
      list={plants}
      columns={3}
      tabletColumns={4}
      gap={1}
      loading={<EmptyCells count={9} className="tablet:grid-cols-4" />}
      empty={isClosed ? locked : <Notice text="no_plants_in_the_collection_title" />}
      end={<EndOfCollection name={user.username} />}
    >
      {cell}
    </PagedListView>
  )
})

const Notice = ({ text, isLocked = false }: { text: TextKey; isLocked?: boolean }) => (
  <div className="flex flex-col items-center gap-16 px-30 py-50 text-center font-bold type-16">
    {isLocked && <Lock className="size-60" />}
    {textOf(text)}
  </div>
)

/** Where the first plants or ads will stand. */
const EmptyCells = ({ count, className = '' }: { count: number; className?: string }) => (
  <div className={`grid grid-cols-3 gap-1 lying:grid-cols-6 ${className}`}>
    {Array.from({ length: count }, (_, index) => (
      <div key={index} className="aspect-3/5 animate-[breathe_1s_linear_infinite_alternate] bg-current/10" />
    ))}
  </div>
)

/**
 * The name may still be undefined when the list ends, and the empty default keeps that word out of
 * the sentence.
 */
const EndOfCollection = ({ name = '' }: { name: string | undefined }) => (
  <div className="px-40 pt-40 text-center">
    <div className="mb-12 flex items-center gap-16">
      <span className="h-px flex-1 bg-linear-to-r from-transparent to-current/30" />
      <Leaf className="size-14" />
      <span className="h-px flex-1 bg-linear-to-l from-transparent to-current/30" />
    </div>
    <p className="font-extrabold type-12">{textOf('end_of_collection_title', { name })}</p>
  </div>
)
