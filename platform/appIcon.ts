import nightPicture from '../lib/Resources/Images/PNG/png_app_icon_night.png'
import { readAll, remove, write } from './keyValues.ts'
import { ownPlugin } from './native.ts'
import { isPhone } from './phone.ts'
import { offerQuickActions } from './quickActions.ts'

/** Phones on which the change needs care. */
const phones = { brands: 'Redmi', manufactures: 'Xiaomi', models: 'Redmi 200A' }

/** Whether the app wears its icon for the night. Nothing where it has only one. */
export async function isNightIcon(): Promise<boolean | undefined> {
  if (!isPhone) return (await readAll()).has('nightIcon')
  try {
    const { bridge } = await ownPlugin()
    if (!(await bridge.supportsAlternateIcons()).value) return undefined
    return (await bridge.getAlternateIconName()).value?.endsWith('.icon_night') ?? false
  } catch {
    return undefined
  }
}

/** Tells whether the app wears it now. */
export async function setNightIcon(isNight: boolean): Promise<boolean> {
  try {
    if (isPhone) {
      const iconName = `app.frondaria.${isNight ? 'icon_night' : 'icon_default'}`
      await (await ownPlugin()).bridge.setAlternateIconName({ iconName, ...phones, isSilent: false })
      offerQuickActions().catch(error => console.log(`❌ quick actions: ${error}`))
    } else {
      await (isNight ? write('nightIcon', 'true') : remove('nightIcon'))
      await showPageIcon()
    }
    return true
  } catch (error) {
    console.log(`AppIconManager: failed to set icon: ${error}`)
    return false
  }
}

let usualIcon: string | undefined

/** A page forgets its icon when it is loaded anew. */
export async function showPageIcon(): Promise<void> {
  if (isPhone) return
  const icon = document.querySelector<HTMLLinkElement>('link[rel=icon]')!
  usualIcon ??= icon.href
  icon.type = ''
  icon.href = (await isNightIcon()) ? nightPicture : usualIcon
}
