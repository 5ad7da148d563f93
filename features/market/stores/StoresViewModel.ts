/*
 * Holds the directory of shops and whether the last load failed, and derives from them where the
 * viewer stands. A successful load and the switch to a public profile both replace `directory`,
 * and the getters follow. Failures come back as results or as `hasFailed`, so messages are left to
 * the caller.
 */
import { makeAutoObservable, observableRef } from 'mobx'
import { isStoresDirectoryEmpty, type StoresDirectory } from '../../../model/stores.ts'
import { changePublicAccount, currentUser } from '../../../services/currentUser.ts'
import type { ApiResult } from '../../../services/network/call.ts'
import { postSendMSG } from '../../../services/support.ts'
import { getStores } from '../api.ts'

/** The catalogue of shops, and what the user can do to be in it. */
export class StoresViewModel {
  directory: StoresDirectory | undefined = undefined
  hasFailed = false

  constructor() {
    // Only the assignment of `directory` is tracked, so replace it whole. `autoBind` lets
    // `loadStores` be passed as a bare callback.
    makeAutoObservable(this, { directory: observableRef }, { autoBind: true })
  }

  start(): void {
    if (!this.directory) void this.loadStores()
  }

  get isEmpty(): boolean {
    // False until something has loaded: not known yet isn't empty.
    return this.directory !== undefined && isStoresDirectoryEmpty(this.directory)
  }

  get isListed(): boolean {
    return this.directory?.meta?.viewer?.is_shop === true
  }

  /** Only public profiles can be in the catalogue. */
  get mayBeListed(): boolean {
    // The directory's answer wins, even a false one.
    return this.directory?.meta?.viewer?.is_public ?? currentUser.profile.is_public ?? false
  }

  /** What is there stays when it can't be loaded anew. */
  async loadStores(): Promise<void> {
    this.hasFailed = false
    const result = await getStores()
    if (result.status === 'success') this.directory = result.data
    else this.hasFailed = true
  }

  requestCatalogListing(): Promise<ApiResult> {
    return postSendMSG({ Тема: 'Магазин', Текст: 'Хочу попасть в каталог магазинов.' })
  }

  async openProfileForCatalog(): Promise<ApiResult> {
    const result = await changePublicAccount(true)
    if (result.status === 'success') {
      const { meta, countries } = this.directory ?? {}
      // Spreading copes with missing parts and spares a new load.
      this.directory = { countries, meta: { ...meta, viewer: { ...meta?.viewer, is_public: true } } }
    }
    return result
  }
}
