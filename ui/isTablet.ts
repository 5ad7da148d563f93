/** As the style sheet's variant "tablet" has it. */
export const isTablet = (): boolean =>
  matchMedia('(min-width: 600px) and (min-height: 600px) and (pointer: coarse)').matches
