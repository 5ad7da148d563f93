import { useImperativeHandle, type InputHTMLAttributes, type KeyboardEvent, type Ref } from 'react'
import { SectionTitle } from '../page/SectionHeader.tsx'
import { limitText } from '../texts/limitText.ts'
import { withDecimalSign } from '../texts/numbers.ts'
import { textOf, type TextKey } from '../texts/texts.ts'
import { numberIn, sanitizeDecimalText, wholePart } from './decimals.ts'
import { useTyping } from './useTyping.ts'

interface TextInputProps {
  value: string | undefined
  /** Gets the clean text at every change. */
  onChanged(text: string): void
  kind?: keyof typeof kinds
  /** In UTF-16 units, as the backend counts. */
  maxLength?: number
  /** Shown while the field is empty. */
  hint?: TextKey | (string & {})
  /** Names the field where no title above it does. */
  label?: TextKey | (string & {})
  /** The keyboard's "done", in place of closing the keyboard. */
  onDone?(): void
  autoFocus?: boolean
  className?: string
}

/** The bare field with its keyboard and its rules, for places with a look of their own. */
export function TextInput({
  value = '',
  onChanged,
  kind = 'text',
  maxLength = Infinity,
  hint,
  label = hint,
  onDone,
  autoFocus,
  className = '',
}: TextInputProps) {
  const { clean, finish = same, ...keyboard } = kinds[kind]
  const [typing] = useTyping<HTMLInputElement>(
    value,
    text => limitText(clean(text), maxLength),
    text => onChanged(finish(text)),
  )
  return (
    <input
      {...keyboard}
      {...typing}
      autoFocus={autoFocus}
      enterKeyHint="done"
      aria-label={label && textOf(label as TextKey)}
      placeholder={hint && textOf(hint as TextKey)}
      onKeyDown={event => {
        if (!isDone(event)) return
        if (onDone) onDone()
        else event.currentTarget.blur()
      }}
      className={`min-w-0 text-ellipsis outline-none placeholder:text-current placeholder:opacity-65 ${className}`}
    />
  )
}

/** The key that ends a composition has the code 229 in Safari. */
const isDone = ({ key, keyCode, nativeEvent }: KeyboardEvent) =>
  key === 'Enter' && !nativeEvent.isComposing && keyCode !== 229

export interface TextAreaHandle {
  /** Changes the text, also while somebody types. */
  write(text: string): void
  focus(): void
}

interface TextAreaProps extends Omit<TextInputProps, 'kind' | 'onDone'> {
  /** It may be long, but has no line breaks. */
  isOneLine?: boolean
  /** Makes the keyboard's "return" send the text. */
  onSend?: (() => void) | undefined
  ref?: Ref<TextAreaHandle>
}

/** The same for longer texts: it grows with what is typed. */
export function TextArea({
  value = '',
  onChanged,
  isOneLine = false,
  onSend,
  maxLength = Infinity,
  hint,
  label = hint,
  autoFocus,
  className = '',
  ref,
}: TextAreaProps) {
  const [typing, write] = useTyping<HTMLTextAreaElement>(
    value,
    text => limitText(tidyText(isOneLine ? text.replaceAll('\n', ' ') : text), maxLength),
    onChanged,
  )
  useImperativeHandle(ref, () => ({ write, focus: () => typing.ref.current!.focus() }))
  return (
    <textarea
      {...typing}
      rows={1}
      autoFocus={autoFocus}
      enterKeyHint={onSend && 'send'}
      onKeyDown={event => {
        if (!onSend || event.shiftKey || !isDone(event)) return
        event.preventDefault()
        onSend()
      }}
      aria-label={label && textOf(label as TextKey)}
      placeholder={hint && textOf(hint as TextKey)}
      className={`block field-sizing-content w-full resize-none bg-transparent outline-none placeholder:text-current placeholder:opacity-65 ${className}`}
    />
  )
}

interface AppTextFieldProps extends Omit<TextInputProps, 'className' | 'onDone'> {
  /** A word at the end, such as the currency. */
  suffix?: string
  onSuffixPress?(): void
}

export function AppTextField({ suffix, onSuffixPress, ...input }: AppTextFieldProps) {
  return (
    <div className="flex h-55 items-center bg-pak_WhiteColor round-15">
      <TextInput {...input} className="h-full flex-1 px-16 type-17" />
      {suffix && (
        <button type="button" onClick={onSuffixPress} className="mr-11 p-[5px] font-bold type-17">
          {suffix}
        </button>
      )}
    </div>
  )
}

/** A field of a form, with its title above it. */
export function LabeledTextField({
  title,
  ...field
}: AppTextFieldProps & { title: TextKey | (string & {}) }) {
  return (
    <div className="px-side">
      <SectionTitle title={title} />
      <AppTextField label={title} {...field} />
    </div>
  )
}

interface MultilineTextAreaProps extends Pick<TextInputProps, 'value' | 'onChanged' | 'hint' | 'label'> {
  maxLength: number
  /** A remark beside the counter. */
  caption?: string
}

export function MultilineTextArea({ value = '', maxLength, caption, ...area }: MultilineTextAreaProps) {
  return (
    <div className="px-side">
      <div className="relative bg-pak_WhiteColor round-15">
        <TextArea
          {...area}
          value={value}
          maxLength={maxLength}
          className="min-h-250 px-16 pt-12 pb-45 leading-[1.4] type-17"
        />
        <div className="pointer-events-none absolute inset-x-16 bottom-15 flex items-end justify-end gap-8">
          {caption && <p className="line-clamp-2 flex-1 opacity-65 type-13">{caption}</p>}
          <span className="tabular-nums opacity-65 type-15">
            {value.length}/{maxLength}
          </span>
        </div>
      </div>
    </div>
  )
}

/** Without blanks before it and without marks that turn the direction of writing. */
const tidyText = (text: string) => text.replace(/[\u200e\u200f]/g, '').trimStart()

const same = (text: string) => text

interface Kind extends Pick<
  InputHTMLAttributes<HTMLInputElement>,
  'inputMode' | 'autoCapitalize' | 'autoComplete'
> {
  clean(text: string): string
  /** What the owner hears of a text that may still go on. */
  finish?(text: string): string
}

const kinds: Record<'text' | 'email' | 'link' | 'wholeNumber' | 'decimalNumber' | 'measure', Kind> = {
  text: { clean: tidyText, autoComplete: 'off' },
  email: { clean: tidyText, inputMode: 'email', autoCapitalize: 'none', autoComplete: 'email' },
  link: { clean: same, inputMode: 'url', autoCapitalize: 'none', autoComplete: 'off' },
  wholeNumber: { clean: numberIn, finish: wholePart, inputMode: 'numeric', autoComplete: 'off' },
  decimalNumber: {
    clean: sanitizeDecimalText,
    finish: text => text.replace(/\.$/, ''),
    inputMode: 'decimal',
    autoComplete: 'off',
  },
  // With the decimal sign of the shown language, also in what its owner hears.
  measure: {
    clean: text => withDecimalSign(sanitizeDecimalText(text)),
    finish: text => text.replace(/\D$/, ''),
    inputMode: 'decimal',
    autoComplete: 'off',
  },
}
