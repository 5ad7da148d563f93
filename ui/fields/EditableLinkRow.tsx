import { useState } from 'react'
import Check from '~icons/material-symbols/check-rounded'
import Edit from '~icons/material-symbols/edit-outline-rounded'
import Link from '~icons/material-symbols/link-rounded'
import { openLink } from '../navigation/links.ts'
import { ProgressSpinner } from '../pictures/ProgressSpinner.tsx'
import { labelled, type TextKey, textOf } from '../texts/texts.ts'
import { useAction } from '../useAction.ts'
import { TextInput } from './AppTextField.tsx'
import { IconTile } from './IconTile.tsx'

interface EditableLinkRowProps {
  title: TextKey
  link: string | undefined
  /** The ground of the icon. */
  iconClassName: string
  /** Gets the text as it was typed, and tells whether it was taken. */
  save(link: string): Promise<boolean>
}

/** A row of a settings card for one web link, edited in place. It stays open when the link was not saved. */
export function EditableLinkRow({ title, link = '', iconClassName, save }: EditableLinkRowProps) {
  const [edited, setEdited] = useState<string>()
  const isEditing = edited !== undefined
  const [toggle, isSaving] = useAction(async () => {
    if (!isEditing) setEdited(link)
    else if (await save(edited)) setEdited(undefined)
  })
  return (
    <div className="px-16 py-11">
      <div className="relative flex items-start gap-16">
        <IconTile icon={Link} className={iconClassName} />
        <div className="min-w-0 flex-1 pr-21">
          <h3 className="type-17">{textOf(title)}</h3>
          {!isEditing && link && (
            <button
              type="button"
              onClick={() => void openLink(link)}
              className="relative z-1 mt-2 line-clamp-2 text-left font-bold wrap-anywhere underline type-13"
            >
              {link}
            </button>
          )}
          {!isEditing && !link && <p className="mt-2 opacity-65 type-13">{textOf('link_not_provided')}</p>}
        </div>
        <button
          type="button"
          aria-label={labelled(textOf(title), textOf(isEditing ? 'save' : 'edit'))}
          aria-busy={isSaving}
          onClick={() => void toggle()}
          className="absolute inset-0 flex items-start justify-end pt-4 text-current/65"
        >
          {isSaving ? (
            <ProgressSpinner className="size-16" />
          ) : isEditing ? (
            <Check className="size-16" />
          ) : (
            <Edit className="size-16" />
          )}
        </button>
      </div>
      {isEditing && (
        <div className="mt-15 border-t border-current/10 pt-10 transition-opacity duration-300 starting:opacity-0">
          <TextInput
            autoFocus
            kind="link"
            value={edited}
            onChanged={setEdited}
            onDone={() => void toggle()}
            label={title}
            hint="https://..."
            className="w-full type-16"
          />
          <p className="mt-8 font-medium opacity-65 type-12">{textOf('link_warning_hint')}</p>
        </div>
      )}
    </div>
  )
}
