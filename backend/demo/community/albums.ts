/** The albums of the one to sign in as. */
export const albums: { name: string; ago: number; plants: string[] }[] = [
  {
    name: 'Bathroom jungle',
    ago: 19,
    plants: ['Boston Fern', 'Calathea Orbifolia', 'Alocasia Polly', 'Prayer Plant Lemon Lime'],
  },
  {
    name: 'Cuttings for the swap shelf',
    ago: 8,
    plants: [
      'Philodendron Lemon Lime',
      'Golden Pothos',
      'Aloe Vera',
      'Chinese Money Plant',
      'String of Hearts',
    ],
  },
  { name: 'Balcony, one day', ago: 5, plants: [] },
]
