import { observable, runInAction } from 'mobx'
import { onReturn } from '../platform/app.ts'

const beginning = () => new Date().setHours(0, 0, 0, 0)

/** When the day began that it is here, in milliseconds. Midnight may come while the app is open. */
export const today = observable.box(beginning())

const look = () => runInAction(() => today.set(beginning()))
onReturn(look)
setInterval(look, 30_000)
