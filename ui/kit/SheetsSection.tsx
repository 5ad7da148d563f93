/*
 * Opens the sheets, menus, alerts and busy overlays of the app with sample content, one button for
 * each case. Where a call resolves to an answer, most buttons pass it to told, which shows it as a
 * toast. The sample entries and sheet contents are constants below the section, next to the small
 * screens that exist just to be opened from here. Slow work is played by a timer, and the draft
 * and the menu entries change nothing.
 */
import Android from '~icons/material-symbols/android'
import Article from '~icons/material-symbols/article-outline-rounded'
import Delete from '~icons/material-symbols/delete-outline-rounded'
import Eco from '~icons/material-symbols/eco-outline-rounded'
import HeartBroken from '~icons/material-symbols/heart-broken-outline-rounded'
import Image from '~icons/material-symbols/image-outline-rounded'
import Share from '~icons/material-symbols/ios-share-rounded'
import Storefront from '~icons/material-symbols/storefront-outline-rounded'
import { useState, type ComponentProps, type ReactNode } from 'react'
import { showActionSheet } from '../alerts/actionSheet.tsx'
import { showCustomAlert } from '../alerts/alert.tsx'
import { showPopupMenu } from '../alerts/AnchoredPopupMenu.tsx'
import { BusyOverlay, ProgressOverlay, showBusy } from '../alerts/busy.tsx'
import { showAddPhotoSheet } from '../alerts/choosePhotos.ts'
import { confirmFormExit, showDraftFoundDialog } from '../alerts/draftAlerts.ts'
import { MessageSheet } from '../alerts/MessageSheet.tsx'
import { showNotice, showToast } from '../alerts/notice.tsx'
import { openReport } from '../alerts/openReport.ts'
import { ReasonChoiceSheet } from '../alerts/ReasonChoiceSheet.tsx'
import { Sheet } from '../alerts/Sheet.tsx'
import { PressableButton } from '../buttons/PressableButton.tsx'
import { open, overlay, type Screen } from '../navigation/navigation.ts'
import { CustomAppBar } from '../page/CustomAppBar.tsx'
import { textOf } from '../texts/texts.ts'
import { Piece } from './KitPage.tsx'

export const title = 'Sheets and menus'

/**
 * Takes seconds, while setTimeout takes milliseconds: wait(1.5) resolves after 1500. It never
 * rejects, so the callers need no catch for it.
 */
const wait = (seconds: number) => new Promise<void>(resolve => setTimeout(resolve, seconds * 1000))
/**
 * Both steps answer true at once and store nothing, so leaving the form can be tried again and
 * again without a real draft.
 */
const draft = { saveNow: async () => true, clear: async () => true }
/**
 * JSON.stringify gives undefined for undefined, and that becomes 'nothing'. Other results stay
 * distinguishable: false shows as false, null as null, and a string keeps its quotes, so an empty
 * text shows as a pair of quotes.
 */
const told = (result: unknown) => showToast(JSON.stringify(result) ?? 'nothing')

export default function SheetsSection() {
  // Holds object URLs rather than the photos, as an img can take them directly as src. They also
  // serve as keys, being different for each call of createObjectURL.
  const [photos, setPhotos] = useState<string[]>([])

  const addPhotos = async () => {
    // The extra entry has its own run and adds no photo by itself; it just shows that it was
    // called.
    const chosen = await showAddPhotoSheet(5, [
      { icon: Eco, label: 'choose_from_collection', run: () => told('own entry') },
    ])
    // The new choice replaces the row of pictures instead of adding to it, so an empty choice
    // empties the row.
    setPhotos(chosen.map(photo => URL.createObjectURL(photo)))
  }
  // Menu is a plain button because showPopupMenu needs the element it is anchored to.
  // currentTarget is set just while the event is being handled, so it has to be read right in the
  // handler and not after an await.
  return (
    <>
      <Piece name="Sheet: short, long with a field, from the right">
        <Buttons>
          <Press name="Short" run={() => open(ShortSheet)} />
          <Press name="Long" run={() => open(LongSheet).then(told)} />
          <Press name="Drawer" run={() => open(Drawer)} />
        </Buttons>
      </Piece>
      <Piece name="showActionSheet, showPopupMenu">
        <Buttons>
          <Press name="Actions" run={showActions} />
          <button
            type="button"
            onClick={event => void showPopupMenu(event.currentTarget, newThings)}
            className="rounded-full bg-accent px-20 py-12 font-bold text-on-accent press type-14"
          >
            Menu
          </button>
        </Buttons>
      </Piece>
      <Piece name="MessageSheet, ReasonChoiceSheet, openReport">
        <Buttons>
          <Press name="Delete account" run={() => open(MessageSheet, farewell).then(told)} />
          <Press name="Update" run={() => open(MessageSheet, update).then(told)} />
          <Press name="Survey" run={() => open(ReasonChoiceSheet, survey).then(told)} />
          <Press name="Report" run={() => openReport('plant', 1, 'single_plant_screen')} />
        </Buttons>
      </Piece>
      <Piece name="Alerts: drafts, confetti">
        <Buttons>
          <Press
            name="Draft found"
            run={() =>
              showDraftFoundDialog({ field_name: 'Monstera', field_type: ' ', purchase_price: 0 }, 2).then(
                told,
              )
            }
          />
          <Press name="Leave the form" run={() => confirmFormExit(draft).then(told)} />
          <Press
            name="Confetti"
            run={() =>
              showCustomAlert('wish_add_to_collection_alert', { buttons: ['cancel', 'add'], confetti: true })
            }
          />
        </Buttons>
      </Piece>
      <Piece name="Work: BusyOverlay, showBusy, ProgressOverlay">
        <Buttons>
          <Press name="Over a page" run={() => open(FormPage)} />
          <Press name="Anywhere" run={() => showBusy(wait(2), 'ai_analysis_generating_image')} />
        </Buttons>
      </Piece>
      <Piece name="showAddPhotoSheet">
        <Buttons>
          <Press name="Add photos" run={addPhotos} />
        </Buttons>
        <div className="mt-12 flex gap-8">
          {photos.map(photo => (
            <img key={photo} src={photo} alt="" className="size-64 object-cover round-10" />
          ))}
        </div>
      </Piece>
    </>
  )
}

/**
 * This and the constants below are declared after the component that uses them. That works because
 * they are read when it renders or a button is pressed, by which time the module has run to its
 * end. Reading them at the top level above this point would throw.
 */
const Buttons = ({ children }: { children: ReactNode }) => (
  <div className="flex flex-wrap gap-8">{children}</div>
)

/**
 * The result of run is typed unknown, so plain functions and ones that return a promise both fit.
 * It goes to PressableButton as its onPress without being awaited here.
 */
const Press = ({ name, run }: { name: string; run(): unknown }) => (
  <PressableButton onPress={run} className="">
    {name}
  </PressableButton>
)

/**
 * Two groups: one with a title and harmless entries, one without a title whose single entry is
 * marked as danger. This covers both forms of a group in one sheet.
 */
const showActions = () =>
  showActionSheet([
    {
      title: 'menu_action_action',
      entries: [
        { icon: Share, label: 'share_button', run: () => told('shared') },
        { icon: Image, label: 'post_generate_image', run: () => told('picture') },
      ],
    },
    { entries: [{ icon: Delete, label: 'post_delete', danger: true, run: () => told('deleted') }] },
  ])

const newThings = [
  { icon: Eco, label: 'profile_menu_add_plant', run: () => told('plant') },
  { icon: Article, label: 'profile_menu_add_post', run: () => told('post') },
  { icon: Storefront, label: 'profile_menu_add_ad', run: () => told('ad') },
]

/**
 * close is left out of the type because open() is called without it: the caller supplies the
 * content, and the way to close comes with the overlay. The first button has neither look nor run,
 * so it shows the defaults.
 */
const farewell: Omit<ComponentProps<typeof MessageSheet>, 'close'> = {
  icon: HeartBroken,
  iconColor: 'text-pak_RedLight05Color',
  title: 'delete_account_stage1_title',
  text: 'delete_account_stage1_desc',
  buttons: [
    { label: 'delete_account_stage1_btn_cancel' },
    { label: 'delete_account_stage1_btn_delete', look: 'danger' },
  ],
}

/**
 * Three buttons in three looks: default, outlined and plain. Just the first has work of its own,
 * so both kinds of button can be compared in one sheet.
 */
const update: typeof farewell = {
  icon: Android,
  iconColor: 'text-[#3ddc84]',
  title: 'update_method_title',
  text: 'update_method_desc',
  buttons: [
    {
      label: 'update_method_btn_store',
      // Plays a step that takes a while and then fails. The failure is told by a notice and the
      // answer false, not by throwing, so the sheet gets a normal result to act on after 1.5
      // seconds.
      run: async () => {
        await wait(1.5)
        showNotice('alert_error')
        return false
      },
    },
    { label: 'update_method_btn_apk', look: 'outlined' },
    { label: 'cancel', look: 'plain' },
  ],
}

/**
 * The reasons differ in what they bring along: help with an action, nothing at all, help with a
 * hint, and a hint with a required text. The action is given once for the whole sheet, and
 * hasAction marks the two reasons it belongs to.
 */
const survey: Omit<ComponentProps<typeof ReasonChoiceSheet>, 'close'> = {
  title: 'delete_account_survey_title',
  text: 'delete_account_survey_desc',
  reasons: [
    { label: 'delete_reason_hard', help: 'delete_reason_hard_help', hasAction: true },
    { label: 'delete_reason_rarely' },
    { label: 'delete_reason_lacks', help: 'delete_reason_lacks_help', hasAction: true },
    {
      label: 'delete_reason_another',
      help: 'delete_reason_another_help',
      hint: 'delete_reason_another_hint',
    },
    { label: 'delete_reason_custom', hint: 'delete_reason_custom_hint', needsText: true },
  ],
  action: { label: 'feedback_title', run: () => told('support') },
  confirmLabel: 'delete_account_survey_btn_proceed',
  skipLabel: 'delete_account_survey_btn_skip',
}

/**
 * A page with two kinds of work that cover it in different ways. They keep separate state, so
 * ending one doesn't take down the overlay of the other.
 */
function FormPage() {
  const [isBusy, setBusy] = useState(false)
  // Undefined means that no upload is running. The overlay is tied to that and not to truth, so a
  // progress of 0 would still show it.
  const [progress, setProgress] = useState<number>()
  // The overlay covers the page for the two seconds between the two calls of setBusy.
  const work = async () => {
    setBusy(true)
    await wait(2)
    setBusy(false)
  }
  const upload = async () => {
    // The caption rounds a quarter up: 0.05 and 0.2 give photo 1 of 4, 0.5 gives 2, 0.75 gives 3
    // and 1 gives 4. A first step of 0 would be announced as photo 0. The whole run takes five
    // times 0.8 seconds, so 4 seconds.
    for (const done of [0.05, 0.2, 0.5, 0.75, 1]) {
      setProgress(done)
      // Waiting after the step and not before it keeps the full bar on the screen for a moment
      // before the overlay goes.
      await wait(0.8)
    }
    // Needed to uncover the page, as a progress of 1 still counts as running.
    setProgress(undefined)
  }
  return (
    <CustomAppBar title="A form">
      <div className="flex gap-8 px-15 pt-bar">
        <Press name="Work" run={work} />
        <Press name="Upload" run={upload} />
      </div>
      {isBusy && <BusyOverlay />}
      {progress !== undefined && (
        <ProgressOverlay
          progress={progress}
          caption={textOf('wish_status_photo', { index: Math.ceil(progress * 4), total: 4 })}
        />
      )}
    </CustomAppBar>
  )
}

/**
 * Its footer switches between one row and nine, so the height of the sheet can be watched while it
 * is open. It closes without a result.
 */
const ShortSheet = overlay(function ShortSheet({ close }: Screen) {
  const [rows, setRows] = useState(1)
  return (
    <Sheet
      title={textOf('additionally')}
      onClose={close}
      footer={<PressableButton onPress={() => setRows(rows === 1 ? 9 : 1)}>More or less</PressableButton>}
    >
      {Array.from({ length: rows }, (_, index) => (
        <p key={index} className="p-16">
          As high as its content.
        </p>
      ))}
    </Sheet>
  )
})

/**
 * Closes with the text of its field. Apply is the one place here that passes the text on; onClose
 * gets close as it is. The field stands after 24 rows, so on a screen too low for them it has to
 * be scrolled to.
 */
const LongSheet = overlay(function LongSheet({ close }: Screen<string>) {
  const [text, setText] = useState('')
  return (
    <Sheet
      title={textOf('collection_parameters_settings')}
      onClose={close}
      footer={<PressableButton onPress={() => close(text)}>{textOf('accent_button_apply')}</PressableButton>}
    >
      <div className="px-16">
        {Array.from({ length: 24 }, (_, index) => (
          <p key={index} className="border-b border-black/5 py-14">
            Row {index + 1}
          </p>
        ))}
        <input
          value={text}
          onChange={event => setText(event.target.value)}
          placeholder="A field at the end"
          className="my-16 h-48 w-full card px-16"
        />
      </div>
    </Sheet>
  )
})

/**
 * Takes no close and returns nothing, so its button in the section doesn't pass a result to told.
 */
const Drawer = overlay(function Drawer() {
  return (
    <Sheet title="Feed" from="right">
      <p className="p-16">From the right.</p>
    </Sheet>
  )
})
