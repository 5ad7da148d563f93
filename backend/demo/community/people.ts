import type { CurrencyTypes } from '../../../model/market.ts'
import type { Shot } from './specimen.ts'

/** What the files of the community call people. */
export type Name =
  | 'Mira'
  | 'Jonas'
  | 'Aiko'
  | 'Moss'
  | 'Laub'
  | 'Sofia'
  | 'Priya'
  | 'Wren'
  | 'Desmond'
  | 'Lotte'
  | 'Ruben'
  | 'Saoirse'
  | 'Espina'
  | 'Patio'
  | 'Koke'
  | 'Lantern'
  | 'Deals'

interface Inhabitant {
  username: string
  /** Days since the first sign-in. */
  joined: number
  /** A photo, or the number of a ready-made avatar; without one the app shows its own. */
  avatar?: number | Shot
  colour: string
  about?: string
  lives: [lat: number, lon: number]
  /** The one to sign in as has none: the app tells where its user is. */
  timezone?: string
  currency: CurrencyTypes
  contacts?: { contact_link?: string; contact_text?: string }
}

/** Who lives in the community. The first one is the one to sign in as. */
export const people: Record<Name, Inhabitant> = {
  Mira: {
    username: 'Mira Fernwood',
    joined: 420,
    avatar: 1,
    colour: '4A7C65',
    about:
      'Thirty-odd plants, two windowsills and a very patient flatmate. I write everything down, else I would water everything twice. Always up for a swap in Dublin.',
    lives: [53.342, -6.267],
    currency: 'EUR',
    contacts: { contact_text: 'Write under any of my plants, I read everything' },
  },
  Jonas: {
    username: 'Jonas Lindqvist',
    joined: 398,
    avatar: 4,
    colour: 'E8D181',
    about: 'Variegated things and their moods. If it is half white, slow and overpriced, I own it.',
    lives: [60.171, 24.936],
    timezone: 'Europe/Helsinki',
    currency: 'EUR',
    contacts: {
      contact_link: 'https://jonas.example.org',
      contact_text: 'Pick-up in Helsinki, post on Mondays',
    },
  },
  Aiko: {
    username: 'Aiko Tanabe',
    joined: 365,
    avatar: 11,
    colour: '92D7FF',
    about: 'Small flat, big monstera. Everything here has to earn its 20 centimetres.',
    lives: [35.701, 139.678],
    timezone: 'Asia/Tokyo',
    currency: 'JPY',
  },
  Moss: {
    username: 'Moss & Clay',
    joined: 350,
    avatar: 5,
    colour: 'F3C6C9',
    about:
      'A village shop for house plants and the pots they deserve. Open Tuesday to Saturday, ten till six. Bring a photo of your window and we find something that will like it.',
    lives: [52.31069, -3.18241],
    timezone: 'Europe/London',
    currency: 'GBP',
    contacts: {
      contact_link: 'https://moss-and-clay.example.org',
      contact_text: 'Ring the bell, we are in the back',
    },
  },
  Laub: {
    username: 'Laub & Lehm',
    joined: 300,
    avatar: 7,
    colour: 'C3DC92',
    about:
      'Plants, soil by the scoop and a repotting table that anybody may use. Two sisters, one greenhouse, no plastic grass.',
    lives: [50.4109, 9.98607],
    timezone: 'Europe/Berlin',
    currency: 'EUR',
    contacts: {
      contact_link: 'https://laub-und-lehm.example.org',
      contact_text: 'Greenhouse behind the courtyard',
    },
  },
  Sofia: {
    username: 'Sofia Marchetti',
    joined: 290,
    avatar: 10,
    colour: 'A8573A',
    about: 'Ferns, calatheas and anything else that wants more humidity than I can offer.',
    lives: [43.769, 11.249],
    timezone: 'Europe/Rome',
    currency: 'EUR',
  },
  Priya: {
    username: 'Priya Raman',
    joined: 250,
    avatar: 9,
    colour: '7A5FA8',
    about: 'Alocasias: four leaves, never five. Botany teacher, so I say sorry in advance.',
    lives: [53.806, -1.561],
    timezone: 'Europe/London',
    currency: 'GBP',
  },
  Wren: {
    username: 'Wren Okafor',
    joined: 240,
    avatar: 3,
    colour: 'F0C742',
    about: 'I rescue plants from office lobbies. Most of them forgive me.',
    lives: [45.529, -122.665],
    timezone: 'America/Los_Angeles',
    currency: 'USD',
    contacts: { contact_text: 'Porch pick-up, just leave a pot for the next one' },
  },
  Desmond: {
    username: 'Desmond Hale',
    joined: 210,
    avatar: 2,
    colour: '465168',
    about: 'Cacti since 1987. I water on the first of the month and not a day sooner.',
    lives: [33.461, -112.058],
    timezone: 'America/Phoenix',
    currency: 'USD',
  },
  Lotte: {
    username: 'Lotte Brandt',
    joined: 160,
    avatar: 6,
    colour: 'BFE0F2',
    about: 'Balkon nach Norden, Herz nach Süden. Ich schreibe deutsch, fragt ruhig englisch.',
    lives: [53.561, 9.963],
    timezone: 'Europe/Berlin',
    currency: 'EUR',
  },
  Ruben: {
    username: 'Ruben Castell',
    joined: 120,
    avatar: 8,
    colour: 'F1E2D4',
    lives: [39.474, -0.377],
    timezone: 'Europe/Madrid',
    currency: 'EUR',
  },
  Saoirse: {
    username: 'Saoirse Quinn',
    joined: 95,
    avatar: 12,
    colour: 'C9B6E4',
    about: 'Philodendrons on the north side of the Liffey. I name everything and regret half of it.',
    lives: [53.361, -6.249],
    timezone: 'Europe/Dublin',
    currency: 'EUR',
    contacts: { contact_text: 'Saturdays at the market, second table from the coffee' },
  },
  Espina: {
    username: 'Vivero Espina',
    joined: 280,
    avatar: ['cactus', 501, 'square'],
    colour: 'E0A98C',
    about:
      'Cacti and succulents from seed, under the sun of Seville. We send them dry, in paper, with the spines pointing away from you.',
    lives: [37.36, -5.86],
    timezone: 'Europe/Madrid',
    currency: 'EUR',
    contacts: {
      contact_link: 'https://vivero-espina.example.org',
      contact_text: 'Mornings only, then it is too hot',
    },
  },
  Patio: {
    username: 'El Patio de Inés',
    joined: 140,
    avatar: ['anthurium', 502, 'square'],
    colour: '5B8DBB',
    about: 'Forty pots on one wall in Córdoba, and most of them are for sale. The blue ones are not.',
    lives: [37.885, -4.779],
    timezone: 'Europe/Madrid',
    currency: 'EUR',
    contacts: { contact_text: 'Knock twice, the fountain is loud' },
  },
  Koke: {
    username: 'Koke no Niwa',
    joined: 230,
    avatar: ['fern', 503, 'square'],
    colour: '9DB58F',
    about:
      'Ferns, moss and small things in small bowls. A quiet shop in Kyoto. Please talk to the plants, not over them.',
    lives: [35.011, 135.768],
    timezone: 'Asia/Tokyo',
    currency: 'JPY',
    contacts: { contact_link: 'https://koke-no-niwa.example.org' },
  },
  Lantern: {
    username: 'Little Lantern Plants',
    joined: 110,
    avatar: ['pilea', 504, 'square'],
    colour: 'EFD596',
    about:
      'A corner shop in Toronto with more lamps than customers in February, and more customers than chairs in May.',
    lives: [43.655, -79.414],
    timezone: 'America/Toronto',
    currency: 'CAD',
    contacts: { contact_text: 'Soup on Thursdays' },
  },
  Deals: {
    username: 'Rare Leaf Deals',
    joined: 45,
    colour: 'B0413E',
    about: 'BEST PRICE rare leaf!! write me for list',
    lives: [51.508, -0.128],
    timezone: 'Europe/London',
    currency: 'USD',
  },
}

/** Whom the operator has marked as a shop, which of them he recommends, and whom he has blocked. */
export const shops: Name[] = ['Moss', 'Laub', 'Espina', 'Patio', 'Koke', 'Lantern']
export const featured: Name = 'Koke'
export const blocked: Name = 'Deals'
/** Keeps his collection to himself. */
export const hidden: Name = 'Ruben'

/** Since how many days who follows whom. What is less than one day ago happened today. */
export const followers: Partial<Record<Name, Partial<Record<Name, number>>>> = {
  Jonas: {
    Aiko: 39.2,
    Sofia: 27.4,
    Mira: 26.1,
    Priya: 21.7,
    Moss: 16.3,
    Lotte: 11.8,
    Ruben: 8.5,
    Wren: 4.2,
    Desmond: 1.6,
    Laub: 0.3,
  },
  Aiko: {
    Mira: 36.6,
    Jonas: 24.9,
    Wren: 19.5,
    Lotte: 15.1,
    Sofia: 9.7,
    Moss: 6.4,
    Priya: 3.3,
    Ruben: 0.6,
    Laub: 0.2,
  },
  Moss: { Priya: 28.8, Mira: 25.3, Jonas: 18.2, Wren: 13.6, Sofia: 7.9, Desmond: 2.4, Aiko: 0.5 },
  Mira: {
    Saoirse: 61.3,
    Jonas: 37.9,
    Aiko: 35.2,
    Sofia: 22.3,
    Wren: 14.4,
    Priya: 10.2,
    Lotte: 5.6,
    Ruben: 2.7,
    Moss: 0.4,
  },
  Wren: { Desmond: 29.1, Aiko: 17.7, Mira: 12.5, Priya: 6.9, Jonas: 1.9 },
  Laub: { Lotte: 27.8, Mira: 20.6, Jonas: 9.3, Sofia: 0.7 },
  Sofia: { Mira: 33.4, Lotte: 16.8, Laub: 8.1, Ruben: 3.8 },
  Priya: { Moss: 23.5, Wren: 11.2, Jonas: 4.9 },
  Desmond: { Wren: 25.7, Ruben: 13.1 },
  Lotte: { Laub: 19.9 },
  Saoirse: { Mira: 58.2, Priya: 12.7 },
  Espina: { Desmond: 74.1, Ruben: 31.6, Patio: 15.4 },
  Koke: { Aiko: 88.5, Sofia: 23.9, Lantern: 9.2 },
  Patio: { Espina: 33.3 },
}
