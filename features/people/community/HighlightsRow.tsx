/*
 * Shows two cards side by side, one for the first entry of the leaderboard and one for the plant
 * of the day. Both are filled from shared stores, and the row observes them, so a refresh
 * elsewhere changes the cards without new props. The row itself asks only for the plant; the
 * leaderboard's list is loaded by the community's model. A card without data still stands and can
 * be pressed, with a skeleton or a sign where the picture would be.
 */
import { observer } from 'mobx-react-lite'
import { useEffect } from 'react'
import Flower from '~icons/material-symbols/local-florist-rounded'
import Person from '~icons/material-symbols/person-rounded'
import shopBadge from '../../../lib/Resources/Images/PNG/png_shop_yellow.png'
import { selectionClick } from '../../../platform/haptics.ts'
import type { Icon } from '../../../ui/icon.ts'
import { open } from '../../../ui/navigation/navigation.ts'
import { Picture } from '../../../ui/pictures/Picture.tsx'
import { RunningTextLabel } from '../../../ui/pictures/RunningTextLabel.tsx'
import { textOf, type TextKey } from '../../../ui/texts/texts.ts'
import { plantOfTheDay } from '../../feed/plantOfTheDay/plantOfTheDay.ts'
import { leaderboard } from '../leaderboard/leaderboard.ts'

/** The leader and the plant of the day, with the way to both. */
export const HighlightsRow = observer(function HighlightsRow() {
  // Runs once per mount. The void keeps the promise from being returned to React, which takes only
  // a cleanup function there.
  useEffect(() => void plantOfTheDay.load(), [])
  // An empty list gives undefined, hence the optional reads below.
  const [leader] = leaderboard.list.items
  const plant = plantOfTheDay.current?.plant
  return (
    <div className="flex gap-10 px-15 pt-6 pb-12">
      <HighlightCard
        heading="leaderboard_period_heading"
        name={leader?.username?.trim()}
        picture={leader?.avatar_url_small}
        isLoading={leaderboard.list.state === 'loading'}
        placeholder={Person}
        isShop={leader?.is_shop}
        onPress={() => open('/leaderboard')}
      />
      <HighlightCard
        heading="plant_of_the_day"
        name={[plant?.name, plant?.variety]
          .map(text => text?.trim())
          .filter(Boolean)
          .join(' ')}
        picture={plant?.photo_url_small || plant?.photo_url}
        isLoading={!plant && !plantOfTheDay.isMissing && !plantOfTheDay.failure}
        placeholder={Flower}
        onPress={() => open('/plantOfTheDay')}
      />
    </div>
  )
})

/**
 * The card knows nothing of leaders or plants; the row turns both into these plain values.
 */
interface HighlightCardProps {
  heading: TextKey
  /**
   * When undefined or empty, the whole line with the name is left out, along with the shop badge.
   */
  name: string | undefined
  picture: string | undefined
  /**
   * Decides only what stands in for a picture that is not there: the skeleton while data is on its
   * way, the sign once there is none to wait for.
   */
  isLoading: boolean
  placeholder: Icon
  isShop?: boolean | undefined
  onPress(): unknown
}

function HighlightCard({
  heading,
  name,
  picture,
  isLoading,
  placeholder: Sign,
  isShop = false,
  onPress,
}: HighlightCardProps) {
  // The last word stands out, where there are several.
  const words = textOf(heading).trim().split(/\s+/)
  // Takes the last word out of the list, so the rest can be joined for the first label. 'Plant of
  // the day' becomes 'Plant of the' and 'day'; a heading of one word leaves the list empty, and
  // the first label is not drawn.
  const last = words.pop()
  // Serves both while the picture loads and while its address is still awaited, so the card looks
  // the same through both phases.
  const skeleton = <span className="block size-full skeleton" />
  return (
    <button
      type="button"
      onClick={() => {
        selectionClick()
        // What the press returns is not awaited, so the card does not react to how it ends.
        void onPress()
      }}
      className="relative flex h-84 min-w-0 flex-1 flex-col items-end justify-center gap-3 overflow-hidden card pr-10 pl-76 press"
    >
      <Picture
        address={picture?.trim()}
        alt=""
        loading={skeleton}
        placeholder={
          isLoading ? (
            skeleton
          ) : (
            <span className="grid size-full place-items-center bg-pak_GrayLight07Color text-white/90">
              <Sign className="size-36" />
            </span>
          )
        }
        className="absolute! top-2 -left-10 size-80 -rotate-8 round-15"
      />
      {words.length > 0 && (
        <span className="max-w-full truncate rounded-full bg-pak_BlackDark01Color/8 px-6 py-1 font-bold type-13">
          {words.join(' ')}
        </span>
      )}{' '}
      <span className="max-w-full truncate rounded-full bg-pak_YellowLight05Color px-6 py-1 font-extrabold text-pak_BlackDarkStatic01Color type-13">
        {last}
      </span>
      {name && (
        <span className="flex max-w-full items-center gap-3 pt-2">
          {isShop && <img src={shopBadge} alt="" className="size-12 shrink-0" />}
          <RunningTextLabel text={name} className="h-16 min-w-0 font-medium type-13" />
        </span>
      )}
    </button>
  )
}
