import { observer } from 'mobx-react-lite'

/** The same as `observer`, which forgets type parameters. */
export const observed = observer as <C>(component: C) => C
