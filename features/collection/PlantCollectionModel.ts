import { makeAutoObservable } from 'mobx'
import type { PlantsViewSettings } from '../../model/userPreferences.ts'
import { currentUser, patchPreferences } from '../../services/currentUser.ts'
import { OwnPlantList } from './OwnPlantList.ts'

/** The collection tab: the plants, and how they are shown. */
export class PlantCollectionModel {
  readonly plants = new OwnPlantList()

  constructor() {
    makeAutoObservable(this, { plants: false })
  }

  get settings(): PlantsViewSettings {
    return currentUser.preferences.plants_view ?? {}
  }

  get showsArchive(): boolean {
    return this.settings.filter_status === 'inactive'
  }

  /** False when it was refused: then everything stays as it was. */
  async applyDisplaySettings(settings: PlantsViewSettings): Promise<boolean> {
    const result = await patchPreferences({ plants_view: settings })
    if (result?.status !== 'success') return false
    this.plants.all.clear()
    await this.plants.all.refresh()
    return true
  }

  toggleArchiveFilter(): Promise<boolean> {
    return this.applyDisplaySettings({ filter_status: this.showsArchive ? 'active' : 'inactive' })
  }
}
