/*
 * Shows the hits of the chosen search in a paged list, people as rows in one column and plants as
 * cells in two. The search owns the hits and their loading; this part picks the list and tells how
 * one hit is drawn. Both lists share the header and the padding, and have no refresh by pulling.
 */
import { observer } from 'mobx-react-lite'
import type { KeptPlant } from '../../../model/plant.ts'
import type { UserProfile } from '../../../model/user.ts'
import { PagedListView } from '../../../ui/lists/PagedListView.tsx'
import { open } from '../../../ui/navigation/navigation.ts'
import { HintCard } from '../../../ui/page/HintCard.tsx'
import { EmptyStateView } from '../../../ui/page/placeholders.tsx'
import { formatIntegerThousands } from '../../../ui/texts/numbers.ts'
import { labelled, textOf } from '../../../ui/texts/texts.ts'
import { formatDate } from '../../../ui/texts/times.ts'
import { CollectionPlantCell } from '../../profile/page/CollectionPlantCell.tsx'
import { UserRow } from '../UserRow.tsx'
import type { CommunitySearch } from './CommunitySearch.ts'

interface SearchResultsProps {
  search: CommunitySearch
  className: string
}

/** The people or the plants that were found. */
export const SearchResults = observer(function SearchResults({ search, className }: SearchResultsProps) {
  const page = {
    header: <HintCard type="feedSearch" className="mx-15 mb-12" />,
    onRefresh: null,
    hidesBar: true,
    className,
  }
  // The key joins the mode and the text, so a new text or a change of mode mounts a new list
  // instead of reusing the scrolled one.
  return search.mode === 'users' ? (
    <PagedListView
      {...page}
      // Hits begin at the top.
      key={`users ${search.text}`}
      list={search.users.hits}
      empty={<EmptyStateView message="plug_not_found_plant_card_title" />}
    >
      {person}
    </PagedListView>
  ) : (
    <PagedListView
      {...page}
      key={`plants ${search.text}`}
      list={search.plants.hits}
      columns={2}
      gap={1}
      empty={<EmptyStateView message="plug_not_found_plant_card_text_version_2" />}
    >
      {plant}
    </PagedListView>
  )
})

/**
 * The registration is given in seconds while Date takes milliseconds: 1700000000 becomes
 * 1700000000000, a day in November 2023.
 */
const person = (user: UserProfile) => (
  <UserRow user={user}>
    <span className="flex w-full justify-between gap-10 opacity-65 type-13">
      <span>{labelled('ID', formatIntegerThousands(user.pri_user_id!))}</span>
      {user.date_registration_unix && (
        <span className="truncate">
          {labelled(
            textOf('joined_frondaria'),
            formatDate(new Date(user.date_registration_unix * 1000), { dateStyle: 'medium' }),
          )}
        </span>
      )}
    </span>
  </UserRow>
)

/**
 * The page of a plant needs the owner's id as well, so a plant without one does nothing when
 * pressed. The record goes along with the two ids.
 */
const plant = (plant: KeptPlant) => (
  <CollectionPlantCell
    plant={plant}
    onPress={() =>
      plant.pri_user_id !== undefined &&
      open('/plant', { plantId: plant.plant_id, ownerId: plant.pri_user_id, plant })
    }
  />
)
