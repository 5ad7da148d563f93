import { observable } from 'mobx'
import type { ApiResult } from './network/call.ts'
import { tokens } from './network/tokens.ts'
import { onSignOut } from './session.ts'

const running = new Set<string>()

/**
 * Shows a change at once and takes it back unless it succeeded. `change` makes it and returns how to undo it; the undo
 * must find its object again, since a list may have been loaded anew meanwhile. While a change of the same name runs,
 * nothing happens and nothing is answered.
 */
export async function optimistic<T>(
  name: string,
  change: () => () => void,
  send: () => Promise<ApiResult<T>>,
): Promise<ApiResult<T> | undefined> {
  if (running.has(name)) return undefined
  running.add(name)
  const { logouts } = tokens
  const revert = change()
  // After a logout it would bring back what belonged to the last user.
  const undo = () => tokens.logouts === logouts && revert()
  try {
    const result = await send()
    if (result.status !== 'success') undo()
    return result
  } catch (error) {
    undo()
    throw error
  } finally {
    running.delete(name)
  }
}

const wanted = observable.map<string, boolean>()

onSignOut(() => wanted.clear())

/** What the last tap has turned this to, until the backend has agreed. */
export const turnedTo = (name: string): boolean | undefined => wanted.get(name)

/**
 * Turns something on or off, as often as it is tapped. Each tap shows at once; the last one is sent when the call before it
 * has ended, and only the first hears how all of that went. Where only the answer may be lost, `repeat: 'always'` asks for
 * it again.
 */
export async function turn<T>(
  name: string,
  isOn: boolean,
  show: (isOn: boolean) => void,
  send: (isOn: boolean) => Promise<ApiResult<T>>,
): Promise<ApiResult<T> | undefined> {
  const isSending = wanted.has(name)
  wanted.set(name, isOn)
  show(isOn)
  if (isSending) return undefined
  const { logouts } = tokens
  let agreed = !isOn
  for (let sent = isOn; ; sent = !sent) {
    const result = await send(sent)
    // What is left belongs to the last user.
    if (tokens.logouts !== logouts) return undefined
    if (result.status === 'success') agreed = sent
    if (wanted.get(name) === sent) {
      if (result.status !== 'success') show(agreed)
      wanted.delete(name)
      return result
    }
    // The answer doesn't know of the tap that came meanwhile.
    show(!sent)
  }
}
