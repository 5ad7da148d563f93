import { makeAutoObservable, observableRef } from 'mobx'
import {
  distance,
  locationTags,
  type LocationTag,
  type Point,
  type SavedLocation,
} from '../../model/place.ts'
import { selectionClick } from '../../platform/haptics.ts'
import { findPosition } from '../../platform/position.ts'
import { ListSearch } from '../../services/ListSearch.ts'
import type { TextKey } from '../../ui/texts/texts.ts'
import { findMapAddress, searchAddress, type AddressSuggestion } from './addresses.ts'
import { loadSavedLocations, saveLocations } from './savedLocations.ts'

const defaultCenter: Point = { lat: 55.7558, lon: 37.6173 }

/** Metres within which a moved map still shows the same place. */
const nearby = 20.5

export const newAddressSearch = () =>
  new ListSearch<AddressSuggestion>(searchAddress, ({ name, lat, lon }) => `${name} ${lat} ${lon}`, {
    pause: 700,
  })

/** The place under the pin. */
export class LocationPickerModel {
  /** The centre of the map; nothing until it is known where the map begins. */
  selectedPoint: Point | undefined
  /** Nothing while it is being looked up. */
  address: string | undefined = undefined
  userLocation: Point | undefined = undefined
  locationError: TextKey | undefined = undefined
  isMoving = false
  wasMoved = false
  /** Those that the user keeps, in the order in which he did. */
  savedPlaces: readonly SavedLocation[] = loadSavedLocations()
  /** The one that the map shows. */
  activePlace: SavedLocation | undefined = undefined
  /** Whether the panel asks for the name of a new place instead of showing the old ones. */
  isAdding = false
  /** How the next place is kept. Its name is only for a place that has one of its own. */
  tag: LocationTag = locationTags.meetingPoint
  customName = ''
  readonly search = newAddressSearch()
  /** A place that is only shown; the map can be moved away from it. */
  readonly place: Point | undefined
  /** Place and user are shown together. */
  showsBoth = false
  private hasStarted = false
  private settling: ReturnType<typeof setTimeout> | undefined
  private resting: ReturnType<typeof setTimeout> | undefined

  constructor(start: Point | undefined, { onlyShow = false } = {}) {
    this.selectedPoint = start
    this.place = onlyShow ? start : undefined
    makeAutoObservable<this, 'hasStarted' | 'settling' | 'resting'>(this, {
      place: false,
      selectedPoint: observableRef,
      userLocation: observableRef,
      savedPlaces: observableRef,
      activePlace: observableRef,
      search: false,
      hasStarted: false,
      settling: false,
      resting: false,
    })
  }

  /** Whoever reads only this isn't drawn at each move. */
  get hasBegun(): boolean {
    return this.selectedPoint !== undefined
  }

  /** In metres from the user to the shown place. */
  get distance(): number | undefined {
    return this.place && this.userLocation && distance(this.userLocation, this.place)
  }

  start(): void {
    if (this.hasStarted) return
    this.hasStarted = true
    void (this.selectedPoint ? this.showGiven(this.selectedPoint) : this.beginSomewhere())
  }

  /** The user moves the map under the pin. */
  moveTo(point: Point): void {
    if (this.activePlace && distance(this.activePlace, point) > nearby) this.activePlace = undefined
    this.search.type(undefined)
    this.locationError = undefined
    this.selectedPoint = point
    this.address = undefined
    this.isMoving = this.wasMoved = true
    clearTimeout(this.settling)
    clearTimeout(this.resting)
    this.settling = setTimeout(() => {
      this.isMoving = false
      selectionClick()
    }, 180)
    this.resting = setTimeout(() => this.findAddress(point), 700)
  }

  chooseFound(found: AddressSuggestion): void {
    this.wasMoved = true
    this.showKnown(found, found.address)
  }

  choosePlace(place: SavedLocation): void {
    this.showKnown(place, place.address)
    this.activePlace = place
  }

  beginAdding(): void {
    this.isAdding = true
    this.locationError = undefined
  }

  keepPlace(): void {
    const { selectedPoint, address, tag } = this
    if (!selectedPoint || address === undefined) return
    const customName = tag === locationTags.custom ? this.customName.trim() : undefined
    this.activePlace = { ...selectedPoint, address, tag, customName }
    this.customName = ''
    this.savedPlaces = [...this.savedPlaces, this.activePlace]
    this.isAdding = false
    void saveLocations(this.savedPlaces)
  }

  removePlace(place: SavedLocation): void {
    this.savedPlaces = this.savedPlaces.filter(one => one !== place)
    if (this.activePlace === place) this.activePlace = undefined
    void saveLocations(this.savedPlaces)
  }

  async locateUser(): Promise<void> {
    const position = await findPosition({ precise: true, wait: 5000 })
    if (typeof position === 'string') this.locationError = 'map_location_error'
    else this.showUser(position)
  }

  private async showGiven(point: Point) {
    void this.findAddress(point)
    const position = await findPosition({ precise: false, wait: 3000, ask: false })
    if (typeof position !== 'string') this.userLocation = position
  }

  private async beginSomewhere() {
    const position = await findPosition({ precise: true, wait: 5000 })
    if (typeof position !== 'string') return this.showUser(position)
    const [first] = this.savedPlaces
    if (first) this.choosePlace(first)
    else this.select(defaultCenter)
    if (position !== 'late') this.locationError = 'geo_error_text'
  }

  private showUser(position: Point) {
    this.userLocation = position
    this.locationError = undefined
    if (this.place) this.showsBoth = true
    else this.select(position)
  }

  private showKnown({ lat, lon }: Point, address: string) {
    clearTimeout(this.resting)
    this.search.type(undefined)
    this.locationError = undefined
    this.activePlace = undefined
    this.selectedPoint = { lat, lon }
    this.address = address
  }

  private select(point: Point) {
    clearTimeout(this.resting)
    this.activePlace = undefined
    this.selectedPoint = point
    void this.findAddress(point)
  }

  private async findAddress(point: Point) {
    this.address = undefined
    const address = await findMapAddress(point)
    // Only the newest counts.
    if (this.selectedPoint === point) this.address = address
  }
}
