import { networkInterfaces } from 'node:os'
import { getConnInfo } from '@hono/node-server/conninfo'
import type { Context } from 'hono'

/**
 * Where a request comes from. A proxy on this machine names it last; what stands before that may be made up by whoever
 * asks.
 */
export function addressOf(context: Context): string {
  const { address = '' } = getConnInfo(context).remote
  const named = context.req.header('X-Forwarded-For')?.split(',').at(-1)?.trim()
  return named && isThisMachine(address) ? named : address
}

export function isThisMachine(host: string): boolean {
  const address = host.replace(/^\[|\]$/g, '').replace(/^::ffff:/, '')
  const own = Object.values(networkInterfaces()).flatMap(addresses => addresses ?? [])
  return host === 'localhost' || own.some(own => own.address === address)
}
