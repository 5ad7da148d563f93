import { makeAutoObservable } from 'mobx'
import type { Plant, PlantGroup } from '../../model/plant.ts'
import type { PlantsViewSettings } from '../../model/userPreferences.ts'
import { selectionClick } from '../../platform/haptics.ts'
import { albums } from '../../services/albums.ts'
import { currentUser, patchPreferences } from '../../services/currentUser.ts'
import type { ApiResult } from '../../services/network/call.ts'
import { preferences } from '../../services/preferences.ts'
import { plants as ownPlants } from '../../services/plants.ts'
import { postSendMSG } from '../../services/support.ts'
import { PagedList } from '../../services/PagedList.ts'
import { getPlantGroups } from './api.ts'
import { OwnPlantList } from './OwnPlantList.ts'

/** The collection tab: the plants, one by one or in folders, and how they are shown. */
export class PlantCollectionModel {
  readonly plants = new OwnPlantList()
  /** Plants of the same name lie in one folder. */
  readonly folders = new PagedList(getPlantGroups, (folder: PlantGroup) => folder.group_name)

  constructor() {
    makeAutoObservable(this, { plants: false, folders: false })
  }

  async load(): Promise<void> {
    await Promise.all([albums.refresh(), this.shown.state === 'loading' && this.shown.more()])
  }

  /** Plants may have come, gone or got another name on the pages over it, and a connection may be back. */
  start(): void {
    const { state } = this.shown
    if (state === 'loading') return
    if (state === 'failed' || this.showsFolders) void this.shown.reload()
    else this.followMoves()
  }

  /** Whoever has added a plant asks to see it. */
  show(ask?: string): void {
    if (ask !== 'refresh') return
    this.plants.search.type(undefined)
    void this.shown.refresh()
  }

  /**
   * Into the archive, or out of it, while only the others are shown. To load the list anew takes long far down in a large
   * collection, so only a plant that has come leads to that: nobody here knows its place.
   */
  private followMoves() {
    const { filter_status = 'all' } = this.settings
    const list = this.plants.all
    const moved = [...ownPlants.moved]
    ownPlants.moved.clear()
    if (filter_status === 'all') return
    const belongs = (plant: Plant | undefined) =>
      plant !== undefined && (plant.is_active === false) === this.showsArchive
    const gone = list.items.filter(plant => !belongs(plant))
    for (const plant of gone) list.remove(plant.plant_id)
    if (ownPlants.count) ownPlants.count -= gone.length
    const hasCome = moved.some(id => !list.ids.includes(id) && belongs(ownPlants.get(id)))
    if (hasCome) void list.reload()
  }

  private get shown() {
    return this.showsFolders ? this.folders : this.plants.all
  }

  get settings(): PlantsViewSettings {
    return currentUser.preferences.plants_view ?? {}
  }

  get showsArchive(): boolean {
    return this.settings.filter_status === 'inactive'
  }

  get showsFolders(): boolean {
    return preferences.get('plantCollectionFoldersMode') ?? false
  }

  /** When it is refused, everything stays as it was. */
  async applyDisplaySettings(
    settings: PlantsViewSettings,
    showsFolders: boolean = this.showsFolders,
  ): Promise<ApiResult | undefined> {
    const result = await patchPreferences({ plants_view: settings })
    if (result?.status !== 'success') return result
    void preferences.set('plantCollectionFoldersMode', showsFolders)
    this.plants.all.clear()
    this.folders.clear()
    await this.shown.refresh()
    return result
  }

  /** Also tells the support why the collection didn't come. */
  retryAfterLoadError = (): Promise<void> => {
    const { code, error } = this.shown.failure ?? {}
    void postSendMSG({
      Тема: 'Ошибка загрузки коллекции',
      'Status code': code === undefined ? 'n/a (network/exception)' : (knownCodes[code] ?? code),
      Причина: error ?? reasonOf(code),
      Страница: this.showsFolders ? undefined : 1,
    })
    return this.shown.refresh()
  }

  toggleArchiveFilter(): Promise<ApiResult | undefined> {
    selectionClick()
    return this.applyDisplaySettings({ filter_status: this.showsArchive ? 'active' : 'inactive' })
  }
}

/** The numbers by which the support knows these refusals. */
const knownCodes: Record<number, number> = { 401: 802, 404: 808 }

function reasonOf(code: number | undefined): string {
  if (code === undefined) return 'Пользователь нажал «Повторить» на экране ошибки коллекции'
  if (code === 401) return 'unauthorized'
  if (code === 404) return 'not found'
  if (code < 300) return 'empty plants page'
  return code >= 500 ? 'server error' : 'unexpected status'
}
