/** A blank that no line breaks at, between groups of three digits: "1 500 000", "-2 000", "1 000.5". */
export const groupDigits = (number: string | number): string =>
  String(number).replace(/(?<!\.\d*)\B(?=(\d{3})+(?!\d))/g, '\u00a0')

/** The value, or the bound that it has passed. */
export const within = (value: number, least: number, most: number): number =>
  Math.min(Math.max(value, least), most)
