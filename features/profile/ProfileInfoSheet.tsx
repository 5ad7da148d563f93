/*
 * Shows an account's id and dates in a sheet, with rows for sharing, picture, link and report
 * below. The sheet only hands the chosen ActionEntry to close; open then resolves with it, and
 * showProfileInfo runs it. So an action that opens a page or sheet of its own doesn't do so from
 * within this one.
 */
import Flag from '~icons/material-symbols/flag-outline-rounded'
import Image from '~icons/material-symbols/image-outline-rounded'
import Link from '~icons/material-symbols/link-rounded'
import Share from '~icons/material-symbols/share-outline'
import { userLink } from '../../model/links.ts'
import type { UserProfile } from '../../model/user.ts'
import { appConfig } from '../../services/appConfig.ts'
import { currentUser } from '../../services/currentUser.ts'
import type { ActionEntry } from '../../ui/alerts/actionSheet.tsx'
import { ActionRows } from '../../ui/alerts/actionSheet.tsx'
import { copyTextToClipboard } from '../../ui/alerts/notice.tsx'
import { openReport } from '../../ui/alerts/openReport.ts'
import { Sheet } from '../../ui/alerts/Sheet.tsx'
import { PressableButton } from '../../ui/buttons/PressableButton.tsx'
import { open, overlay, type Screen } from '../../ui/navigation/navigation.ts'
import { formatIntegerThousands } from '../../ui/texts/numbers.ts'
import { textOf, type TextKey } from '../../ui/texts/texts.ts'
import { formatDate } from '../../ui/texts/times.ts'
import { shareProfileImage } from '../export/pictures/shareImages.ts'

/** The facts of an account, and what else can be done with a profile. Runs the chosen entry once it is closed. */
export async function showProfileInfo(user: UserProfile): Promise<void> {
  // Cancel closes without a value, so entry is undefined and nothing runs.
  const entry = await open(ProfileInfoSheet, { user })
  await entry?.run()
}

const ProfileInfoSheet = overlay(function ProfileInfoSheet({
  user,
  close,
}: { user: UserProfile } & Screen<ActionEntry>) {
  const { pri_user_id: id, username } = user
  // A missing id shows a dash, but an id of 0 would still be shown as a number, unlike a date of
  // 0.
  const facts: [TextKey, string][] = [
    ['account_system_id', id === undefined ? '–' : formatIntegerThousands(id)],
    ['registration', dateOf(user.date_registration_unix)],
    ['updated_at', dateOf(user.date_last_add_plant)],
  ]
  // Without an id the facts stand alone, since sharing, link and report are all built on it.
  return (
    <Sheet
      label={username}
      footer={<PressableButton onPress={() => close()}>{textOf('cancel')}</PressableButton>}
    >
      <div className="flex flex-col gap-15 px-side pb-10">
        <dl className="divide-y divide-pak_BlackDark01Color/8 px-16 card">
          {facts.map(([label, value]) => (
            <div key={label} className="flex justify-between gap-12 py-12 type-15">
              <dt className="opacity-65">{textOf(label)}</dt>
              <dd className="font-bold">{value}</dd>
            </div>
          ))}
        </dl>
        {id !== undefined && (
          <ActionRows entries={actionsOf({ ...user, pri_user_id: id })} onChoose={close} />
        )}
      </div>
    </Sheet>
  )
})

/**
 * The type asks for an id that is there, so the caller has to check it first. The entries are
 * drawn in the order in which they are returned.
 */
function actionsOf(user: UserProfile & { pri_user_id: number }): ActionEntry[] {
  const { pri_user_id: id } = user
  const share: ActionEntry = {
    icon: Share,
    label: 'share_button',
    run: () => open('/sharePlant', { user }),
  }
  // Only the label differs for a shop; the same call makes the picture for both.
  const image: ActionEntry = {
    icon: Image,
    label: user.is_shop ? 'shop_generate_image' : 'profile_generate_image',
    run: () => shareProfileImage(user),
  }
  const copy: ActionEntry = {
    icon: Link,
    label: 'user_link_title',
    run: () => copyTextToClipboard(userLink(appConfig.site, id)),
  }
  const report: ActionEntry = {
    icon: Flag,
    label: 'complain',
    run: () => openReport('user', id, 'profile_screen'),
    danger: true,
  }
  // One can't report oneself: the owner gets three entries, anyone else four with the report last.
  return [share, image, copy, ...(id === currentUser.id ? [] : [report])]
}

/**
 * The backend's moments are in seconds and Date wants milliseconds: 86400 becomes 86400000, one
 * day after the epoch. Both undefined and 0 give the dash.
 */
const dateOf = (moment: number | undefined) =>
  moment ? formatDate(new Date(moment * 1000), { dateStyle: 'medium' }) : '–'
