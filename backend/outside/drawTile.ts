import sharp from 'sharp'
import { tileSize, viewOf } from './map/grid.ts'
import { drawStreetNames, drawTown } from './map/town.ts'
import { drawPlaceNames, ground, landOf, water } from './map/world.ts'

/**
 * A map tile as PNG, for machines without a map service. Land, seas and large cities are where they are on earth;
 * streets, parks and houses are invented.
 */
export function drawTile(zoom: number, x: number, y: number): Promise<Buffer> {
  const view = viewOf(zoom, x, y)
  const land = landOf(view)
  const picture = `<svg xmlns="http://www.w3.org/2000/svg" width="${tileSize}" height="${tileSize}">
    <rect width="100%" height="100%" fill="${water}"/>
    <clipPath id="land">${land}</clipPath>
    <g fill="${ground}">${land}</g>
    <g clip-path="url(#land)">${drawTown(view)}</g>
    <g font-family="Manrope, Inter, Helvetica, Arial, sans-serif" font-weight="600" text-anchor="middle" fill="#4d5a52"
      stroke="#fff" stroke-width="3" stroke-linejoin="round" paint-order="stroke">
      ${drawStreetNames(view)}${drawPlaceNames(view)}
    </g></svg>`
  return sharp(Buffer.from(picture)).png().toBuffer()
}
