/*
 * Checks that transparency survives choosing a picture, by way of a real PNG and a replaced file
 * dialog.
 */
import { expect, test, vi } from 'vitest'
import { render } from '../../tests/render.tsx'
import { Stack } from '../../ui/navigation/Stack.tsx'
import { choosePicture } from './choosePicture.ts'

test('a picture that is laid on a photo stays clear where it was', async () => {
  const canvas = new OffscreenCanvas(10, 10)
  // The left half is opaque black, the right half stays clear.
  canvas.getContext('2d')!.fillRect(0, 0, 5, 10)
  const chosen = new DataTransfer()
  chosen.items.add(new File([await canvas.convertToBlob()], 'leaf.png', { type: 'image/png' }))
  vi.spyOn(HTMLInputElement.prototype, 'click').mockImplementation(function (this: HTMLInputElement) {
    // Stands in for the user's choice: the input gets the file and reports the change.
    this.files = chosen.files
    this.dispatchEvent(new Event('change'))
  })
  await render(<Stack>{null}</Stack>)
  const lay = vi.fn<(picture: Blob) => void>()
  await choosePicture(lay)
  const context = new OffscreenCanvas(10, 10).getContext('2d')!
  context.drawImage(await createImageBitmap(lay.mock.calls[0]![0]), 0, 0)
  // Alpha in the middle row: 255 at x 2, 0 at x 7. A format without alpha would give 255 twice.
  expect([2, 7].map(x => context.getImageData(x, 5, 1, 1).data[3])).toEqual([255, 0])
})
