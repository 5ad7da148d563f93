/*
 * Shows the pages of one document as they arrive and lets the user turn, print or share it.
 * `PdfPreviewModel` holds the state and runs the worker; the components observe it. Print and
 * share may be pressed before the file exists, since both wait for `getFile`. A failed build
 * replaces pages and buttons with a retry, which starts a new build.
 */
import { observer } from 'mobx-react-lite'
import { useEffect, useRef, useState } from 'react'
import { Virtualizer } from 'virtua'
import Print from '~icons/material-symbols/print-outline-rounded'
import Rotate from '~icons/material-symbols/screen-rotation-outline-rounded'
import Share from '~icons/material-symbols/share-outline'
import { impact } from '../../../platform/haptics.ts'
import { printPdf } from '../../../platform/print.ts'
import { share } from '../../../platform/share.ts'
import { showNotice } from '../../../ui/alerts/notice.tsx'
import { BusyLabel } from '../../../ui/buttons/BusyLabel.tsx'
import type { Icon } from '../../../ui/icon.ts'
import { CustomAppBar } from '../../../ui/page/CustomAppBar.tsx'
import { RetryPlaceholder } from '../../../ui/page/placeholders.tsx'
import { ProgressSpinner } from '../../../ui/pictures/ProgressSpinner.tsx'
import { textOf, type TextKey } from '../../../ui/texts/texts.ts'
import { useAction } from '../../../ui/useAction.ts'
import type { PdfDocument } from '../pdf/document.ts'
import { PdfPage } from './PdfPage.tsx'
import { PdfPreviewModel } from './PdfPreviewModel.ts'

/** A document before it is printed or sent. */
export default observer(function PdfPreviewScreen({ document }: { document: PdfDocument }) {
  // One model for as long as the screen is mounted. A different `document` passed later would not
  // reach it.
  const [model] = useState(() => new PdfPreviewModel(document))
  useEffect(() => {
    // The cleanup ends a worker that is still busy. If the effect runs again, `start` builds anew
    // unless a file was finished or the build failed.
    model.start()
    return () => model.stop()
  }, [model])

  const print = async () => {
    // Resolves without a file when the build fails. Then nothing is printed and no notice is
    // needed, as the screen already shows the retry.
    const file = await model.getFile()
    try {
      if (file) await printPdf(file)
    } catch (error) {
      console.log(`❌ print: ${error}`)
      showNotice('alert_error')
    }
  }
  const send = async () => {
    const file = await model.getFile()
    // A missing file is passed over in silence for the same reason; only a share without success
    // brings the notice.
    if (file && !(await share({ files: [file] }))) showNotice('alert_error')
  }
  return (
    <CustomAppBar title={textOf('preview_document')}>
      {model.hasFailed ? (
        <div className="h-full pt-bar">
          <RetryPlaceholder onRetry={() => model.build()} />
        </div>
      ) : (
        <>
          <Pages model={model} />
          <footer className="absolute inset-x-0 bottom-0 flex justify-evenly border-t border-edge bg-pak_WhiteColor pt-8 pb-safe">
            <BarButton label="label_rotate" icon={Rotate} onPress={() => model.turn()} />
            <BarButton label="label_print" icon={Print} onPress={print} />
            <BarButton label="share_button" icon={Share} onPress={send} />
          </footer>
        </>
      )}
    </CustomAppBar>
  )
})

/**
 * An observer of its own: it reads pages, size and fonts while it renders, so new pages redraw
 * this part, and the screen around it only follows `hasFailed`.
 */
const Pages = observer(function Pages({ model: { pages, size, fontRules } }: { model: PdfPreviewModel }) {
  const area = useRef<HTMLDivElement>(null)
  // Holds only until some build has brought pages. After a turn the old ones stay, in their old
  // size, because the model changes both together.
  if (pages.length === 0) {
    return (
      <div className="flex h-full flex-col items-center justify-center gap-16">
        <ProgressSpinner className="size-32" />
        <p className="opacity-65 type-15">{textOf('download_data')}</p>
      </div>
    )
  }
  return (
    <div
      ref={area}
      tabIndex={0}
      className="absolute inset-0 overflow-y-auto px-side pt-bar pb-100 outline-none"
    >
      <style>{fontRules}</style>
      <Virtualizer scrollRef={area} startMargin={56}>
        {pages.map((page, index) => (
          <div key={index} className="pt-10 pb-5">
            <PdfPage page={page} size={size} />
          </div>
        ))}
      </Virtualizer>
    </div>
  )
})

/**
 * `onPress` may return anything, so the immediate turn and the slower print and share fit the same
 * button.
 */
function BarButton({ label, icon: Sign, onPress }: { label: TextKey; icon: Icon; onPress(): unknown }) {
  const [press, isBusy] = useAction(onPress)
  return (
    <button
      type="button"
      aria-label={textOf(label)}
      aria-busy={isBusy}
      onClick={() => (impact('light'), void press())}
      className="grid size-48 place-items-center rounded-full press"
    >
      <BusyLabel isBusy={isBusy}>
        <Sign className="size-24" />
      </BusyLabel>
    </button>
  )
}
