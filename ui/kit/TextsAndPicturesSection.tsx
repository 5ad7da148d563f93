/*
 * Shows fonts, formatted texts, pictures, avatars and floating buttons with fixed samples, for
 * judging by eye. The samples are picked around the cases that look different, such as a missing
 * picture, a user without data or a count in the thousands. Parts that react to input are
 * components of their own with their own state. Time samples are counted back from the moment of
 * rendering, so they read the same on any day.
 */
import { useState } from 'react'
import Add from '~icons/material-symbols/add-rounded'
import Arrow from '~icons/material-symbols/arrow-upward-rounded'
import BrokenImage from '~icons/material-symbols/broken-image-rounded'
import photo from '../../lib/Resources/Images/JPEG/my_plant1.jpeg'
import { nowUnixSeconds } from '../../model/dates.ts'
import { showNotice } from '../alerts/notice.tsx'
import { GlassBackButton } from '../buttons/GlassBackButton.tsx'
import { RoundIconButton } from '../buttons/RoundIconButton.tsx'
import { PlantSocialBar } from '../buttons/PlantSocialBar.tsx'
import { Animation } from '../pictures/Animation.tsx'
import { HiddenPhotoBadge, Picture } from '../pictures/Picture.tsx'
import { ProgressSpinner } from '../pictures/ProgressSpinner.tsx'
import { RunningTextLabel } from '../pictures/RunningTextLabel.tsx'
import { UserAvatar } from '../pictures/UserAvatar.tsx'
import { VariegatedTag } from '../pictures/VariegatedTag.tsx'
import { CommentLinkedText } from '../texts/CommentLinkedText.tsx'
import { formatCompactCount, formatPrice, shortCount } from '../texts/numbers.ts'
import { plural, textOf } from '../texts/texts.ts'
import {
  formatCommentTime,
  formatDateRange,
  formatDuration,
  formatLastActivity,
  formatLastSeen,
  formatTimeAgoShort,
  formatTimeSinceCare,
  monthTitle,
} from '../texts/times.ts'
import { useLongPress } from '../useLongPress.ts'
import { Piece } from './KitPage.tsx'

export const title = 'Texts and pictures'

/**
 * In seconds, like the Unix times they are subtracted from. Dates built from them need a factor of
 * 1000.
 */
const hour = 3600
const day = 24 * hour

/**
 * Has no state itself. A slider moved in Looks or a like in SocialBar renders just that part again
 * and leaves the rest, with its times, alone.
 */
export default function TextsAndPicturesSection() {
  // Some samples depend on details. The first link takes location.host, so it points to whatever
  // host serves this page. An exclamation mark and a closing bracket follow addresses directly,
  // where they must not become part of the link. The pictures with /missing.jpg count on that
  // address failing: one then has a fallback to turn to, the other just its placeholder. The
  // avatars go from a picture through shops to no user at all and a user who isn't public.
  return (
    <>
      <Piece name="Grounds and movements">
        <Looks />
      </Piece>
      <Piece name="Fonts">
        <div className="flex justify-between card p-16 type-17">
          <span className="font-medium">Manrope</span>
          <span className="font-oswald font-bold">Oswald</span>
          <span className="font-nunito font-extrabold">Nunito</span>
          <span className="font-shantell font-bold">Shantell</span>
        </div>
      </Piece>
      <Piece name="Times">
        <Times />
      </Piece>
      <Piece name="Numbers">
        <p className="p-16 card type-14">
          {[
            plural(1, 'plants', { withCount: true }),
            plural(1234, 'followers', { withCount: true }),
            formatPrice('1500000.5', 'EUR'),
            formatCompactCount(12_345),
            shortCount(12_345),
          ].join(' · ')}
        </p>
      </Piece>
      <Piece name="CommentLinkedText">
        <div className="p-16 card">
          <CommentLinkedText
            cards
            text={`Look at https://${location.host}/p/15!\nMine came from www.example.com/cuttings (see https://example.org).`}
          />
        </div>
      </Piece>
      <Piece name="Picture: there, from its second address, broken; HiddenPhotoBadge">
        <div className="flex gap-8 *:size-80 *:round-15">
          <Picture address={photo} alt="Monstera" />
          <Picture address="/missing.jpg" fallback={photo} alt="Monstera" isWhole className="bg-black" />
          <Picture
            address="/missing.jpg"
            alt="Monstera"
            placeholder={
              <span className="grid size-full place-items-center bg-pak_GrayLight03Color">
                <BrokenImage className="size-30" />
              </span>
            }
          />
          <span className="relative">
            <Picture address={photo} alt="Monstera" className="size-full round-15" />
            <span className="absolute top-5 right-5">
              <HiddenPhotoBadge />
            </span>
          </span>
        </div>
      </Piece>
      <Piece name="UserAvatar">
        <div className="flex gap-12">
          <UserAvatar user={{ avatar_url_small: photo }} size={52} />
          <UserAvatar user={{ avatar_url_small: photo, is_shop: true }} size={52} />
          <UserAvatar user={{ avatar_url_small: photo, is_shop: true }} size={52} tightCorners />
          <UserAvatar user={undefined} size={52} />
          <UserAvatar user={{ is_public: false }} size={52} />
        </div>
      </Piece>
      <Piece name="ProgressSpinner, Animation, VariegatedTag, RunningTextLabel">
        <div className="flex flex-wrap items-center gap-16 bg-pak_BlackDarkStatic01Color p-16 text-white round-15">
          <ProgressSpinner />
          <Animation name="Loader" className="size-60" />
          <VariegatedTag size="big" />
          <VariegatedTag size="small_grid" />
          <VariegatedTag size="small_list" />
          <RunningTextLabel text={`${textOf('write_comment_nudge')} ${textOf('follow_back')}`} />
          <RunningTextLabel text="Short" className="h-24 w-100 bg-white/15 font-bold round-8 type-14" />
        </div>
      </Piece>
      <Piece name="PlantSocialBar">
        <SocialBar />
      </Piece>
      <Piece name="GlassBackButton, RoundIconButton, useLongPress">
        <Floating />
      </Piece>
    </>
  )
}

/**
 * Gathers looks that come from style classes alone, so a change to the stylesheet can be seen here
 * without opening a real page.
 */
function Looks() {
  // A share from 0 to 1, moved in steps of 0.01. It feeds both the value of the slider and the
  // style variable --filled, so the thumb and whatever is drawn from the variable can't drift
  // apart. valueAsNumber keeps it a number, where value would give a string.
  const [filled, setFilled] = useState(0.4)
  // The zooming picture sits in a box that cuts off what overflows, otherwise it would grow over
  // its neighbours. The dot inside the halo is painted with bg-current, so it takes the text
  // colour of the span around it.
  return (
    <div className="flex flex-col gap-16">
      <div className="p-16 card">
        <p className="font-bold type-15">card</p>
        <div className="my-12 dashed" />
        <div className="h-20 skeleton" />
        <input
          type="range"
          aria-label="Share"
          max={1}
          step={0.01}
          value={filled}
          onChange={event => setFilled(event.target.valueAsNumber)}
          style={{ '--filled': filled }}
          className="mt-12 text-pak_YellowLight05Color range"
        />
      </div>
      <div className="relative h-200 overflow-hidden round-20">
        <img src={photo} alt="" className="size-full object-cover slow-zoom" />
        <div className="top-fade" />
      </div>
      <div className="flex items-center justify-around">
        <Arrow className="size-35 text-pak_YellowLight05Color bob" />
        <span className="grid size-56 place-items-center text-pak_BlueLight05Color halo">
          <span className="size-18 rounded-full border-3 border-white bg-current shadow-md" />
        </span>
        <span className="rounded-full bg-pak_WhiteColor px-12 py-8 type-13 float">float</span>
      </div>
    </div>
  )
}

/**
 * The texts are made anew with each render and don't tick in between. The index will do as key,
 * since the rows keep their order and have no state.
 */
const Times = () => (
  <ul className="flex flex-col gap-4 p-16 card type-14">
    {timeTexts().map((row, index) => (
      <li key={index}>{row.join(' · ')}</li>
    ))}
  </ul>
)

/**
 * One row for each formatter, with distances that lie in different ranges: minutes, days, and more
 * than a year. 400 days is past one year, and 800 days is two years and about 70 days.
 */
function timeTexts() {
  // Read once, so the samples share one starting point and a second that passes meanwhile can't
  // shift some of them.
  const now = nowUnixSeconds()
  // The date range and the month title take Date objects, which count in milliseconds, hence the
  // factor for the day five days ahead. The range is also asked for without either end. Months
  // count from 0 in a Date, so (2020, 2) is March 2020.
  return [
    [formatTimeAgoShort(now - 5 * 60), formatTimeAgoShort(now - 3 * day), formatTimeAgoShort(now - 20 * day)],
    [formatLastActivity(now - 2), formatLastActivity(now - 5 * 60), formatLastActivity(now - 400 * day)],
    [formatCommentTime(now - 60), formatCommentTime(now - day), formatCommentTime(now - 40 * day)],
    [formatLastSeen(now - 2 * hour), formatLastSeen(now - 3 * day)],
    [formatTimeSinceCare(now), formatTimeSinceCare(now - 5 * day), formatTimeSinceCare(now - 400 * day)],
    [formatDuration(now - 800 * day), formatDuration(now - 800 * day, { isAgo: true })],
    [formatDateRange(), formatDateRange(new Date(), new Date((now + 5 * day) * 1000))],
    [monthTitle(new Date()), monthTitle(new Date(2020, 2))],
  ]
}

/**
 * Two bars over the same state: one with large counts, one with small ones and zeros, to compare
 * how much room they need.
 */
function SocialBar() {
  // Liking raises the first bar from 1199 to 1200. The second bar shows the same like but keeps
  // its count of 3, and it has no onLikeChanged.
  const [isLiked, setLiked] = useState(false)
  const [comments, setComments] = useState(5)
  // Spread into both bars before their own props, so a prop written on a bar would win over a
  // shared one of the same name.
  const shared = {
    isLiked,
    // A tap switches between 5 and 1200, so the change from a short count to a long one can be
    // seen in place.
    onComments: () => setComments(comments === 5 ? 1200 : 5),
    onWishes: () => showNotice('Wishes'),
    onGrowers: () => showNotice('Growers'),
  }
  return (
    <div className="flex flex-col gap-12">
      <PlantSocialBar
        {...shared}
        likesCount={1199 + Number(isLiked)}
        onLikeChanged={setLiked}
        commentsCount={comments}
        wishesCount={12_345}
        growersCount={230}
      />
      <PlantSocialBar {...shared} likesCount={3} commentsCount={comments} wishesCount={0} growersCount={0} />
    </div>
  )
}

/**
 * Buttons that float over a photo. The notices differ, so it is plain which of the gestures was
 * taken.
 */
function Floating() {
  // The handlers are spread before onClick on the button, so the onClick written there stays in
  // force. A hold should say 'Held' and a short tap 'Tapped'.
  const handlers = useLongPress(() => showNotice('Held'))
  // isolate gives the box a stacking order of its own. Without it the photo, at -z-1, could slip
  // behind the backgrounds of the elements around the box.
  return (
    <div className="relative isolate flex h-200 items-start gap-12 overflow-hidden p-12 round-20">
      <img src={photo} alt="" className="absolute inset-0 -z-1 size-full object-cover" />
      <div className="min-w-0 flex-1">
        <GlassBackButton title={textOf('photo_album')} onBack={() => showNotice('Back')} />
      </div>
      <RoundIconButton icon={Add} label="Add" onPress={() => showNotice('Added')} />
      <button
        type="button"
        {...handlers}
        onClick={() => showNotice('Tapped')}
        className="absolute bottom-12 left-12 rounded-full px-16 py-10 font-bold press glass type-14"
      >
        Hold me
      </button>
    </div>
  )
}
