import { makeAutoObservable } from 'mobx'
import { appMessage, type AppMessage, type AppSettings } from '../model/appSettings.ts'
import { appInfo } from '../platform/app.ts'
import { deviceInfo } from '../platform/device.ts'
import { fetchAndApplyAppSettings } from './appConfig.ts'
import { apiLanguageCode } from './client.ts'
import { call } from './network/call.ts'
import { clearPrimaryQuarantine, isRegional } from './network/hosts.ts'
import { tokens } from './network/tokens.ts'
import { session } from './session.ts'

/** The check at the start: the configuration, and what it asks to be shown before or after the first page. */
export class AppRootState {
  /** The try that runs, 1 or 2; 0 when none does. */
  configAttempt = 0
  configError = false
  /** The app stays on its start page. The message is missing when it could not be loaded. */
  isPlugged = false
  plugMessage: AppMessage | undefined
  appMessage: AppMessage | undefined
  updateBannerVisible = false

  constructor() {
    makeAutoObservable(this)
  }

  /** Where it leads depends on who is signed in, which may still be read from the device meanwhile. */
  async checkForAppUpdate(user?: Promise<void>): Promise<void> {
    const settings = await this.loadSettings()
    await user
    if (!settings) {
      this.configError = true
      return
    }
    if (settings.plug_version) {
      this.plugMessage = await getMessage('getPlugVersion', 'app/plug_version')
      this.isPlugged = true
      return
    }
    session.place = tokens.isSignedIn ? 'shell' : 'onboarding'
    if (settings.update_banner) {
      const banner = await call('getUpdateBanner', { path: 'app/update_banner', guest: true })
      this.updateBannerVisible = banner.status === 'success'
    }
    if (settings.notification) {
      this.appMessage = await getMessage('getNotification', 'app/notification')
    }
  }

  /** Begins anew, with the first address first. */
  retryAppConfigCheck(): Promise<void> {
    clearPrimaryQuarantine()
    Object.assign(this, {
      configError: false,
      isPlugged: false,
      plugMessage: undefined,
      appMessage: undefined,
    })
    return this.checkForAppUpdate()
  }

  private async loadSettings(): Promise<AppSettings | undefined> {
    this.configAttempt = 1
    let settings = await fetchAndApplyAppSettings({ atStart: true })
    if (!settings) {
      await new Promise(resolve => setTimeout(resolve, 300))
      this.configAttempt = 2
      settings = await fetchAndApplyAppSettings({ atStart: true })
    }
    this.configAttempt = 0
    return settings
  }
}

export const appRoot = new AppRootState()

/** One line that tells support which build, address and device somebody has. "?" stands for what can't be read. */
export async function clientInfoString(): Promise<string> {
  const [app, device] = await Promise.all([
    appInfo().catch(() => undefined),
    deviceInfo().catch(() => undefined),
  ])
  return [
    app ? `${app.version} (${app.build})` : '?',
    isRegional() ? 'su' : 'com',
    device?.release ? `Android ${device.release} (API ${device.sdk ?? '?'})` : '?',
    [device?.maker?.trim(), device?.model?.trim()].filter(Boolean).join(' ') || '?',
  ].join(' · ')
}

async function getMessage(name: string, path: string) {
  const result = await call(name, { path, query: { lang: apiLanguageCode() }, read: appMessage, guest: true })
  return result.status === 'success' ? result.data : undefined
}
