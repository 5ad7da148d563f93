import type { Point } from '../../ui/finger.ts'
import type { Context } from './canvas.ts'
import { mapFromCropRect, type Rect } from './cropRect.ts'
import type { BrushStroke } from './photoEdit.ts'

/** Onto a canvas of their own, so that the eraser takes nothing else. */
export function drawStrokes(context: Context, strokes: readonly BrushStroke[], shown: Rect): void {
  for (const stroke of strokes) drawStroke(context, stroke, pathOf(pointsOf(context, stroke, shown)), shown)
}

/** Draws what changes when a line has got longer, from so many points on. `ground` is what lies below it. */
export function lengthenStroke(
  context: Context,
  stroke: BrushStroke,
  from: number,
  shown: Rect,
  ground: CanvasImageSource,
): void {
  const points = pointsOf(context, stroke, shown)
  const end = points.slice(Math.max(0, from - 3))
  // The widest brush glows so far.
  const reach = 4 * widthOf(context, stroke, shown) + 2
  const changed = boxAround(end, reach)
  const [x, y] = [Math.floor(changed.left), Math.floor(changed.top)]
  const [width, height] = [Math.ceil(changed.right) - x, Math.ceil(changed.bottom) - y]
  context.save()
  context.beginPath()
  context.rect(x, y, width, height)
  context.clip()
  context.clearRect(x, y, width, height)
  context.drawImage(ground, 0, 0)
  // All of a long scribble would take longer each time.
  drawStroke(context, stroke, pathOf(points, boxAround(end, 2 * reach)), shown)
  context.restore()
}

const pointsOf = ({ canvas }: Context, { points }: BrushStroke, shown: Rect): Point[] =>
  points.map(point => {
    const { x, y } = mapFromCropRect(shown, point)
    return { x: x * canvas.width, y: y * canvas.height }
  })

const widthOf = ({ canvas }: Context, { width }: BrushStroke, { left, right }: Rect) =>
  (width / (right - left)) * canvas.width

function boxAround(points: readonly Point[], reach: number): Rect {
  const [xs, ys] = [points.map(({ x }) => x), points.map(({ y }) => y)]
  return {
    left: Math.min(...xs) - reach,
    top: Math.min(...ys) - reach,
    right: Math.max(...xs) + reach,
    bottom: Math.max(...ys) + reach,
  }
}

function drawStroke(context: Context, stroke: BrushStroke, path: Path2D, shown: Rect) {
  const { points, color, brush } = stroke
  const { width } = context.canvas
  const base = widthOf(context, stroke, shown)
  const draw = (thickness: number) => {
    context.lineWidth = thickness
    context.stroke(path)
  }
  context.save()
  context.strokeStyle = color
  context.lineCap = context.lineJoin = 'round'
  if (brush === 'pen') draw(base)
  if (brush === 'marker') {
    context.globalAlpha = 0.5
    // A dot is round all the same.
    if (points.length > 1) context.lineCap = 'square'
    draw(1.8 * base)
  }
  if (brush === 'neon') {
    // The shadow of a line that is drawn out of sight: quicker than any filter.
    const aside = 2 * width + 10 * base
    context.save()
    context.translate(-aside, 0)
    context.shadowOffsetX = aside
    context.shadowBlur = 2 * 0.6 * 1.6 * base
    context.shadowColor = color
    draw(1.6 * base)
    context.restore()
    context.strokeStyle = `color-mix(in srgb, ${color}, white 75%)`
    draw(0.5 * base)
  }
  if (brush === 'eraser') {
    context.globalCompositeOperation = 'destination-out'
    draw(2 * base)
  }
  context.restore()
}

/** Through the points in soft curves, or only those that come near. */
function pathOf([first, ...others]: Point[], near?: Rect): Path2D {
  const path = new Path2D()
  path.moveTo(first!.x, first!.y)
  const last = others.at(-1) ?? first!
  let at = first!
  for (const [index, point] of others.slice(0, -1).entries()) {
    const next = others[index + 1]!
    const to = { x: (point.x + next.x) / 2, y: (point.y + next.y) / 2 }
    if (!near || comesNear(near, at, point, to)) path.quadraticCurveTo(point.x, point.y, to.x, to.y)
    else path.moveTo(to.x, to.y)
    at = to
  }
  // The shortest line is a dot with round ends; one without a length isn't drawn.
  path.lineTo(last.x + (others.length === 0 ? 0.01 : 0), last.y)
  return path
}

/** A curve lies within the triangle of its points. */
const comesNear = ({ left, top, right, bottom }: Rect, a: Point, b: Point, c: Point) =>
  Math.min(a.x, b.x, c.x) <= right &&
  Math.max(a.x, b.x, c.x) >= left &&
  Math.min(a.y, b.y, c.y) <= bottom &&
  Math.max(a.y, b.y, c.y) >= top
