/*
 * Draws a row of users that scrolls sideways and ends in a tile leading to the collections of the
 * community tab. The users come from the shared collectors list, which is only read here and not
 * loaded. Whether the strip shows at all hangs on a preference of the current user; hiding it from
 * the menu changes that preference, and the strip keeps no flag of its own.
 */
import { observer } from 'mobx-react-lite'
import More from '~icons/material-symbols/more-horiz'
import HiddenEye from '~icons/material-symbols/visibility-off-outline-rounded'
import type { UserProfile } from '../../../model/user.ts'
import { appConfig } from '../../../services/appConfig.ts'
import { currentUser, patchPreferences } from '../../../services/currentUser.ts'
import { shell } from '../../../services/shell.ts'
import { showActionSheet } from '../../../ui/alerts/actionSheet.tsx'
import { tellFailure } from '../../../ui/alerts/notice.tsx'
import { UserAvatar } from '../../../ui/pictures/UserAvatar.tsx'
import { plural, textOf } from '../../../ui/texts/texts.ts'
import { collectors } from '../../people/community/collectors.ts'
import { openProfile } from '../../people/UserRow.tsx'
import { MoreTile } from './MoreTile.tsx'

/** Whose collections changed last. They come with the community, behind this page. */
export const CollectorsStrip = observer(function CollectorsStrip() {
  // Takes from the front: with 25 items and a limit of 10 the first 10 stay, and a shorter list is
  // shown whole.
  const users = collectors.all.items.slice(0, appConfig.feedProfilesToShow)
  // As long as the app preferences are undefined the strip stays out, and an empty list leaves no
  // bare heading behind.
  if (!currentUser.preferences.app?.show_community_block || users.length === 0) return null
  return (
    <section className="px-side">
      <div className="overflow-hidden card">
        <div className="flex items-center justify-between pl-15">
          <h2 className="font-oswald font-medium uppercase type-15">{textOf('last_update_collection')}</h2>
          <button
            type="button"
            aria-label={textOf('more')}
            onClick={() =>
              void showActionSheet([{ entries: [{ icon: HiddenEye, label: 'hide', run: hideStrip }] }])
            }
            className="grid size-44 place-items-center press"
          >
            <More className="size-22" />
          </button>
        </div>
        <div className="flex [scrollbar-width:none] overflow-x-auto px-5 pb-15">
          {users.map(user => (
            <Collector key={user.pri_user_id} user={user} />
          ))}
          <MoreTile text="show_all" onPress={() => shell.onMainTabSelected('community', 'collections')} />
        </div>
      </div>
    </section>
  )
})

/**
 * The fixed width with shrink-0 keeps the tiles from being squeezed, which is what makes the row
 * scroll. A missing count is shown as 0.
 */
const Collector = ({ user }: { user: UserProfile }) => (
  <button
    type="button"
    onClick={() => openProfile(user)}
    className="flex w-90 shrink-0 flex-col items-center px-5 pt-5 text-center leading-tight press"
  >
    <UserAvatar user={user} size={70} />
    <span className="mt-10 line-clamp-2 font-bold wrap-anywhere type-14">{user.username}</span>
    <span className="mt-2 line-clamp-2 opacity-65 type-12">
      {plural(user.cnt_plants ?? 0, 'plants', { withCount: true })}
    </span>
  </button>
)

/**
 * Sends this one field alone and hands the outcome, good or bad, to tellFailure.
 */
async function hideStrip() {
  tellFailure(await patchPreferences({ app: { show_community_block: false } }))
}
