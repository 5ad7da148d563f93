import { nowUnixSeconds } from '../../model/dates.ts'
import { transaction, value } from '../database.ts'
import { findUser } from '../people.ts'
import { drawPicture } from '../pictures.ts'
import { openSession } from '../sessions.ts'
import { tellCollections, tellWishes } from './collections.ts'
import { tellConversations } from './conversations.ts'
import { plantDrawing } from './drawings.ts'
import { tellMarket } from './market.ts'
import { judge, moveIn, tellAvatars, tellFollows } from './people.ts'
import { Story } from './story.ts'

/** Brings a community to life through the functions that the calls use. All of it is there, or nothing. */
export async function fillDemo(draw = drawPicture): Promise<void> {
  const story = new Story(nowUnixSeconds())
  for (const tell of [tellAvatars, tellCollections, tellWishes, tellMarket, tellConversations, tellFollows])
    tell(story)
  // As in life, what came later has the higher id.
  const happenings = story.happenings.toSorted((a, b) => a.time - b.time)
  const pictures = await Promise.all(
    happenings.map(({ photo }) => {
      if (!photo) return undefined
      const [plant, seed, look] = photo
      const isVariegated = look === 'variegated'
      return draw(
        plantDrawing(seed, { plant, variegated: isVariegated, format: isVariegated ? undefined : look }),
      )
    }),
  )
  transaction(() => {
    // Whoever starts twice draws twice.
    if (!isUntouched()) return
    moveIn(story)
    for (const [index, { time, by, happen }] of happenings.entries()) {
      happen(findUser(story.find(by))!, time, pictures[index]!)
    }
    const lastSeen = new Map(happenings.map(({ by, time }) => [by, time]))
    for (const [name, time] of lastSeen) openSession(story.find(name), time)
    judge(story)
  })
}

/** True until the first user ever has come. */
export const isUntouched = () =>
  value<number>("SELECT count(*) FROM sqlite_sequence WHERE name = 'users'") === 0
