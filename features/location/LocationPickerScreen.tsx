/*
 * Shows a map under a fixed pin and closes with the point that lies beneath it, or with onlyShow
 * just displays a given place. One LocationPickerModel is shared by the map, the address, the
 * panel and the pin: a drag goes through onMoved into moveTo, and the parts that read the changed
 * values follow. Until the model has a point there is no map, only a spinner, so the parts inside
 * may count on selectedPoint. Select closes with that point, Cancel with nothing.
 */
import { observer } from 'mobx-react-lite'
import LocationOff from '~icons/material-symbols/location-off-rounded'
import MyLocation from '~icons/material-symbols/my-location-rounded'
import type { Point } from '../../model/place.ts'
import { impact } from '../../platform/haptics.ts'
import type { Screen } from '../../ui/navigation/navigation.ts'
import { CustomAppBar } from '../../ui/page/CustomAppBar.tsx'
import { ProgressSpinner } from '../../ui/pictures/ProgressSpinner.tsx'
import { textOf } from '../../ui/texts/texts.ts'
import { useAction } from '../../ui/useAction.ts'
import { useModel } from '../../ui/useModel.ts'
import { AddressPanel } from './AddressPanel.tsx'
import { CenterPin } from './CenterPin.tsx'
import { LocationBottomPanel } from './LocationBottomPanel.tsx'
import { LocationPickerModel } from './LocationPickerModel.ts'
import { MapCredit, TileMap } from './TileMap.tsx'

/**
 * onlyShow needs a start. The model takes its place from it, and without a place a dragged map
 * would count as choosing.
 */
interface LocationPickerScreenProps extends Screen<Point> {
  /** Where the map begins; else at the user. */
  start?: Point | undefined
  /** Nothing is chosen: `start` is the place that one wants to see. */
  onlyShow?: boolean
}

/** A place is chosen by moving the map under a pin. */
export default observer(function LocationPickerScreen({ start, onlyShow, close }: LocationPickerScreenProps) {
  // An undefined onlyShow becomes false through the default in the model's constructor.
  const model = useModel(() => new LocationPickerModel(start, { onlyShow }))
  // Goes to the panel as onSelect. The panel is drawn once hasBegun is true, so there is a point
  // to return; it doesn't wait for the address, and a place without one can be chosen too.
  const choose = () => {
    impact('medium')
    close(model.selectedPoint)
  }
  return (
    <CustomAppBar
      title={textOf('location')}
      leading={
        onlyShow ? undefined : (
          <button type="button" onClick={() => close()} className="min-h-44 font-bold press type-17">
            {textOf('cancel')}
          </button>
        )
      }
      className=""
    >
      {model.hasBegun ? (
        <div className="group absolute inset-0 overflow-clip">
          {/* Its middle, where the pin stands, is clear of the address above and of the panel below, or beside it. */}
          <div
            className={`absolute isolate ${onlyShow ? 'inset-0' : 'inset-x-0 -top-60 bottom-0 pointer-coarse:landscape:top-0 pointer-coarse:landscape:right-[45%] pointer-coarse:landscape:-bottom-80'}`}
          >
            <MovingMap model={model} />
            {!onlyShow && <Pin model={model} />}
          </div>
          <div className={onlyShow ? '' : 'pointer-coarse:landscape:mr-[45%]'}>
            <div className="top-fade" />
            <div className="pointer-events-none relative px-16 pt-bar *:pointer-events-auto">
              <div className="mt-10 flex items-start justify-end gap-8">
                <Address model={model} />
              </div>
              {model.locationError && model.search.typed === undefined && (
                <p
                  role="alert"
                  className="mt-8 flex items-center gap-5 bg-pak_WhiteColor px-12 py-6 font-medium text-danger round-12 type-13"
                >
                  <LocationOff className="size-14 shrink-0" />
                  {textOf(model.locationError)}
                </p>
              )}
            </div>
          </div>
          {onlyShow ? (
            <MapCredit className="right-0 bottom-0" />
          ) : (
            <div className="absolute inset-x-0 bottom-0 pointer-coarse:landscape:top-0 pointer-coarse:landscape:left-[55%]">
              <MapCredit className="right-0 bottom-full pointer-coarse:landscape:right-full pointer-coarse:landscape:bottom-0" />
              <LocationBottomPanel model={model} onSelect={choose} />
            </div>
          )}
        </div>
      ) : (
        <div className="grid h-full place-items-center text-pak_RedLight05Color">
          <ProgressSpinner className="size-24" />
        </div>
      )}
    </CustomAppBar>
  )
})

/**
 * The parts take the whole model and not its values, because mobx redraws the component in which a
 * value is read. The screen itself reads hasBegun, which stays true during a drag; were it to read
 * selectedPoint while drawing, it would be redrawn with each move.
 */
interface PartProps {
  model: LocationPickerModel
}

// Apart, since these alone are drawn while the map moves.
const MovingMap = observer(({ model }: PartProps) => (
  <div className="contents" onClick={() => model.search.type(undefined)}>
    <TileMap
      center={model.selectedPoint!}
      userLocation={model.userLocation}
      place={model.place}
      showsBoth={model.showsBoth}
      onMoved={point => !model.place && model.moveTo(point)}
    />
  </div>
))

/**
 * isMoving falls back 180 ms after the last move. The hint is gone for good once the map was moved
 * or a search result chosen, as wasMoved is never reset, and it is hidden while a search is open.
 */
const Pin = observer(({ model }: PartProps) => (
  <CenterPin isMoving={model.isMoving} hasHint={!model.wasMoved && model.search.typed === undefined} />
))

/**
 * What is drawn here depends on two states: adding a place removes the address panel but leaves
 * the location button, while an open search leaves the panel and removes the button.
 */
const Address = observer(({ model }: PartProps) => (
  <>
    {/* The form of a new place has it too. */}
    {!model.isAdding && <AddressPanel model={model} search={model.search} />}
    {model.search.typed === undefined && <MyLocationButton model={model} />}
  </>
))

/**
 * Needs no observer, since the model is used when the button is pressed and not while drawing.
 */
function MyLocationButton({ model }: PartProps) {
  // The promise is returned so that useAction can follow the search for the position, during which
  // the spinner is shown. A position found moves the map there, or, with a place that is only
  // shown, brings both into view; a failure sets locationError, which the screen shows as an
  // alert.
  const [locate, isLocating] = useAction(() => {
    impact('light')
    return model.locateUser()
  })
  return (
    <button
      type="button"
      aria-label={textOf('label_my_location')}
      aria-busy={isLocating}
      onClick={() => void locate()}
      // The panel needs all the room while a name is typed there.
      className="grid size-50 shrink-0 place-items-center text-link group-has-[input:focus]:invisible shadow-[0_8px_24px_rgb(0_0_0/0.1)] press round-16 glass"
    >
      {isLocating ? <ProgressSpinner className="size-18" /> : <MyLocation className="size-22" />}
    </button>
  )
}
