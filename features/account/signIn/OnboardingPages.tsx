/*
 * Holds the content of the introduction and draws a page of it. Each page is a title between two
 * groups of bubbles: those with a negative depth are drawn before it and so lie behind, those with
 * a positive one after it and so lie in front. Depth also sets a bubble's size, how far it shifts
 * and when its drifting starts. The animations themselves live in onboarding.css, which gets its
 * numbers through delays and the --shift variable. Only the first page plays an entrance.
 */
import type { ReactNode } from 'react'
import plantPhoto from '../../../lib/Resources/Images/JPEG/my_plant1.jpeg'
import { selectionClick } from '../../../platform/haptics.ts'
import { textOf, type TextKey } from '../../../ui/texts/texts.ts'
import './onboarding.css'

/**
 * Places are given in units of --spacing, not in pixels.
 */
interface Bubble {
  /**
   * Also the React key of the bubble, so a look may occur only once on a page. 'photo' has no
   * entry in looks because it is drawn by markup of its own.
   */
  look: keyof typeof looks | 'photo'
  /**
   * Without it the bubble shows a sample link; a photo shows no text at all.
   */
  text?: TextKey
  /** Above 0 it stands before the title and runs ahead of the finger, below 0 it stays behind. */
  depth: number
  /** Its centre, seen from the middle of the page. */
  x: number
  /**
   * Counted downwards from a point 40 units above the middle, so 100 lies 60 units below the
   * middle.
   */
  y: number
  /** In radians. */
  tilt: number
}

/**
 * The title doubles as the key of the page in OnboardingScreen and has to be unique.
 */
interface Introduction {
  subheader: TextKey
  title: TextKey
  /** From the back to the front. */
  bubbles: Bubble[]
}

/**
 * The number of entries also sets the position of the sign-in card, which follows the last one.
 * The order of the bubbles decides both which covers which within a group and, on the first page,
 * which appears first. No depth may be 0, since such a bubble would be in neither group and never
 * be drawn.
 */
export const introductions: Introduction[] = [
  {
    subheader: 'onboarding_subheader_community',
    title: 'onboarding_title_community',
    bubbles: [
      { look: 'pill', depth: -0.8, x: -110, y: -130, tilt: -0.05 },
      { look: 'grey', text: 'onboarding_bubble_followed', depth: -0.6, x: 70, y: 100, tilt: 0.08 },
      { look: 'white', text: 'onboarding_bubble_likes', depth: 0.6, x: -80, y: 200, tilt: -0.08 },
      { look: 'photo', depth: 1, x: 130, y: -190, tilt: 0.15 },
      { look: 'blue', text: 'onboarding_bubble_variegation', depth: -0.6, x: -50, y: -220, tilt: -0.05 },
    ],
  },
  {
    subheader: 'onboarding_subheader_care',
    title: 'onboarding_title_plants_care',
    bubbles: [
      { look: 'pill', text: 'onboarding_bubble_watering', depth: -0.8, x: -120, y: -140, tilt: -0.05 },
      { look: 'grey', text: 'onboarding_bubble_reminder', depth: -0.6, x: 80, y: 100, tilt: 0.08 },
      { look: 'white', text: 'onboarding_bubble_misting', depth: 0.6, x: -100, y: 180, tilt: -0.08 },
      { look: 'blue', text: 'onboarding_bubble_fertilize_ficus', depth: 1.4, x: 80, y: -190, tilt: 0.05 },
    ],
  },
  {
    subheader: 'onboarding_subheader_features',
    title: 'onboarding_title_plants_ecosystem',
    bubbles: [
      { look: 'pill', text: 'onboarding_bubble_fertilize_calc', depth: -0.8, x: -120, y: -140, tilt: -0.05 },
      { look: 'grey', text: 'onboarding_bubble_market_sell', depth: -0.6, x: 80, y: 100, tilt: 0.08 },
      { look: 'white', depth: 0.6, x: -90, y: 180, tilt: -0.08 },
      { look: 'blue', text: 'onboarding_bubble_market_chat', depth: 1.4, x: 80, y: -190, tilt: 0.05 },
    ],
  },
]

/**
 * The keys are the looks a Bubble may name, so a new entry here can be used in the introductions
 * at once.
 */
const looks = {
  pill: 'rounded-full border border-white/80 bg-pak_WhiteColor/60 px-12 py-6 type-11 text-link dark:border-white/15',
  grey: 'rounded-[20px] rounded-br-[6px] border border-white/50 bg-pak_GrayLight03Color/80 px-14 py-10 type-13 dark:border-white/15',
  white:
    'rounded-[20px] rounded-bl-[6px] bg-pak_WhiteColor/90 px-14 py-10 type-13 shadow-[0_5px_15px_rgb(0_0_0/0.08)]',
  blue: 'rounded-[20px] rounded-bl-[6px] border border-white/35 bg-link px-14 py-10 type-13 text-on-accent shadow-[0_10px_20px_rgb(from_var(--color-pak_BlueLight04Color)_r_g_b/0.3)]',
}

/** One page of the introduction. The first one builds itself up, its title letter by letter. */
export function OnboardingPage({ page, isFirst }: { page: Introduction; isFirst: boolean }) {
  // The delay counts the place in the whole list, not in the filtered group, so the two groups
  // enter as one sequence: on the first page the pill comes after 250 ms and the blue one, fifth,
  // after 1250 ms. Starting at 1 keeps the delay from being 0, which OnboardingBubble would take
  // for no entrance.
  const bubble = (one: Bubble) => (
    <OnboardingBubble
      key={one.look}
      bubble={one}
      entrance={isFirst ? 250 * (page.bubbles.indexOf(one) + 1) : undefined}
    />
  )
  // Siblings later in the markup cover earlier ones, hence the title between the two groups. On
  // the first page the subheader waits 2 s, the moment at which the last letter of the title
  // starts to appear.
  return (
    <div className="onboarding-content absolute inset-0">
      {page.bubbles.filter(one => one.depth < 0).map(bubble)}
      <div
        className="onboarding-layer absolute inset-x-0 top-[calc(50%-var(--spacing)*100)] flex h-0 flex-col items-center justify-center px-15 text-center"
        style={{ '--shift': '-100px' }}
      >
        <div className="absolute top-0 left-1/2 size-200 -translate-1/2 bg-[radial-gradient(closest-side,rgb(from_var(--color-pak_YellowLight05Color)_r_g_b/0.25),transparent)]" />
        <p
          className={`relative font-extrabold tracking-[2px] uppercase opacity-70 type-11 ${isFirst ? 'onboarding-letter' : ''}`}
          style={isFirst ? { animationDuration: '500ms', animationDelay: '2s' } : undefined}
        >
          {textOf(page.subheader)}
        </p>
        <h1 className="relative mt-8 max-w-full leading-[1.1] font-extrabold tracking-[-1px] text-balance wrap-break-word type-34">
          {isFirst ? <TypedText text={textOf(page.title)} /> : textOf(page.title)}
        </h1>
      </div>
      {page.bubbles.filter(one => one.depth > 0).map(bubble)}
    </div>
  )
}

/** Every letter has its place from the start, and can be felt when it appears. */
function TypedText({ text }: { text: string }) {
  // With their marks, and that Thai vowel which belongs to the one before. The browser's own way takes long at a start.
  const letters = text.match(/\P{M}[\p{M}\u0e33]*/gu) ?? []
  // Screen readers get the whole text once, while the single letters are hidden from them. The
  // delays spread over 2 s whatever the length: of 20 letters the first starts at 100 ms and the
  // last at 2000 ms. Spaces take their turn too, but without a haptic click.
  return (
    <>
      <span className="sr-only">{text}</span>
      <span aria-hidden>
        {letters.map((letter, index) => (
          <span
            key={index}
            className="onboarding-letter"
            style={{ animationDelay: `${(2000 * (index + 1)) / letters.length}ms` }}
            onAnimationStart={letter.trim() ? selectionClick : undefined}
          >
            {letter}
          </span>
        ))}
      </span>
    </>
  )
}

/** Leans, drifts round its place, and moves with the finger by its depth. */
function OnboardingBubble({ bubble, entrance }: { bubble: Bubble; entrance: number | undefined }) {
  // A negative depth gives negative animation delays, which start the drift partway through
  // instead of making it wait.
  const { look, text, depth, x, y, tilt } = bubble
  const content: ReactNode = text ? textOf(text) : '🔗 frondaria.example/u/301'
  // Nearer bubbles are larger: a depth of 1.4 gives 1.21, one of -0.8 gives 0.88.
  const scale = 1 + 0.15 * depth
  // Shifting, drifting and leaning sit on three nested elements, so that one transformation does
  // not replace another. The outermost has no size and centres its content on the point. Text may
  // be as wide as a page of 384 units allows, divided by the scale applied afterwards: x = -120 at
  // depth -0.8 gives (384 - 240) / 0.88, about 164 units, which shrink to 144. Half of that, 72,
  // plus 120 just reaches the edge at 192.
  return (
    <div
      className="onboarding-layer absolute flex size-0 items-center justify-center font-bold"
      style={{
        left: `calc(50% + var(--spacing) * ${x})`,
        top: `calc(50% + var(--spacing) * ${y - 40})`,
        '--shift': `${depth * (depth > 0 ? 300 : 150)}px`,
      }}
    >
      <div className="float" style={{ animationDelay: `${depth}s, ${depth - 1.5}s` }}>
        <div
          className={entrance ? 'onboarding-entrance' : ''}
          style={{ rotate: `${tilt}rad`, scale, animationDelay: `${entrance}ms` }}
        >
          {look === 'photo' ? (
            <div className="h-140 w-120 border-[1.5px] border-white/40 bg-white/35 p-6 shadow-[5px_10px_20px_rgb(0_0_0/0.12)] round-12">
              <img src={plantPhoto} alt="" className="size-full object-cover round-8" />
            </div>
          ) : (
            // Long words of some languages take two lines rather than leave the page.
            <div
              className={`w-max text-center text-balance ${looks[look]}`}
              style={{ maxWidth: `calc(var(--spacing) * ${(384 - 2 * Math.abs(x)) / scale})` }}
            >
              {content}
            </div>
          )}
        </div>
      </div>
    </div>
  )
}
