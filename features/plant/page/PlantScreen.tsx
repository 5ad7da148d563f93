/*
 * Draws the page of one plant from a single PlantModel that all its sections share. With a plant
 * in hand it shows photo and title first, adds counts and photos once the model is whole, and adds
 * the rest when the opening transition is over as well. Without one it shows a placeholder, a
 * retry button or a spinner. A failed load takes one of two ways: a dialog over a plant that is
 * already visible, or the retry button where there is nothing to see. Opening with a photoName is
 * what brings in the waiting for the flight and the scrolling before going back.
 */
import { observer } from 'mobx-react-lite'
import { useEffect, useRef, useState, type RefObject } from 'react'
import Book from '~icons/material-symbols/menu-book-rounded'
import More from '~icons/material-symbols/more-horiz'
import Share from '~icons/material-symbols/share-outline'
import { mainPhoto } from '../../../model/plantRules.ts'
import { clearPrimaryQuarantine } from '../../../services/network/hosts.ts'
import { showCustomAlert } from '../../../ui/alerts/alert.tsx'
import { tellFailure } from '../../../ui/alerts/notice.tsx'
import { MenuRowView } from '../../../ui/fields/MenuRowView.tsx'
import { PullToRefresh } from '../../../ui/lists/PullToRefresh.tsx'
import { open, useBackGuard, type Screen } from '../../../ui/navigation/navigation.ts'
import { CustomAppBar } from '../../../ui/page/CustomAppBar.tsx'
import { RetryPlaceholder, UnavailableContentView } from '../../../ui/page/placeholders.tsx'
import { SectionHeader } from '../../../ui/page/SectionHeader.tsx'
import { ProgressSpinner } from '../../../ui/pictures/ProgressSpinner.tsx'
import { textOf } from '../../../ui/texts/texts.ts'
import { useModel } from '../../../ui/useModel.ts'
import { AiAnalysisBanner } from '../../analysis/AiAnalysisBanner.tsx'
import { PhotoStrip } from './PhotoStrip.tsx'
import { PlantAlbums } from './PlantAlbums.tsx'
import { PlantCare, PlantCareCounts } from './PlantCare.tsx'
import { PlantCounts } from './PlantCounts.tsx'
import { PlantCountersCard } from './PlantCountersCard.tsx'
import { PlantHeader } from './PlantHeader.tsx'
import { PlantIdentifiers, PlantInformation, PurchasePlace } from './PlantInformation.tsx'
import { askAndDelete, openPlantMenu, sharedPlant } from './plantMenu.ts'
import { PlantModel, type OpenedPlant } from './PlantModel.ts'
import { PlantNotes } from './PlantNotes.tsx'
import { PlantPosts } from './PlantPosts.tsx'
import { PlantTitle } from './PlantTitle.tsx'
import { SimilarPlants } from './SimilarPlants.tsx'

/** Everything about one plant, the user's own or another's. */
export default observer(function PlantScreen({
  close,
  photoName,
  ...opened
}: OpenedPlant & { photoName?: string } & Screen) {
  // Close and photoName concern only this screen; everything else it was opened with goes to the
  // model.
  const model = useModel(() => new PlantModel(opened))
  const { plantId, plant, ownerId, isUnavailable, hasFailed } = model
  // Being unavailable outweighs a plant that is still known, so a page opened with data in hand
  // also switches to the placeholder.
  const isShown = plant !== undefined && !isUnavailable
  // Set by PullToRefresh and read by UpBeforeBack, which needs the scroll position of that
  // element.
  const area = useRef<HTMLDivElement>(null)
  const hasLanded = useLanded(photoName !== undefined)
  useEffect(() => {
    // Asks only when there is a plant to keep on the page. Otherwise hasFailed stays true, and the
    // retry placeholder below depends on that.
    if (hasFailed && isShown) void offerRepeat(model)
  }, [hasFailed, isShown, model])

  return (
    <CustomAppBar
      title={plant?.name || textOf('plant')}
      trailing={
        isShown &&
        ownerId !== undefined && (
          <button
            type="button"
            aria-label={textOf('more')}
            onClick={() => void openPlantMenu(model, close)}
            className="grid size-44 place-items-center press"
          >
            <More className="size-26" />
          </button>
        )
      }
    >
      {isShown ? (
        <PullToRefresh ref={area} onRefresh={() => model.reloadPlant()} className="pt-bar pb-40">
          <div className="flex flex-col gap-10">
            {photoName && <UpBeforeBack area={area} />}
            <PlantHeader model={model} photoName={photoName} />
            <PlantTitle model={model} />
            {model.isWhole && (
              <>
                <PlantCounts
                  model={model}
                  onComments={() =>
                    void open('/plantComments', { plantId, photoUrl: mainPhoto(plant)?.photo_url_small })
                  }
                />
                <PhotoStrip model={model} />
              </>
            )}
            {model.isWhole && hasLanded && (
              <>
                {model.isOwnPlant && (
                  <div className="px-side empty:hidden">
                    <AiAnalysisBanner plantId={plantId} />
                  </div>
                )}
                <SimilarPlants model={model} />
                <PlantPosts model={model} />
                <PlantNotes model={model} />
                <PlantAlbums model={model} />
                <PlantCountersCard model={model} />
                <PlantCare model={model} />
                <PlantCareCounts model={model} />
                <PlantInformation model={model} />
                {model.isOwnPlant && <PurchasePlace model={model} />}
                {model.isOwnPlant && <CareHistoryRow plantId={model.plantId} />}
                <ShareRow model={model} />
                <PlantIdentifiers model={model} />
                {model.isOwnPlant && <ArchiveAndDelete model={model} close={close} />}
              </>
            )}
          </div>
        </PullToRefresh>
      ) : (
        <div className="flex h-full flex-col pt-bar">
          {isUnavailable ? (
            <UnavailableContentView
              title="content_unavailable_title"
              description="content_unavailable_desc"
            />
          ) : hasFailed ? (
            <RetryPlaceholder onRetry={() => model.reloadPlant()} />
          ) : (
            <ProgressSpinner className="m-auto size-24" />
          )}
        </div>
      )}
    </CustomAppBar>
  )
})

/** While the photo flies to its place, nothing is drawn that can't be seen yet: it would hold up the flight. */
function useLanded(isFlying: boolean): boolean {
  // Without a flight it starts as true, so the lower sections needn't wait for an effect and a
  // second render.
  const [hasLanded, setLanded] = useState(!isFlying)
  useEffect(() => {
    // Looks once, on mount, at the transition that is running then. If there is none, or the
    // browser doesn't know the property, the promise resolves with undefined at once and the
    // sections follow right away.
    void Promise.resolve(document.activeViewTransition?.finished).then(() => setLanded(true))
  }, [])
  return hasLanded
}

/** Only a photo that can be seen flies back to its tile. From further down the page leaves as it stands. */
function UpBeforeBack({ area }: { area: RefObject<HTMLElement | null> }) {
  // The guard returns true on both paths: it never holds the user back and only moves the page
  // before it goes.
  useBackGuard(() => {
    // The element is there because this component is drawn only inside the PullToRefresh that
    // holds the ref.
    const { scrollTop, clientHeight } = area.current!
    // Half a screen is the limit. With a height of 800, a page scrolled by 399 jumps to the top
    // and one scrolled by 400 stays. The jump has to be instant, since a smooth scroll would still
    // be under way when the guard returns.
    if (scrollTop < clientHeight / 2) area.current!.scrollTo({ top: 0, behavior: 'instant' })
    return true
  })
  return null
}

const CareHistoryRow = ({ plantId }: { plantId: number }) => (
  <section>
    <SectionHeader title="info" />
    <div className="px-side">
      <div className="card">
        <MenuRowView
          title="history"
          icon={Book}
          iconClassName="bg-pak_GrayLight05Color"
          hasArrow
          onPress={() => void open('/plantHistory', { plantId })}
        />
      </div>
    </div>
  </section>
)

const ShareRow = observer(function ShareRow({ model }: { model: PlantModel }) {
  // Without something to share the whole section is left out, heading included. Otherwise the same
  // value is handed to the sharing page.
  const shared = sharedPlant(model)
  if (!shared) return null
  return (
    <section>
      <SectionHeader title="share_button" />
      <div className="px-side">
        <div className="card">
          <MenuRowView
            title="plant_link_title"
            icon={Share}
            iconClassName="bg-pak_GrayLight05Color"
            hasArrow
            onPress={() => void open('/sharePlant', shared)}
          />
        </div>
      </div>
    </section>
  )
})

const ArchiveAndDelete = observer(function ArchiveAndDelete({
  model,
  close,
}: { model: PlantModel } & Screen) {
  // The label follows the model and not the tap, so after a failed change the button still offers
  // the same action.
  const { isArchived } = model
  const toggle = async () => {
    // The outcome goes to tellFailure in either case, with a text of its own for a plant that
    // can't be found.
    tellFailure(await model.toggleArchive(), { notFound: 'wish_plant_unavailable' })
  }
  // Shared by both buttons. The border takes the current text colour, so the colour class added to
  // each button tints its frame too.
  const look = 'w-full border border-current p-12 font-bold round-12 press type-15'
  return (
    <div className="flex flex-col gap-10 px-side">
      <button
        type="button"
        onClick={() => void toggle()}
        className={`${look} ${isArchived ? 'text-leaf' : 'opacity-65'}`}
      >
        {textOf(isArchived ? 'restore_to_collection' : 'move_to_archive')}
      </button>
      <button type="button" onClick={() => void askAndDelete(model, close)} className={`${look} text-danger`}>
        {textOf('delete_plant')}
      </button>
    </div>
  )
})

/** What is on the page stays there. */
async function offerRepeat(model: PlantModel) {
  // Reset before asking, for two reasons: the effect in PlantScreen sees a change from false to
  // true again if the repeated load fails, and the dialog isn't offered twice for one failure.
  model.hasFailed = false
  const button = await showCustomAlert('not_success_alert_text', { buttons: ['cancel', 'repeat_request'] })
  // The answer is the position of the button in the list, counted from 0: cancel is 0 and
  // repeat_request is 1. Any other answer ends here and leaves the page as it is.
  if (button !== 1) return
  // Has to come before the reload, so that it already holds for the requests that the reload
  // sends.
  clearPrimaryQuarantine()
  await model.reloadPlant()
}
