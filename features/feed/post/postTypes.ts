import SparklesOutline from '~icons/material-symbols/auto-awesome-outline-rounded'
import Sparkles from '~icons/material-symbols/auto-awesome-rounded'
import EmergencyOutline from '~icons/material-symbols/emergency-outline'
import Emergency from '~icons/material-symbols/emergency-rounded'
import LightbulbOutline from '~icons/material-symbols/lightbulb-outline-rounded'
import Lightbulb from '~icons/material-symbols/lightbulb-rounded'
import type { PostType } from '../../../model/post.ts'
import type { Icon } from '../../../ui/icon.ts'
import type { TextKey } from '../../../ui/texts/texts.ts'

/** How each type of post is called and marked. The outlined icon is for where a type can be chosen. */
export const postTypeMarks: Record<PostType, { title: TextKey; icon: Icon; outline: Icon }> = {
  showcase: { title: 'post_type_showcase', icon: Sparkles, outline: SparklesOutline },
  sos: { title: 'post_type_sos', icon: Emergency, outline: EmergencyOutline },
  care_tip: { title: 'post_type_care_tip', icon: Lightbulb, outline: LightbulbOutline },
}
