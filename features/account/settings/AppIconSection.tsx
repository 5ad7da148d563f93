/*
 * Shows a light and a dark app icon side by side and switches the device between them. The device
 * holds the truth: useDeviceState reads it with isNightIcon, and the local copy changes only once
 * setNightIcon has reported success. Until then the wanted icon carries a spinner while the old
 * one stays marked as pressed. A failed change leaves the mark where it was and shows an error
 * notice.
 */
import { useState } from 'react'
import Check from '~icons/material-symbols/check-rounded'
import dayPicture from '../../../lib/Resources/Images/PNG/png_app_icon_default.png'
import nightPicture from '../../../lib/Resources/Images/PNG/png_app_icon_night.png'
import { isNightIcon, setNightIcon } from '../../../platform/appIcon.ts'
import { impact } from '../../../platform/haptics.ts'
import { isPhone } from '../../../platform/phone.ts'
import { showNotice } from '../../../ui/alerts/notice.tsx'
import { ProgressSpinner } from '../../../ui/pictures/ProgressSpinner.tsx'
import { textOf } from '../../../ui/texts/texts.ts'
import { SettingsSection } from './SettingsSection.tsx'
import { useDeviceState } from './useDeviceState.ts'

/**
 * The name is both the React key and the text key of the label, so it has to be unique and exist
 * among the texts.
 */
const icons = [
  { isNight: false, picture: dayPicture, name: 'settings_app_icon_default' },
  { isNight: true, picture: nightPicture, name: 'settings_app_icon_alternate' },
] as const

/** The choice of the app's icon. Nothing where the device can show only one. */
export function AppIconSection() {
  // Undefined until the device has answered, and asked again on each return to the app.
  const [isNight, setNight] = useDeviceState(isNightIcon)
  // The icon being set, undefined when none is. False means the day icon, so it has to be compared
  // with undefined and not tested for truth.
  const [wanted, setWanted] = useState<boolean>()
  // Has to stay below the hooks, which must run in the same order on every render.
  if (isNight === undefined) return null
  const choose = async (next: boolean) => {
    // A tap on the current icon does nothing, and neither does one made while a change is still
    // under way.
    if (next === isNight || wanted !== undefined) return
    impact('medium')
    setWanted(next)
    // With the day icon on, a tap on the night one sets wanted to true; success then makes isNight
    // true, and the check mark moves without asking the device again.
    if (await setNightIcon(next)) setNight(next)
    else showNotice('alert_error')
    // Cleared after success and refusal alike, or later taps would be ignored.
    setWanted(undefined)
  }
  return (
    <SettingsSection title="settings_app_icon_title">
      <div className="p-15">
        <div className="grid grid-cols-2 gap-12">
          {icons.map(icon => (
            <button
              key={icon.name}
              type="button"
              aria-pressed={icon.isNight === isNight}
              aria-busy={icon.isNight === wanted}
              onClick={() => void choose(icon.isNight)}
              className="group flex flex-col items-center border-2 border-transparent bg-pak_GrayLight01Color py-14 font-semibold transition-[scale,background-color,border-color] duration-250 ease-out-cubic round-18 type-16 active:scale-95 aria-pressed:border-pak_GreenLight04Color aria-pressed:bg-pak_GreenLight04Color/10 dark:aria-pressed:bg-transparent aria-pressed:font-bold aria-pressed:text-leaf"
            >
              <span className="relative mb-10">
                <img
                  src={icon.picture}
                  alt=""
                  className="size-72 rounded-[22.5%] shadow-[0_4px_8px_rgb(0_0_0/0.12)] group-aria-pressed:shadow-[0_4px_14px_rgb(0_0_0/0.22)]"
                />
                {icon.isNight === wanted && (
                  <span className="absolute inset-0 grid place-items-center rounded-[22.5%] bg-black/25 text-white">
                    <ProgressSpinner className="size-22" />
                  </span>
                )}
                <span className="absolute -top-6 -right-6 grid size-22 place-items-center rounded-full border-2 border-white bg-pak_GreenLight04Color text-white opacity-0 transition-opacity duration-220 group-aria-pressed:opacity-100">
                  <Check className="size-14" />
                </span>
              </span>
              {textOf(icon.name)}
            </button>
          ))}
        </div>
        {isPhone && (
          <p className="pt-14 text-center font-medium opacity-70 type-14">
            {textOf('settings_app_icon_hint')}
          </p>
        )}
      </div>
    </SettingsSection>
  )
}
