// Makes the pictures of the app from the drawings in assets/drawings.
// Only the drawings are edited by hand; run `npm run drawings` afterwards.
import { readFile, writeFile } from 'node:fs/promises'
import { icons } from '@iconify-json/material-symbols'
import sharp from 'sharp'
import { plantDrawing } from '../backend/demo/drawings.ts'

const android = 'android/app/src/main/res'
const ios = 'ios/App/App/Assets.xcassets'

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
  [`${android}/drawable-xxxhdpi/icon_mail.png`, 'mail', 192],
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

await picture(`${ios}/AppIcon.appiconset/icon.png`, await icon(white, green), 1024)
await picture(`${ios}/icon_night.appiconset/icon_night.png`, await icon(night.mark, night.ground), 1024)
await writeFile(`${ios}/Splash.imageset/mark.svg`, sized(await drawing('mark'), 160))
// An iPhone paints what it finds in one colour, so this letter is an outline.
const letter = `<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 24 24">${icons.icons['mail-outline-rounded']!.body}</svg>`
await writeFile(`${ios}/icon_mail.imageset/letter.svg`, sized(letter.replace('currentColor', '#000'), 35))
await writeFile(`${android}/drawable/ic_notification.xml`, vector(await drawing('mark', white)))
await writeFile(`${android}/drawable/mark_night.xml`, vector(await drawing('mark', night.mark)))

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

function sized(svg: string, side: number) {
  return svg.replace('<svg ', `<svg width="${side}" height="${side}" `)
}

/** Android's own form of a drawing that consists of outlined paths. */
function vector(svg: string) {
  const paths = [...svg.matchAll(/<path fill="(.*?)" stroke="(.*?)" d="(.*?)"/g)].map(
    ([, fill, stroke, data]) => `    <path
        android:fillColor="${fill}"
        android:pathData="${data}"
        android:strokeColor="${stroke}"
        android:strokeLineJoin="round"
        android:strokeWidth="5" />
`,
  )
  return `<vector xmlns:android="http://schemas.android.com/apk/res/android"
    android:width="24dp"
    android:height="24dp"
    android:viewportHeight="240"
    android:viewportWidth="240">
${paths.join('')}</vector>
`
}
