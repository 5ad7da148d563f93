import { makeAutoObservable, observableRef } from 'mobx'
import { nowUnixSeconds } from '../../model/dates.ts'
import type { CareSchedule, KeptPlant, ServicesType } from '../../model/plant.ts'
import { hasSchedule } from '../../model/plantRules.ts'
import { units } from '../../model/schedules.ts'
import type { ApiResult } from '../../services/network/call.ts'
import { patchPlant } from '../plant/api.ts'

type Changes = Partial<Record<ServicesType, CareSchedule>>

/** The schedules of a plant while they are edited. */
export class CareScheduleEditorModel {
  private readonly plant: KeptPlant
  /** Only these are saved: the others may have changed elsewhere meanwhile. An empty one ends that care. */
  private changes: Changes = {}
  /** As they were when the editor opened. */
  private readonly first: Changes

  constructor(plant: KeptPlant, added?: ServicesType) {
    this.plant = plant
    if (added) this.begin(added)
    this.first = this.changes
    makeAutoObservable<this, 'plant' | 'changes' | 'first'>(this, {
      plant: false,
      changes: observableRef,
      first: false,
    })
  }

  /** The user has done something here that would be lost. */
  get isTouched(): boolean {
    return this.changes !== this.first
  }

  get isChanged(): boolean {
    return Object.keys(this.changes).length > 0
  }

  scheduleOf(kind: ServicesType): CareSchedule | undefined {
    const schedule = this.changes[kind] ?? this.plant[kind]
    return hasSchedule(schedule) ? schedule : undefined
  }

  change(kind: ServicesType, schedule: CareSchedule): void {
    this.changes = { ...this.changes, [kind]: schedule }
  }

  /** Every day from today, until something else is chosen. */
  begin(kind: ServicesType): void {
    this.change(kind, { type: 'each', frequency: 1, howOften: units.day, recent: nowUnixSeconds() })
  }

  remove(kind: ServicesType): void {
    this.change(kind, {})
  }

  saveCareSchedules(): Promise<ApiResult<unknown>> {
    return patchPlant(this.plant.plant_id, this.changes)
  }
}
