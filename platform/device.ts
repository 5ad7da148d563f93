import { readAll, write } from './keyValues.ts'
import { isPhone } from './phone.ts'
import { randomText } from './random.ts'

interface DeviceInfo {
  id: string
  maker?: string | undefined
  model?: string | undefined
  /** Of the operating system. */
  release?: string | undefined
  sdk?: number | undefined
}

let known: Promise<DeviceInfo> | undefined

export function deviceInfo(): Promise<DeviceInfo> {
  known ??= isPhone ? phoneInfo() : browserInfo()
  known.catch(() => (known = undefined))
  return known
}

async function phoneInfo(): Promise<DeviceInfo> {
  const { Device } = await import('@capacitor/device')
  const [{ identifier }, info] = await Promise.all([Device.getId(), Device.getInfo()])
  return {
    id: identifier,
    maker: info.manufacturer,
    model: info.model,
    release: info.osVersion,
    sdk: info.androidSDKVersion,
  }
}

async function browserInfo(): Promise<DeviceInfo> {
  const kept = (await readAll()).get('deviceId')
  const id = kept ?? randomText()
  if (!kept) await write('deviceId', id)
  return { id }
}
