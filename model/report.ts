export const reportTargetTypes = ['plant', 'user', 'comment', 'market_ad', 'post', 'post_comment'] as const
/** What a complaint is about. */
export type ReportTargetType = (typeof reportTargetTypes)[number]

/** The screen on which it was made. */
export type ReportSource =
  | 'comments_sheet'
  | 'single_ad_screen'
  | 'profile_screen'
  | 'community_content_scroll'
  | 'single_plant_screen'
  | 'post_detail_screen'
  | 'photo_gallery_viewer'

export const reportReasons = ['spam', 'scam', 'abuse', 'copyright', 'nsfw', 'illegal', 'other'] as const
export type ReportReason = (typeof reportReasons)[number]
