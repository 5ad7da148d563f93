import { observable } from 'mobx'
import type { ApiResult } from './network/call.ts'
import { tokens } from './network/tokens.ts'

const running = observable.set<string>()

/** Whether a change of this name is shown that the backend hasn't confirmed yet. */
export const isChanging = (name: string): boolean => running.has(name)

/**
 * Shows a change at once and takes it back unless it succeeded. `change` makes it and returns how to undo it; the undo
 * must find its object again, since a list may have been loaded anew meanwhile. While a change of the same name runs,
 * nothing happens and nothing is answered. Where only the answer may be lost, `repeat: 'always'` asks for it again.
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
