import type { UserProfile } from '../../model/user.ts'
import {
  colorFromHex,
  colorToHexText,
  contrastTextColor,
  darkenColor,
  readableGround,
  type Color,
} from '../../ui/colors.ts'

/**
 * The colour that somebody has chosen for his profile, its shade, and that of the text on both. Without one the theme
 * decides.
 */
export function profileColors(profile: UserProfile) {
  const ground = groundOf(profile)
  if (!ground) {
    return {
      '--ground': 'var(--color-pak_GrayLight01Color)',
      '--shade': 'hsl(from var(--color-pak_GrayLight01Color) h s calc(l - 20))',
      color: 'var(--color-pak_BlackDark01Color)',
    }
  }
  return {
    '--ground': colorToHexText(ground),
    '--shade': colorToHexText(shadeOf(ground)),
    color: `var(--color-${contrastTextColor(ground)})`,
  }
}

/** For all that stands on it, as posts do: the theme that suits the ground, and every word in the colour of the text. */
export function profilePageColors(profile: UserProfile) {
  const colors = { ...profileColors(profile), '--page': 'var(--ground)' }
  const ground = groundOf(profile)
  if (!ground) return colors
  const isDark = contrastTextColor(ground) === 'pak_WhiteDefaultColor'
  const words = ['pak_BlackDark01Color', 'pak_YellowLight05Color', 'link', 'danger']
  return {
    ...colors,
    colorScheme: isDark ? 'dark' : 'light',
    ...Object.fromEntries(words.map(name => [`--color-${name}`, colors.color])),
  }
}

/** As much darker as the text allows. */
function shadeOf(ground: Color) {
  const text = contrastTextColor(ground)
  const shades = [0.2, 0.15, 0.1, 0.05].map(amount => darkenColor(ground, amount))
  return shades.find(shade => contrastTextColor(shade) === text) ?? ground
}

function groundOf({ preferences }: UserProfile) {
  const chosen = colorFromHex(preferences?.profile?.bg_color)
  return chosen && readableGround(chosen)
}
