import { isPhone } from './phone.ts'

const lengths = { light: 5, medium: 10, heavy: 20 }

/** The small tick of a choice that changes. */
export const selectionClick = () => tick(3, async ({ Haptics }) => Haptics.selectionChanged())

export const impact = (strength: keyof typeof lengths) =>
  tick(lengths[strength], async ({ Haptics, ImpactStyle }) =>
    Haptics.impact({
      style: { light: ImpactStyle.Light, medium: ImpactStyle.Medium, heavy: ImpactStyle.Heavy }[strength],
    }),
  )

/** The buzz of something that went wrong. */
export const vibrate = () => tick(200, async ({ Haptics }) => Haptics.vibrate())

type Plugin = typeof import('@capacitor/haptics')

function tick(milliseconds: number, onPhone: (plugin: Plugin) => Promise<void>): void {
  if (isPhone) import('@capacitor/haptics').then(onPhone).catch(() => {})
  // Browsers refuse, with a warning, before the page was touched.
  else if (globalThis.navigator?.userActivation?.hasBeenActive) navigator.vibrate?.(milliseconds)
}
