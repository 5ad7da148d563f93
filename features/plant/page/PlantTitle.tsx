/*
 * Shows the plant's name with its variety, its identifier and an archive mark where there are any.
 * One transparent button lies over the whole block, so a tap on any of these lines copies the name
 * and nothing else.
 */
import { observer } from 'mobx-react-lite'
import Archive from '~icons/material-symbols/archive-outline-rounded'
import Copy from '~icons/material-symbols/content-copy-outline-rounded'
import { labelled, textOf } from '../../../ui/texts/texts.ts'
import type { PlantModel } from './PlantModel.ts'
import { useCopy } from './useCopy.ts'

/** What the plant is called. A tap copies the name. */
export const PlantTitle = observer(function PlantTitle({ model }: { model: PlantModel }) {
  // While isCopied is true the icon appears and the button's label says that the text was copied.
  const [isCopied, copy] = useCopy(1)
  // The empty object lets the title render without a plant. All three fields are then undefined,
  // and with no name there is no button to copy it.
  const { name, variety, custom_identifier } = model.plant ?? {}
  return (
    <div className="px-side">
      <div className="relative px-40 text-center leading-tight transition-[scale] duration-100 active:scale-96">
        {model.isArchived && (
          <p className="mb-4 flex items-center justify-center gap-4 font-bold opacity-65 type-16">
            <Archive className="size-20" />
            {textOf('archive_label')}
          </p>
        )}
        <h2 className="font-bold wrap-anywhere type-20">{name}</h2>
        {variety && <p className="mt-2 font-medium wrap-anywhere type-18">{variety}</p>}
        {custom_identifier && (
          <p className="mt-2 font-medium wrap-anywhere opacity-80 type-16">{custom_identifier}</p>
        )}
        {name && (
          <button
            type="button"
            aria-label={labelled(textOf(isCopied ? 'text_copied' : 'copy_text'), name)}
            onClick={() => void copy(name)}
            className="absolute inset-0 flex items-center justify-end pr-10 round-15"
          >
            {isCopied && <Copy className="size-20" />}
          </button>
        )}
      </div>
    </div>
  )
})
