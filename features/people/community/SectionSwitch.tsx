/*
 * Draws one button per section and reports the tap to its owner, which holds the chosen section.
 * Its only state is a counter that replays the shine on the flow's sign. The colours follow the
 * section, as the flow needs a dark ground.
 */
import { useState } from 'react'
import PostsSign from '~icons/material-symbols/article-outline-rounded'
import CollectionsSign from '~icons/material-symbols/grid-view-outline-rounded'
import flowSign from '../../../lib/Resources/Images/PNG/png_flow_icon.png?inline'
import { impact, selectionClick } from '../../../platform/haptics.ts'
import type { Icon } from '../../../ui/icon.ts'
import { textOf, type TextKey } from '../../../ui/texts/texts.ts'
import type { Section } from './CommunityModel.ts'
import './community.css'

interface SectionSwitchProps {
  section: Section
  /** Also for the one that is shown. */
  onChosen(section: Section): void
}

/**
 * The record's type demands an entry for each section, and the order of the entries is the order
 * of the buttons. An entry without an icon gets the flow's picture as a mask.
 */
const signs: Record<Section, { label: TextKey; icon?: Icon }> = {
  posts: { label: 'posts_tab_title', icon: PostsSign },
  collections: { label: 'community_collectors_all', icon: CollectionsSign },
  flow: { label: 'label_flow' },
}

/** Floats over the community and chooses what it shows. Over the flow it is dark. */
export function SectionSwitch({ section, onChosen }: SectionSwitchProps) {
  // Used as the key of the shine: going from 1 to 2 replaces the element, which starts its
  // animation again. At 0 there is no shine, so none runs before the first tap on the flow.
  const [shines, setShines] = useState(0)
  const isDark = section === 'flow'
  const choose = (chosen: Section) => {
    // A tap on the shown section feels stronger than a change.
    if (chosen === section) impact('medium')
    else if (chosen === 'flow') impact('light')
    else selectionClick()
    if (chosen === 'flow') setShines(shines + 1)
    // Called for the shown section too, because the owner scrolls up or restarts the flow then.
    onChosen(chosen)
  }
  return (
    <div
      className={`flex w-fit rounded-full border-[0.5px] px-3 transition-colors duration-250 ${isDark ? 'border-white/24 bg-black/40 text-white' : 'border-edge bg-pak_WhiteColor/85'}`}
    >
      {Object.entries(signs).map(([name, { label, icon: Sign }]) => (
        <button
          key={name}
          type="button"
          aria-label={textOf(label)}
          aria-pressed={name === section}
          onClick={() => choose(name as Section)}
          // As large as a finger, though its ground is smaller.
          className="grid h-43 min-w-44 place-items-center rounded-full"
        >
          <span
            className={`grid h-36 place-items-center rounded-full transition-[background-color,color] duration-250 ${Sign ? 'w-36' : 'px-10'} ${
              name === section
                ? isDark
                  ? 'bg-white/20'
                  : 'bg-pak_BlackDark01Color/8'
                : isDark
                  ? 'text-white/70'
                  : 'text-pak_BlackDark01Color/50'
            }`}
          >
            {Sign ? (
              <Sign className="size-20" />
            ) : (
              <span style={{ maskImage: `url(${flowSign})` }} className="flow-sign">
                {shines > 0 && <span key={shines} className="flow-shine" />}
              </span>
            )}
          </span>
        </button>
      ))}
    </div>
  )
}
