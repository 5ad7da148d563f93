import { startOfDay } from '../../model/calendar.ts'
import type { User } from '../people.ts'
import type { Picture } from '../pictures.ts'
import { blocked, people, type Name } from './community/people.ts'
import type { Shot } from './community/specimen.ts'
import { diceFrom } from './paper.ts'

const day = 86_400

/** One thing that somebody did: one call of the app. */
export interface Happening {
  time: number
  by: Name
  /** What the photo shows that goes along. */
  photo?: Shot
  happen(user: User, now: number, picture: Picture): void
}

/** All that people did until now. Each thing is told with its time, and found again by its name. */
export class Story {
  readonly happenings: Happening[] = []
  readonly now: number
  private readonly midnight: number
  private readonly ids = new Map<string, number>()
  private readonly dice = diceFrom(12)

  constructor(now: number) {
    this.now = now
    this.midnight = startOfDay(now)
  }

  /** The last day is today, however young today is. So something has always happened since midnight. */
  timeOf(ago: number): number {
    const time = ago < 1 ? this.now - ago * (this.now - this.midnight) : this.midnight - (ago - 1) * day
    return Math.floor(time)
  }

  tell(by: Name, ago: number, happen: Happening['happen'], photo?: Shot): void {
    this.tellAt(by, this.timeOf(ago), happen, photo)
  }

  tellAt(by: Name, time: number, happen: Happening['happen'], photo?: Shot): void {
    this.happenings.push({ time, by, happen, photo })
  }

  /** The same chance each time the story is told. */
  roll(low: number, high: number): number {
    return this.dice.between(low, high)
  }

  /** Some of the others, each with a moment between the two, more of them soon after the first. */
  someOthers(but: Name, count: number, since: number, until = 0): [Name, ago: number][] {
    return (Object.keys(people) as Name[])
      .filter(name => name !== but && name !== blocked && people[name].joined > until)
      .map(name => ({ name, lot: this.roll(0, 1) }))
      .sort((a, b) => a.lot - b.lot)
      .slice(0, count)
      .map(({ name }) => {
        const first = Math.min(since, people[name].joined)
        return [name, first - (first - until) * this.roll(0, 1) ** 2]
      })
  }

  /** Those who keep a thing for later. What Mira keeps is told and no matter of chance. */
  savers(but: Name, count: number, since: number, isSaved = false): [Name, ago: number][] {
    const others = this.someOthers(but, count, since).filter(([name]) => name !== 'Mira')
    return isSaved ? [...others, ['Mira', since / 2]] : others
  }

  keep(name: string, id: number): void {
    if (this.ids.has(name)) throw new Error(`There are two of ${name}`)
    this.ids.set(name, id)
  }

  find(name: string): number {
    const id = this.ids.get(name)
    if (id === undefined) throw new Error(`There is no ${name} yet`)
    return id
  }
}
