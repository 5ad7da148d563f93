import type { CommunityPost } from '../../../model/post.ts'
import { appConfig } from '../../../services/appConfig.ts'
import { language } from '../../../ui/texts/texts.ts'

export interface PostText {
  text: string
  /** There is a translation beside the author's own words. */
  canSwitch: boolean
  isTranslated: boolean
  /** A translation is still to come. */
  isPending: boolean
}

/** The text of a post for the reader's language: translated where that exists and is wanted, else as it was written. */
export function resolvePostText(
  post: Pick<CommunityPost, 'text_content' | 'source_lang' | 'translation_status' | 'translations'>,
  { prefersOriginal = false } = {},
): PostText {
  const { text_content: original = '', source_lang: source, translation_status: status, translations } = post
  const wanted = language()
  if ((source && currentCode(source) === wanted) || status === 'original_en') {
    return { text: original, canSwitch: false, isTranslated: false, isPending: false }
  }
  const own = Object.keys(translations).find(code => currentCode(code) === wanted)
  const translation = translations[own ?? 'en']
  const canSwitch = Boolean(translation && original && translation !== original)
  if (canSwitch && !prefersOriginal) {
    return { text: translation!, canSwitch, isTranslated: true, isPending: false }
  }
  const isPending = status === 'pending' && !translation && Boolean(source)
  return { text: original, canSwitch, isTranslated: false, isPending }
}

/** A language has several codes: "cmn" is "zh", and so is "zh-CN". */
function currentCode(code: string): string {
  try {
    return new Intl.Locale(code).language
  } catch {
    return code
  }
}

const characters = new Intl.Segmenter()

/** How a long text begins in a list, or nothing for one that is shown whole. People count an emoji as one character. */
export function shortenPostText(
  text: string,
  longest = Math.floor(appConfig.maxPostTextLength / 4),
): string | undefined {
  // No character is shorter than one unit, so most texts need no counting.
  if (text.length <= longest) return undefined
  let count = 0
  for (const { index } of characters.segment(text)) {
    if (count++ < longest) continue
    // Half a link would lead somewhere else.
    const isInWord = /\S/.test(text[index]!)
    const beginning = text.slice(0, index)
    return `${isInWord ? beginning.replace(/(https?:\/\/|www\.)\S*$/, '') : beginning}…`
  }
  return undefined
}
