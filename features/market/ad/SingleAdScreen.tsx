/*
 * Shows an ad in full as one page of a strip that is turned by swipes or arrow keys. The view
 * model holds the ids and the index and does the loading; a turn changes the index, which this
 * observer hands to the strip as --turns to move it. The ads themselves are read from the shared
 * ads store, so the share button, the owner's panel and the save button belong to the current id
 * and are missing while the store has no such ad.
 */
import { observer } from 'mobx-react-lite'
import { useEffect, useRef, type KeyboardEvent } from 'react'
import Share from '~icons/material-symbols/share-outline'
import { adCoverPhotoUrl } from '../../../model/market.ts'
import { currentUser } from '../../../services/currentUser.ts'
import { loadAhead } from '../../../services/images.ts'
import { RoundIconButton } from '../../../ui/buttons/RoundIconButton.tsx'
import { goBack, type Screen } from '../../../ui/navigation/navigation.ts'
import { BackSign, CustomAppBar } from '../../../ui/page/CustomAppBar.tsx'
import { useSwipes } from '../../../ui/pictures/useSwipes.ts'
import { textOf } from '../../../ui/texts/texts.ts'
import { useModel } from '../../../ui/useModel.ts'
import { showAdShareSheet } from '../adActions.ts'
import { ads } from '../ads.ts'
import { MarkButton } from '../MarkButton.tsx'
import { AdPage } from './AdPage.tsx'
import { MarketAdViewModel, type OpenedAd } from './MarketAdViewModel.ts'
import { OwnerPanel } from './OwnerPanel.tsx'
import { SwipeHintOverlay } from './SwipeHintOverlay.tsx'

/** An ad in full. A finger goes on to the others of the list from which it was opened. */
export default observer(function SingleAdScreen({
  photoName,
  close,
  ...opened
}: OpenedAd & { photoName?: string } & Screen) {
  const model = useModel(() => new MarketAdViewModel(opened))
  const { ids, index, id } = model
  const ad = ads.get(id)
  // An ad that hasn't come yet counts as not the user's own. The check for undefined also lets the
  // compiler accept ad as present wherever isOwn is true.
  const isOwn = ad !== undefined && ad.pri_user_id === currentUser.id
  useEffect(() => {
    // Fetches the covers of the next two ads: at index 4 those at 5 and 6. Near the end slice
    // gives fewer or none. Joining another page replaces ids, which runs the effect again.
    for (const next of ids.slice(index + 1, index + 3)) {
      const following = ads.get(next)
      if (following) loadAhead(adCoverPhotoUrl(following))
    }
  }, [ids, index])
  const pager = useSwipes({
    isActive: ids.length > 1,
    turns: index,
    canTurn: step => model.canTurn(step),
    onTurn: step => model.turn(step),
  })
  // Closing the swipe hint moves the focus here, so that arrow keys reach pressKey.
  const pages = useRef<HTMLDivElement>(null)
  const pressKey = ({ key, target }: KeyboardEvent) => {
    const step = { ArrowLeft: -1, ArrowRight: 1 }[key]
    // Other keys give no step, and arrows pressed within data-photos are left to that element. At
    // either end turn itself does nothing.
    if (step && !(target as Element).closest('[data-photos]')) model.turn(step)
  }
  // Only the current page and its neighbours are mounted; at index 0 the place -1 has no id and is
  // left out. The ad's id as key lets a page keep its state when it moves from neighbour to
  // current.
  return (
    <CustomAppBar
      className="pointer-events-none *:pointer-events-auto [view-transition-name:over-photo]"
      leading={<RoundIconButton icon={BackSign} label={textOf('label_back')} onPress={goBack} />}
      trailing={
        ad && (
          <RoundIconButton
            icon={Share}
            label={textOf('share_button')}
            onPress={() => showAdShareSheet(ad, model.sellers.get(id))}
          />
        )
      }
    >
      <div
        ref={pages}
        tabIndex={-1}
        data-autofocus
        {...pager}
        onKeyDown={pressKey}
        style={{ '--turns': index }}
        className="absolute inset-0 translate-x-[calc(var(--turns)*-100%+var(--x,0px))] touch-pan-y outline-none transition-[translate] duration-300 ease-out-cubic"
      >
        {[index - 1, index, index + 1].map(
          place =>
            ids[place] !== undefined && (
              <div
                key={ids[place]}
                inert={place !== index}
                style={{ left: `${place * 100}%` }}
                className="absolute inset-y-0 w-full"
              >
                <AdPage
                  model={model}
                  id={ids[place]}
                  photoName={ids[place] === opened.adId && place === index ? photoName : undefined}
                />
              </div>
            ),
        )}
      </div>
      {isOwn && <OwnerPanel ad={ad} close={close} />}
      {ad && !isOwn && (
        <MarkButton
          ad={ad}
          look="size-48 justify-center glass [&>svg]:size-24"
          className="absolute right-16 bottom-[calc(max(var(--inset-bottom),16px)+var(--spacing)*10)]"
        />
      )}
      {ids.length > 1 && <SwipeHintOverlay onClosed={() => pages.current!.focus()} />}
    </CustomAppBar>
  )
})
