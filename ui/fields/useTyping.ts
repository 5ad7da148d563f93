import {
  useLayoutEffect,
  useRef,
  useState,
  type ChangeEvent,
  type CompositionEvent,
  type FocusEvent,
} from 'react'

type Field = HTMLInputElement | HTMLTextAreaElement

/**
 * Ties a field to its value. The owner hears the clean text at once, but what is being typed is left alone: a new value
 * from outside waits until the field is left, and nothing is cleaned while the keyboard composes a character, as those
 * for Chinese, Korean, Thai and Vietnamese do. `write` changes it all the same, as when a text was sent or a symbol added.
 */
export function useTyping<F extends Field>(
  value: string,
  clean: (text: string) => string,
  onChanged: (text: string) => void,
) {
  const field = useRef<F>(null)
  const [defaultValue] = useState(value)
  useLayoutEffect(() => {
    if (document.activeElement !== field.current) field.current!.value = value
  }, [value])
  const write = (text: string) => {
    const written = clean(text)
    field.current!.value = written
    onChanged(written)
  }
  const typing = {
    ref: field,
    defaultValue,
    onChange({ target, nativeEvent }: ChangeEvent<F>) {
      if (!(nativeEvent as InputEvent).isComposing) tidy(target, clean)
      onChanged(clean(target.value))
    },
    onCompositionEnd: ({ currentTarget }: CompositionEvent<F>) => tidy(currentTarget, clean),
    onBlur({ target }: FocusEvent<F>) {
      target.value = value
    },
  }
  return [typing, write] as const
}

/** The cursor stays behind the same character. */
function tidy(field: Field, clean: (text: string) => string) {
  const text = clean(field.value)
  if (text === field.value) return
  const cursor = clean(field.value.slice(0, field.selectionEnd ?? undefined)).length
  field.value = text
  field.setSelectionRange(cursor, cursor)
}
