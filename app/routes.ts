import type { LinkPages } from '../ui/navigation/links.ts'

/** Every page, sheet and dialog that has a name. Each loads when it is first opened. */
export const routes = {
  '/collectionDisplay': () => import('../features/collection/CollectionDisplaySheet.tsx'),
}

/** What links to the app open. */
export const linkPages: LinkPages = {}

type Table = typeof routes

declare module '../ui/navigation/navigation.ts' {
  // oxlint-disable-next-line typescript/no-empty-object-type
  interface Routes extends Table {}
}
