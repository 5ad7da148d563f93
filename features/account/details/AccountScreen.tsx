import { observer } from 'mobx-react-lite'
import Delete from '~icons/material-symbols/delete-outline-rounded'
import Edit from '~icons/material-symbols/edit-rounded'
import Face from '~icons/material-symbols/face-rounded'
import Leave from '~icons/material-symbols/logout-rounded'
import Person from '~icons/material-symbols/person-rounded'
import Photo from '~icons/material-symbols/photo-camera-rounded'
import { unixToDateText } from '../../../model/dates.ts'
import { currentUser } from '../../../services/currentUser.ts'
import { navigateToLogin } from '../../../services/session.ts'
import { showCustomAlert } from '../../../ui/alerts/alert.tsx'
import { showBusy } from '../../../ui/alerts/busy.tsx'
import { showAddPhotoSheet } from '../../../ui/alerts/choosePhotos.ts'
import { MenuRowView } from '../../../ui/fields/MenuRowView.tsx'
import { open } from '../../../ui/navigation/navigation.ts'
import { formatIntegerThousands } from '../../../ui/texts/numbers.ts'
import { plural, textOf, type TextKey } from '../../../ui/texts/texts.ts'
import { ProfileHeader } from '../../profile/ProfileHeader.tsx'
import { ProfileCard, ProfilePage } from '../ProfilePage.tsx'
import './details.css'
import { deleteAccount } from './deleteAccount.tsx'
import { PublicProfileSection } from './PublicProfileSection.tsx'
import { UsernameEditor } from './UsernameEditor.tsx'

const brown = 'bg-pak_BrownLight01Color'

/** The own account: name and picture, what others see of it, and the ways out. */
export default observer(function AccountScreen() {
  return (
    <ProfilePage title={textOf('account_settings')}>
      <div className="account-head">
        <ProfileHeader profile={currentUser.profile} isPreview />
      </div>
      <div className="flex flex-col gap-20 px-side pt-20 pb-safe">
        <ProfileCard>
          <MenuRowView
            title="menu_account_change_username"
            icon={Edit}
            iconClassName={brown}
            hasArrow
            onPress={() => void open(UsernameEditor)}
          />
          <MenuRowView
            title="menu_account_change_avatar"
            icon={Photo}
            iconClassName={brown}
            onPress={() => void changeAvatar()}
          />
        </ProfileCard>
        <PublicProfileSection />
        <GeneralInformation />
        <ProfileCard>
          <MenuRowView
            title="account_log_out"
            icon={Leave}
            iconClassName={brown}
            onPress={() => void leave()}
          />
        </ProfileCard>
        <hr className="mt-80 border-(--ground)" />
        <ProfileCard>
          <MenuRowView
            title="menu_account_delete_account"
            icon={Delete}
            iconClassName="bg-pak_RedLight05Color"
            onPress={() => void deleteAccount()}
          />
        </ProfileCard>
      </div>
    </ProfilePage>
  )
})

async function changeAvatar() {
  const [picture] = await showAddPhotoSheet(1, [
    { icon: Face, label: 'choose_from_collection', run: () => open('/defaultAvatars') },
  ])
  if (picture) await open('/avatarEditor', { picture })
}

async function leave() {
  const pressed = await showCustomAlert(`⚠️ ${textOf('logout_alert_text')}`, {
    buttons: ['cancel', 'alert_account_log_out_title'],
    danger: true,
  })
  if (pressed === 1) await showBusy(navigateToLogin())
}

const GeneralInformation = observer(function GeneralInformation() {
  const { profile } = currentUser
  const { pri_user_id: id, date_registration_unix: registration, auth_method: method = '' } = profile
  const plants = (count = 0) => plural(count, 'plants', { withCount: true })
  const rows: [TextKey, string][] = [
    ['filter_active', plants(profile.cnt_active_plants)],
    ['filter_inactive', plants(profile.cnt_archived_plants)],
    ['total_plants', plants(profile.cnt_all_plants)],
    ['account_system_id', id === undefined ? '—' : formatIntegerThousands(id)],
    ['account_date_registration', registration ? unixToDateText(registration) : '-'],
    ['mail', profile.email || '-'],
    ['link_other_text', currentUser.preferences.contacts?.contact_link || '-'],
    ['auth_method_from', method.charAt(0).toUpperCase() + method.slice(1)],
  ]
  return (
    <section>
      <h2 className="flex items-center gap-6 pb-8 font-oswald font-bold type-15">
        <Person className="size-18" />
        {textOf('account_general_information')}
      </h2>
      <ProfileCard>
        <dl className="divide-y divide-current/10 px-16">
          {rows.map(([name, value]) => (
            <div key={name} className="flex justify-between gap-16 py-11 type-15">
              <dt className="max-w-1/2 shrink-0">{textOf(name)}</dt>
              <dd className="text-right font-bold wrap-anywhere">{value}</dd>
            </div>
          ))}
        </dl>
      </ProfileCard>
    </section>
  )
})
