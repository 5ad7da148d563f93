/*
 * Shows the collectors as cards in a paged list, with a hint, the highlights and the switch of
 * scope in its header. A tap on the switch goes to the model, and since both components observe
 * model.scope, the list and the pressed button follow it. The two scopes select separate lists
 * from collectors, so choosing one does not refill the other.
 */
import { observer } from 'mobx-react-lite'
import type { UserProfile } from '../../../model/user.ts'
import { selectionClick } from '../../../platform/haptics.ts'
import { PagedListView } from '../../../ui/lists/PagedListView.tsx'
import { HintCard } from '../../../ui/page/HintCard.tsx'
import { EmptyStateView } from '../../../ui/page/placeholders.tsx'
import { textOf } from '../../../ui/texts/texts.ts'
import { CollectorCard } from './CollectorCard.tsx'
import { collectors } from './collectors.ts'
import type { CommunityModel } from './CommunityModel.ts'
import { HighlightsRow } from './HighlightsRow.tsx'

interface CollectorsProps {
  model: CommunityModel
  /**
   * Goes on to PagedListView through the rest props together with className.
   */
  onRefresh(): Promise<void>
  className: string
}

/** Other people's collections, card by card. */
export const Collectors = observer(function Collectors({ model, ...page }: CollectorsProps) {
  // The message for an empty list is given for 'following' alone; for 'all' the prop is false.
  return (
    <PagedListView
      list={collectors[model.scope]}
      header={
        <>
          <HintCard type="feedSearch" className="mx-15 mb-12" />
          <HighlightsRow />
          <CollectorsScopeSwitch model={model} />
        </>
      }
      empty={model.scope === 'following' && <EmptyStateView message="empty_following" />}
      tabletColumns={2}
      gap={20}
      hidesBar
      {...page}
    >
      {card}
    </PagedListView>
  )
})

/**
 * Stands outside the component, so the list view gets the same function at each redraw.
 */
const card = (user: UserProfile) => <CollectorCard user={user} />

/**
 * The literal types let textOf accept the values as text keys. A further scope needs an entry here
 * and one in the array of the switch.
 */
const scopes = { all: 'community_collectors_all', following: 'community_collectors_subscribers' } as const

const CollectorsScopeSwitch = observer(function CollectorsScopeSwitch({ model }: { model: CommunityModel }) {
  return (
    <div className="mb-15 flex border-b border-pak_BlackDark01Color/10 px-5">
      {(['all', 'following'] as const).map(scope => (
        <button
          key={scope}
          type="button"
          aria-pressed={scope === model.scope}
          onClick={() => {
            // There is no check for the current scope: a second tap on it clicks again and calls
            // selectScope with the same value.
            selectionClick()
            model.selectScope(scope)
          }}
          className={`relative h-44 min-w-0 truncate px-10 font-bold -outline-offset-2 transition-opacity duration-180 type-15 after:absolute after:inset-x-10 after:bottom-0 after:h-2 after:rounded-full after:bg-current after:transition-opacity after:duration-180 ${scope === model.scope ? '' : 'opacity-65 after:opacity-0'}`}
        >
          {textOf(scopes[scope])}
        </button>
      ))}
    </div>
  )
})
