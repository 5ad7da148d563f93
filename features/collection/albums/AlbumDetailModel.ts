import { makeAutoObservable, observableRef } from 'mobx'
import type { AlbumAddCounts, AlbumRemoveCounts, PlantAlbum } from '../../../model/album.ts'
import type { KeptPlant } from '../../../model/plant.ts'
import { albums } from '../../../services/albums.ts'
import type { ApiResult } from '../../../services/network/call.ts'
import { plants } from '../../../services/plants.ts'
import { PagedList } from '../../../services/PagedList.ts'
import { addPlantsToAlbum, getAllPlants, removePlantsFromAlbum } from '../api.ts'

/** The plants of one album, and which of them are chosen. */
export class AlbumDetailModel {
  readonly plants: PagedList<KeptPlant>
  /** Nothing while the user doesn't choose. */
  chosen: ReadonlySet<number> | undefined = undefined
  private readonly albumId: number

  /** `onMissing` hears when the backend no longer has the album. */
  constructor(albumId: number, onMissing: () => void) {
    this.albumId = albumId
    this.plants = new PagedList(async page => {
      const result = await getAllPlants(page, { albumId })
      if (result.status === 'notFound') onMissing()
      return result
    }, plants)
    makeAutoObservable<this, 'albumId'>(this, { plants: false, chosen: observableRef, albumId: false })
  }

  get album(): PlantAlbum | undefined {
    return albums.get(this.albumId)
  }

  startChoosing(): void {
    this.chosen = new Set()
  }

  stopChoosing(): void {
    this.chosen = undefined
  }

  /** Also starts the choice; it ends with the last plant that is taken out of it. */
  toggle = ({ plant_id }: KeptPlant): void => {
    const chosen = new Set(this.chosen)
    if (!chosen.delete(plant_id)) chosen.add(plant_id)
    this.chosen = chosen.size > 0 ? chosen : undefined
  }

  async add(plantIds: number[]): Promise<ApiResult<AlbumAddCounts>> {
    const result = await addPlantsToAlbum(this.albumId, plantIds)
    if (result.status === 'success') this.reload()
    return result
  }

  async removeChosen(): Promise<ApiResult<AlbumRemoveCounts>> {
    const ids = [...(this.chosen ?? [])]
    const result = await removePlantsFromAlbum(this.albumId, ids)
    if (result.status !== 'success') return result
    this.stopChoosing()
    for (const id of ids) this.plants.remove(id)
    if (this.plants.state === 'filled') void albums.refresh()
    else this.reload()
    return result
  }

  reload(): void {
    // What shows no plants must not pass for an empty album before the answer is there.
    if (this.plants.state !== 'filled') this.plants.clear()
    void this.plants.reload()
    void albums.refresh()
  }
}
