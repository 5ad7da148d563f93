/*
 * Shows a still page of help in two cards, one for widgets on the home screen and one for the lock
 * screen. WidgetsGuideScreen holds the content as text keys and small previews; Guide sets each
 * card in the same frame, and the previews reach it as children. The keys travel down unread and
 * become words through textOf only where they are drawn. Nothing here keeps state or loads data,
 * and the previews are mere pictures that answer no press.
 */
import type { ReactNode } from 'react'
import Add from '~icons/material-symbols/add-rounded'
import Leaf from '~icons/material-symbols/eco-rounded'
import Edit from '~icons/material-symbols/edit-rounded'
import Home from '~icons/material-symbols/home-rounded'
import Tip from '~icons/material-symbols/lightbulb-outline-rounded'
import Lock from '~icons/material-symbols/lock'
import grass from '../../lib/Resources/Images/PNG/png_static_grass.png'
import type { Icon } from '../../ui/icon.ts'
import { CustomAppBar } from '../../ui/page/CustomAppBar.tsx'
import { textOf, type TextKey } from '../../ui/texts/texts.ts'

/** What the app's widgets do, and how an iPhone gets them. */
export default function WidgetsGuideScreen() {
  // The inner element scrolls, and its bottom padding adds 40 spacing units to the inset of the
  // screen, so the last card can be scrolled clear of the lower edge. The second card hands its
  // fifth step key over as the tip, which puts that text below the numbered list and without a
  // number.
  return (
    <CustomAppBar title={textOf('ios_widgets_title')}>
      <div className="absolute inset-0 overflow-y-auto bg-pak_GrayLight01Color px-side pt-bar">
        <div className="flex flex-col gap-24 pt-16 pb-[calc(var(--inset-bottom)+var(--spacing)*40)]">
          <Guide
            icon={Home}
            title="ios_widgets_home_title"
            info="ios_widgets_home_info"
            stepsTitle="ios_widgets_home_inst_title"
            steps={[
              'ios_widgets_home_step_1',
              'ios_widgets_home_step_2',
              'ios_widgets_home_step_3',
              'ios_widgets_home_step_4',
            ]}
            className="text-leaf"
          >
            <Widget title="ios_widgets_add_plant_title" text="ios_widgets_add_plant_desc">
              <QuickAction
                icon={Leaf}
                label="ios_widgets_add_plant_title"
                className="from-pak_GreenLight03Color to-pak_GreenLight04Color"
              />
            </Widget>
            <Widget title="ios_widgets_create_post_title" text="ios_widgets_create_post_desc">
              <QuickAction
                icon={Edit}
                label="ios_widgets_create_post_title"
                className="from-pak_BlueLight04Color to-pak_BlueLight05Color"
              />
            </Widget>
          </Guide>
          <Guide
            icon={Lock}
            title="widget_on_lock_screen_title"
            stepsTitle="ios_widgets_inst_title"
            steps={['ios_widgets_step_1', 'ios_widgets_step_2', 'ios_widgets_step_3', 'ios_widgets_step_4']}
            tip="ios_widgets_step_5"
            className="text-link"
          >
            <Widget title="ios_widgets_counter_title" text="ios_widgets_counter_desc">
              <img src={grass} alt="" className="size-full object-cover brightness-88" />
            </Widget>
          </Guide>
        </div>
      </div>
    </CustomAppBar>
  )
}

/**
 * Where info or tip is left out, its whole paragraph is left out too, so no empty margin stays
 * behind.
 */
interface GuideProps {
  /**
   * Has no colour of its own: the sign and the pale tile behind it both follow the text colour set
   * by className.
   */
  icon: Icon
  /**
   * Becomes the h2 of the card; the widgets and the steps are headed by h3 below it.
   */
  title: TextKey
  /**
   * Stands between the heading and the widgets. Only the home screen card has one.
   */
  info?: TextKey
  /** The widgets for that place. */
  children: ReactNode
  /**
   * Required, as the grey box of steps is drawn even if the list in it were empty.
   */
  stepsTitle: TextKey
  /**
   * Their order makes the numbers: index 0 shows 1, index 3 shows 4. Each key is also the React
   * key of its row, so none may occur twice in one card.
   */
  steps: TextKey[]
  tip?: TextKey
  /** Its colour, as that of a text. */
  className: string
}

/**
 * The className sets the text colour of the section, and tile, number circles and connecting lines
 * take it up through bg-current, while the texts set their own. The line between two steps is the
 * before element of each row but the last: it starts at 24, right under the circle of size 24, and
 * with left 11 and width 2 its middle lies at 12, the middle of the circle. The icon is renamed
 * because JSX takes a lower-case tag for an HTML element.
 */
const Guide = ({ icon: Place, title, info, children, stepsTitle, steps, tip, className }: GuideProps) => (
  <section className={`card p-16 round-20 ${className}`}>
    <div className="flex items-center gap-12">
      <span className="grid size-40 shrink-0 place-items-center bg-current/14 round-12">
        <Place className="size-22" />
      </span>
      <h2 className="font-oswald font-medium tracking-[0.4px] text-pak_BlackDark01Color type-19">
        {textOf(title)}
      </h2>
    </div>
    {info && (
      <p className="mt-12 leading-[1.4] font-medium text-pak_BlackDark01Color/65 type-13">{textOf(info)}</p>
    )}
    <div className="mt-16 flex flex-col gap-14 divide-y divide-pak_GrayLight01Color *:not-last:pb-14">
      {children}
    </div>
    <div className="mt-16 bg-pak_GrayLight01Color p-14 round-14">
      <h3 className="mb-12 font-bold text-pak_BlackDark01Color type-15">{textOf(stepsTitle)}</h3>
      <ol>
        {steps.map((step, index) => (
          <li
            key={step}
            className="relative flex gap-12 not-last:pb-14 not-last:before:absolute not-last:before:top-24 not-last:before:bottom-0 not-last:before:left-11 not-last:before:w-2 not-last:before:bg-current/25"
          >
            <span className="grid size-24 shrink-0 place-items-center rounded-full bg-current">
              <span className="font-bold text-on-accent type-13">{index + 1}</span>
            </span>
            <span className="pt-2 leading-[1.35] font-medium text-pak_BlackDark01Color type-14">
              {textOf(step)}
            </span>
          </li>
        ))}
      </ol>
    </div>
    {tip && (
      <p className="mt-12 flex items-center gap-10 border border-pak_YellowLight05Color/35 bg-pak_YellowLight05Color/12 p-12 leading-[1.35] font-medium text-pak_BlackDark01Color round-14 type-13">
        <Tip className="size-20 shrink-0 text-pak_YellowLight06Color" />
        {textOf(tip)}
      </p>
    )}
  </section>
)

/**
 * The preview is hidden from screen readers, since a QuickAction repeats the title that stands
 * beside it. The dark text colour set here keeps the accent of the surrounding Guide out of the
 * words, and min-w-0 lets long texts wrap instead of widening the row.
 */
const Widget = ({ title, text, children }: { title: TextKey; text: TextKey; children: ReactNode }) => (
  <div className="flex items-center gap-14 text-pak_BlackDark01Color">
    <div aria-hidden className="size-72 shrink-0 overflow-hidden round-18">
      {children}
    </div>
    <div className="min-w-0">
      <h3 className="font-bold type-15">{textOf(title)}</h3>
      <p className="mt-2 leading-[1.35] font-medium opacity-65 type-13">{textOf(text)}</p>
    </div>
  </div>
)

/** A small square that opens a form. */
const QuickAction = ({
  icon: Thing,
  label,
  className,
}: {
  /**
   * Drawn large and faint over the right edge, where overflow-hidden cuts it off. The plus in the
   * circle is the same for every tile.
   */
  icon: Icon
  label: TextKey
  /**
   * Must bring both ends of the gradient, a from- and a to- class; the direction is set below.
   */
  className: string
}) => (
  <div
    className={`relative flex size-full flex-col justify-between overflow-hidden bg-linear-to-br p-8 text-white ${className}`}
  >
    <Thing className="absolute top-2 -right-3 size-3/5 rotate-[-0.3rad] opacity-14" />
    <span className="grid size-18 place-items-center rounded-full bg-white/25">
      <Add className="size-14" />
    </span>
    <span className="leading-tight font-bold type-11">{textOf(label)}</span>
  </div>
)
