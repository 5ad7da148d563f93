import { observer } from 'mobx-react-lite'
import { useEffect, useState, type ReactNode } from 'react'
import Checked from '~icons/material-symbols/check-circle-rounded'
import Arrow from '~icons/material-symbols/chevron-right-rounded'
import Delete from '~icons/material-symbols/delete-outline-rounded'
import Flower from '~icons/material-symbols/local-florist-rounded'
import Unchecked from '~icons/material-symbols/radio-button-unchecked'
import type { Wish } from '../../model/wish.ts'
import { showNotice } from '../../ui/alerts/notice.tsx'
import { PressableButton } from '../../ui/buttons/PressableButton.tsx'
import { MultilineTextArea } from '../../ui/fields/AppTextField.tsx'
import { leaveField } from '../../ui/fields/leaveField.ts'
import { useTyping } from '../../ui/fields/useTyping.ts'
import { open, type Screen } from '../../ui/navigation/navigation.ts'
import { CustomAppBar } from '../../ui/page/CustomAppBar.tsx'
import { textOf } from '../../ui/texts/texts.ts'
import { confirmDeleteWish, toggleWish } from './wishActions.tsx'
import { longestWishName, longestWishNote } from './WishFormModel.ts'
import { WishOrigin } from './WishItemCard.tsx'
import type { WishlistModel } from './WishlistModel.ts'
import { WishPhotos } from './WishPhotos.tsx'

interface WishDetailScreenProps extends Screen {
  wishlist: WishlistModel
  /** As it was when the page was opened. */
  wish: Wish
}

/** One wish, with all that can be done with it. */
export default observer(function WishDetailScreen({ wishlist, wish: opened, close }: WishDetailScreenProps) {
  const current = wishlist.get(opened.wish_id)
  const wish = current ?? opened
  const [name, setName] = useState(wish.name)
  const [note, setNote] = useState(wish.note ?? '')
  const isDeleted = current === undefined
  useEffect(() => {
    if (isDeleted) close()
  }, [isDeleted, close])

  const texts = { name: name.trim(), note: note.trim() }
  const isChanged = texts.name !== wish.name.trim() || texts.note !== (wish.note ?? '').trim()
  const save = async () => {
    leaveField()
    const result = await wishlist.submitWishEdit(wish, texts)
    if (result?.status !== 'success') showNotice('alert_error')
  }
  const isFromCollection = wish.source_plant_id !== undefined
  return (
    <CustomAppBar
      title={textOf(isFromCollection ? 'wish_detail_collection_title' : 'wish_detail_custom_title')}
    >
      <div className="absolute inset-0 overflow-y-auto pt-bar">
        <div className="flex flex-col gap-14 pt-8 pb-120">
          <div className="px-16">
            <WishOrigin wish={wish} />
            <NameField name={name} onChanged={setName} />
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
            <CheckRow isChecked={wish.is_checked} onPress={() => toggleWish(wishlist, wish)} />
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
      <div className="absolute inset-x-0 bottom-[var(--keyboard,0px)] flex flex-col pb-safe">
        <PressableButton
          isEnabled={texts.name !== '' && isChanged}
          onDisabledPress={() => texts.name === '' && showNotice('wishlist_add_alert')}
          onPress={save}
        >
          {textOf('save')}
        </PressableButton>
      </div>
    </CustomAppBar>
  )
})

/** Grows with a long name, which still is one line of text. */
function NameField({ name, onChanged }: { name: string; onChanged(text: string): void }) {
  const typing = useTyping<HTMLTextAreaElement>(
    name,
    text => text.replaceAll('\n', ' ').trimStart(),
    onChanged,
  )
  return (
    <textarea
      {...typing}
      rows={1}
      maxLength={longestWishName}
      aria-label={textOf('field_name')}
      placeholder={textOf('field_placeholder_filodendron')}
      className="mt-8 block field-sizing-content w-full resize-none bg-transparent font-oswald leading-tight font-bold outline-none type-28 placeholder:text-current placeholder:opacity-65"
    />
  )
}

const CheckRow = ({ isChecked, onPress }: { isChecked: boolean; onPress(): unknown }) => (
  <Row
    isChecked={isChecked}
    onPress={onPress}
    icon={
      <span className="grid *:col-start-1 *:row-start-1 *:size-24 *:transition-opacity *:duration-200">
        <Unchecked className={`text-pak_GrayLight05Color ${isChecked ? 'opacity-0' : ''}`} />
        <Checked className={`text-pak_YellowLight05Color ${isChecked ? '' : 'opacity-0'}`} />
      </span>
    }
  >
    {textOf('wish_completed')}
  </Row>
)

function PlantRow({ wish: { source_plant_id: plantId, is_available, meta } }: { wish: Wish }) {
  const visit = () =>
    is_available
      ? open('/plant', { plantId: plantId!, ownerId: meta?.source?.pri_user_id })
      : showNotice('wish_plant_archived_or_hidden')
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

interface RowProps {
  icon: ReactNode
  trailing?: ReactNode
  /** Only what can be checked has it. */
  isChecked?: boolean
  onPress(): unknown
  className?: string
  children: ReactNode
}

const Row = ({ icon, trailing, isChecked, onPress, className = '', children }: RowProps) => (
  <button
    type="button"
    role={isChecked === undefined ? undefined : 'checkbox'}
    aria-checked={isChecked}
    onClick={() => void onPress()}
    className={`flex min-h-56 w-full items-center gap-14 px-16 py-12 text-left -outline-offset-2 ${className}`}
  >
    {icon}
    <span className="min-w-0 flex-1 font-bold type-16">{children}</span>
    {trailing}
  </button>
)
