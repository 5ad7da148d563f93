import 'react'

declare module 'react' {
  /** Values that a class of the theme takes from its element. */
  interface CSSProperties {
    [variable: `--${string}`]: string | number | undefined
  }
}
