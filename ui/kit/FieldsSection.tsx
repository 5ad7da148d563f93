/*
 * Shows the form fields, searches, settings rows and option lists, each tied to state that lives
 * only in this section. Every group is a component of its own, so a change in one doesn't render
 * the others again. Values go down as props and come back through callbacks such as onChanged, as
 * they do for a real owner. Saving is played by a delay and a made-up result, so nothing reaches a
 * server. Only the hint card touches stored preferences.
 */
import { useState } from 'react'
import Day from '~icons/material-symbols/calendar-view-day-outline-rounded'
import Leaf from '~icons/material-symbols/eco-rounded'
import Grid from '~icons/material-symbols/grid-view-outline-rounded'
import Person from '~icons/material-symbols/person-outline-rounded'
import Public from '~icons/material-symbols/public'
import type { ViewMode } from '../../model/userPreferences.ts'
import { preferences } from '../../services/preferences.ts'
import type { ApiResult } from '../../services/network/call.ts'
import { showNotice } from '../alerts/notice.tsx'
import { PressableButton } from '../buttons/PressableButton.tsx'
import { AppTextField, LabeledTextField, MultilineTextArea } from '../fields/AppTextField.tsx'
import { AppToggleSwitch, SettingsSwitchRow } from '../fields/AppToggleSwitch.tsx'
import { EditableLinkRow } from '../fields/EditableLinkRow.tsx'
import { HourSlider } from '../fields/HourSlider.tsx'
import { MenuRowView } from '../fields/MenuRowView.tsx'
import { OptionCard, OptionCheckSection, OptionRows } from '../fields/options.tsx'
import { SearchField } from '../fields/SearchField.tsx'
import { SortRows, type Sorting } from '../fields/SortRows.tsx'
import { ViewModeSelector } from '../fields/ViewModeSelector.tsx'
import { TwoOptionToggle } from '../fields/TwoOptionToggle.tsx'
import { open } from '../navigation/navigation.ts'
import { HintCard } from '../page/HintCard.tsx'
import { OneFieldEditorScreen } from '../page/OneFieldEditorScreen.tsx'
import { SectionHeader } from '../page/SectionHeader.tsx'
import { StepProgressBar } from '../page/StepProgressBar.tsx'
import { textOf } from '../texts/texts.ts'
import { Piece } from './KitPage.tsx'

/**
 * Must differ from the titles of the other sections, as KitPage uses it as key and link target.
 */
export const title = 'Fields'

export default function FieldsSection() {
  // Takes back the page's side padding of 15 and gives it to each piece instead; Form cancels that
  // once more, so that its parts reach both edges.
  return (
    <div className="-mx-15 *:px-15">
      <Piece name="A form">
        <Form />
      </Piece>
      <Piece name="SearchField: alone, and with a mode">
        <Searches />
      </Piece>
      <Piece name="Settings">
        <Settings />
      </Piece>
      <Piece name="Options of a sheet">
        <Options />
      </Piece>
      <Piece name="HintCard">
        <div className="flex flex-col gap-12">
          <HintCard type="wishlistDeleteAction" />
          <PressableButton onPress={() => preferences.remove('hintDeleteWishlist')}>
            Bring it back
          </PressableButton>
        </div>
      </Piece>
      <Piece name="OneFieldEditorScreen: the second save fails">
        <div className="flex flex-col">
          <PressableButton onPress={editNotes}>Notes</PressableButton>
        </div>
      </Piece>
    </div>
  )
}

/**
 * Stands for the time a request takes, so that the busy state of a save can be seen.
 */
const wait = () => new Promise(resolve => setTimeout(resolve, 1000))

/**
 * Opens the editor with a save that succeeds, fails, and succeeds from then on.
 */
async function editNotes() {
  // Belongs to one opening of the editor: opened again, it counts from 0, and again the second
  // save fails.
  let saves = 0
  await open(OneFieldEditorScreen, {
    title: 'notes_title',
    hint: 'notes_placeholder',
    text: 'Came from my aunt.',
    maxLength: 4000,
    savedMessage: 'saved_notes',
    save: async (): Promise<ApiResult> => {
      await wait()
      // Counted before it is compared, so the first save sees 1 and succeeds, the second sees 2
      // and fails, the third sees 3. The count goes up only after the wait.
      return ++saves === 2 ? { status: 'error' } : { status: 'success', data: undefined, code: 200 }
    },
  })
}

/**
 * Holds every value of the form itself; the line of JSON at its end shows what the fields really
 * hand over, which may differ from what was typed.
 */
function Form() {
  // Goes round from 1 to 3: step % 3 + 1 makes 2 of 1, 3 of 2, and 1 of 3. It never gets to 0, so
  // the bar is never without a step done.
  const [step, setStep] = useState(1)
  const [name, setName] = useState('')
  // Numbers are kept as text here, as count is too, so that an unfinished one like "5." isn't lost
  // between two keys. In the JSON they stand in quotes.
  const [price, setPrice] = useState('12.5')
  const [count, setCount] = useState('')
  const [notes, setNotes] = useState('')
  // A newly checked option goes to the end, so this is the order of checking. The list on screen
  // keeps its own order, since it only asks whether an option is included.
  const [options, setOptions] = useState<readonly ('variegated' | 'seeds' | 'bulb')[]>(['variegated'])
  return (
    <div className="-mx-15">
      <StepProgressBar steps={3} done={step} />
      <SectionHeader
        title="account_general_information"
        action="next"
        onAction={() => setStep((step % 3) + 1)}
      />
      <LabeledTextField
        title="field_name"
        hint="field_placeholder_filodendron"
        value={name}
        onChanged={setName}
        maxLength={20}
      />
      <LabeledTextField
        title="price"
        hint="450"
        kind="decimalNumber"
        value={price}
        onChanged={setPrice}
        suffix={textOf('USD')}
        onSuffixPress={() => showNotice('alert_currency_change_message')}
      />
      <OptionCheckSection
        title="additionally"
        options={['variegated', 'seeds', 'bulb']}
        chosen={options}
        onToggled={(option, isChosen) =>
          setOptions(isChosen ? [...options, option] : options.filter(one => one !== option))
        }
      />
      <div className="h-12" />
      <MultilineTextArea
        hint="notes_placeholder"
        value={notes}
        onChanged={setNotes}
        maxLength={100}
        caption={textOf('feedback_min_length_hint', { count: 10 })}
      />
      <div className="px-side pt-12">
        <AppTextField
          label="Whole number"
          hint="1000"
          kind="wholeNumber"
          value={count}
          onChanged={setCount}
        />
        <output className="mt-8 block font-medium opacity-65 type-13">
          {JSON.stringify({ name, price, count })}
        </output>
      </div>
    </div>
  )
}

/**
 * Two searches, each with its own text, lying over a title that gives way to them. The second also
 * has a menu that changes what is searched.
 */
function Searches() {
  // Undefined is a closed search, an empty string an open one with nothing typed. The two must not
  // be mixed up, for the title shows only while this is undefined.
  const [wishes, setWishes] = useState<string>()
  const [community, setCommunity] = useState<string>()
  // Part of a text key: "users" gives community_search_mode_users. Changing it changes label and
  // hint but leaves the typed text alone.
  const [mode, setMode] = useState<'users' | 'plants'>('users')
  // Hides the title without taking it out, so the row keeps its height of 44 when the search
  // opens. As it is still there, it must let taps through.
  const fade = (text?: string) =>
    `flex h-44 items-center font-bold transition-opacity duration-250 type-17 ${text === undefined ? '' : 'pointer-events-none opacity-0'}`
  return (
    <div className="flex flex-col gap-12">
      <div className="relative">
        <h4 className={fade(wishes)}>{textOf('notebook_wishlist_title')}</h4>
        <SearchField text={wishes} onChanged={setWishes} hint="search_wishes_placeholder" />
      </div>
      <div className="relative">
        <h4 className={fade(community)}>{textOf('label_community')}</h4>
        <SearchField
          text={community}
          onChanged={setCommunity}
          hint={mode === 'users' ? 'search_hint_users_title' : 'plant_search_placeholder'}
          mode={{
            label: textOf(`community_search_mode_${mode}`),
            entries: [
              { icon: Person, label: 'community_search_mode_users', run: () => setMode('users') },
              { icon: Leaf, label: 'community_search_mode_plants', run: () => setMode('plants') },
            ],
          }}
        />
      </div>
    </div>
  )
}

/**
 * Rows of a settings page. The pinned switch gets a fixed isOn and a handler that does nothing, so
 * it stays off whatever is pressed.
 */
function Settings() {
  const [isPublic, setPublic] = useState(true)
  // The last link that was saved, not what is being typed; it changes only when save accepts the
  // text.
  const [link, setLink] = useState('')
  const [time, setTime] = useState('07:00')
  return (
    <div className="flex flex-col gap-12">
      <div className="divide-y divide-current/8 card">
        <MenuRowView
          title="menu_account_change_username"
          icon={Person}
          iconClassName="bg-pak_GreenLight04Color"
          onPress={() => showNotice('alert_success_change')}
        />
        <MenuRowView
          title="contact_text_label"
          subtitle="contacts_visibility_hint"
          icon={Leaf}
          iconClassName="bg-pak_OrangeLight05Color"
          hasArrow
          onPress={() => showNotice('alert_success_change')}
        />
        <SettingsSwitchRow
          title="account_public_account"
          icon={Public}
          iconClassName="bg-pak_BlueLight05Color"
          isOn={isPublic}
          onChanged={setPublic}
        />
        <SettingsSwitchRow title="Pinned" isOn={false} isPinned onChanged={() => {}} />
        <EditableLinkRow
          title="link_other_text"
          iconClassName="bg-pak_BrownLight01Color"
          link={link}
          save={async text => {
            // The row waits for this promise, so for a second it shows how it looks while saving.
            await wait()
            const isLink = text === '' || text.startsWith('https://')
            if (isLink) setLink(text)
            else showNotice('alert_error')
            // False tells the row that nothing was saved, so that it stays open with the typed
            // text.
            return isLink
          }}
        />
      </div>
      <div className="card">
        <HourSlider title="notification_time_label" time={time} onChanged={setTime} />
      </div>
    </div>
  )
}

/**
 * The ways to choose in a sheet, from one of two up to any number, with a separate state for each
 * control.
 */
function Options() {
  const [view, setView] = useState<ViewMode>('grid')
  // The place of the chosen option in the toggle's list: 0 is the grid, 1 the list.
  const [photos, setPhotos] = useState(0)
  // OptionRows takes a list of chosen options, so the single one is wrapped in an array. Pressing
  // the chosen row sets the same value again and changes nothing.
  const [status, setStatus] = useState<'active' | 'inactive'>('active')
  // Here a press on a chosen row takes it out. From ["seeds"], "plant" makes ["seeds", "plant"],
  // and "seeds" then leaves ["plant"]. All may be taken out, which leaves an empty list.
  const [kinds, setKinds] = useState<readonly ('plant' | 'seeds')[]>(['seeds'])
  // Field and direction change together as one object, so SortRows has to hand back both.
  const [sorting, setSorting] = useState<Sorting>({ sort_by: 'name', sort_order: 'asc' })
  const [isNear, setNear] = useState(false)
  return (
    <>
      <TwoOptionToggle
        options={[
          { icon: Grid, label: textOf('grid') },
          { icon: Day, label: textOf('label_list') },
        ]}
        selected={photos}
        onChanged={setPhotos}
      />
      <OptionCard title="decoration">
        <ViewModeSelector current={view} onChanged={setView} />
      </OptionCard>
      <OptionRows
        title="filter_header"
        options={['active', 'inactive']}
        chosen={[status]}
        label={option => textOf(`filter_${option}`)}
        onPress={setStatus}
      />
      <OptionRows
        title="ad_type_product"
        isMultiple
        options={['plant', 'seeds']}
        chosen={kinds}
        label={option => textOf(option)}
        onPress={kind =>
          setKinds(kinds.includes(kind) ? kinds.filter(one => one !== kind) : [...kinds, kind])
        }
      />
      <SortRows fields={['name', 'date_added']} chosen={sorting} onChanged={setSorting} />
      <OptionCard title="location">
        <label className="flex items-center justify-between px-16 py-12 font-medium type-15">
          {textOf('search_nearby')}
          <AppToggleSwitch isOn={isNear} onChanged={setNear} />
        </label>
      </OptionCard>
    </>
  )
}
