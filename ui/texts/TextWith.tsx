import { Fragment, type ReactNode } from 'react'
import { textOf, type TextKey } from './texts.ts'

/**
 * A text with views in its places: `<TextWith text="reply_to" name={<b>Mira</b>} />`. They stand where the shown language
 * wants them.
 */
export const TextWith = ({ text, ...views }: { text: string; [place: string]: ReactNode }) =>
  textOf(text as TextKey)
    .split(/%?\{(\w+)\}/)
    .map((part, index) => (index % 2 ? <Fragment key={part}>{views[part]}</Fragment> : part))
