import { makeAutoObservable } from 'mobx'
import type { ApiResult } from '../../../services/network/call.ts'
import { tokens } from '../../../services/network/tokens.ts'
import { postSendMSG } from '../../../services/support.ts'
import { postGuestFeedback } from '../api.ts'

export const shortestMessage = 10
export const longestMessage = 2000

/** A message to support, with an address for the answer if there is one. */
export class FeedbackModel {
  email = ''
  message = ''

  constructor() {
    makeAutoObservable(this)
  }

  get canSend(): boolean {
    const { length } = this.message.trim()
    return length >= shortestMessage && length <= longestMessage
  }

  send(): Promise<ApiResult> {
    const email = this.email.trim()
    const message = this.message.trim()
    if (!tokens.isSignedIn) return postGuestFeedback(email, message)
    // The labels are read by support, in one language whatever the app speaks.
    return postSendMSG({ Тема: 'Поддержка', Почта: email, '': message })
  }
}

/** An address without "@", or with no dot after it yet, is still being typed. */
export function isMalformedEmail(text: string): boolean {
  const at = text.indexOf('@')
  if (at === -1) return false
  if (at === 0) return true
  return text.includes('.', at) && !/^[^@\s]+@[^@\s]+\.[^@\s]+$/.test(text)
}
