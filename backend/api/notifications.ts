import { streamSSE } from 'hono/streaming'
import { reads, routes, writes } from '../calls.ts'
import { insert, run } from '../database.ts'
import { complete, name, text } from '../input.ts'
import { notificationsPage } from '../notifications.ts'
import { listenForPushes } from '../pushes.ts'

routes.get(
  '/notifications',
  reads(({ user, page }) => notificationsPage(user.id, page)),
)

// A device belongs to whoever signed in on it last.
routes.post(
  '/devices/register',
  writes(({ user, body }) => {
    const device = complete(body, {
      push_token: name(1, 500),
      device_id: text(200),
      platform: text(50),
      language: text(50),
      app_build_version: text(50),
    })
    run('DELETE FROM devices WHERE push_token = ?', device.push_token)
    insert('devices', { ...device, user_id: user.id })
    return { status: 'registered', push_token: device.push_token }
  }),
)

routes.delete(
  '/devices/token/:push_token',
  writes(({ user, params }) => {
    run('DELETE FROM devices WHERE push_token = ? AND user_id = ?', params.push_token, user.id)
  }),
)

/**
 * For devices without a push service, as browsers are: an EventSource gets each push as the JSON of a PushMessage. Nobody
 * else knows the token. What is sent while nobody listens is lost, and a browser keeps six connections to one host for all
 * of its tabs, so a hidden one had better let go and load the list anew when it comes back.
 */
routes.get('/push/:push_token', context =>
  streamSSE(context, async stream => {
    const stop = listenForPushes(context.req.param('push_token')!, message =>
      stream.writeSSE({ data: JSON.stringify(message) }),
    )
    await new Promise<void>(resolve => stream.onAbort(resolve))
    stop()
  }),
)
