/** As the style sheet's variant "tablet" has it. */
export const isTablet = (): boolean =>
  matchMedia('(min-width: 600px) and (min-height: 600px) and (pointer: coarse)').matches

/** As its variant "lying" has it. */
export const isPhoneLying = (): boolean =>
  matchMedia('(min-width: 600px) and (max-height: 599px) and (pointer: coarse)').matches
