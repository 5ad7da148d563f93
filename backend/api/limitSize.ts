import type { Context, Next } from 'hono'
import { bodyLimit } from 'hono/body-limit'
import { fileTooLarge } from '../../model/refusals.ts'
import { Refusal } from '../answers.ts'
import { largestUpload } from '../pictures.ts'

const largestText = 1_000_000
/** What a form puts around its file. */
const frame = 10_000

/** Refuses a body that is too large before it has arrived. Only calls that know who asks may bring photos. */
export function limitSize(context: Context, next: Next): Promise<Response | void> {
  const isForm = context.req.header('Content-Type')?.startsWith('multipart/')
  const maxSize = isForm && context.get('userId') ? largestUpload + frame : largestText
  if (Number(context.req.header('Content-Length') ?? 0) > maxSize) onError()
  // Only a body that comes in pieces is counted: touching any other one here would keep the connection from being used again.
  return context.req.header('Transfer-Encoding') ? bodyLimit({ maxSize, onError })(context, next) : next()
}

function onError(): never {
  throw new Refusal(413, fileTooLarge)
}
