/** Whoever wants less movement sees the last picture at once. The style sheet can't see to it where code moves things. */
export const isCalm = (): boolean => matchMedia('(prefers-reduced-motion: reduce)').matches

export const smoothly = (): ScrollBehavior => (isCalm() ? 'instant' : 'smooth')
