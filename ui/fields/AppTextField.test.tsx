import { useRef, useState } from 'react'
import { beforeEach, expect, test } from 'vitest'
import { cdp, page, userEvent } from 'vitest/browser'
import { render } from '../../tests/render.tsx'
import { AppTextField, MultilineTextArea, TextArea, type TextAreaHandle } from './AppTextField.tsx'

interface Keyboard {
  send(command: 'Input.imeSetComposition', text: object): Promise<void>
  send(command: 'Input.insertText', text: object): Promise<void>
}

let told: string[]
beforeEach(() => {
  told = []
})

type Kind = Parameters<typeof AppTextField>[0]['kind']

function Field({ kind, maxLength = 100 }: { kind?: Kind; maxLength?: number }) {
  const [text, setText] = useState('')
  const change = (next: string) => {
    told.push(next)
    setText(next)
  }
  return (
    <>
      <AppTextField
        label="Text"
        {...(kind && { kind })}
        maxLength={maxLength}
        value={text}
        onChanged={change}
      />
      <button type="button" onClick={() => setText('from outside')}>
        Set
      </button>
    </>
  )
}

const field = page.getByRole('textbox')

test.each([
  ['decimalNumber', '1,5', '1.5', '1.5'],
  ['decimalNumber', '7,', '7.', '7'],
  ['decimalNumber', '.', '.', ''],
  ['wholeNumber', '12.50a', '12.50', '12'],
  ['text', '  two words ', 'two words ', 'two words '],
] as const)('%s: typing "%s" shows "%s" and tells "%s"', async (kind, typed, shown, heard) => {
  await render(<Field kind={kind} />)
  await field.click()
  await userEvent.keyboard(typed)
  await expect.element(field).toHaveValue(shown)
  expect(told.at(-1)).toBe(heard)
  await userEvent.tab()
  await expect.element(field).toHaveValue(heard)
})

test('a text is not touched while the keyboard composes it, though its owner hears the clean one', async () => {
  await render(<Field maxLength={3} />)
  await field.click()
  const keyboard = cdp() as unknown as Keyboard
  for (const text of ['ㅎ', '하', '한', '한국어 말']) {
    await keyboard.send('Input.imeSetComposition', {
      text,
      selectionStart: text.length,
      selectionEnd: text.length,
    })
    await expect.element(field).toHaveValue(text)
  }
  expect(told).toEqual(['ㅎ', '하', '한', '한국어'])
  await keyboard.send('Input.insertText', { text: '한국어 말' })
  await expect.element(field).toHaveValue('한국어')
})

test('a text that is too long is cut between characters, and the cursor stays where it was', async () => {
  await render(<Field maxLength={8} />)
  await field.fill('1234👍🏽👍🏽')
  await expect.element(field).toHaveValue('1234👍🏽')
  await userEvent.keyboard('{Home}{ArrowRight},')
  const element = field.element() as HTMLInputElement
  expect([element.value, element.selectionStart]).toEqual(['1,234', 2])
})

test('a new text from outside waits until the field is left', async () => {
  await render(<Field />)
  await field.fill('typed')
  const button = page.getByRole('button').element() as HTMLElement
  button.click()
  await new Promise(requestAnimationFrame)
  await expect.element(field).toHaveValue('typed')
  await userEvent.tab()
  await expect.element(field).toHaveValue('from outside')
})

test('its owner can add to a text and empty it while somebody types', async () => {
  function Comment() {
    const [text, setText] = useState('')
    const area = useRef<TextAreaHandle>(null)
    return (
      <>
        <TextArea ref={area} label="Comment" maxLength={9} value={text} onChanged={setText} />
        <button type="button" onMouseDown={() => area.current!.write(`${text}🌱`)}>
          Leaf
        </button>
        <button type="button" onMouseDown={() => area.current!.write('')}>
          Send
        </button>
        <output>{text}</output>
      </>
    )
  }
  await render(<Comment />)
  await field.fill('A fern ')
  const press = (name: string) =>
    page
      .getByRole('button', { name })
      .element()
      .dispatchEvent(new MouseEvent('mousedown', { bubbles: true }))
  for (const told of ['A fern 🌱', 'A fern 🌱', '']) {
    press(told ? 'Leaf' : 'Send')
    await expect.element(page.getByRole('status')).toHaveTextContent(told)
    await expect.element(field).toHaveValue(told)
    await expect.element(field).toHaveFocus()
  }
})

test('a text area counts as the backend does, and drops marks of direction', async () => {
  function Notes() {
    const [text, setText] = useState('')
    return <MultilineTextArea label="Notes" maxLength={50} value={text} onChanged={setText} />
  }
  await render(<Notes />)
  await field.fill('\n\u200e👨‍👩‍👧‍👦 ok')
  await expect.element(field).toHaveValue('👨‍👩‍👧‍👦 ok')
  await expect.element(page.getByText('14/50')).toBeVisible()
})
