// Makes the pictures of the app from the drawings in assets/drawings.
// Only the drawings are edited by hand; run `npm run drawings` afterwards.
import { readFile, writeFile } from 'node:fs/promises'
import sharp from 'sharp'
import { plantDrawing } from '../backend/demo/drawings.ts'

const green = '#568C74'
const white = '#FFFFFF'
const night = { mark: '#F0C742', ground: '#232323' }

const pictures: [file: string, drawing: string, width: number, colour?: string][] = [
  ['lib/Resources/Images/PNG/png_AppLogo.png', 'mark', 270],
  ['lib/Resources/Images/PNG/png_custom_arrow.png', 'back_arrow', 90],
  ['lib/Resources/Images/PNG/png_custom_arrow_white.png', 'back_arrow', 90, white],
  ['lib/Resources/Images/PNG/png_shop_yellow.png', 'shop', 336],
  ['lib/Resources/Images/PNG/png_WateringCanSaturation.png', 'watering_can', 256],
  ['lib/Resources/Images/PNG/png_SprayingSaturation.png', 'spray_bottle', 256],
  ['lib/Resources/Images/PNG/png_FertilizerSaturation.png', 'fertilizer', 256],
  ['lib/Resources/Images/PNG/png_TransplantSaturation.png', 'transplant', 256],
  ['lib/Resources/Images/PNG/png_alocasia_leaf.png', 'alocasia_poster', 1170],
  ['lib/Resources/Images/PNG/png_static_grass.png', 'grass', 216],
  ['lib/Resources/Images/PNG/png_arrow_down.png', 'arrow_down', 288],
  ['lib/Resources/Images/PNG/png_flow_icon.png', 'flow', 72],
  ['assets/images/Fern_4.png', 'fern_shape', 240],
  ['assets/images/Alocasia_9.png', 'alocasia_shape', 240],
  ['assets/images/Alocasia_7.png', 'alocasia_plant_shape', 240],
  ['assets/images/icon_1.png', 'monstera_shape', 240],
  ['assets/images/icon_2.png', 'potted_plant_shape', 240],
  ['assets/ic_notification.png', 'mark', 96, white],
  ['assets/icon_mail.png', 'mail', 192],
]
for (const [file, name, width, colour] of pictures) await picture(file, await drawing(name, colour), width)

await picture('lib/Resources/Images/PNG/png_app_icon_default.png', await icon(white, green), 216)
await picture('lib/Resources/Images/PNG/png_app_icon_night.png', await icon(night.mark, night.ground), 216)
await picture('assets/IconForPdf.png', await icon(white, green), 256)
await writeFile('assets/favicon.svg', await icon(white, green, { share: 0.86, corner: 52 }))

await sharp(Buffer.from(plantDrawing(27, { plant: 'monstera' })))
  .resize(324, 384)
  .jpeg({ quality: 88, mozjpeg: true })
  .toFile('lib/Resources/Images/JPEG/my_plant1.jpeg')

// Android cuts its own shape out of the two layers and may take all but the inner two thirds.
await picture('assets/icon-only.png', await icon(white, green), 1024)
await picture('assets/icon-foreground.png', await icon(white, 'none', { share: 0.5 }), 1024)
await picture('assets/icon-background.png', await icon(green, green), 1024)

async function drawing(name: string, colour?: string) {
  const svg = await readFile(`assets/drawings/${name}.svg`, 'utf8')
  return colour ? svg.replaceAll(/#[0-9A-F]{6}/g, colour) : svg
}

/** The mark in one colour on a square ground; `share` is the part of the square that it fills. */
async function icon(colour: string, ground: string, { share = 0.8, corner = 0 } = {}) {
  const side = 240 * share
  const edge = (240 - side) / 2
  const mark = (await drawing('mark', colour)).replace(
    '<svg ',
    `<svg x="${edge}" y="${edge}" width="${side}" height="${side}" `,
  )
  return `<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 240 240"><rect width="240" height="240" rx="${corner}" fill="${ground}"/>${mark}</svg>\n`
}

async function picture(file: string, svg: string, width: number) {
  const [, drawnWidth] = svg.match(/viewBox="0 0 (\d+)/)!
  await sharp(Buffer.from(svg), { density: (72 * width) / Number(drawnWidth) })
    .png({ palette: true, effort: 10 })
    .toFile(file)
}
