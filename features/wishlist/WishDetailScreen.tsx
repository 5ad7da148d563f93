/*
 * Shows a wish for editing: name and note are kept as drafts until they are saved, while photos,
 * the check mark and deletion work on the wishlist directly. The page reads the wish from the
 * observed list at each drawing, so changes made elsewhere show up, and it closes once the wish is
 * no longer there. Whether there is something to save follows from comparing the drafts with that
 * wish, which governs both the save button and the question about discarding.
 */
import { observer } from 'mobx-react-lite'
import { useEffect, useState, type ReactNode } from 'react'
import Arrow from '~icons/material-symbols/chevron-right-rounded'
import Delete from '~icons/material-symbols/delete-outline-rounded'
import Info from '~icons/material-symbols/info-outline-rounded'
import Flower from '~icons/material-symbols/local-florist-rounded'
import { longestWishName, longestWishNote, wishPhotos, type Wish } from '../../model/wish.ts'
import { showBusy } from '../../ui/alerts/busy.tsx'
import { showNotice, tellFailure } from '../../ui/alerts/notice.tsx'
import { useDiscardQuestion } from '../../ui/alerts/useDiscardQuestion.ts'
import { PressableButton } from '../../ui/buttons/PressableButton.tsx'
import { MultilineTextArea, TextArea } from '../../ui/fields/AppTextField.tsx'
import { leaveField, leaveFieldBeside } from '../../ui/fields/leaveField.ts'
import { open, type Screen } from '../../ui/navigation/navigation.ts'
import { CustomAppBar } from '../../ui/page/CustomAppBar.tsx'
import { PageFooter } from '../../ui/page/PageFooter.tsx'
import { textOf } from '../../ui/texts/texts.ts'
import { confirmDeleteWish, toggleWish } from './wishActions.ts'
import { CheckMark, WishOrigin } from './WishItemCard.tsx'
import type { WishlistModel } from './WishlistModel.ts'
import { WishPhotos } from './WishPhotos.tsx'

interface WishDetailScreenProps extends Screen {
  wishlist: WishlistModel
  /** As it was when the page was opened. */
  wish: Wish
}

/** One wish, with all that can be done with it. */
export default observer(function WishDetailScreen({ wishlist, wish: opened, close }: WishDetailScreenProps) {
  // The list has the latest state. The wish from the opening serves just for the drawing between
  // its removal from the list and the closing of the page.
  const current = wishlist.get(opened.wish_id)
  const wish = current ?? opened
  // The wish gives the first value only. If it changes later, what has been typed stays.
  const [name, setName] = useState(wish.name)
  const [note, setNote] = useState(wish.note ?? '')
  const isDeleted = current === undefined
  // Closing waits for an effect, as navigation must not be changed in the middle of drawing. It
  // depends on the list alone, so it makes no difference whether the wish was deleted here or
  // elsewhere.
  useEffect(() => {
    if (isDeleted) close()
  }, [isDeleted, close])

  // The same trimmed texts are compared and sent, so what counts as a change is what would be
  // saved.
  const texts = { name: name.trim(), note: note.trim() }
  // Typing 'Hoya  ' over 'Hoya' is no change, nor is an empty note where there was none. There is
  // no flag to reset after saving: once the list holds the new texts, this turns false by itself.
  const isChanged = texts.name !== wish.name.trim() || texts.note !== (wish.note ?? '').trim()
  useDiscardQuestion(isChanged)
  // The wish passed on is the one from the list at the last drawing, not the one from the opening.
  // After a failure the drafts are left as they are, so the save can be repeated.
  const save = async () => {
    leaveField()
    tellFailure(await showBusy(wishlist.submitWishEdit(wish, texts)))
  }
  // Decides the title and whether the plant row is drawn. PlantRow relies on this check for its
  // id.
  const isFromCollection = wish.source_plant_id !== undefined
  return (
    <CustomAppBar
      title={textOf(isFromCollection ? 'wish_detail_collection_title' : 'wish_detail_custom_title')}
    >
      <div onTouchMove={leaveFieldBeside} className="absolute inset-0 overflow-y-auto pt-bar">
        <div className="flex flex-col gap-14 pt-8 pb-120">
          <div className="px-side">
            <WishOrigin wish={wish} />
            <TextArea
              isOneLine
              value={name}
              onChanged={setName}
              maxLength={longestWishName}
              label="field_name"
              hint="field_placeholder_filodendron"
              className="mt-8 font-oswald leading-tight font-bold type-28"
            />
          </div>
          <MultilineTextArea
            label="description_title"
            hint="wish_form_note_placeholder"
            maxLength={longestWishNote}
            value={note}
            onChanged={setNote}
          />
          <WishPhotos wishlist={wishlist} wish={wish} />
          <div className="divide-y divide-pak_BlackDark01Color/10 border-y border-pak_BlackDark01Color/10">
            <Row
              icon={<CheckMark isChecked={wish.is_checked} />}
              isChecked={wish.is_checked}
              onPress={() => toggleWish(wishlist, wish)}
            >
              {textOf('wish_completed')}
            </Row>
            {isFromCollection && <PlantRow wish={wish} />}
            <Row
              icon={<Delete className="size-24" />}
              onPress={() => confirmDeleteWish(wishlist, wish)}
              className="text-danger"
            >
              {textOf('delete_wish_2')}
            </Row>
          </div>
        </div>
      </div>
      <PageFooter>
        <PressableButton
          isEnabled={texts.name !== '' && isChanged}
          onDisabledPress={() =>
            texts.name === '' && showNotice('wishlist_add_alert', 'done', { icon: Info })
          }
          onPress={save}
        >
          {textOf('save')}
        </PressableButton>
      </PageFooter>
    </CustomAppBar>
  )
})

/**
 * Leads to the plant that the wish was made from. When the plant isn't available the row stays
 * pressable, but the tap explains why instead of opening a page.
 */
function PlantRow({ wish }: { wish: Wish }) {
  const { is_available, meta } = wish
  // The assertion holds because the page draws this row only for a wish with a source_plant_id.
  // Used elsewhere, it would need the same check.
  const plantId = wish.source_plant_id!
  const visit = () => {
    if (!is_available) return showNotice('wish_plant_archived_or_hidden', 'done', { icon: Info })
    // The wish already knows the id, name and photos, so the plant page gets these at once. The
    // owner may be undefined, since meta and its source are optional here.
    const plant = { plant_id: plantId, name: wish.name, photos: wishPhotos(wish) }
    return open('/plant', { plantId, ownerId: meta?.source?.pri_user_id, plant })
  }
  return (
    <Row
      onPress={visit}
      icon={
        <Flower
          className={`size-24 ${is_available ? 'text-pak_YellowLight05Color' : 'text-pak_GrayLight05Color'}`}
        />
      }
      trailing={is_available && <Arrow className="size-24 shrink-0 opacity-50" />}
    >
      <span className={is_available ? '' : 'opacity-65'}>{textOf('wish_go_to_plant')}</span>
      {!is_available && (
        <span className="block font-normal opacity-65 type-13">
          {textOf('wish_plant_archived_or_hidden')}
        </span>
      )}
    </Row>
  )
}

/**
 * Shared by the check mark, the plant and the deletion, so what just one of them needs is
 * optional.
 */
interface RowProps {
  icon: ReactNode
  trailing?: ReactNode
  /** Only what can be checked has it. */
  isChecked?: boolean
  /**
   * The result is thrown away, so a handler may return a promise, but it has to deal with its own
   * failures.
   */
  onPress(): unknown
  className?: string
  children: ReactNode
}

/**
 * Compared with undefined and not tested for truth, because false is an unchecked box and must
 * keep its role. Without isChecked, both attributes are left out and it is a plain button.
 */
const Row = ({ icon, trailing, isChecked, onPress, className = '', children }: RowProps) => (
  <button
    type="button"
    role={isChecked === undefined ? undefined : 'checkbox'}
    aria-checked={isChecked}
    onClick={() => void onPress()}
    className={`flex min-h-56 w-full items-center gap-14 px-side py-12 text-left -outline-offset-2 ${className}`}
  >
    {icon}
    <span className="min-w-0 flex-1 font-bold type-16">{children}</span>
    {trailing}
  </button>
)
