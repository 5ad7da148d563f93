import { generate } from 'lean-qr'
import { toSvgPath } from 'lean-qr/extras/svg'
import { createContext, use, useId, type ReactNode } from 'react'
import Eco from '~icons/material-symbols/eco-rounded'
import Person from '~icons/material-symbols/person-rounded'
import Store from '~icons/material-symbols/storefront-rounded'
import shopBadge from '../../../lib/Resources/Images/PNG/png_shop_yellow.png'
import type { UserProfile } from '../../../model/user.ts'
import {
  colorFromHex,
  colorToHexText,
  contrastTextColor,
  darkenColor,
  luminance,
  readableGround,
  shiftLightness,
} from '../../../ui/colors.ts'
import { textOf } from '../../../ui/texts/texts.ts'

/** The colours of a shared card: those of a profile, or of white paper. */
export function shareCardPalette(profile?: Partial<UserProfile>) {
  const chosen = colorFromHex(profile?.preferences?.profile?.bg_color)
  if (!chosen) {
    return {
      background: '#fff',
      backgroundEnd: 'var(--color-pak_GrayLight01StaticColor)',
      surface: '#e1dfe2',
      text: 'var(--color-pak_BlackDarkStatic01Color)',
    }
  }
  const ground = readableGround(chosen)
  return {
    background: colorToHexText(ground),
    backgroundEnd: colorToHexText(darkenColor(ground, 0.18)),
    surface: colorToHexText(
      luminance(ground) < 0.45 ? darkenColor(ground, 0.05) : shiftLightness(ground, 0.05),
    ),
    text: `var(--color-${contrastTextColor(ground)})`,
  }
}

type Palette = ReturnType<typeof shareCardPalette>
const PaletteContext = createContext<Palette>(shareCardPalette())

interface ShareCardProps {
  palette: Palette
  /** However little it holds. */
  minHeight: number
  className?: string
  children: ReactNode
}

/** The ground of a card. It is as high as what stands on it. */
export const ShareCard = ({ palette, minHeight, className = '', children }: ShareCardProps) => {
  const { background, backgroundEnd, text } = palette
  const isPlain = background === '#fff'
  return (
    <PaletteContext value={palette}>
      <div
        className={`relative flex flex-col wrap-anywhere ${className}`}
        style={{
          minHeight,
          color: text,
          background: isPlain ? background : `radial-gradient(440px at top, ${background}, ${backgroundEnd})`,
        }}
      >
        {children}
      </div>
    </PaletteContext>
  )
}

/** Made of one outline, so that no seams show between its squares. */
export function QrCode({ link, className }: { link: string; className: string }) {
  const code = generate(link)
  return (
    <svg
      viewBox={`0 0 ${code.size} ${code.size}`}
      role="img"
      aria-label="QR"
      className={`block ${className}`}
    >
      <path d={toSvgPath(code)} fill="#000" />
    </svg>
  )
}

/** Lies in the lower right corner, a little tilted, as if it were stuck on. */
export const QrBadge = ({ link, caption }: { link: string; caption?: string }) => (
  <span className="absolute right-14 bottom-14 flex -rotate-5 flex-col items-center gap-4 border border-black/8 bg-white p-8 text-pak_BlackDarkStatic01Color shadow-[1px_3px_8px_rgb(0_0_0/0.14)] round-10">
    <QrCode link={link} className="size-72" />
    {caption && <span className="leading-none font-extrabold type-12">{caption}</span>}
  </span>
)

interface PersonRowProps {
  name: string | undefined
  avatar: string | undefined
  isShop: boolean | undefined
  className?: string
}

export function PersonRow({ name, avatar, isShop = false, className = '' }: PersonRowProps) {
  const { surface } = use(PaletteContext)
  return (
    <div className={`flex items-center gap-10 ${className}`}>
      <span
        className={`grid size-36 shrink-0 place-items-center overflow-hidden ${isShop ? 'border-2 border-[#f5c518] round-10' : 'rounded-full'}`}
        style={{ background: surface }}
      >
        {avatar ? <Photo source={avatar} /> : <Person className="size-20 opacity-65" />}
      </span>
      {isShop && <img src={shopBadge} alt="" className="-mr-4 size-16 shrink-0" />}
      <span className="line-clamp-2 font-extrabold type-16">
        {name?.trim() || textOf('name_app_frondaria')}
      </span>
    </div>
  )
}

const Photo = ({ source }: { source: string }) => (
  <img src={source} crossOrigin="anonymous" alt="" className="size-full object-cover" />
)

const stars = 20

/** The picture of a profile with stars around it: on a circle, or around the corners of a shop. */
export function StarRing({ avatar, isShop }: { avatar: string | undefined; isShop: boolean }) {
  const { surface } = use(PaletteContext)
  const Sign = isShop ? Store : Person
  const id = useId()
  // Half the width of the ring, and how round its corners are.
  const [half, corner] = isShop ? [43, 27] : [43, 43]
  const straight = half - corner
  const arc = (x: number, y: number) => `a ${corner} ${corner} 0 0 1 ${x} ${y}`
  const ring = `M ${-straight} ${-half} h ${2 * straight} ${arc(corner, corner)} v ${2 * straight} ${arc(-corner, corner)} h ${-2 * straight} ${arc(-corner, -corner)} v ${-2 * straight} ${arc(corner, -corner)}`
  return (
    <span className="relative grid size-93 place-items-center">
      <svg viewBox="-46.5 -46.5 93 93" className="absolute inset-0 fill-current">
        <path id={id} d={ring} fill="none" />
        {/* Each has its own place: as one text they would crowd at its end. */}
        {Array.from({ length: stars }, (_, index) => (
          <text key={index} fontSize={7} dominantBaseline="middle" textAnchor="middle">
            <textPath href={`#${id}`} startOffset={`${((index + 0.5) / stars) * 100}%`}>
              ★
            </textPath>
          </text>
        ))}
      </svg>
      <span
        className={`grid size-72 place-items-center overflow-hidden shadow-[0_6px_16px_rgb(0_0_0/0.18)] ${isShop ? 'round-20' : 'rounded-full'}`}
        style={{ background: surface }}
      >
        {avatar ? <Photo source={avatar} /> : <Sign className="size-32 opacity-50" />}
      </span>
    </span>
  )
}

interface GridPhoto {
  source: string
  label?: string | undefined
}

/** Three beside each other, or the few that there are, from edge to edge. */
export function PhotoGrid({ photos }: { photos: GridPhoto[] }) {
  const { surface } = use(PaletteContext)
  return (
    <div
      className="grid gap-px"
      style={{ gridTemplateColumns: `repeat(${Math.min(photos.length, 3)}, minmax(0, 1fr))` }}
    >
      {photos.map(({ source, label }, index) => (
        <span key={index} className="relative aspect-[0.85]" style={{ background: surface }}>
          <Photo source={source} />
          {label && (
            <span className="absolute inset-x-0 bottom-0 bg-linear-to-t from-black/60 to-transparent px-4 pt-16 pb-4 text-center leading-tight font-extrabold text-white type-13">
              {label}
            </span>
          )}
        </span>
      ))}
    </div>
  )
}

/** One large photo, or two to four squares. */
export const PhotoBlock = ({ photos, ratio }: { photos: string[]; ratio: number }) => (
  <div className={`grid gap-4 ${photos.length > 1 ? 'grid-cols-2' : ''}`}>
    {photos.map((source, index) => (
      <span
        key={index}
        className={`overflow-hidden ${photos.length > 1 ? 'round-10' : 'round-14'}`}
        style={{ aspectRatio: photos.length > 1 ? 1 : ratio }}
      >
        <Photo source={source} />
      </span>
    ))}
  </div>
)

/** Stands where there is no photo of a plant. */
export function NoPlantPhoto({ className }: { className: string }) {
  const { surface } = use(PaletteContext)
  return (
    <span className="grid size-full place-items-center" style={{ background: surface }}>
      <Eco className={`opacity-65 ${className}`} />
    </span>
  )
}

/** Tells where the card comes from, beside the code. */
export const AppLine = ({ className = '' }: { className?: string }) => (
  <p className={`font-semibold opacity-75 type-13 ${className}`}>
    {textOf('report_was_generated_in_the_app')}
  </p>
)
