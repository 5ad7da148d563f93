import { flag, int, isObject, oneOf, orElse, record, text, type Reader, type RecordOf } from './record.ts'
import { userProfile } from './user.ts'

export const notificationEventTypes = [
  'comment',
  'follow',
  'like',
  'wish',
  'reply',
  'post_like',
  'post_comment',
  'post_reply',
  'unknown',
] as const
/** What somebody did. "unknown" is what this version can't show. */
export type NotificationEventType = (typeof notificationEventTypes)[number]

export const notificationEvent = record({
  id: int,
  event_type: oneOf(notificationEventTypes, 'unknown'),
  created_at_unix: int,
  actor: userProfile,
  plant_id: int,
  plant_name: text,
  /** Whoever replies may do so under a third person's plant. */
  plant_owner_id: int,
  comment_text: text,
  is_my_plant: flag,
  post_id: int,
})
export interface NotificationEvent extends RecordOf<typeof notificationEvent> {}

/** What a device tells of itself, so that pushes reach it. */
export const deviceRegistration = record({
  device_id: orElse(text, ''),
  push_token: orElse(text, ''),
  platform: orElse(text, ''),
  language: orElse(text, ''),
  app_build_version: orElse(text, ''),
})
export interface DeviceRegistration extends RecordOf<typeof deviceRegistration> {}

const texts: Reader<Record<string, string>> = value =>
  Object.fromEntries(Object.entries(isObject(value) ? value : {}).map(([key, entry]) => [key, String(entry)]))

/** A push as the backend sends it where no push service does. */
export const pushMessage = record({ id: text, title: text, body: text, data: orElse(texts, {}) })
export interface PushMessage extends RecordOf<typeof pushMessage> {}
