import type { Name } from './people.ts'
import type { Remark } from './posts.ts'

interface Talk {
  /** Whose plant it is about, by name and variety. */
  of: Name
  plant: string
  /** In days, when the first one spoke. */
  ago: number
  remarks: Remark[]
}

/** What people say under each other's plants, from the first remark to the last one. */
export const talks: Talk[] = [
  {
    of: 'Jonas',
    plant: 'Monstera Albo',
    ago: 2.3,
    remarks: [
      ['Aiko', 'The left half looks as if somebody forgot to colour it in. I love it.'],
      ['Wren', 'I showed this to my pothos. It has been quiet ever since.'],
      [
        'Mira',
        'What does it stand in? Mine sulks in everything I have tried.',
        ['Jonas', 'Bark, perlite and a bit of coco. Two to one to one.'],
        ['Mira', 'By weight or by volume?'],
        ['Jonas', 'By handful.'],
        ['Priya', 'By volume. Somebody has to say it.'],
        ['Desmond', 'I use gravel.'],
        ['Priya', 'For a monstera?'],
        ['Desmond', 'For everything.'],
        ['Moss', 'We have orchid bark in small bags, if a whole sack won’t fit on your balcony, Mira.'],
        ['Mira', 'A small bag sounds like me. Does charcoal help?'],
        ['Laub', 'A little, it keeps the mix from smelling. One spoon for each litre.'],
        ['Aiko', 'Can I take the charcoal from the barbecue?'],
        ['Laub', 'No! There is lighter in it. Plain, washed charcoal.'],
        ['Aiko', 'Good thing I asked before Saturday.'],
        ['Sofia', 'And how often do you water that? It must be dry within an hour.'],
        ['Jonas', 'Every four days. With the heating on, every three.'],
        ['Wren', 'I lift the pot. Light pot: water. Heavy pot: biscuit.'],
        ['Lotte', 'Biscuit for the plant?'],
        ['Wren', 'For me.'],
        ['Ruben', 'I have read all of this, and now there is a bucket of bark in my bathtub.'],
        ['Mira', 'Same here! Repotted it an hour ago. It looks at me as if nothing had happened.'],
        ['Jonas', 'Now don’t touch it for two weeks.'],
        ['Mira', 'I have touched it. Starting now.'],
      ],
      ['Sofia', 'How long did this leaf take to open?', ['Jonas', 'Nine days. I missed none of them.']],
      [
        'Priya',
        'A half-moon like in the textbook. May I use the photo in class?',
        ['Jonas', 'Only if everybody gets an A'],
      ],
      ['Desmond', 'Very nice. Where are the spines?'],
      ['Moss', 'Somebody held this photo over our counter today and asked for "that one".'],
      ['Lotte', 'Ein Traum.'],
      ['Laub', 'Wipe the white side with nothing but water, it scars from everything else.'],
      ['Ruben', 'Is that real?', ['Jonas', 'I ask myself every morning.']],
      [
        'Aiko',
        'Which way does your window face?',
        ['Jonas', 'East. Plus a lamp that the neighbours ask about.'],
      ],
      ['Wren', 'It needs a name.', ['Jonas', 'It has one. It is called Don’t Touch.']],
      ['Sofia', 'Should it ever need a babysitter, I know a very responsible person in Florence.'],
      [
        'Priya',
        'Look at the stem: the white stripe wanders to the other side. My bet is that the next leaf is mirrored.',
      ],
      ['Moss', 'Wait, is that one of our pots?', ['Jonas', 'Third shelf, the crooked one']],
      ['Lotte', 'My adansonii sends regards, from one leaf with holes to another.'],
      ['Mira', 'Came back to look at it again.'],
      ['Desmond', 'I take back what I said about the spines. My wife wants one.'],
      [
        'Laub',
        'How tall is it by now?',
        ['Jonas', '94 cm without the pot, 12 more when it is in a good mood'],
      ],
      ['Ruben', 'Showed it to my mother. She asked whether it is ill.'],
      ['Aiko', 'Day three, and I still zoom in.'],
      ['Wren', 'Now that I have slept on it: best leaf of the year.'],
      [
        'Mira',
        'It is the wallpaper of my phone now. I hope that is all right.',
        ['Jonas', 'It wants ten percent.'],
      ],
      ['Sofia', 'Does it drip on the floor at night, too?'],
      ['Priya', 'Year eight says "wow". From year eight, that is a speech.'],
    ],
  },
  {
    of: 'Mira',
    plant: 'Monstera Thai Constellation',
    ago: 3.4,
    remarks: [
      ['Moss', 'We had it by the till for two days and nobody got any work done.'],
      [
        'Sofia',
        'Somebody sneezed white paint on it, and it looks perfect.',
        ['Mira', 'I will never see anything else now'],
      ],
      ['Jonas', 'Keep it out of the midday sun for the first weeks, the white parts burn.'],
      [
        'Aiko',
        'How many constellations have you found so far?',
        ['Mira', 'One bear, two spoons'],
        ['Aiko', 'I see the second spoon!'],
      ],
    ],
  },
  {
    of: 'Mira',
    plant: 'Monstera Deliciosa',
    ago: 12,
    remarks: [
      ['Aiko', 'Ours are twins! Mine is the wide one.'],
      ['Lotte', 'Is that really one single plant?', ['Mira', 'Two stems, one pot, constant arguments']],
      ['Desmond', 'You could hide a bicycle in there.'],
    ],
  },
  {
    of: 'Mira',
    plant: 'Chinese Money Plant',
    ago: 8.2,
    remarks: [
      ['Laub', 'Such round leaves. You turn it every week, don’t you?'],
      ['Wren', 'Does it pay rent?'],
    ],
  },
  {
    of: 'Mira',
    plant: 'Calathea Orbifolia',
    ago: 17,
    remarks: [['Sofia', 'Stripes like a good suit.', ['Mira', 'It behaves like one, too. Dry clean only.']]],
  },
  {
    of: 'Mira',
    plant: 'Crown Cactus',
    ago: 25,
    remarks: [
      [
        'Desmond',
        'Well grown. Cool and dry in its rest, then it blooms again.',
        ['Mira', 'From you that is a medal!'],
      ],
    ],
  },
  {
    of: 'Mira',
    plant: 'Moth Orchid',
    ago: 30,
    remarks: [
      ['Moss', 'Two buds after a year of nothing, well done.'],
      ['Priya', 'Grandmas always know when to give up and when to pass on.'],
    ],
  },
  {
    of: 'Mira',
    plant: 'Rubber Plant Burgundy',
    ago: 49,
    remarks: [['Laub', 'We recognised it at once! It has grown.']],
  },
  {
    of: 'Mira',
    plant: 'Polka Dot Begonia',
    ago: 58,
    remarks: [['Ruben', 'Are the white dots a disease?', ['Mira', 'No. But you are the fourth one today.']]],
  },
  {
    of: 'Mira',
    plant: 'Philodendron Black Cardinal',
    ago: 71,
    remarks: [['Jonas', 'For a plant without any white on it: respect.']],
  },
  {
    of: 'Aiko',
    plant: 'Monstera Deliciosa',
    ago: 0.9,
    remarks: [
      ['Mira', 'Is there still a window behind it?', ['Aiko', 'We believe so']],
      ['Ruben', 'How do you water the back?', ['Aiko', 'With a hose and hope']],
    ],
  },
  {
    of: 'Priya',
    plant: 'Alocasia Dragon Scale',
    ago: 5.3,
    remarks: [
      ['Mira', 'Hello, Kevin. You are on my list.', ['Priya', 'He blushed. His underside is quite red now.']],
      ['Jonas', 'Those veins look embossed.'],
    ],
  },
  {
    of: 'Sofia',
    plant: 'Maidenhair Fern',
    ago: 4.2,
    remarks: [
      ['Lotte', 'Number four looks determined.'],
      ['Mira', 'What do you do differently this time?', ['Sofia', 'I fear it.']],
    ],
  },
  {
    of: 'Wren',
    plant: 'Rubber Plant Robusta',
    ago: 5.5,
    remarks: [
      ['Moss', 'Come by with it, we have a pot with its name on.'],
      ['Aiko', 'From behind the printer to the front page!'],
    ],
  },
  {
    of: 'Wren',
    plant: 'Snake Plant Laurentii',
    ago: 28,
    remarks: [['Desmond', 'Calm, upright, needs nothing. I like this one.']],
  },
  {
    of: 'Desmond',
    plant: 'Prickly Pear',
    ago: 22.5,
    remarks: [['Wren', 'Which side did the dog bite?', ['Desmond', 'Left. Only once.']]],
  },
  {
    of: 'Desmond',
    plant: 'Crown Cactus',
    ago: 32,
    remarks: [
      ['Mira', 'Mine is 30 years younger and already jealous.'],
      ['Ruben', 'What a flower!'],
    ],
  },
  {
    of: 'Moss',
    plant: 'Monstera Deliciosa',
    ago: 17.5,
    remarks: [['Wren', 'Is the tall one for sale?', ['Moss', 'Wren.']]],
  },
  {
    of: 'Laub',
    plant: 'Ficus Audrey',
    ago: 36,
    remarks: [
      [
        'Lotte',
        'Die hat mir letzten Samstag beim Umtopfen zugesehen.',
        ['Laub', 'Sie sagt, du machst das gut.'],
      ],
    ],
  },
]
