/// <reference lib="esnext.intl" />

const regions = new Map<string, string>()

/** The code of the country to which a time zone belongs. Zones such as "UTC" belong to none. */
export function countryOf(timezone: string | undefined): string | undefined {
  if (!timezone) return undefined
  if (regions.size === 0) collectRegions()
  // Some zones have two names, of which the lists of countries know one.
  return regions.get(new Intl.DateTimeFormat('en', { timeZone: timezone }).resolvedOptions().timeZone)
}

/** The country's name in the language of that code. */
export const countryName = (code: string, language: string): string =>
  new Intl.DisplayNames([language, 'en'], { type: 'region' }).of(code) ?? code

/** Asks for the zones of every code of two letters, since there is no list of countries to ask for. */
function collectRegions() {
  const letters = Array.from('ABCDEFGHIJKLMNOPQRSTUVWXYZ')
  for (const code of letters.flatMap(first => letters.map(second => first + second))) {
    const locale = new Intl.Locale(`und-${code}`)
    // A code of a country that is no more reads as the one that came after it.
    for (const timezone of locale.getTimeZones() ?? []) regions.set(timezone, locale.region!)
  }
}
