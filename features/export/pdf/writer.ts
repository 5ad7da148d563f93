import { generate } from 'lean-qr'
import { toSvgPath } from 'lean-qr/extras/svg'
import PDFDocument from 'pdfkit'
import type { LoadedFont } from './fonts.ts'
import type { Draw, TextDraw } from './layout.ts'
import { pictureFont, type PageSize } from './texts.ts'

type Photo = Extract<Draw, { photo: string }>

/** Pixels for each point: sharp on paper, and small enough to be sent. */
const sharpness = 3

/** Writes finished pages into a file. It measures with the fonts it writes with, which know a word from then on. */
export class PdfWriter {
  private readonly fonts: LoadedFont[]
  // It would begin with a font that only Node has.
  private readonly file = new PDFDocument({ autoFirstPage: false, font: '' })
  private readonly chunks: BlobPart[] = []
  /** Pictures that come again, as the app's icon does on each page. */
  private readonly pictures = new Map<string, Promise<unknown>>()

  constructor(fonts: LoadedFont[], title: string) {
    this.fonts = fonts
    this.file.info.Title = title
    this.file.info.Creator = this.file.info.Producer = 'Frondaria'
    this.file.on('data', (chunk: BlobPart) => this.chunks.push(chunk))
  }

  measure = (text: string, font: number, isMedium: boolean): number =>
    this.choose(font, isMedium, 1).widthOfString(text)

  async write(pages: Draw[][], { width, height }: PageSize): Promise<Blob> {
    const { file } = this
    let next = this.load(pages[0] ?? [])
    for (const [index, page] of pages.entries()) {
      const pictures = await next
      // While this page is written, another thread unpacks the photos of the next one.
      next = this.load(pages[index + 1] ?? [])
      file.addPage({ size: [width, height], margin: 0 })
      for (const draw of page) this.draw(draw, pictures.get(draw))
    }
    const ended = new Promise(resolve => file.on('end', resolve))
    file.end()
    await ended
    return new Blob(this.chunks, { type: 'application/pdf' })
  }

  private draw(draw: Draw, picture: unknown) {
    const { file } = this
    if ('text' in draw && draw.font !== undefined) {
      const { text, x, y, size, color, font, medium } = draw
      this.choose(font, medium, size)
        .fillColor(color)
        .text(text, x, y, { lineBreak: false, baseline: 'alphabetic' })
    } else if ('text' in draw) {
      const { x, y, width, size } = draw
      if (picture) file.image(picture as string, x, y - size, { width, height: size * 1.3 })
    } else if ('photo' in draw) {
      const { x, y, width, height, radius } = draw
      if (!picture) return
      file.save().roundedRect(x, y, width, height, radius).clip()
      file.image(picture as string, x, y, { width, height }).restore()
    } else if ('qr' in draw) {
      const code = generate(draw.qr)
      file
        .save()
        .translate(draw.x, draw.y)
        .scale(draw.size / code.size)
      file.path(toSvgPath(code)).fill('#000').restore()
    } else {
      const { x, y, width, height, fill, border, line = 1, radius = 0 } = draw
      if (radius) file.roundedRect(x, y, width, height, radius)
      else file.rect(x, y, width, height)
      if (border) file.lineWidth(line)
      if (fill && border) file.fillAndStroke(fill, border)
      else if (fill) file.fill(fill)
      else file.stroke(border)
    }
  }

  private choose(font: number, isMedium: boolean, size: number) {
    const { regular, medium } = this.fonts[font]!
    // The types know only the bytes of a font.
    return this.file.font((isMedium ? medium : regular) as unknown as ArrayBuffer, size)
  }

  /** The pictures of a page. One that can't be had is left out. */
  private async load(page: Draw[]): Promise<Map<Draw, unknown>> {
    const drawn = page.map(async draw => {
      const isPicture = 'photo' in draw || ('text' in draw && draw.font === undefined)
      return [draw, isPicture ? await this.picture(draw) : undefined] as const
    })
    return new Map((await Promise.all(drawn)).filter(([, picture]) => picture))
  }

  private picture(draw: Photo | TextDraw): Promise<unknown> {
    const { width, height = 0 } = draw as Photo
    const key =
      'photo' in draw ? `${draw.photo} ${width} ${height}` : `${draw.text} ${draw.size} ${draw.color}`
    if (!this.pictures.has(key)) {
      const bytes = 'photo' in draw ? cutPhoto(draw) : drawText(draw)
      this.pictures.set(
        key,
        bytes.then(
          // Untyped, like what "image" makes of bytes by itself.
          one => (this.file as unknown as { openImage(bytes: ArrayBuffer): unknown }).openImage(one),
          () => undefined,
        ),
      )
    }
    return this.pictures.get(key)!
  }
}

/** As much of a photo as its box shows. */
async function cutPhoto({ photo, width, height }: Photo): Promise<ArrayBuffer> {
  const response = await fetch(photo)
  const picture = await createImageBitmap(await response.blob())
  const scale = Math.max(width / picture.width, height / picture.height)
  const [wide, high] = [width / scale, height / scale]
  const sharp = Math.min(sharpness, 1 / scale)
  const canvas = new OffscreenCanvas(Math.round(width * sharp), Math.round(height * sharp))
  const context = canvas.getContext('2d')!
  // What is transparent would become black.
  context.fillStyle = '#fff'
  context.fillRect(0, 0, canvas.width, canvas.height)
  context.drawImage(
    picture,
    (picture.width - wide) / 2,
    (picture.height - high) / 2,
    wide,
    high,
    0,
    0,
    canvas.width,
    canvas.height,
  )
  picture.close()
  return (await canvas.convertToBlob({ type: 'image/jpeg', quality: 0.8 })).arrayBuffer()
}

async function drawText({ text, width, size, color }: TextDraw): Promise<ArrayBuffer> {
  const sharp = sharpness * 1.5
  const canvas = new OffscreenCanvas(Math.ceil(width * sharp), Math.ceil(size * 1.3 * sharp))
  const context = canvas.getContext('2d')!
  context.font = pictureFont(size * sharp)
  context.fillStyle = color
  context.fillText(text, 0, size * sharp, canvas.width)
  return (await canvas.convertToBlob()).arrayBuffer()
}
