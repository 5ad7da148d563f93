import { colorFromHex, colorToHexText, type Color } from '../colors.ts'
import { textOf, type TextKey } from '../texts/texts.ts'

interface Palette {
  title: TextKey
  rows: [string, string]
}

/** In the order in which they are offered. */
export const palettes = {
  pastel: {
    title: 'pastel_palette',
    rows: [
      '#FFB7B2 #FFDAC1 #FFF9B1 #E2F0CB #B5EAD7 #AEC6CF #F49AC2',
      '#C7CEEA #E0BBE4 #957DAD #D4A5A5 #CFD8DC #B2DFDB',
    ],
  },
  greens: {
    title: 'green_forest',
    rows: [
      '#E8F5E9 #C8E6C9 #A5D6A7 #81C784 #66BB6A #9CCC65 #D4E157',
      '#4CAF50 #388E3C #2E7D32 #1B5E20 #558B2F #004D40',
    ],
  },
  browns: {
    title: 'earth_tones',
    rows: [
      '#EFEBE9 #D7CCC8 #BCAAA4 #A1887F #8D6E63 #D2B48C #BC8F8F',
      '#795548 #6D4C41 #5D4037 #4E342E #3E2723 #263238',
    ],
  },
  yellows: {
    title: 'sunlight_tones',
    rows: [
      '#FFFDE7 #FFF9C4 #FFF59D #FFF176 #FFEE58 #FDD835 #FFEB3B',
      '#FBC02D #F9A825 #FF8F00 #EF6C00 #C0CA33 #AFB42B',
    ],
  },
  blues: {
    title: 'ocean_blues',
    rows: [
      '#E1F5FE #B3E5FC #81D4FA #4FC3F7 #29B6F6 #03A9F4 #039BE5',
      '#0288D1 #0277BD #01579B #0D47A1 #1A237E #002F6C',
    ],
  },
  berries: {
    title: 'pink_tones',
    rows: [
      '#FCE4EC #F8BBD0 #F48FB1 #F06292 #EC407A #E91E63 #D81B60',
      '#C2185B #AD1457 #880E4F #700B3D #5A082D #43051D',
    ],
  },
  monochrome: {
    title: 'monochrome_style',
    rows: [
      '#FAFAFA #F5F5F5 #EEEEEE #E0E0E0 #BDBDBD #9E9E9E #757575',
      '#616161 #424242 #212121 #263238 #37474F #455A64',
    ],
  },
} as const satisfies Record<string, Palette>

/** One palette in two rows. The colour in use wears a ring. */
export function ColorSwatchRows({
  palette,
  color,
  onChanged,
}: {
  palette: keyof typeof palettes
  color: Color | undefined
  onChanged(color: Color): void
}) {
  const { title, rows } = palettes[palette]
  const current = color && colorToHexText(color)
  return (
    <div role="group" aria-label={textOf(title)} className="flex flex-col gap-[12px]">
      {rows.map(row => (
        <ColorSwatchRow key={row} colors={row.split(' ')} current={current} onChanged={onChanged} />
      ))}
    </div>
  )
}

/** Up to seven colours. */
export const ColorSwatchRow = ({
  colors,
  current,
  onChanged,
}: {
  colors: readonly string[]
  current: string | undefined
  onChanged(color: Color): void
}) => (
  <div className="@container">
    <div className="flex justify-center gap-[8px]">
      {colors.map((hex, index) => (
        <button
          key={index}
          type="button"
          aria-label={hex}
          aria-pressed={hex === current}
          onClick={() => onChanged(colorFromHex(hex)!)}
          style={{ color: hex }}
          className="group relative size-[clamp(30px,(100cqw-48px)/7,60px)] shrink-0 rounded-full border-2 border-transparent aria-pressed:border-current"
        >
          <span className="absolute -inset-[2px] rounded-full border border-pak_BlackDark01Color/12 bg-current transition-[scale] duration-200 group-aria-pressed:scale-80" />
        </button>
      ))}
    </div>
  </div>
)
