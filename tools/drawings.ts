// Makes the pictures of the app from the drawings in assets/drawings.
// Only the drawings are edited by hand; run `npm run drawings` afterwards.
import { readFile, writeFile } from 'node:fs/promises'
import sharp from 'sharp'

const green = '#568C74'
const white = '#FFFFFF'
const night = { mark: '#F0C742', ground: '#232323' }

const images = 'lib/Resources/Images/PNG'

await picture(`${images}/png_AppLogo.png`, await drawing('mark'), 270)
await picture(`${images}/png_custom_arrow.png`, await drawing('back_arrow'), 90)
await picture(`${images}/png_custom_arrow_white.png`, await drawing('back_arrow', white), 90)

await picture(`${images}/png_app_icon_default.png`, await icon(white, green), 216)
await picture(`${images}/png_app_icon_night.png`, await icon(night.mark, night.ground), 216)
await picture('assets/IconForPdf.png', await icon(white, green), 256)
await writeFile('assets/favicon.svg', await icon(white, green, { share: 0.86, corner: 52 }))

// Android cuts its own shape out of the two layers and may take all but the inner two thirds.
await picture('assets/icon-only.png', await icon(white, green), 1024)
await picture('assets/icon-foreground.png', await icon(white, 'none', { share: 0.5 }), 1024)
await picture('assets/icon-background.png', await icon(green, green), 1024)
await picture('assets/ic_notification.png', await drawing('mark', white), 96)

async function drawing(name: string, colour?: string) {
  const svg = await readFile(`assets/drawings/${name}.svg`, 'utf8')
  return colour ? svg.replaceAll(/#[0-9A-F]{6}/g, colour) : svg
}

/** The mark in one colour on a square ground; `share` is the part of the square that it fills. */
async function icon(colour: string, ground: string, { share = 0.8, corner = 0 } = {}) {
  const side = 240 * share
  const edge = (240 - side) / 2
  const mark = (await drawing('mark', colour)).replace('<svg ', `<svg x="${edge}" y="${edge}" width="${side}" height="${side}" `)
  return `<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 240 240"><rect width="240" height="240" rx="${corner}" fill="${ground}"/>${mark}</svg>\n`
}

async function picture(file: string, svg: string, width: number) {
  const [, drawnWidth] = svg.match(/viewBox="0 0 (\d+)/)!
  await sharp(Buffer.from(svg), { density: (72 * width) / Number(drawnWidth) })
    .png({ palette: true, effort: 10 })
    .toFile(file)
}
