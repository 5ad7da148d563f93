import type { FlowFeedEntry } from '../../../model/feed.ts'
import { PagedList } from '../../../services/PagedList.ts'
import { postFlowFeedAll } from '../api.ts'

/** As many as the backend wants to hear of. */
const mostKnown = 1900

/** An endless stream of other people's plants. It tells the backend which ones it has had, so that each page is new. */
export class PlantFeedModel {
  readonly list: PagedList<FlowFeedEntry> = new PagedList(
    page => postFlowFeedAll(page, page === 1 ? [] : (this.list.ids as number[]).slice(-mostKnown)),
    entry => entry.plant.plant_id,
  )
}
