/*
 * Lets the user write a wish with name, note and photos, and closes with the created wish as its
 * result. The fields keep no text of their own: they call change on one form model, and the
 * observed components redraw from it, including a preview that appears once the name has more than
 * blanks. Submitting goes through the same model, whose busy state locks the fields and whose
 * progress is drawn over the page. A failed try leaves the screen open with its entries, so the
 * user can try again.
 */
import { observer } from 'mobx-react-lite'
import { useEffect, useRef, useState } from 'react'
import Wished from '~icons/material-symbols/bookmark-added-rounded'
import Close from '~icons/material-symbols/close-rounded'
import Heart from '~icons/material-symbols/favorite-rounded'
import Info from '~icons/material-symbols/info-outline-rounded'
import Notes from '~icons/material-symbols/notes-rounded'
import { nowUnixSeconds } from '../../model/dates.ts'
import { longestWishName, longestWishNote, type Wish } from '../../model/wish.ts'
import { appConfig } from '../../services/appConfig.ts'
import { photoKey } from '../../services/uploads.ts'
import { ProgressOverlay } from '../../ui/alerts/busy.tsx'
import { showAddPhotoSheet } from '../../ui/alerts/choosePhotos.ts'
import { showNotice, tellFailure } from '../../ui/alerts/notice.tsx'
import { useDiscardQuestion } from '../../ui/alerts/useDiscardQuestion.ts'
import { PressableButton } from '../../ui/buttons/PressableButton.tsx'
import { MultilineTextArea, TextInput } from '../../ui/fields/AppTextField.tsx'
import { leaveField } from '../../ui/fields/leaveField.ts'
import { goBack, useBackGuard, type Screen } from '../../ui/navigation/navigation.ts'
import { CustomAppBar } from '../../ui/page/CustomAppBar.tsx'
import { PageFooter } from '../../ui/page/PageFooter.tsx'
import { SectionTitle } from '../../ui/page/SectionHeader.tsx'
import { PickedPhoto } from '../../ui/pictures/PickedPhoto.tsx'
import { labelled, textOf } from '../../ui/texts/texts.ts'
import { useModel } from '../../ui/useModel.ts'
import { WishFormModel } from './WishFormModel.ts'
import { WishItemCard } from './WishItemCard.tsx'
import { AddPhotoTile } from './WishPhotos.tsx'

/** Writes down a new wish, and gives it. */
export default observer(function WishFormScreen({ close }: Screen<Wish>) {
  const model = useModel(() => new WishFormModel())
  const { name, note, photos, isBusy, progress } = model
  // Blanks don't count as something written: a name of two spaces with an empty note and no photos
  // leaves this false, while a single photo makes it true.
  useDiscardQuestion(name.trim() !== '' || note.trim() !== '' || photos.length > 0)
  // Reads the model when the guard is asked, not the isBusy of this render, which may be outdated
  // by then.
  useBackGuard(() => !model.isBusy)

  const submit = async () => {
    leaveField()
    const result = await model.submitWish()
    switch (result.status) {
      case 'success':
        // The wish exists even if photos failed, so this is a notice and the form closes all the
        // same. With three photos picked and two images in the answer, 2 < 3 shows it. The fields
        // are inert while busy, so photos still is the list that was submitted.
        if (result.data.images.length < photos.length) showNotice('wish_form_photos_partial_error', 'error')
        // Whoever opened the screen gets this wish as the result of its open call.
        return close(result.data)
      case 'wishAlreadyExists':
        // The form stays open here, so the name can be changed and sent again.
        return showNotice('already_in_wishlist', 'done', { icon: Wished })
      default:
        // Takes the remaining failures, with a text of its own for a full wishlist. The screen
        // isn't closed, so nothing written is lost.
        tellFailure(result, { maxLimit: 'wishlist_full' })
    }
  }
  // Just the scrolled part turns inert and dim while busy; the bar with the cancel button lies
  // outside of it. The footer's button and the preview both test the trimmed name, so a name of
  // blanks gives no preview, and a press on the button brings the hint instead of submitting.
  return (
    <CustomAppBar
      title={textOf('wish_new_title')}
      leading={
        <button type="button" onClick={() => void goBack()} className="min-h-44 font-medium press type-15">
          {textOf('cancel')}
        </button>
      }
    >
      <div
        inert={isBusy}
        className={`absolute inset-0 overflow-y-auto pt-bar transition-opacity ${isBusy ? 'opacity-55' : ''}`}
      >
        <div className="pt-10 pb-150">
          <Invitation />
          <NameField name={name} onChanged={text => model.change({ name: text })} />
          <div className="flex items-end justify-between px-side">
            <SectionTitle title="description_title" />
            <Notes className="mb-6 size-20 opacity-50" />
          </div>
          <MultilineTextArea
            label="description_title"
            hint="wish_form_note_placeholder"
            maxLength={longestWishNote}
            value={note}
            onChanged={text => model.change({ note: text })}
          />
          <PickedPhotos model={model} />
          {name.trim() && <Preview model={model} />}
        </div>
      </div>
      <PageFooter>
        <PressableButton
          isEnabled={name.trim() !== ''}
          onDisabledPress={() => showNotice('wishlist_add_alert', 'done', { icon: Info })}
          onPress={submit}
        >
          {textOf('wish_form_submit')}
        </PressableButton>
      </PageFooter>
      {progress && <ProgressOverlay progress={progress.share} caption={progress.caption} />}
    </CustomAppBar>
  )
})

const Invitation = () => (
  <div className="flex items-center gap-14 px-side">
    <span className="grid size-52 shrink-0 place-items-center bg-linear-to-br from-pak_YellowLight05Color to-pak_YellowLight07Color text-white round-15">
      <Heart className="size-28" />
    </span>
    <div>
      <h2 className="leading-tight font-bold type-18">{textOf('wish_form_title')}</h2>
      <p className="opacity-65 type-14">{textOf('wish_form_subtitle')}</p>
    </div>
  </div>
)

/**
 * A controlled field with a counter and, once there is text, a button to clear it. The counter
 * takes the length as typed, in UTF-16 units and before trimming: "Hoya " counts as 5.
 */
function NameField({ name, onChanged }: { name: string; onChanged(text: string): void }) {
  // Refers to the box around the input, as the effect below looks the input up inside it. The box
  // must go on containing one, or the focus call throws.
  const field = useRef<HTMLDivElement>(null)
  // The empty dependency list starts the timer once per mount, so typing doesn't bring the focus
  // back later.
  useEffect(() => {
    // The keyboard would make the page jerk while it slides in.
    const timer = setTimeout(() => field.current!.querySelector('input')!.focus(), 400)
    // If the page is left within the 400 ms, the timer has to go: field.current is null after
    // unmounting, and focusing would throw.
    return () => clearTimeout(timer)
  }, [])
  return (
    <div className="px-side">
      <SectionTitle title={`${textOf('field_name')} •`} />
      <div ref={field} className="flex h-55 items-center bg-pak_WhiteColor pr-8 round-15">
        <TextInput
          label="field_name"
          hint="field_placeholder_filodendron"
          maxLength={longestWishName}
          value={name}
          onChanged={onChanged}
          className="h-full flex-1 px-16 type-17"
        />
        <span className={`tabular-nums opacity-65 type-13 ${name ? '' : 'pr-8'}`}>
          {name.length}/{longestWishName}
        </span>
        {name && (
          <button
            type="button"
            aria-label={textOf('clear_all')}
            onClick={() => {
              leaveField()
              // Also takes this button away, as it is rendered just for a name that isn't empty.
              onChanged('')
            }}
            className="grid size-44 place-items-center press"
          >
            <Close className="size-20 opacity-65" />
          </button>
        )}
      </div>
    </div>
  )
}

/**
 * Shows the picked photos with a button to remove each. Adding and removing hand a new array to
 * the model instead of changing the present one.
 */
const PickedPhotos = observer(function PickedPhotos({ model }: { model: WishFormModel }) {
  const { photos } = model
  const limit = appConfig.maxPhotosPerWish
  const add = async () => {
    // The places left when the sheet opens, which is also the most that is taken from it. With a
    // limit of 5 and 3 photos, free is 2; if 4 came back, the first 2 would be kept, making 5. An
    // empty choice leaves the model untouched.
    const free = limit - photos.length
    const chosen = await showAddPhotoSheet(free)
    if (chosen.length > 0) model.change({ photos: [...photos, ...chosen.slice(0, free)] })
  }
  // The key comes from the photo and not from its index, so removing the first one doesn't make
  // React reuse its element for the second. The tile for adding disappears at the limit.
  return (
    <section>
      <div className="flex items-end justify-between px-side">
        <SectionTitle title="wish_add_photo" />
        <span className="pb-5 tabular-nums opacity-65 type-15">
          {photos.length}/{limit}
        </span>
      </div>
      <div className="flex h-120 gap-6 overflow-x-auto px-side">
        {photos.map((photo, index) => (
          <div
            key={photoKey(photo)}
            className="relative h-full w-120 shrink-0 overflow-hidden bg-pak_BlackDark01Color/6 round-8"
          >
            <PickedPhoto photo={photo} />
            <button
              type="button"
              aria-label={labelled(textOf('delete_photo_short'), textOf('label_photo', { index: index + 1 }))}
              onClick={() => model.change({ photos: photos.toSpliced(index, 1) })}
              className="absolute top-0 right-0 grid size-44 place-items-center text-white press"
            >
              <span className="rounded-full bg-black/50 p-4">
                <Close className="size-16" />
              </span>
            </button>
          </div>
        ))}
        {photos.length < limit && <AddPhotoTile onPress={add} />}
      </div>
    </section>
  )
})

/** The wish as it will stand in the list. */
const Preview = observer(function Preview({ model: { name, note, photos } }: { model: WishFormModel }) {
  // Passed as a function, so the clock is read once per mount and the date stays put while the
  // user types. Emptying the name unmounts the preview, and the next one takes a new time.
  const [now] = useState(nowUnixSeconds)
  // Leaving out source_plant_id makes the card call it the user's own idea. The images stay empty
  // because the picked photos are still Blobs without an address; they reach the card separately.
  const wish: Wish = {
    wish_id: 0,
    name: name.trim(),
    note,
    date_added_unix: now,
    is_checked: false,
    is_available: true,
    images: [],
  }
  return (
    <section className="px-side">
      <SectionTitle title="wish_form_preview" />
      <div className="overflow-hidden border border-pak_BlackDark01Color/12 round-15">
        <WishItemCard wish={wish} picked={photos} />
      </div>
    </section>
  )
})
