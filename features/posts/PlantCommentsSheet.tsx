/*
 * Opens the comments on one plant as a sheet over the current page. The sheet builds a
 * CommentsModel from the plant's id and hands it to Comments, which fills the height left under
 * the header. The header carries the photo, the title and the button that closes the sheet.
 */
import { useState } from 'react'
import Close from '~icons/material-symbols/close-rounded'
import Leaf from '~icons/material-symbols/eco-rounded'
import { SheetHandle, SheetPanel } from '../../ui/alerts/Sheet.tsx'
import { overlay, type Screen } from '../../ui/navigation/navigation.ts'
import { Picture } from '../../ui/pictures/Picture.tsx'
import { textOf } from '../../ui/texts/texts.ts'
import { useModel } from '../../ui/useModel.ts'
import { Comments } from './Comments.tsx'
import { CommentsModel } from './CommentsModel.ts'

interface PlantCommentsSheetProps extends Screen {
  /**
   * Read only when the model is first built, inside the function given to useModel.
   */
  plantId: number
  photoUrl?: string | undefined
}

/** What is said about a plant, over the page that shows it. */
export default overlay(function PlantCommentsSheet({ plantId, photoUrl, close }: PlantCommentsSheetProps) {
  const model = useModel(() => new CommentsModel({ plantId }))
  // Turns true at the first focus in a field that can be typed in, and the sheet goes from 0.7 to
  // 0.9. Nothing sets it back, so the height stays when the field loses focus. React's focus
  // events bubble, so one handler around Comments is enough, and ':read-write' keeps a focused
  // button from counting.
  const [hasWritten, setWritten] = useState(false)
  return (
    <SheetPanel
      label={textOf('comments_title')}
      height={hasWritten ? 0.9 : 0.7}
      className="bg-pak_WhiteColor rounded-t-[calc(var(--spacing)*30)]"
    >
      <header
        data-grip
        className="shrink-0 touch-none border-b-[0.5px] border-pak_BlackDark01Color/20 select-none"
      >
        <SheetHandle />
        <div className="flex items-center gap-10 pb-6 pl-16">
          <Picture
            address={photoUrl}
            alt=""
            className="size-32 shrink-0 overflow-hidden rounded-[8px] bg-pak_GrayLight01Color"
            placeholder={<Leaf className="absolute inset-0 m-auto size-18 text-white" />}
          />
          <h2 className="flex-1 font-extrabold type-18">{textOf('comments_title')}</h2>
          <button
            type="button"
            aria-label={textOf('alert_button_close')}
            onClick={() => close()}
            className="mr-6 grid size-44 place-items-center press"
          >
            <Close className="size-24" />
          </button>
        </div>
      </header>
      <div
        onFocus={({ target }) => target.matches(':read-write') && setWritten(true)}
        className="min-h-0 flex-1"
      >
        <Comments model={model} />
      </div>
    </SheetPanel>
  )
})
