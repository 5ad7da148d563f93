import { notFound } from '../../model/refusals.ts'
import { Refusal } from '../answers.ts'
import { routes } from '../calls.ts'
import { mapTile, tileLifetime } from '../tiles.ts'

const nearestZoom = 20

routes.get('/tiles/:zoom{\\d+}/:column{\\d+}/:row{\\d+\\.png}', async context => {
  const read = (name: string) => parseInt(context.req.param(name)!)
  const [zoom, column, row] = [read('zoom'), read('column'), read('row')]
  if (zoom > nearestZoom || Math.max(column, row) >= 2 ** zoom) throw new Refusal(404, notFound)
  return new Response(new Uint8Array(await mapTile(zoom, column, row)), {
    headers: { 'Content-Type': 'image/png', 'Cache-Control': `public, max-age=${tileLifetime}` },
  })
})
