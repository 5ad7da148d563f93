/*
 * Shows what a user wrote about himself and his contacts, each part only if it has something in
 * it. About folds a long text and finds out by measuring whether there is anything to unfold; the
 * contact parts can be copied by a long press.
 */
import { useLayoutEffect, useRef, useState } from 'react'
import Arrow from '~icons/material-symbols/keyboard-arrow-down-rounded'
import Info from '~icons/material-symbols/info-outline-rounded'
import Link from '~icons/material-symbols/link-rounded'
import type { UserProfile } from '../../../model/user.ts'
import { impact } from '../../../platform/haptics.ts'
import { copyTextToClipboard } from '../../../ui/alerts/notice.tsx'
import { openLink } from '../../../ui/navigation/links.ts'
import { CommentLinkedText } from '../../../ui/texts/CommentLinkedText.tsx'
import { textOf } from '../../../ui/texts/texts.ts'
import { useLongPress } from '../../../ui/useLongPress.ts'

/** What somebody tells about himself, and how to reach him. */
export function ProfileAboutCard({ user: { preferences } }: { user: UserProfile }) {
  const about = preferences?.profile?.about?.trim()
  const { contact_text, contact_link } = preferences?.contacts ?? {}
  // Trimmed like the text above, so that a field of mere spaces counts as empty.
  const [text, link] = [contact_text?.trim(), contact_link?.trim()]
  // With nothing to tell, the card goes altogether and leaves no empty frame.
  if (!about && !text && !link) return null
  return (
    <div className="mx-15 my-10 divide-y divide-current/10 border border-current/10 bg-pane round-15">
      {about && <About text={about} />}
      {text && <ContactText text={text} />}
      {link && <ContactLink link={link} />}
    </div>
  )
}

const linkLook = 'font-bold underline'

/** A long text is folded to three lines. */
function About({ text }: { text: string }) {
  const [isOpen, setOpen] = useState(false)
  // Whether the folded text is cut off. It decides on the button and on whether a click on the
  // text does anything.
  const [isLong, setLong] = useState(false)
  const words = useRef<HTMLDivElement>(null)
  useLayoutEffect(() => {
    const { current: box } = words
    // Measured only while folded: an open box is as high as its text, would pass for short and
    // lose the button that folds it. One pixel of difference is put down to rounding, so 64 in a
    // box of 63 is not long, 65 is.
    const observer = new ResizeObserver(() => !isOpen && setLong(box!.scrollHeight > box!.clientHeight + 1))
    // An observer reports once as soon as it begins, which gives the first measurement; later ones
    // come when the width changes the line breaks.
    observer.observe(box!)
    return () => observer.disconnect()
  }, [text, isOpen])
  // Serves both the button and a click on the text.
  const toggle = () => {
    impact('light')
    setOpen(!isOpen)
  }
  return (
    <div className="p-12">
      <div
        ref={words}
        // The click that ends a selection shall leave the text as it is.
        onClick={() => isLong && getSelection()?.isCollapsed && toggle()}
        className={`select-text ${isOpen ? '' : 'line-clamp-3'}`}
      >
        <CommentLinkedText text={text} className="leading-[1.4] type-15" linkClassName={linkLook} />
      </div>
      {isLong && (
        <button
          type="button"
          aria-expanded={isOpen}
          onClick={toggle}
          className="-mb-12 flex items-center gap-4 py-12 font-extrabold press type-14"
        >
          {textOf(isOpen ? 'hide' : 'read_more')}
          <Arrow className={`size-16 ${isOpen ? 'rotate-180' : ''}`} />
        </button>
      )}
    </div>
  )
}

function ContactText({ text }: { text: string }) {
  // Copies the whole text, also where parts of it are links.
  const press = useLongPress(() => void copyTextToClipboard(text, 'text_copied'))
  return (
    <div {...press} className="flex gap-8 p-12">
      <Info className="mt-2 size-16 shrink-0" />
      <div>
        <CommentLinkedText text={text} className="font-medium type-15" linkClassName={linkLook} />
      </div>
    </div>
  )
}

function ContactLink({ link }: { link: string }) {
  // Holding copies the link, while a tap opens it.
  const press = useLongPress(() => void copyTextToClipboard(link, 'text_copied'))
  return (
    <button
      type="button"
      {...press}
      onClick={() => void openLink(link)}
      className="flex min-h-44 w-full items-center gap-8 p-12 text-left press"
    >
      <Link className="size-16 shrink-0" />
      <span className={`truncate type-15 ${linkLook}`}>{link}</span>
    </button>
  )
}
