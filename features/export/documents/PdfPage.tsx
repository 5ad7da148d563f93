import { generate } from 'lean-qr'
import { toSvgPath } from 'lean-qr/extras/svg'
import { memo } from 'react'
import type { Draw } from '../pdf/layout.ts'
import type { PageSize } from '../pdf/texts.ts'

/** A page as it will be printed: white, also in the dark theme. */
export const PdfPage = memo(function PdfPage({ page, size }: { page: Draw[]; size: PageSize }) {
  return (
    <svg
      viewBox={`0 0 ${size.width} ${size.height}`}
      // Else some browsers move small letters to whole pixels, and words run into each other.
      textRendering="geometricPrecision"
      className="block w-full bg-white shadow-[0_4px_12px_rgb(0_0_0/0.08)] round-15"
    >
      {page.map((draw, index) => (
        <Drawn key={index} draw={draw} />
      ))}
    </svg>
  )
})

function Drawn({ draw }: { draw: Draw }) {
  const { x, y } = draw
  if ('text' in draw) {
    const { text, size, width, color, medium, font } = draw
    return (
      <text
        x={x}
        y={y}
        fill={color}
        fontSize={size}
        fontWeight={medium ? 500 : 400}
        // The device's own fonts may run wider than those of the file.
        {...(font !== undefined && text.trim() && { textLength: width, lengthAdjust: 'spacingAndGlyphs' })}
        style={{ whiteSpace: 'pre' }}
      >
        {text}
      </text>
    )
  }
  if ('photo' in draw) {
    const { photo, width, height, radius } = draw
    return (
      <image
        href={photo}
        {...{ x, y, width, height }}
        preserveAspectRatio="xMidYMid slice"
        // What stands for a missing one lies under it.
        onError={({ currentTarget }) => (currentTarget.style.display = 'none')}
        style={{ clipPath: `inset(0 round ${radius}px)` }}
      />
    )
  }
  if ('qr' in draw) {
    const code = generate(draw.qr)
    return (
      <path
        d={toSvgPath(code)}
        transform={`translate(${x} ${y}) scale(${draw.size / code.size})`}
        fill="#000"
      />
    )
  }
  const { width, height, fill = 'none', border, line, radius } = draw
  return <rect {...{ x, y, width, height, fill }} rx={radius} stroke={border} strokeWidth={line} />
}
