/*
 * Lists the user's settings and saves each change as it is made. The rows keep no values of their
 * own: they show what appSettings reads from the current user's preferences, and their handlers
 * send a patch through the functions of settingsActions, which also tell the user about a refusal.
 * Currency, region and the flow for adding plants are chosen in a picker or an action sheet, the
 * rest by switches and a slider. The last block depends on the device, which says whether it lets
 * notifications through.
 */
import { observer } from 'mobx-react-lite'
import Flag from '~icons/material-symbols/flag-rounded'
import BellOff from '~icons/material-symbols/notifications-off-rounded'
import Payments from '~icons/material-symbols/payments-rounded'
import Camera from '~icons/material-symbols/photo-camera-rounded'
import Public from '~icons/material-symbols/public'
import Leaf from '~icons/material-symbols/spa-rounded'
import Letters from '~icons/material-symbols/text-fields-rounded'
import { arePushesDenied } from '../../../platform/push.ts'
import { openAppSettings } from '../../../platform/systemSettings.ts'
import { showActionSheet } from '../../../ui/alerts/actionSheet.tsx'
import { SettingsSwitchRow } from '../../../ui/fields/AppToggleSwitch.tsx'
import { HourSlider } from '../../../ui/fields/HourSlider.tsx'
import { MenuRowView } from '../../../ui/fields/MenuRowView.tsx'
import { open } from '../../../ui/navigation/navigation.ts'
import { CustomAppBar } from '../../../ui/page/CustomAppBar.tsx'
import { CurrencyPicker } from '../../../ui/pickers/CurrencyPicker.tsx'
import { textOf } from '../../../ui/texts/texts.ts'
import { AppIconSection } from './AppIconSection.tsx'
import {
  appSettings,
  changeAddPlantFlow,
  changeRegion,
  changeSetting,
  chooseSetting,
} from './settingsActions.ts'
import { SettingsSection } from './SettingsSection.tsx'
import { useDeviceState } from './useDeviceState.ts'

/** What follows the user to every device. */
export default observer(function AppSettingsScreen() {
  // Read while rendering, so that observer can follow the preferences behind it and render again
  // when they change.
  const settings = appSettings()
  // Both can be undefined: the currency when the saved one is not among currencyTypes, the region
  // while none is saved.
  const { currency, isRegionRussia } = settings
  // Undefined until the device has answered, and then the ordinary switches show. The question is
  // repeated on each return to the app, so a user who comes back from the phone's settings after
  // allowing notifications gets the switches in place of the red row.
  const [areDenied] = useDeviceState(arePushesDenied)
  // The picker opens with the current currency and hands back the chosen one. Nothing is saved
  // when it closes without a choice. The patch names only the currency.
  const chooseCurrency = async () => {
    const chosen = await open(CurrencyPicker, { current: currency })
    // chooseSetting confirms success with a notice as well, where changeSetting speaks up only on
    // a refusal.
    if (chosen) await chooseSetting({ app: { currency: chosen } })
  }
  // Opens the sheet and leaves the work to the entry that is tapped. changeRegion does more than
  // save: after success it also puts other servers first and fetches the app's configuration
  // again.
  const chooseRegion = () =>
    showActionSheet([
      {
        entries: [
          { icon: Public, label: 'region_international', run: () => changeRegion(false) },
          { icon: Flag, label: 'region_russia', run: () => changeRegion(true) },
        ],
      },
    ])
  // Works like chooseRegion, with one entry for each flow.
  const chooseFlow = () =>
    showActionSheet([
      {
        entries: [
          {
            icon: Letters,
            label: 'add_plant_flow_details_first',
            // The value is also the end of a text key: the row below builds its title as
            // add_plant_flow_ plus the saved flow, so 'details_first' shows
            // add_plant_flow_details_first. A new flow needs a text of that form.
            run: () => changeAddPlantFlow('details_first'),
          },
          {
            icon: Camera,
            label: 'add_plant_flow_photo_first',
            // After success changeAddPlantFlow also remembers on this device that the user has
            // chosen a flow.
            run: () => changeAddPlantFlow('photo_first'),
          },
        ],
      },
    ])
  // The region has three states, so undefined is checked before true and false; a plain truth test
  // would show an undecided user as international.
  return (
    <CustomAppBar title={textOf('settings')}>
      <div className="absolute inset-0 flex flex-col gap-20 overflow-y-auto bg-pak_GrayLight01Color px-side pt-bar pb-250">
        <SettingsSection title="currency">
          <MenuRowView
            title={currency ? `${currency} (${textOf(currency)})` : 'region_undetermined'}
            icon={Payments}
            iconClassName="bg-pak_BrownLight01Color"
            onPress={() => void chooseCurrency()}
          />
        </SettingsSection>
        <SettingsSection title="region_title" hint="region_hint">
          <MenuRowView
            title={
              isRegionRussia === undefined
                ? 'region_undetermined'
                : isRegionRussia
                  ? 'region_russia'
                  : 'region_international'
            }
            icon={Public}
            iconClassName="bg-pak_BlueLight05Color"
            onPress={() => void chooseRegion()}
          />
        </SettingsSection>
        <AppIconSection />
        <SettingsSection title="add_plant_flow_title">
          <MenuRowView
            title={`add_plant_flow_${settings.addPlantFlow}`}
            icon={Leaf}
            iconClassName="bg-pak_GreenLight04Color"
            onPress={() => void chooseFlow()}
          />
        </SettingsSection>
        <SettingsSection title="plant_photos_settings_title">
          <SettingsSwitchRow
            title="new_photo_as_main_title"
            isOn={settings.newPhotoAsMain}
            onChanged={isOn => void chooseSetting({ plants_view: { new_photo_as_main: isOn } })}
          />
        </SettingsSection>
        <SettingsSection title="hide_show_modules">
          <SettingsSwitchRow
            title="today_plans_title"
            isOn={settings.showServicesBlock}
            onChanged={isOn => void changeSetting({ app: { show_services_block: isOn } })}
          />
          <SettingsSwitchRow
            title="hide_show_updates_setting"
            isOn={settings.showCommunityBlock}
            onChanged={isOn => void changeSetting({ app: { show_community_block: isOn } })}
          />
        </SettingsSection>
        {areDenied ? <DeniedNotifications /> : <Notifications />}
      </div>
    </CustomAppBar>
  )
})

/**
 * Stands in its own observer and reads the settings itself, so a changed switch can be followed
 * here. It is mounted only while the device does not report notifications as denied.
 */
const Notifications = observer(function Notifications() {
  // Its fields carry the same names as those of the patch, so one name serves for reading and for
  // saving. Defaults for what was never saved are already filled in.
  const { notifications } = appSettings()
  // Each handler sends just the field it changes. Turning off likes, for example, sends {
  // notifications: { likes_enabled: false } }.
  return (
    <>
      <SettingsSection title="notifications_title">
        <SettingsSwitchRow
          title="services_title"
          isOn={notifications.reminders_enabled}
          onChanged={isOn => void changeSetting({ notifications: { reminders_enabled: isOn } })}
        />
        <HourSlider
          title="notification_time_label"
          time={notifications.reminder_time}
          onChanged={time => void changeSetting({ notifications: { reminder_time: time } })}
        />
      </SettingsSection>
      <div className="-mt-5 divide-y divide-current/8 card">
        {notificationSwitches.map(([setting, title]) => (
          <SettingsSwitchRow
            key={setting}
            title={title}
            isOn={notifications[setting]}
            onChanged={isOn => void changeSetting({ notifications: { [setting]: isOn } })}
          />
        ))}
      </div>
    </>
  )
})

/**
 * Pairs of a preference field and the text key of its title, shown in this order. The const
 * assertion keeps the field names literal, so that notifications[setting] is known to be a
 * boolean. Declared below its user, which is fine because it is read only when Notifications
 * renders, after the module has been evaluated.
 */
const notificationSwitches = [
  ['news_enabled', 'news_title'],
  ['likes_enabled', 'notifications_likes'],
  ['comments_enabled', 'notifications_comments'],
  ['wishes_enabled', 'notifications_wishes'],
  ['followers_enabled', 'notifications_followers'],
] as const

/** The phone lets none through. Only its own settings can change that. */
const DeniedNotifications = () => (
  <SettingsSection title="notifications_title">
    <div className="text-danger transition-opacity duration-300 starting:opacity-0">
      <SettingsSwitchRow
        title="notifications_title"
        icon={BellOff}
        iconClassName="bg-pak_RedLight05Color"
        isOn={false}
        onChanged={() => void openAppSettings()}
      />
    </div>
  </SettingsSection>
)
