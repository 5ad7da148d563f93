import { textOf } from '../../../ui/texts/texts.ts'

/** How far the sending of an ad has come, from 0 to 1. */
export interface AdProgress {
  share: number
  caption: string
}

export const adBegun = (): AdProgress => ({ share: 0.05, caption: textOf('status_market_init') })

/** The photo that is being sent, from 0. */
export const adPhotoSent = (index: number, total: number): AdProgress => ({
  share: 0.2 + (0.7 * index) / total,
  caption: textOf('status_market_photo', { index: index + 1, total }),
})

/** Stays long enough to be read. */
export const adFinished = (): AdProgress => ({ share: 1, caption: textOf('status_market_finish') })
export const pauseAtEnd = () => new Promise(resolve => setTimeout(resolve, 800))
