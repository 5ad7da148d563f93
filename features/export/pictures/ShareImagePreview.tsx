/*
 * Shows a finished picture in an overlay, from where it can be sent or saved to the gallery. The
 * picture arrives as a blob and gets a temporary address for display, while sending and saving use
 * the blob itself. Both actions report their outcome by a notice and leave the overlay open. It
 * closes by its button or by a tap beside the picture, which is told from a tap on the picture by
 * comparing the event's target with the element that listens.
 */
import { useEffect, useState } from 'react'
import Close from '~icons/material-symbols/close-rounded'
import Download from '~icons/material-symbols/download-rounded'
import Share from '~icons/material-symbols/share-outline'
import { savePicture } from '../../../platform/gallery.ts'
import { impact } from '../../../platform/haptics.ts'
import { share } from '../../../platform/share.ts'
import { showNotice } from '../../../ui/alerts/notice.tsx'
import { BusyLabel } from '../../../ui/buttons/BusyLabel.tsx'
import type { Icon } from '../../../ui/icon.ts'
import { overlay, type Screen } from '../../../ui/navigation/navigation.ts'
import { textOf, type TextKey } from '../../../ui/texts/texts.ts'
import { useAction } from '../../../ui/useAction.ts'

interface ShareImagePreviewProps extends Screen {
  picture: Blob
  /** Begins the name of its file. */
  name: string
  /** Goes along when it is sent. */
  link: string | undefined
}

/** A finished picture over the page it was made on. */
export const ShareImagePreview = overlay(function ShareImagePreview({
  picture,
  name,
  link,
  close,
}: ShareImagePreviewProps) {
  // Undefined during the first render, since the address is only made in the effect. Until then no
  // image is drawn.
  const [source, setSource] = useState<string>()
  useEffect(() => {
    const address = URL.createObjectURL(picture)
    setSource(address)
    // An object address keeps its blob in memory until it is revoked. This runs when another
    // picture comes and when the overlay goes.
    return () => URL.revokeObjectURL(address)
  }, [picture])

  // A function, so that the time is read at each press and a second save gets another name. A
  // `name` of `plant` gives something like `plant_1700000000000`, to which only `send` adds an
  // extension.
  const fileName = () => `${name}_${Date.now()}`
  const [send, isSending] = useAction(async () => {
    const file = new File([picture], `${fileName()}.png`, { type: picture.type })
    // `share` tells of failure by a falsy result, which is turned into the notice here.
    if (!(await share({ text: link, files: [file] }))) showNotice('ai_analysis_save_error', 'error')
  })
  // Saving reports failure by throwing, unlike `share`, so the success notice stands after the
  // await and is skipped when it fails.
  const [save, isSaving] = useAction(async () => {
    try {
      await savePicture(picture, fileName())
      showNotice('ai_analysis_saved_to_gallery')
    } catch (error) {
      console.log(`❌ ${name}: ${error}`)
      showNotice('ai_analysis_save_error', 'error')
    }
  })
  // One action at a time: while either runs, both buttons ignore presses, but only the one that
  // was pressed shows that it is busy.
  const isDisabled = isSending || isSaving
  return (
    <div
      role="dialog"
      aria-modal
      aria-label={textOf('preview_document')}
      tabIndex={-1}
      onClick={event => event.target === event.currentTarget && close()}
      className="absolute inset-0 flex flex-col bg-pak_BlackDarkStatic01Color/75 pt-(--inset-top) outline-none backdrop-blur-[15px] transition-opacity duration-300 group-data-leaving/layer:opacity-0 starting:opacity-0"
    >
      <CloseButton onPress={() => close()} />
      <div
        onClick={event => event.target === event.currentTarget && close()}
        className="grid min-h-0 flex-1 grid-cols-1 grid-rows-1 place-items-center px-16"
      >
        {source && (
          <img src={source} alt={textOf('preview_document')} className="max-h-full max-w-full round-20" />
        )}
      </div>
      <div className="flex gap-10 px-20 pt-12 pb-safe">
        <PillButton
          isDisabled={isDisabled}
          icon={Share}
          label="share_button"
          isBusy={isSending}
          onPress={send}
          className="border border-white/30 bg-white/10 text-white"
        />
        <PillButton
          isDisabled={isDisabled}
          icon={Download}
          label="save"
          isBusy={isSaving}
          onPress={save}
          className="bg-white text-pak_BlackDarkStatic01Color"
        />
      </div>
    </div>
  )
})

/**
 * Placed at the right by `self-end`, which needs a flex column as parent. `SharePlantScreen` uses
 * it in the same way.
 */
export const CloseButton = ({ onPress }: { onPress(): void }) => (
  <button
    type="button"
    aria-label={textOf('alert_button_close')}
    onClick={onPress}
    className="m-15 grid size-44 shrink-0 place-items-center self-end rounded-full bg-white/35 text-white press"
  >
    <Close className="size-24" />
  </button>
)

/**
 * `isBusy` is about this button's own action, `isDisabled` about either of the two.
 */
interface PillButtonProps {
  icon: Icon
  label: TextKey
  isBusy: boolean
  isDisabled: boolean
  onPress(): unknown
  className: string
}

const PillButton = ({ icon: Sign, label, isBusy, isDisabled, onPress, className }: PillButtonProps) => (
  <button
    type="button"
    aria-busy={isBusy}
    aria-disabled={isDisabled}
    onClick={() => {
      // `aria-disabled` only announces the state and doesn't stop clicks as `disabled` would.
      // Without this check a second press would vibrate and start the action again.
      if (isDisabled) return
      impact('medium')
      onPress()
    }}
    className={`grid min-h-52 flex-1 place-items-center rounded-full px-16 font-bold press type-16 ${className}`}
  >
    <BusyLabel isBusy={isBusy}>
      <span className="flex items-center gap-8">
        <Sign className="size-20 shrink-0" />
        {textOf(label)}
      </span>
    </BusyLabel>
  </button>
)
