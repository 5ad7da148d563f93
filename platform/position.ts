import type { Point } from '../model/place.ts'
import { isPhone } from './phone.ts'

interface Wish {
  precise: boolean
  /** In milliseconds. */
  wait: number
  /** Whether to ask for a permission that is missing. */
  ask?: boolean
}

type Answer = Point | 'off' | 'denied' | 'late'

/** Where the device is, or why nobody knows. */
export const findPosition = ({ ask = true, ...wish }: Wish): Promise<Answer> =>
  (isPhone ? askPhone : askBrowser)({ ask, ...wish })

async function askPhone({ precise, wait, ask }: Wish): Promise<Answer> {
  const { Geolocation } = await import('@capacitor/geolocation')
  const isGranted = (answer: { location: string; coarseLocation: string }) =>
    answer.location === 'granted' || answer.coarseLocation === 'granted'
  try {
    const isAllowed =
      isGranted(await Geolocation.checkPermissions()) ||
      (ask && isGranted(await Geolocation.requestPermissions()))
    if (!isAllowed) return 'denied'
  } catch {
    return 'off'
  }
  try {
    const { coords } = await Geolocation.getCurrentPosition({ enableHighAccuracy: precise, timeout: wait })
    return { lat: coords.latitude, lon: coords.longitude }
  } catch {
    return 'late'
  }
}

async function askBrowser({ precise, wait, ask }: Wish): Promise<Answer> {
  if (!('geolocation' in navigator)) return 'off'
  if (!ask && (await navigator.permissions.query({ name: 'geolocation' })).state !== 'granted')
    return 'denied'
  return new Promise(resolve => {
    // A browser's own limit doesn't run while it asks the user, who may never answer.
    setTimeout(resolve, wait, 'late')
    navigator.geolocation.getCurrentPosition(
      ({ coords }) => resolve({ lat: coords.latitude, lon: coords.longitude }),
      error => resolve(error.code === error.PERMISSION_DENIED ? 'denied' : 'late'),
      { enableHighAccuracy: precise, timeout: wait },
    )
  })
}
