import type { Name } from './people.ts'
import type { Shot } from './specimen.ts'

interface Wish {
  by: Name
  ago: number
  /** A plant of somebody else, or a name of one's own. */
  name: string
  from?: Name
  note?: string
  is_checked?: true
  photos?: Shot[]
}

export const wishes: Wish[] = [
  {
    by: 'Mira',
    ago: 5,
    name: 'Alocasia Dragon Scale',
    from: 'Priya',
    note: 'Ask Priya for a corm when Kevin has some to spare.',
  },
  {
    by: 'Mira',
    ago: 18,
    name: 'Anthurium with velvet leaves',
    note: 'Any, as long as I may stroke it.',
    photos: [['anthurium', 129]],
  },
  { by: 'Mira', ago: 29, name: 'Philodendron White Knight', from: 'Jonas' },
  {
    by: 'Mira',
    ago: 43,
    name: 'A watering can that doesn’t drip',
    note: 'Copper, long neck. Found it on the flea market, of all places.',
    is_checked: true,
  },
  { by: 'Mira', ago: 58, name: 'Blue Star Fern', from: 'Sofia', note: 'The one fern that might survive me.' },
  { by: 'Mira', ago: 66, name: 'Calathea White Fusion', from: 'Jonas' },
  {
    by: 'Mira',
    ago: 90,
    name: 'A palm that reaches the ceiling',
    note: 'First the ceiling has to be painted.',
    photos: [
      ['palm', 284],
      ['palm', 286],
    ],
  },
  {
    by: 'Mira',
    ago: 125,
    name: 'Monstera Thai Constellation',
    note: 'No more than 80 euros. Be strong.',
    is_checked: true,
  },
  { by: 'Wren', ago: 0.25, name: 'Monstera Thai Constellation', from: 'Mira' },
  {
    by: 'Priya',
    ago: 1.3,
    name: 'Monstera Albo',
    from: 'Jonas',
    note: 'One day, with my thirteenth salary.',
  },
  { by: 'Aiko', ago: 1.6, name: 'Monstera Albo', from: 'Jonas' },
  { by: 'Lotte', ago: 1.7, name: 'Monstera Albo', from: 'Jonas' },
  { by: 'Lotte', ago: 9, name: 'Philodendron Lemon Lime', from: 'Mira' },
  { by: 'Ruben', ago: 11.4, name: 'Aloe Vera', from: 'Mira', note: 'The chubby one.' },
  { by: 'Sofia', ago: 15, name: 'String of Hearts', from: 'Mira' },
  { by: 'Wren', ago: 21, name: 'Crown Cactus', from: 'Desmond' },
  { by: 'Jonas', ago: 27, name: 'Alocasia Frydek Variegata', from: 'Mira' },
  { by: 'Aiko', ago: 34, name: 'Kentia Palm', from: 'Wren', note: 'Only if the flat grows.' },
  { by: 'Priya', ago: 40, name: 'Polka Dot Begonia', from: 'Sofia' },
]
