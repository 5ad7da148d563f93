import { observer } from 'mobx-react-lite'
import About from '~icons/material-symbols/person-rounded'
import Public from '~icons/material-symbols/public'
import Contact from '~icons/material-symbols/contact-page-rounded'
import { currentUser } from '../../../services/currentUser.ts'
import { SettingsSwitchRow } from '../../../ui/fields/AppToggleSwitch.tsx'
import { EditableLinkRow } from '../../../ui/fields/EditableLinkRow.tsx'
import { MenuRowView } from '../../../ui/fields/MenuRowView.tsx'
import { open } from '../../../ui/navigation/navigation.ts'
import { OneFieldEditorScreen } from '../../../ui/page/OneFieldEditorScreen.tsx'
import { textOf } from '../../../ui/texts/texts.ts'
import { ProfileCard } from '../ProfilePage.tsx'
import {
  changeVisibility,
  isAccountPublic,
  saveAbout,
  saveContactLink,
  saveContactText,
  setPublicAccount,
} from './accountActions.ts'

/** Whether others see the profile, and what of it. */
export const PublicProfileSection = observer(function PublicProfileSection() {
  const { is_public: isPublic = false, is_ban: isBanned = false } = currentUser.profile
  const { privacy, contacts, profile } = currentUser.preferences
  return (
    <>
      <div>
        <ProfileCard>
          <SettingsSwitchRow
            title="account_public_account"
            icon={Public}
            iconClassName="bg-pak_BlueLight05Color"
            isOn={isAccountPublic()}
            isPinned={isBanned}
            onChanged={isOn => void setPublicAccount(isOn)}
          />
          <div className="px-16 py-11 type-14">
            {isBanned && (
              <p className="mb-6 bg-pak_WhiteColor px-10 py-4 font-medium text-danger round-8">
                {textOf('profile_ban_text')}
              </p>
            )}
            <p className="opacity-70">{textOf('auth_public_consent_hint')}</p>
          </div>
        </ProfileCard>
        <div
          inert={!isPublic}
          className={`grid transition-[grid-template-rows] duration-400 ease-[cubic-bezier(0.4,0,0.2,1)] ${isPublic ? 'grid-rows-[1fr]' : 'grid-rows-[0fr]'}`}
        >
          <div className="min-h-0 overflow-hidden">
            <div className="h-20" />
            <ProfileCard>
              {visibilitySwitches.map(([setting, title, usual]) => (
                <SettingsSwitchRow
                  key={setting}
                  title={title}
                  isOn={privacy?.[setting] ?? usual}
                  onChanged={isOn => void changeVisibility(setting, isOn)}
                />
              ))}
              <MenuRowView
                title="info_about_me"
                icon={About}
                iconClassName="bg-pak_BrownLight01Color"
                hasArrow
                onPress={() =>
                  void open(OneFieldEditorScreen, {
                    title: 'info_about_me',
                    hint: 'info_about_me_placeholder',
                    text: profile?.about,
                    maxLength: 2000,
                    save: saveAbout,
                    savedMessage: 'info_about_me_updated',
                  })
                }
              />
            </ProfileCard>
          </div>
        </div>
      </div>
      <ProfileCard>
        <EditableLinkRow
          title="link_other_text"
          link={contacts?.contact_link}
          iconClassName="bg-pak_BlueLight05Color"
          save={saveContactLink}
        />
        <MenuRowView
          title="contact_text_label"
          icon={Contact}
          iconClassName="bg-pak_BrownLight01Color"
          hasArrow
          onPress={() =>
            void open(OneFieldEditorScreen, {
              title: 'contact_text_label',
              hint: 'contact_text_hint',
              text: contacts?.contact_text,
              maxLength: 100,
              save: saveContactText,
              savedMessage: 'contact_text_saved',
            })
          }
        />
        <p className="px-16 py-11 opacity-70 type-14">{textOf('contacts_visibility_hint')}</p>
      </ProfileCard>
    </>
  )
})

/** What holds until the user has chosen stands last. */
const visibilitySwitches = [
  ['show_plant_price', 'show_purchase_price', false],
  ['show_plant_services', 'show_services', false],
  ['show_plant_notes', 'show_notes_in_public', false],
  ['show_archived_plants', 'show_archived_plants', true],
] as const
