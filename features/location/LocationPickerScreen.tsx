import { observer } from 'mobx-react-lite'
import Keyboard from '~icons/material-symbols/keyboard-outline-rounded'
import LocationOff from '~icons/material-symbols/location-off-rounded'
import MyLocation from '~icons/material-symbols/my-location-rounded'
import type { Point } from '../../model/place.ts'
import { impact, selectionClick } from '../../platform/haptics.ts'
import type { Screen } from '../../ui/navigation/navigation.ts'
import { CustomAppBar } from '../../ui/page/CustomAppBar.tsx'
import { ProgressSpinner } from '../../ui/pictures/ProgressSpinner.tsx'
import { formatKilometres } from '../../ui/texts/numbers.ts'
import { textOf } from '../../ui/texts/texts.ts'
import { useAction } from '../../ui/useAction.ts'
import { useModel } from '../../ui/useModel.ts'
import { AddressSearch } from './AddressSearch.tsx'
import { CenterPin } from './CenterPin.tsx'
import { LocationBottomPanel } from './LocationBottomPanel.tsx'
import { LocationPickerModel } from './LocationPickerModel.ts'
import { TileMap } from './TileMap.tsx'

interface LocationPickerScreenProps extends Screen<Point> {
  /** Where the map begins; else at the user. */
  start?: Point | undefined
  /** Nothing is chosen: `start` is the place that one wants to see. */
  onlyShow?: boolean
}

/** A place is chosen by moving the map under a pin. */
export default observer(function LocationPickerScreen({ start, onlyShow, close }: LocationPickerScreenProps) {
  const model = useModel(() => new LocationPickerModel(start, { onlyShow }))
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
        // On a phone on its side there is room beside the map, and none below.
        <div className="absolute inset-0 flex flex-col overflow-hidden pointer-coarse:landscape:flex-row">
          {/*
            The map goes on under the panel, so that the pin in its middle stands clear of the address above. Its credit stays
            in view.
          */}
          <div
            className={`relative isolate min-h-0 flex-1 ${onlyShow ? '' : '-mb-180 pointer-coarse:landscape:-mb-80 [&_.leaflet-bottom]:mb-180 pointer-coarse:landscape:[&_.leaflet-bottom]:mb-80'}`}
          >
            <MovingMap model={model} />
            {!onlyShow && <Pin model={model} />}
            <div className="top-fade" />
            <div className="absolute inset-x-16 top-0 pt-bar">
              <div className="mt-10 flex items-start gap-8">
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
          {!onlyShow && (
            <div className="relative flex [anchor-name:--foot] flex-col rounded-t-[30px] bg-pak_GrayLight01Color pt-16 pb-safe pointer-coarse:landscape:w-[45%] pointer-coarse:landscape:justify-end pointer-coarse:landscape:rounded-none pointer-coarse:landscape:pt-bar">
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

const Pin = observer(({ model }: PartProps) => (
  <CenterPin isMoving={model.isMoving} hasHint={!model.wasMoved && model.search.typed === undefined} />
))

const Address = observer(({ model }: PartProps) =>
  model.search.typed === undefined ? (
    <>
      <AddressCard model={model} />
      <MyLocationButton model={model} />
    </>
  ) : (
    <AddressSearch model={model} />
  ),
)

/** Where the place is chosen, a tap lets its address be typed. */
const AddressCard = observer(({ model }: PartProps) => {
  const { address, place, distance, search } = model
  const Card = place ? 'div' : 'button'
  return (
    <Card
      type={place ? undefined : 'button'}
      onClick={
        place
          ? undefined
          : () => {
              selectionClick()
              search.type('')
            }
      }
      className="min-h-50 min-w-0 flex-1 px-14 py-10 text-left shadow-[0_8px_24px_rgb(0_0_0/0.1)] round-18 glass"
    >
      <span className="flex items-center justify-between gap-8 font-medium type-13">
        <span className="opacity-65">{textOf(place ? 'location' : 'map_selected_point')}</span>
        {distance !== undefined && (
          <span className="opacity-65">~{formatKilometres((distance / 1000).toFixed(1))}</span>
        )}
        {!place && (
          <span className="flex shrink-0 items-center gap-5 rounded-full bg-accent px-10 py-3 font-bold text-on-accent type-12">
            <Keyboard className="size-14" />
            {textOf('map_manual_input')}
          </span>
        )}
      </span>
      <span
        aria-live="polite"
        className={`mt-4 line-clamp-4 font-bold wrap-anywhere type-16 ${address ? '' : 'opacity-65'}`}
      >
        <span key={address} className="block transition-opacity duration-250 starting:opacity-0">
          {address ?? textOf('loading_address')}
        </span>
      </span>
    </Card>
  )
})

function MyLocationButton({ model }: PartProps) {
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
      className="grid size-50 shrink-0 place-items-center text-link shadow-[0_8px_24px_rgb(0_0_0/0.1)] press round-16 glass"
    >
      {isLocating ? <ProgressSpinner className="size-18" /> : <MyLocation className="size-22" />}
    </button>
  )
}
