import type { ReactNode } from 'react'
import EcoOutline from '~icons/material-symbols/eco-outline-rounded'
import Eco from '~icons/material-symbols/eco-rounded'
import BookOutline from '~icons/material-symbols/menu-book-outline-rounded'
import Book from '~icons/material-symbols/menu-book-rounded'
import Globe from '~icons/material-symbols/public'
import BagOutline from '~icons/material-symbols/shopping-bag-outline'
import Bag from '~icons/material-symbols/shopping-bag'
import type { Tab, TabName } from '../services/shell.ts'
import type { Icon } from '../ui/icon.ts'
import type { TextKey } from '../ui/texts/texts.ts'

export interface TabEntry {
  name: TabName
  title: TextKey
  /** Chosen and not chosen. Without them the user's own picture stands there. */
  icons?: readonly [Icon, Icon]
  /** The code of its page, which is no part of what the home page waits for. */
  load?(): Promise<{ openTab(): { model: Tab; page: ReactNode } }>
}

/** The five tabs, as they stand in the bar. */
export const tabs: readonly TabEntry[] = [
  { name: 'home', title: 'label_home', icons: [Book, BookOutline] },
  {
    name: 'collection',
    title: 'label_collection',
    icons: [Eco, EcoOutline],
    load: () => import('../features/collection/PlantCollectionScreen.tsx'),
  },
  {
    name: 'profile',
    title: 'label_profile',
    load: () => import('../features/profile/page/CommunityUserProfileScreen.tsx'),
  },
  {
    name: 'community',
    title: 'label_community',
    icons: [Globe, Globe],
    load: () => import('../features/people/community/CommunityScreen.tsx'),
  },
  {
    name: 'market',
    title: 'label_market',
    icons: [Bag, BagOutline],
    load: () => import('../features/market/MarketScreen.tsx'),
  },
]
