/*
 * Shows a plant's two notes, the private one first, from one table that names the field and the
 * texts of each. A note with text becomes a card that can be copied and, when long, unfolded; an
 * empty one becomes a button for adding it, if the user may edit. Both ways of editing open the
 * same editor, which saves the one field it was given. Whether a note is open or was just copied
 * is state of its own card, so the two don't affect each other.
 */
import { observer } from 'mobx-react-lite'
import { useState } from 'react'
import Check from '~icons/material-symbols/check-rounded'
import Copy from '~icons/material-symbols/content-copy-outline-rounded'
import Notes from '~icons/material-symbols/notes-rounded'
import StickyNote from '~icons/material-symbols/sticky-note-2-outline-rounded'
import type { Icon } from '../../../ui/icon.ts'
import { open } from '../../../ui/navigation/navigation.ts'
import { OneFieldEditorScreen } from '../../../ui/page/OneFieldEditorScreen.tsx'
import { SectionHeader } from '../../../ui/page/SectionHeader.tsx'
import { textOf, type TextKey } from '../../../ui/texts/texts.ts'
import { patchPlant } from '../api.ts'
import { AddButton } from './AddButton.tsx'
import type { PlantModel } from './PlantModel.ts'
import { useCopy } from './useCopy.ts'

/**
 * The field name does three jobs: it reads the text from the plant, keys the list for React and
 * names what the editor sends.
 */
interface NoteKind {
  field: 'note' | 'public_note'
  title: TextKey
  hint: TextKey
  savedMessage: TextKey
  add: TextKey
  icon: Icon
  /** Sets the first button apart from the one for photos. */
  space: string
}

/**
 * The order here is the order on the page.
 */
const kinds: NoteKind[] = [
  {
    field: 'note',
    title: 'notes_title',
    hint: 'notes_placeholder',
    savedMessage: 'saved_notes',
    add: 'notebook_wishlist_add_note',
    icon: StickyNote,
    space: 'mt-20',
  },
  {
    field: 'public_note',
    title: 'public_notes_title',
    hint: 'plant_notes_placeholder',
    savedMessage: 'saved_notes_public',
    add: 'add_public_notes',
    icon: Notes,
    space: '',
  },
]

interface PlantNotesProps {
  model: PlantModel
  /** In a sheet they are there to be read, and nothing of them is folded. */
  compact?: boolean
}

/** What the owner has written for himself and for others. */
export const PlantNotes = observer(function PlantNotes({ model, compact = false }: PlantNotesProps) {
  const { plantId, plant } = model
  // In a sheet even the owner just reads: neither the edit action nor the add buttons appear.
  const canEdit = model.isOwnPlant && !compact
  return kinds.map(kind => {
    const text = plant?.[kind.field]
    const edit = () => void open(NoteEditor, { plantId, kind, text })
    // A note of nothing but spaces or line breaks counts as empty and gets the add button.
    if (text?.trim()) {
      return (
        <section key={kind.field}>
          <SectionHeader title={kind.title} {...(canEdit && { onAction: edit })} />
          <Note text={text} isFolding={!compact} />
        </section>
      )
    }
    // Without the right to edit this is false, for which React draws nothing.
    return (
      canEdit && (
        <div key={kind.field} className={`px-side ${kind.space}`}>
          <AddButton icon={kind.icon} label={textOf(kind.add)} onPress={edit} />
        </div>
      )
    )
  })
})

/**
 * A long note has its beginning and its whole text in the page at once, so that they can fade. The
 * hidden one is inert, which keeps it from focus and from screen readers.
 */
function Note({ text, isFolding }: { text: string; isFolding: boolean }) {
  const [isOpen, setOpen] = useState(false)
  const [isCopied, copy] = useCopy(2)
  // Spreading splits by code points and not by UTF-16 units, so an emoji made of a surrogate pair
  // isn't cut in half at the limit.
  const beginning = [...text].slice(0, 100).join('')
  // The beginning differs from the text just when something was cut off: 100 characters stay
  // whole, 101 are folded.
  const isLong = isFolding && beginning !== text
  const toggle = () => setOpen(!isOpen)
  const CopyIcon = isCopied ? Check : Copy
  // The text toggles on a click if nothing is selected, while the button below toggles regardless.
  // Copying takes the whole text, even when it is folded.
  return (
    <div className="px-side">
      <div className="card p-15">
        <div className="flex items-start gap-8">
          <div
            // The click that ends a selection shall leave the text as it is.
            onClick={() => isLong && getSelection()?.isCollapsed && toggle()}
            className="grid flex-1 whitespace-pre-line wrap-anywhere select-text type-15"
          >
            {isLong ? <FoldedText beginning={beginning} text={text} isOpen={isOpen} /> : text}
          </div>
          <button
            type="button"
            aria-label={textOf(isCopied ? 'text_copied' : 'copy_text')}
            onClick={() => void copy(text)}
            className={`-my-6 -mr-6 shrink-0 rounded-full p-6 transition-colors duration-200 ${isCopied ? 'bg-pak_BlackDark01Color/10' : 'text-pak_BlackDark01Color/50'}`}
          >
            <CopyIcon className="size-20" />
          </button>
        </div>
        {isLong && (
          <button
            type="button"
            aria-expanded={isOpen}
            onClick={toggle}
            className="-mb-15 w-full py-15 font-medium type-15"
          >
            {textOf(isOpen ? 'show_less' : 'show_more')}
          </button>
        )}
      </div>
    </div>
  )
}

/** Both texts lie in one place: they fade into each other while the card grows or shrinks. */
const FoldedText = ({ beginning, text, isOpen }: { beginning: string; text: string; isOpen: boolean }) => (
  <>
    <p
      inert={isOpen}
      className={`col-start-1 row-start-1 transition-opacity duration-200 ${isOpen ? 'opacity-0' : ''}`}
    >
      {beginning}...
    </p>
    <div
      inert={!isOpen}
      className={`col-start-1 row-start-1 grid overflow-hidden transition-[grid-template-rows,opacity] duration-200 ${isOpen ? 'grid-rows-[1fr]' : 'grid-rows-[0fr] opacity-0'}`}
    >
      <p className="min-h-0">{text}</p>
    </div>
  </>
)

/**
 * The computed key sends a single field, so saving one note leaves the other out of the request.
 */
const NoteEditor = ({
  plantId,
  kind,
  text,
}: {
  plantId: number
  kind: NoteKind
  text: string | undefined
}) => (
  <OneFieldEditorScreen
    title={kind.title}
    hint={kind.hint}
    text={text}
    maxLength={4000}
    savedMessage={kind.savedMessage}
    save={edited => patchPlant(plantId, { [kind.field]: edited })}
  />
)
