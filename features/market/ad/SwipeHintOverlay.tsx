/*
 * Lays a button over the whole screen area to explain swiping as long as the preference
 * ad_swipe_plug_hint isn't set, and reports through onClosed when it is tapped.
 */
import { observer } from 'mobx-react-lite'
import Swipe from '~icons/material-symbols/swipe-outline-rounded'
import { preferences } from '../../../services/preferences.ts'
import { textOf } from '../../../ui/texts/texts.ts'
import './swipeHint.css'

/** Tells once that one ad follows another. A tap anywhere closes it for good. */
export const SwipeHintOverlay = observer(function SwipeHintOverlay({ onClosed }: { onClosed(): void }) {
  if (preferences.get('ad_swipe_plug_hint')) return null
  return (
    <button
      type="button"
      onClick={() => {
        // The overlay keeps no state of its own: this stored value is what the check above reads,
        // now and when the next ad is opened.
        void preferences.set('ad_swipe_plug_hint', true)
        // Doesn't wait for the preference to be stored. The focused button vanishes with the
        // overlay, so the screen uses this call to move the focus to its pages.
        onClosed()
      }}
      // Not before the photo has landed, which flies over it.
      className="absolute inset-0 z-10 flex flex-col items-center justify-center bg-black/70 px-40 backdrop-blur-[10px] text-center text-white -outline-offset-4 transition-opacity delay-300 duration-300 starting:opacity-0"
    >
      <span className="animate-[swipe-hint_1.2s_ease-in-out_infinite_alternate] rounded-full border-2 border-white/50 bg-white/20 p-16">
        <Swipe className="size-40" />
      </span>
      <span className="mt-20 font-medium type-18">{textOf('swipe_ads_hint')}</span>
      <span className="mt-30 rounded-full border border-white/30 bg-white/20 px-40 py-14 font-bold type-18">
        {textOf('good_alert_button')}
      </span>
    </button>
  )
})
