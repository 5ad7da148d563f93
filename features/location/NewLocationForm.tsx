/*
 * Lays out the step in which the place under the pin gets a tag and is kept. The address search is
 * created here and handed to the address panel; everything else is read from the model and written
 * straight back to it, and the observer wrapper renders again when those values change. While
 * something is typed into the search, all that stands below the panel is taken out.
 */
import { observer } from 'mobx-react-lite'
import { useEffect, useState } from 'react'
import Pencil from '~icons/material-symbols/edit-outline-rounded'
import Handshake from '~icons/material-symbols/handshake-outline-rounded'
import Lock from '~icons/material-symbols/lock'
import { locationTags, type LocationTag } from '../../model/place.ts'
import { impact, selectionClick } from '../../platform/haptics.ts'
import { showNotice } from '../../ui/alerts/notice.tsx'
import { PressableButton } from '../../ui/buttons/PressableButton.tsx'
import { TextInput } from '../../ui/fields/AppTextField.tsx'
import { BackSign } from '../../ui/page/CustomAppBar.tsx'
import { textOf, type TextKey } from '../../ui/texts/texts.ts'
import { AddressPanel } from './AddressPanel.tsx'
import { newAddressSearch, type LocationPickerModel } from './LocationPickerModel.ts'

/**
 * The chips appear in this order, and a tag that isn't listed here gets no chip. The satisfies
 * check keeps each title a valid text key.
 */
const tags = [
  { tag: locationTags.meetingPoint, title: 'tag_meeting_point', icon: Handshake },
  { tag: locationTags.custom, title: 'tag_custom_name', icon: Pencil },
] satisfies { tag: LocationTag; title: TextKey; icon: unknown }[]

/** Keeps the place under the pin, by a name of its own or as a meeting point. */
export const NewLocationForm = observer(function NewLocationForm({ model }: { model: LocationPickerModel }) {
  // The function itself is passed, not its result, so React calls it for the first render and
  // keeps that one search for the life of the form.
  const [search] = useState(newAddressSearch)
  // The outer arrow does nothing but return the inner one, so the search is reset when the form
  // goes away, not when it appears.
  useEffect(() => () => search.type(undefined), [search])
  // Checks nothing itself: it relies on the button below being enabled only once the model has an
  // address.
  const save = () => {
    impact('medium')
    model.keepPlace()
    showNotice('address_saved')
  }
  // An empty string still counts as typing; only undefined brings the chips and buttons back.
  return (
    <div className="min-h-0 overflow-y-auto px-15 pb-[var(--keyboard,0px)]">
      <h2 className="font-oswald font-bold type-20">{textOf('new_location')}</h2>
      <div className="mt-12 flex">
        <AddressPanel model={model} search={search} />
      </div>
      {search.typed === undefined && (
        <>
          <div role="group" aria-label={textOf('new_location')} className="mt-12 flex flex-wrap gap-8">
            {tags.map(({ tag, title, icon: Sign }) => (
              <button
                key={tag}
                type="button"
                aria-pressed={tag === model.tag}
                onClick={() => {
                  selectionClick()
                  // There is no way to have no tag: pressing the chosen chip sets it again. The
                  // handler leaves customName alone.
                  model.tag = tag
                }}
                className={`flex min-h-44 items-center gap-8 rounded-full px-16 font-bold transition-colors duration-200 press type-15 ${tag === model.tag ? 'bg-accent text-on-accent' : 'bg-pak_WhiteColor'}`}
              >
                <Sign className="size-18" />
                {textOf(title)}
              </button>
            ))}
          </div>
          {model.tag === locationTags.custom && (
            <>
              <TextInput
                value={model.customName}
                onChanged={name => {
                  // Kept in the model, so the name outlives this field when the other tag removes
                  // it. With a name already there, autoFocus stays off on return.
                  model.customName = name
                }}
                maxLength={100}
                hint="custom_name_hint"
                autoFocus={model.customName === ''}
                className="mt-12 h-50 w-full bg-pak_WhiteColor px-16 font-medium round-15 type-17"
              />
              <p className="mt-6 flex items-center gap-5 opacity-65 type-13">
                <Lock className="size-12 shrink-0" />
                {textOf('location_privacy_hint')}
              </p>
            </>
          )}
          <div className="mt-16 flex items-center gap-10">
            <button
              type="button"
              aria-label={textOf('label_back')}
              onClick={() => {
                impact('light')
                // Leaves without calling keepPlace.
                model.isAdding = false
              }}
              className="grid size-50 shrink-0 place-items-center bg-pak_WhiteColor press round-15"
            >
              <BackSign />
            </button>
            <PressableButton onPress={save} isEnabled={model.address !== undefined} className="flex-1">
              {textOf('save')}
            </PressableButton>
          </div>
        </>
      )}
    </div>
  )
})
