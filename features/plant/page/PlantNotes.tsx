import { observer } from 'mobx-react-lite'
import { useState, type ComponentType } from 'react'
import Check from '~icons/material-symbols/check-rounded'
import Copy from '~icons/material-symbols/content-copy-outline-rounded'
import Notes from '~icons/material-symbols/notes-rounded'
import StickyNote from '~icons/material-symbols/sticky-note-2-outline-rounded'
import { open } from '../../../ui/navigation/navigation.ts'
import { OneFieldEditorScreen } from '../../../ui/page/OneFieldEditorScreen.tsx'
import { SectionHeader } from '../../../ui/page/SectionHeader.tsx'
import { textOf, type TextKey } from '../../../ui/texts/texts.ts'
import { patchPlant } from '../api.ts'
import type { PlantModel } from './PlantModel.ts'
import { useCopy } from './useCopy.ts'

interface NoteKind {
  field: 'note' | 'public_note'
  title: TextKey
  hint: TextKey
  savedMessage: TextKey
  add: TextKey
  icon: ComponentType<{ className?: string }>
}

const kinds: NoteKind[] = [
  {
    field: 'note',
    title: 'notes_title',
    hint: 'notes_placeholder',
    savedMessage: 'saved_notes',
    add: 'notebook_wishlist_add_note',
    icon: StickyNote,
  },
  {
    field: 'public_note',
    title: 'public_notes_title',
    hint: 'plant_notes_placeholder',
    savedMessage: 'saved_notes_public',
    add: 'add_public_notes',
    icon: Notes,
  },
]

/** What the owner has written for himself and for others. */
export const PlantNotes = observer(function PlantNotes({ model }: { model: PlantModel }) {
  const { plantId, plant, isOwnPlant } = model
  return kinds.map(kind => {
    const text = plant?.[kind.field]
    const edit = () => void open(NoteEditor, { plantId, kind, text })
    if (text) {
      return (
        <section key={kind.field}>
          <SectionHeader title={kind.title} {...(isOwnPlant && { onAction: edit })} />
          <Note text={text} />
        </section>
      )
    }
    return (
      isOwnPlant && (
        <div key={kind.field} className="px-side">
          <button
            type="button"
            onClick={edit}
            className="flex w-full items-center justify-center gap-8 border border-pak_YellowLight07Color/40 bg-pak_WhiteColor p-12 font-bold round-12 press type-15"
          >
            <kind.icon className="size-20 shrink-0 text-pak_YellowLight07Color" />
            <span className="truncate">{textOf(kind.add)}</span>
          </button>
        </div>
      )
    )
  })
})

/** A long text is folded at first. */
function Note({ text }: { text: string }) {
  const [isOpen, setOpen] = useState(false)
  const [isCopied, copy] = useCopy(2)
  const characters = [...text]
  const isLong = characters.length > foldedLength
  const CopyIcon = isCopied ? Check : Copy
  return (
    <div className="px-side">
      <div className="card p-15">
        <div className="flex items-start gap-8">
          <p
            key={String(isOpen)}
            className="flex-1 whitespace-pre-line wrap-anywhere transition-opacity duration-200 select-text type-15 starting:opacity-0"
          >
            {isLong && !isOpen ? `${characters.slice(0, foldedLength).join('')}...` : text}
          </p>
          <button
            type="button"
            aria-label={textOf(isCopied ? 'text_copied' : 'copy_text')}
            onClick={() => void copy(text)}
            className={`shrink-0 rounded-full p-6 transition-colors duration-200 ${isCopied ? 'bg-pak_BlackDark01Color/10' : 'text-pak_BlackDark01Color/50'}`}
          >
            <CopyIcon className="size-20" />
          </button>
        </div>
        {isLong && (
          <button
            type="button"
            aria-expanded={isOpen}
            onClick={() => setOpen(!isOpen)}
            className="-mb-15 w-full py-15 font-medium type-15"
          >
            {textOf(isOpen ? 'show_less' : 'show_more')}
          </button>
        )}
      </div>
    </div>
  )
}

const foldedLength = 100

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
    save={async edited => (await patchPlant(plantId, { [kind.field]: edited })).status === 'success'}
  />
)
