/*
 * Gives each kind of event its sentence, sign and colour, and writes an event out as text. The
 * rows of the list and the card with the latest event share the table, so a kind looks the same in
 * both. `EventText` puts the names of the actor and the plant into the sentence and quotes the
 * comment below it.
 */
import Bookmark from '~icons/material-symbols/bookmark-rounded'
import Comment from '~icons/material-symbols/chat-bubble-rounded'
import Reply from '~icons/material-symbols/chat-rounded'
import Heart from '~icons/material-symbols/favorite-rounded'
import Bell from '~icons/material-symbols/notifications-rounded'
import Follower from '~icons/material-symbols/person-add-rounded'
import type { NotificationEvent, NotificationEventType } from '../../model/notification.ts'
import type { Icon } from '../../ui/icon.ts'
import { TextWith } from '../../ui/texts/TextWith.tsx'
import { textOf, type TextKey } from '../../ui/texts/texts.ts'

interface EventKind {
  text: TextKey
  icon: Icon
  /**
   * Has to be valid inside `color-mix()` as well as alone; a `var()` will do.
   */
  color: string
}

const blue = '#5B9BDB'
const red = '#E57373'

/**
 * A record over the whole union, so a new event type doesn't compile until it has an entry here.
 */
export const eventKinds: Record<NotificationEventType, EventKind> = {
  follow: { text: 'notif_followed', icon: Follower, color: blue },
  like: { text: 'notif_liked', icon: Heart, color: red },
  comment: { text: 'notif_commented', icon: Comment, color: blue },
  wish: { text: 'notif_wished', icon: Bookmark, color: '#F3A738' },
  reply: { text: 'replied_to_your_comment', icon: Reply, color: blue },
  post_like: { text: 'notif_post_liked', icon: Heart, color: red },
  post_comment: { text: 'notif_post_commented', icon: Comment, color: blue },
  post_reply: { text: 'notif_post_replied', icon: Reply, color: blue },
  unknown: { text: 'paywall_status_unknown', icon: Bell, color: 'var(--color-pak_GreenLight03Color)' },
}

/** Who did what, and under it what he wrote. */
export function EventText({ event }: { event: NotificationEvent }) {
  const { event_type, actor, plant_name, comment_text } = event
  // The table's sentence serves all kinds but one case: a reply that comes with a plant's name
  // takes `replied_about_plant` instead.
  const { text } = eventKinds[event_type]
  return (
    <>
      <span className="line-clamp-6 leading-snug wrap-anywhere type-15">
        <TextWith
          text={event_type === 'reply' && plant_name ? 'replied_about_plant' : text}
          name={<b>{actor?.username || textOf('no_name')}</b>}
          plant={<b className="text-leaf">{plant_name}</b>}
        />
      </span>
      {comment_text && event_type !== 'unknown' && (
        // With the quotation marks of the shown language.
        <q className="mt-4 line-clamp-4 wrap-anywhere opacity-65 type-14">{comment_text}</q>
      )}
    </>
  )
}
