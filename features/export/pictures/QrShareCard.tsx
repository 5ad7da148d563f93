/*
 * Lays out a white card with a heading, a round picture and a large QR code, and the app's name on
 * a label over its lower edge. It keeps no state and loads no data, so the same props serve for
 * the screen and for a drawn image.
 */
import QrSign from '~icons/material-symbols/qr-code-2'
import { textOf } from '../../../ui/texts/texts.ts'
import type { ReactNode } from 'react'
import { QrCode } from './cardParts.tsx'

interface QrShareCardProps {
  title: string | undefined
  subtitle?: string | undefined
  /**
   * Undefined or empty shows `sign` instead. The image is requested with `crossOrigin`, so an
   * address on another host must allow that or nothing appears.
   */
  picture: string | undefined
  /** In place of a picture that isn't there. */
  sign: ReactNode
  /**
   * Goes into the code unshortened and isn't printed as text. The code keeps its width, so a
   * longer link makes its squares smaller.
   */
  link: string
}

/** The code of a plant or profile, as it is shown and sent. */
export const QrShareCard = ({ title, subtitle, picture, sign, link }: QrShareCardProps) => (
  <div className="flex flex-col items-center text-pak_BlackDarkStatic01Color">
    <div className="w-full bg-white p-20 round-30">
      <div className="flex items-center gap-12">
        <span className="grid size-44 shrink-0 place-items-center overflow-hidden rounded-full bg-pak_GrayLight01StaticColor text-[22px] text-pak_BlackDarkStatic01Color/65">
          {picture ? (
            <img src={picture} crossOrigin="anonymous" alt="" className="size-full object-cover" />
          ) : (
            sign
          )}
        </span>
        <div className="min-w-0 flex-1 leading-tight wrap-anywhere uppercase">
          <h1 className="line-clamp-4 font-oswald font-bold type-18">{title}</h1>
          {subtitle && (
            <p className="mt-2 line-clamp-2 font-oswald font-bold opacity-65 type-15">{subtitle}</p>
          )}
          <p className="mt-3 font-bold opacity-65 type-12">{textOf('name_app')}</p>
        </div>
        <QrSign className="size-24 shrink-0 opacity-50" />
      </div>
      <QrCode link={link} className="mt-16 w-full p-8" />
    </div>
    <p className="-mt-6 rounded-full bg-[#f0c742] px-18 py-8 font-nunito font-extrabold type-18">
      {textOf('name_app_frondaria')}
    </p>
  </div>
)
