/*
 * Runs the editor's model without any screen: each test calls the methods that taps and fingers
 * would, and then reads the edit and the selection. Covered are what counts as a change, how empty
 * texts vanish, how points on a cut photo map to the whole one, and how layers are raised and
 * binned.
 */
import { expect, test } from 'vitest'
import { mapFromCropRect } from './cropRect.ts'
import { PhotoEditorModel, type PhotoEditorTab } from './PhotoEditorModel.ts'

/**
 * It is square, so the square ratio below leaves the frame on the whole photo and changes nothing
 * but the chosen ratio.
 */
const size = { width: 1000, height: 1000 }
const texts = ({ edit }: PhotoEditorModel) =>
  edit.layers.map(layer => (layer.type === 'text' ? layer.text : layer.type))

/**
 * Each call starts a new text, because choosing the write tool adds an empty one and selects it.
 */
function write(model: PhotoEditorModel, text: string) {
  model.selectTextTool('write')
  model.changeSelectedText({ text })
}

// The two flags differ where a setting has changed but the photo looks the same, such as a
// strength without a filter. The frame moved by 0.0003 counts as unmoved.
test.each<[string, (model: PhotoEditorModel) => void, boolean, boolean]>([
  ['nothing', () => {}, false, false],
  ['a filter', model => model.selectFilter('warm'), true, true],
  ['only a strength', model => model.setFilterIntensity(0.5), true, false],
  ['only a ratio that changes nothing', model => model.setCropAspect('square'), true, false],
  [
    'a strength and back',
    model => (model.setFilterIntensity(0.99), model.setFilterIntensity(1)),
    false,
    false,
  ],
  [
    'a hair of the frame',
    model => model.setCropRect({ left: 3e-4, top: 0, right: 1, bottom: 1 }),
    false,
    false,
  ],
  ['an eraser without a line', model => draw(model, 'eraser'), false, false],
  ['a line', model => draw(model, 'pen'), true, true],
  ['a line that was taken back', model => (draw(model, 'pen'), model.undoStroke()), false, false],
  ['a text without a word', model => (write(model, '  '), model.finishTextInput()), false, false],
  ['a reset', model => (write(model, 'fern'), model.resetAllEdits()), false, false],
])('%s: is there something to lose, and something to see', (_, change, isLost, isSeen) => {
  const model = new PhotoEditorModel(size)
  change(model)
  expect([model.hasUnsavedChanges, model.hasEdits]).toEqual([isLost, isSeen])
  // Opened again, it is as it was left.
  expect(new PhotoEditorModel(size, model.edit).hasUnsavedChanges).toBe(false)
})

/**
 * A stroke that is never extended keeps its one point and still counts as a line, while an eraser
 * is dropped when there are no strokes.
 */
function draw(model: PhotoEditorModel, brush: 'pen' | 'eraser') {
  model.selectEditorTool('draw')
  model.setBrushType(brush)
  model.startStroke({ x: 0.5, y: 0.5 })
  model.endStroke()
}

test('of texts that are left empty none stays, and a new one looks like the last', () => {
  const model = new PhotoEditorModel(size)
  model.selectTextTool('write')
  // The second call removes the empty text of the first before it adds its own, so one is left.
  model.selectTextTool('write')
  expect(texts(model)).toEqual([''])
  model.changeSelectedText({ text: 'fern', fontFamily: 'lobster' })
  write(model, 'moss')
  expect(model.selectedText).toMatchObject({ fontFamily: 'lobster' })

  // A space alone counts as empty, so tapping the other text removes this one.
  model.changeSelectedText({ text: ' ' })
  model.selectTextLayer(model.edit.layers[0]!.id)
  expect(texts(model)).toEqual(['fern'])
  expect(model.selectedText?.text).toBe('fern')

  model.selectTextTool('write')
  const others: PhotoEditorTab[] = ['filters', 'crop', 'draw', 'stickers']
  for (const tab of others) {
    model.selectTextTool('write')
    model.selectEditorTool(tab)
    expect([texts(model), model.selectedText, model.textTool]).toEqual([['fern'], undefined, 'font'])
  }
})

test('what was put on half of the photo stands at its place when all of it is shown again', () => {
  const model = new PhotoEditorModel(size)
  model.setCropRect({ left: 0, top: 0, right: 0.5, bottom: 1 })
  model.addSticker('🌿')
  model.selectEditorTool('draw')
  model.startStroke({ x: 0.5, y: 0.5 })
  // Half of the photo is shown, so the first step is 0.00025 of the whole and too short to be
  // kept. The second ends at 0.5 of the whole.
  model.extendStroke([
    { x: 0.5005, y: 0.5 },
    { x: 1, y: 0.5 },
  ])
  model.endStroke()
  const { position } = model.edit.layers[0]!
  const [stroke] = model.edit.strokes
  expect(position).toEqual({ x: 0.25, y: 0.5 })
  expect(stroke!.points).toEqual([position, { x: 0.5, y: 0.5 }])
  // A brush size of 0.3 gives 0.006 + 0.064 * 0.3 = 0.0252 of the shown width, which is half of
  // the photo's.
  expect(stroke!.width).toBeCloseTo(0.0252 / 2)
  expect(mapFromCropRect(model.shownRect, stroke!.points[1]!)).toEqual({ x: 1, y: 0.5 })
})

test('a layer comes to the front when it is moved, and the bin takes it', () => {
  const model = new PhotoEditorModel(size)
  model.addSticker('🌿')
  model.addImageLayer(new Blob())
  const [leaf, picture] = model.edit.layers.map(({ id }) => id) as [number, number]
  model.grabLayer(leaf)
  expect(model.edit.layers.map(({ id }) => id)).toEqual([picture, leaf])
  expect(model.dropLayer()).toBe(false)
  model.grabLayer(picture)
  model.moveOver({ isOverTrash: true })
  expect(model.dropLayer()).toBe(true)
  expect(model.edit.layers.map(({ id }) => id)).toEqual([leaf])
  // Grabbing the picture had selected it, so removing it must clear the selection too.
  expect(model.selectedImageId).toBeUndefined()
})
