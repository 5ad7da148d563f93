/*
 * Draws the lower part of the map picker in one of two states, picked by model.isAdding: the form
 * for a new place, or the list of saved places with the button that confirms the choice. Taps call
 * methods of the shared LocationPickerModel, which change activePlace, savedPlaces or isAdding,
 * and mobx redraws the components that read them. Choosing a row merely puts that place under the
 * pin; from this panel the picker is left through onSelect alone, so the choice stays open until
 * then.
 */
import { observer } from 'mobx-react-lite'
import { useEffect, useLayoutEffect, useRef } from 'react'
import Add from '~icons/material-symbols/bookmark-add-outline-rounded'
import Bookmark from '~icons/material-symbols/bookmark-rounded'
import Chosen from '~icons/material-symbols/check-circle-rounded'
import Delete from '~icons/material-symbols/delete-outline-rounded'
import Handshake from '~icons/material-symbols/handshake-rounded'
import Lock from '~icons/material-symbols/lock'
import { locationTags, type SavedLocation } from '../../model/place.ts'
import { impact, selectionClick } from '../../platform/haptics.ts'
import { moveWithHeight } from '../../ui/alerts/Sheet.tsx'
import { confirmDeletion } from '../../ui/alerts/alert.tsx'
import { PressableButton } from '../../ui/buttons/PressableButton.tsx'
import { MenuRowView } from '../../ui/fields/MenuRowView.tsx'
import { labelled, textOf } from '../../ui/texts/texts.ts'
import type { LocationPickerModel } from './LocationPickerModel.ts'
import { NewLocationForm } from './NewLocationForm.tsx'
import { savedLocationTitle } from './savedLocations.ts'

/**
 * onSelect carries no point. Whoever passes it reads the point from the same model, so the list
 * and the button can't disagree on what is chosen.
 */
interface LocationBottomPanelProps {
  model: LocationPickerModel
  onSelect(): void
}

/** Over the foot of the map. It makes room while an address is typed above. */
export const LocationBottomPanel = observer(function LocationBottomPanel({
  model,
  onSelect,
}: LocationBottomPanelProps) {
  const panel = useRef<HTMLDivElement>(null)
  // A layout effect runs before the browser paints, when the ref is already set, so the panel is
  // handed over ahead of its first frame. The empty list keeps this from being repeated at each
  // redraw, and what moveWithHeight returns serves React as the cleanup.
  useLayoutEffect(() => moveWithHeight(panel.current!), [])
  // Also the key of the inner element: when it flips, React builds that element anew instead of
  // reusing it, so the starting styles play again for the form or the list.
  const { isAdding } = model
  // Tested against undefined and not for text, so a search that is open with an empty field sends
  // the panel away too. It stays mounted and keeps its state meanwhile; inert takes it out of
  // reach of focus and taps.
  const isAway = model.search.typed !== undefined
  return (
    <div
      ref={panel}
      inert={isAway}
      className={`flex max-h-[calc(var(--screen-height)*0.85)] [anchor-name:--foot] flex-col rounded-t-[30px] bg-pak_GrayLight01Color pt-16 pb-safe tablet:portrait:px-[135px] transition-[translate,opacity] duration-280 ease-out-cubic pointer-coarse:landscape:h-full pointer-coarse:landscape:max-h-none pointer-coarse:landscape:justify-end pointer-coarse:landscape:rounded-none pointer-coarse:landscape:pt-bar ${isAway ? 'translate-y-[110%] opacity-0' : ''}`}
    >
      <div
        key={String(isAdding)}
        className="flex min-h-0 flex-col transition-[translate,opacity] duration-250 ease-out-cubic starting:translate-y-[4%] starting:opacity-0"
      >
        {isAdding ? <NewLocationForm model={model} /> : <SavedPlaces model={model} onSelect={onSelect} />}
      </div>
    </div>
  )
})

/** The places that the user keeps, and the button that takes the one under the pin. */
const SavedPlaces = observer(function SavedPlaces({ model, onSelect }: LocationBottomPanelProps) {
  const { savedPlaces } = model
  // Shared by two buttons that are never shown together: the one in the heading when there are
  // places, the row in the card when there are none. beginAdding flips isAdding, and the form then
  // replaces this component.
  const add = () => {
    impact('light')
    model.beginAdding()
  }
  return (
    <>
      <div className="flex min-h-44 items-center gap-8 px-15">
        <div className="min-w-0 flex-1">
          <h2 className="flex items-center gap-8 font-oswald font-bold type-20">
            {textOf('my_locations')}
            {savedPlaces.length > 0 && (
              <span className="min-w-24 rounded-full bg-pak_WhiteColor px-8 py-2 text-center type-14">
                {savedPlaces.length}
              </span>
            )}
          </h2>
          <p className="flex items-center gap-5 opacity-65 type-13">
            <Lock className="size-12 shrink-0" />
            {textOf('locations_list_privacy_hint')}
          </p>
        </div>
        {savedPlaces.length > 0 && (
          <button
            type="button"
            aria-label={textOf('new_location')}
            onClick={add}
            className="-mr-10 grid size-44 shrink-0 place-items-center press"
          >
            <Add className="size-24" />
          </button>
        )}
      </div>
      {/* Of a long list as much as leaves the pin free. */}
      <div className="mt-12 mb-12 flex max-h-[calc(var(--screen-height)*0.25)] flex-col gap-8 overflow-y-auto px-15 pointer-coarse:landscape:max-h-none">
        {savedPlaces.map((place, index) => (
          <PlaceRow key={index} model={model} place={place} />
        ))}
        {savedPlaces.length === 0 && (
          <div className="card">
            <MenuRowView
              title="save_for_quick_access"
              icon={Add}
              iconClassName="bg-pak_BlueLight05Color"
              hasArrow
              onPress={add}
            />
          </div>
        )}
      </div>
      <PressableButton onPress={onSelect} className="mx-[20px]">
        {textOf('select')}
      </PressableButton>
    </>
  )
})

/**
 * Rows are keyed by their index, so after a removal the later rows are handed other places instead
 * of being built anew. What a row shows must therefore come from its props or the model, not from
 * state of its own.
 */
const PlaceRow = observer(({ model, place }: { model: LocationPickerModel; place: SavedLocation }) => {
  // Compared by identity: the model keeps the very object from savedPlaces in activePlace. Of two
  // entries with equal contents only the chosen one is marked, and a copy would never match.
  const isActive = model.activePlace === place
  const title = savedLocationTitle(place)
  const row = useRef<HTMLDivElement>(null)
  // Runs on mount as well as on a change, which matters for a new place: it is already active when
  // the list replaces the form. 'nearest' leaves a row that is fully visible where it is.
  useEffect(() => {
    // Whoever has just kept one sees it, also at the end of a long list.
    if (isActive) row.current!.scrollIntoView({ block: 'nearest' })
  }, [isActive])
  const isMeetingPoint = place.tag === locationTags.meetingPoint
  const Sign = isMeetingPoint ? Handshake : Bookmark
  // Reached from rows that aren't active, since the active one shows a check mark in place of the
  // delete button.
  const ask = async () => {
    impact('medium')
    const question = `${textOf('delete_location_confirm_title')}\n\n${title}`
    // A refusal ends here with the list and the stored places untouched. After consent removePlace
    // drops this very object, not an equal one, and saves the shorter list.
    if (!(await confirmDeletion(question))) return
    model.removePlace(place)
    impact('light')
  }
  return (
    <div
      ref={row}
      className={`flex shrink-0 items-center border-[1.5px] transition-colors duration-220 round-15 ${isActive ? 'border-pak_YellowLight05Color bg-pak_YellowLight05Color/12' : 'border-transparent bg-pak_WhiteColor'}`}
    >
      <button
        type="button"
        aria-pressed={isActive}
        onClick={() => {
          selectionClick()
          // Takes the stored point and address at once, calls off an address lookup that still
          // waits after a move, and closes the search.
          model.choosePlace(place)
        }}
        className="flex min-h-60 min-w-0 flex-1 items-center gap-12 py-8 pl-12 text-left round-15"
      >
        <span
          className={`grid size-40 shrink-0 place-items-center transition-colors duration-220 round-12 ${signColors(isMeetingPoint, isActive)}`}
        >
          <Sign className="size-20" />
        </span>
        <span className="min-w-0">
          <span className="line-clamp-2 font-bold wrap-anywhere type-16">{title}</span>
          <span className="line-clamp-4 wrap-anywhere opacity-65 type-13">{place.address}</span>
        </span>
      </button>
      {isActive ? (
        <Chosen className="m-11 size-22 shrink-0 text-pak_YellowLight05Color" />
      ) : (
        <button
          type="button"
          aria-label={labelled(textOf('delete'), title)}
          onClick={() => void ask()}
          className="grid size-44 shrink-0 place-items-center text-danger press"
        >
          <Delete className="size-22" />
        </button>
      )}
    </div>
  )
})

/**
 * The hue tells the kind of place and the strength tells whether it is chosen: a meeting point is
 * white on full green when active, green on a 15% tint otherwise. The class names stand whole
 * because Tailwind finds them by scanning the source; one pieced together from parts would get no
 * style.
 */
function signColors(isMeetingPoint: boolean, isActive: boolean) {
  if (isActive) return `text-white ${isMeetingPoint ? 'bg-pak_GreenLight03Color' : 'bg-pak_BlueLight05Color'}`
  return isMeetingPoint ? 'bg-pak_GreenLight03Color/15 text-leaf' : 'bg-pak_BlueLight05Color/15 text-link'
}
