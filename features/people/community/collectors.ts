import type { UserProfile } from '../../../model/user.ts'
import { PagedList } from '../../../services/PagedList.ts'
import { onSignOut } from '../../../services/session.ts'
import { getCollectors, type CollectorsScope } from '../api.ts'
import { followedPeople } from '../follows.ts'

/** People with some of their plants. The home page shows the first of them. */
export const collectors: Record<CollectorsScope, PagedList<UserProfile>> = {
  all: new PagedList(
    page => getCollectors('all', page),
    user => user.pri_user_id,
  ),
  following: new PagedList(page => getCollectors('following', page), followedPeople()),
}

onSignOut(() => {
  collectors.all.clear()
  collectors.following.clear()
})
