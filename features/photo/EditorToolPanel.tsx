/*
 * Shows the row of tools and, above it, the panel of the open one. Which one that is stands in the
 * model: a press gives a haptic tick and calls the model, and the observers that read what has
 * changed render again. The panels for the crop and the stickers are made here, the other three
 * are imported.
 */
import { observer } from 'mobx-react-lite'
import AddPhoto from '~icons/material-symbols/add-photo-alternate-outline-rounded'
import Filters from '~icons/material-symbols/auto-awesome-rounded'
import Draw from '~icons/material-symbols/brush-rounded'
import Ratio16x9 from '~icons/material-symbols/crop-16-9-outline'
import Free from '~icons/material-symbols/crop-free-rounded'
import Original from '~icons/material-symbols/image-outline-rounded'
import Portrait from '~icons/material-symbols/crop-portrait-outline'
import Crop from '~icons/material-symbols/crop-rounded'
import Square from '~icons/material-symbols/crop-square-outline'
import Emoji from '~icons/material-symbols/mood-outline-rounded'
import Swap from '~icons/material-symbols/swap-horiz-rounded'
import Text from '~icons/material-symbols/text-fields-rounded'
import { impact, selectionClick } from '../../platform/haptics.ts'
import type { Icon } from '../../ui/icon.ts'
import { textOf, type TextKey } from '../../ui/texts/texts.ts'
import { choosePicture } from './choosePicture.ts'
import { DrawToolPanel } from './DrawToolPanel.tsx'
import { FilterStrip } from './FilterStrip.tsx'
import { cropAspects, type PhotoCropAspect } from './photoEdit.ts'
import { photoEditorTabs, type PhotoEditorModel, type PhotoEditorTab } from './PhotoEditorModel.ts'
import { TextToolPanel } from './TextToolPanel.tsx'

/**
 * The Record type demands an icon for each tab, so a new tab without one does not compile. The
 * order of the buttons comes from photoEditorTabs, not from here.
 */
const tabIcons: Record<PhotoEditorTab, Icon> = {
  filters: Filters,
  crop: Crop,
  text: Text,
  draw: Draw,
  stickers: Emoji,
}

/** The five tools, and what the open one offers. */
export const EditorToolPanel = observer(function EditorToolPanel({
  photo,
  model,
}: {
  photo: ImageBitmap
  model: PhotoEditorModel
}) {
  const { tab } = model
  // The key changes with the tab, and within the text tool also with textTool. React then makes a
  // new element, and only a new one fades in from starting:opacity-0. What a panel keeps in its
  // own state is lost at that moment.
  return (
    <div className="flex flex-col gap-6">
      <div
        key={tab === 'text' ? `text ${model.textTool}` : tab}
        className="h-118 transition-opacity duration-180 starting:opacity-0"
      >
        {tab === 'filters' && <FilterStrip photo={photo} model={model} />}
        {tab === 'crop' && <CropAspectPanel model={model} />}
        {tab === 'text' && <TextToolPanel model={model} />}
        {tab === 'draw' && <DrawToolPanel model={model} />}
        {tab === 'stickers' && <StickerBar model={model} />}
      </div>
      <div className="flex justify-evenly">
        {photoEditorTabs.map(one => {
          // JSX takes a lower-case tag for an HTML element, so the icon needs a name with a
          // capital.
          const Mark = tabIcons[one]
          // The open tool can be pressed too: selectEditorTool() is then called with the tab that
          // is already set.
          return (
            <button
              key={one}
              type="button"
              aria-pressed={one === tab}
              onClick={() => (selectionClick(), model.selectEditorTool(one))}
              className="flex min-w-64 flex-col items-center gap-4 px-6 py-6 font-semibold type-12 aria-pressed:text-pak_YellowLight07Color"
            >
              <Mark className="size-24" />
              {textOf(`photo_editor_tab_${one}`)}
            </button>
          )
        })}
      </div>
    </div>
  )
})

/**
 * Two of the portrait ratios share an icon, so only their labels tell them apart.
 */
const aspectIcons: Record<PhotoCropAspect, Icon> = {
  free: Free,
  original: Original,
  square: Square,
  ratio4x5: Portrait,
  ratio16x9: Ratio16x9,
  ratio9x16: Portrait,
}

/**
 * It reads the crop from the model itself, so that a change of the aspect renders this panel and
 * not the row of tools.
 */
const CropAspectPanel = observer(function CropAspectPanel({ model }: { model: PhotoEditorModel }) {
  const { cropAspect } = model.edit
  // Reset is disabled rather than left out: with justify-between, the aspects would move to the
  // top if they were the only child.
  return (
    <div className="flex h-full flex-col justify-between">
      <button
        type="button"
        disabled={!model.canResetCrop}
        onClick={() => (selectionClick(), model.resetCrop())}
        className="min-h-44 self-end px-12 font-semibold text-pak_YellowLight07Color transition-opacity duration-150 type-13 disabled:opacity-35"
      >
        {textOf('photo_editor_crop_reset')}
      </button>
      <div className="flex shrink-0 [scrollbar-width:none] gap-8 overflow-x-auto px-16">
        {cropAspects.map(aspect => {
          const Mark = aspectIcons[aspect]
          // The label is found by the name of the aspect: 'square' reads photo_editor_crop_square.
          // A new aspect needs such a text as well as its icon.
          return (
            <button
              key={aspect}
              type="button"
              aria-pressed={aspect === cropAspect}
              onClick={() => (selectionClick(), model.setCropAspect(aspect))}
              className="flex h-64 w-72 shrink-0 flex-col items-center justify-center gap-4 border-[1.5px] border-white/12 bg-white/10 font-semibold -outline-offset-2 transition-colors duration-150 round-12 type-12 aria-pressed:border-pak_YellowLight07Color aria-pressed:bg-pak_YellowLight07Color aria-pressed:text-black"
            >
              <Mark className="size-22" />
              <span className="max-w-full truncate px-2">{textOf(`photo_editor_crop_${aspect}`)}</span>
            </button>
          )
        })}
      </div>
    </div>
  )
})

/**
 * Split at spaces and not into characters, because some of these, such as ☀️, consist of more than
 * one code point. Each emoji is also the key of its button, so none may be listed twice, and a
 * double space would make an empty button.
 */
const emojis =
  '🌿 🌱 🪴 🍃 🍀 🌵 🌴 🌳 🌸 🌼 🌻 🌷 🌺 🌹 💐 🪷 🍂 🍁 🌾 🍄 🍓 🍋 🥑 🫐 💧 ☀️ 🌙 ⭐️ ✨ 🌈 ❄️ 🔥 🐞 🦋 🐝 🐌 🐛 🐈 🐸 🐦 ❤️ 💚 💛 🧡 😍 🥰 😎 👍'.split(
    ' ',
  )

const StickerBar = observer(function StickerBar({ model }: { model: PhotoEditorModel }) {
  // The grid fills column by column in two rows, and a picture tile takes both. The tile for
  // changing a photo is there only while an image is selected, since replaceLayerImage() is given
  // the new picture but no layer.
  return (
    <div className="grid h-full auto-cols-max grid-flow-col grid-rows-[repeat(2,calc(var(--spacing)*50))] content-end gap-x-4 gap-y-8 overflow-x-auto px-12 [scrollbar-width:none]">
      <PictureTile
        icon={AddPhoto}
        label="photo_editor_add_photo"
        onPress={() => choosePicture(picture => model.addImageLayer(picture))}
      />
      {model.selectedImageId !== undefined && (
        <PictureTile
          icon={Swap}
          label="photo_editor_change_photo"
          onPress={() => choosePicture(picture => model.replaceLayerImage(picture))}
        />
      )}
      {emojis.map(emoji => (
        <button
          key={emoji}
          type="button"
          onClick={() => (impact('light'), model.addSticker(emoji))}
          className="w-50 bg-white/8 -outline-offset-2 round-14 type-30"
        >
          {emoji}
        </button>
      ))}
    </div>
  )
})

const PictureTile = ({
  icon: Mark,
  label,
  onPress,
}: {
  icon: Icon
  label: TextKey
  /**
   * Nobody waits for this promise: the chosen picture reaches the model through the callback given
   * to choosePicture().
   */
  onPress(): Promise<void>
}) => (
  <button
    type="button"
    onClick={() => void onPress()}
    className="row-span-2 flex flex-col items-center justify-center gap-4 px-10 border-[1.5px] border-pak_YellowLight07Color/55 bg-pak_YellowLight07Color/18 font-semibold text-pak_YellowLight07Color -outline-offset-2 round-14 type-12"
  >
    <Mark className="size-22" />
    {textOf(label)}
  </button>
)
