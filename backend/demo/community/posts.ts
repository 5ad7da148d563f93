import type { PostType } from '../../../model/post.ts'
import type { PlantKind } from '../drawings.ts'
import type { Name } from './people.ts'

/** What a photo shows, and the number that it is drawn from. */
export type Shot = [kind: PlantKind, seed: number, look?: 'variegated']

/** A comment with the answers to it. */
export type Remark = [by: Name, text: string, ...answers: [by: Name, text: string][]]

interface Post {
  by: Name
  /** In days; what is less than one day ago happened today. */
  ago: number
  type: PostType
  text: string
  language?: string
  english?: string
  photos?: Shot[]
  /** Name and variety of the author's plants. */
  plants?: string[]
  /** Title of an ad of the author. */
  ad?: string
  likes: number
  is_pinned?: true
  is_saved?: true
  remarks?: Remark[]
}

/** The newest first. */
export const posts: Post[] = [
  {
    by: 'Aiko',
    ago: 0.12,
    type: 'showcase',
    text: 'Measured again. The monstera is now wider than the sofa.\n\nWe talked about it and decided to keep the monstera.',
    photos: [['monstera', 179]],
    plants: ['Monstera Deliciosa'],
    likes: 8,
    remarks: [
      ['Mira', 'Sofas are overrated. You can sit on the pot.', ['Aiko', 'Already do, it is warmer there']],
      ['Wren', 'Put the sofa in the lobby of my office. I will rescue it in a year.'],
    ],
  },
  {
    by: 'Wren',
    ago: 0.34,
    type: 'showcase',
    text: 'Lobby rescue of the week: a rubber plant from the third floor, behind the printer. I took a coffee lid, two pens and a parking ticket out of the pot.\n\nFirst photo is today, after a shower. Second one is its new leaf, which it made in the dark, out of spite.',
    photos: [
      ['ficus', 312],
      ['ficus', 52],
    ],
    plants: ['Rubber Plant Robusta'],
    likes: 9,
    remarks: [
      ['Desmond', 'Was the ticket paid?', ['Wren', 'It was from 2019. The plant has seniority.']],
      ['Sofia', 'Out of spite is how I water.'],
      ['Laub', 'Cut it back by a third in spring and it will branch. Looks strong!'],
    ],
  },
  {
    by: 'Sofia',
    ago: 0.6,
    type: 'sos',
    text: 'Maidenhair number four has crisp tips, but only on one side. The side towards the radiator.\n\nI think I have just answered my own question. Still: cut the crisp ones or leave them?',
    photos: [['fern', 182]],
    plants: ['Maidenhair Fern'],
    likes: 4,
    remarks: [
      [
        'Priya',
        'Cut them at the base, it makes new ones within weeks.',
        ['Sofia', 'Scissors are out. Wish us luck.'],
      ],
      ['Mira', 'Mine would like to say something, but it is no longer with us.'],
    ],
  },
  {
    by: 'Moss',
    ago: 0.88,
    type: 'showcase',
    text: 'The yellow orchids are in. Six of them, and one is already called Gerald, so five.',
    photos: [['orchid', 301]],
    plants: ['Moth Orchid Lemon'],
    likes: 6,
    remarks: [['Lotte', 'Please keep a photo of Gerald by the till.']],
  },
  {
    by: 'Priya',
    ago: 1.15,
    type: 'care_tip',
    text: 'Before you dig up an alocasia that has lost all its leaves: press the base of the stem. Firm means asleep, soft means gone. Asleep ones get a sip every two weeks and no pity.',
    photos: [['alocasia', 59]],
    plants: ['Alocasia Polly', 'Alocasia Bambino'],
    likes: 9,
    is_saved: true,
    remarks: [
      ['Mira', 'This would have saved my first two. Writing it on the pot.'],
      ['Jonas', 'Can confirm, mine slept from November to March and woke up with opinions.'],
      ['Sofia', 'How firm? Carrot or avocado?', ['Priya', 'Carrot. If it is avocado, make guacamole.']],
    ],
  },
  {
    by: 'Desmond',
    ago: 1.5,
    type: 'showcase',
    text: 'Flower opened at six in the evening, closed at nine in the morning. Forty years I have been doing this and I still set an alarm.',
    photos: [['cactus', 316]],
    plants: ['Torch Cactus'],
    likes: 7,
    remarks: [
      ['Aiko', 'Worth every yawn'],
      ['Ruben', 'Does it smell of anything?', ['Desmond', 'Of somebody else’s wedding.']],
    ],
  },
  {
    by: 'Jonas',
    ago: 1.85,
    type: 'showcase',
    text: 'New leaf on the Albo. I have been unrolling it with my eyes since Thursday.',
    photos: [
      ['monstera', 66, 'variegated'],
      ['monstera', 186, 'variegated'],
    ],
    plants: ['Monstera Albo'],
    likes: 10,
    is_saved: true,
    remarks: [
      [
        'Mira',
        'That white! Does it stay like this or does it go brown at the edge?',
        ['Jonas', 'Brown in about a year. I light it from the left and water from below.'],
      ],
      ['Lotte', 'Wunderschön!'],
      ['Wren', 'I have seen smaller surfboards.'],
      ['Aiko', 'Congratulations to both parents'],
    ],
  },
  {
    by: 'Laub',
    ago: 2.2,
    type: 'care_tip',
    text: 'Saturday is repotting day at the long table. Bring your plant, we bring soil, gloves and cake.\n\nUntil then: only go one size up. In a pot that is too large, the soil stays wet where no root can drink it.',
    photos: [
      ['pilea', 188],
      ['snakePlant', 189],
      ['calathea', 190],
    ],
    likes: 7,
    remarks: [['Lotte', 'What kind of cake?', ['Laub', 'Carrot. The plants find it tactless.']]],
  },
  {
    by: 'Mira',
    ago: 3.1,
    type: 'showcase',
    text: 'It is here, it is real, and it sat on my lap for three hours on the ferry. The lady next to me knows everything about variegation now.',
    photos: [
      ['monstera', 191, 'variegated'],
      ['monstera', 150, 'variegated'],
    ],
    plants: ['Monstera Thai Constellation'],
    likes: 9,
    remarks: [
      ['Moss', 'It left us in good hands. And lap.'],
      [
        'Jonas',
        'Welcome to the club. Membership is paid in sleep.',
        ['Mira', 'I got up twice to look at it, so yes'],
      ],
      ['Priya', 'Did she ask for a cutting?', ['Mira', 'She asked for another seat']],
    ],
  },
  {
    by: 'Lotte',
    ago: 3.6,
    type: 'showcase',
    text: 'Mein Balkon geht nach Norden, und alle sagen: Da wächst nichts. Dieser Farn hat das nicht gelesen. Er steht seit zwei Monaten draußen, trinkt jeden Abend eine Kanne leer und ist jetzt doppelt so groß wie ich dachte.\n\nWer hat noch Ideen für Schatten mit Wind?',
    language: 'de',
    english:
      'My balcony faces north, and everybody says: nothing grows there. This fern hasn’t read that. It has been outside for two months, empties a whole can every evening and is now twice as big as I expected.\n\nWho has more ideas for shade with wind?',
    photos: [['fern', 193]],
    plants: ['Boston Fern'],
    likes: 8,
    remarks: [
      [
        'Laub',
        'Efeu und Funkien, die halten auch Sturm aus.',
        ['Lotte', 'Danke, Funkien stehen auf der Liste!'],
      ],
      ['Sofia', 'A fern that likes wind. I need to sit down.'],
    ],
  },
  {
    by: 'Aiko',
    ago: 4.3,
    type: 'care_tip',
    text: 'For everybody with one window: write the day on a strip of tape on the pot when you turn the plant. Not the day you want to turn it. The day you did.',
    likes: 5,
    is_saved: true,
    remarks: [
      ['Mira', 'Mine says “last Sunday”. It doesn’t say which one.', ['Aiko', 'Then today is a good day']],
    ],
  },
  {
    by: 'Wren',
    ago: 4.9,
    type: 'sos',
    text: 'Little flies around the pothos. Not many, but they have started to greet me. Sand on top, yellow stickers, or move out?',
    photos: [['pothos', 195]],
    plants: ['Golden Pothos'],
    likes: 3,
    remarks: [
      [
        'Laub',
        'Let the top three centimetres dry out, that alone ends most of them. Stickers catch the rest.',
      ],
      ['Desmond', 'I have never had them. I also never water.'],
      [
        'Mira',
        'Nematodes worked here. You water them in and then feel powerful.',
        ['Wren', 'An army! Ordered.'],
      ],
    ],
  },
  {
    by: 'Jonas',
    ago: 5.5,
    type: 'showcase',
    text: 'Took the saw to the Albo, very gently. One node, one half-moon leaf, roots on the way. The rest of the plant is sulking and will get over it.',
    ad: 'Monstera Albo, one node with a half-moon leaf',
    likes: 6,
    remarks: [
      [
        'Aiko',
        'Shipping to Tokyo would cost more than the leaf, right?',
        ['Jonas', 'And the customs officer would keep it'],
      ],
    ],
  },
  {
    by: 'Priya',
    ago: 6.1,
    type: 'showcase',
    text: 'Year eight voted. The new one is called Kevin.',
    photos: [['alocasia', 196]],
    plants: ['Alocasia Dragon Scale'],
    likes: 8,
    remarks: [
      ['Wren', 'Hello, Kevin.'],
      ['Moss', 'Gerald says hello to Kevin.'],
      ['Sofia', 'How many leaves does Kevin have?', ['Priya', 'Five, and he tells everybody.']],
    ],
  },
  {
    by: 'Sofia',
    ago: 6.8,
    type: 'care_tip',
    text: 'Calatheas and tap water: let it stand in the can over night, then use the upper two thirds. If your kettle is white inside, so are the edges of your leaves soon.',
    photos: [
      ['calathea', 197],
      ['calathea', 80],
    ],
    plants: ['Calathea Orbifolia', 'Calathea Medallion'],
    likes: 7,
    remarks: [
      ['Mira', 'I switched to rain water and it forgave me after six weeks.'],
      [
        'Priya',
        'Standing doesn’t take the lime out, though. Boiling does, or a filter.',
        ['Sofia', 'Then it was my kind words that helped'],
      ],
    ],
  },
  {
    by: 'Desmond',
    ago: 7.4,
    type: 'care_tip',
    text: 'People ask how often to water a cactus. Wrong question. Ask when it was dry for the last time, add two weeks, then go for a walk instead.',
    photos: [
      ['cactus', 198],
      ['cactus', 200],
      ['succulent', 202],
    ],
    likes: 9,
    remarks: [['Ruben', 'I went for a walk and bought another cactus.', ['Desmond', 'That is also care.']]],
  },
  {
    by: 'Moss',
    ago: 8,
    type: 'showcase',
    text: 'Pots out of the kiln, still warm. Every one is a little crooked, and every one stands.',
    ad: 'Three terracotta pots, thrown by hand',
    likes: 5,
  },
  {
    by: 'Aiko',
    ago: 8.7,
    type: 'sos',
    text: 'The money plant leans towards the window like someone at a bus stop. Turn it every day, or once a week, or let it look?',
    photos: [['pilea', 203]],
    plants: ['Peperomia Round Leaf'],
    likes: 4,
    remarks: [
      ['Lotte', 'Once a week is enough, always in the same direction.'],
      ['Wren', 'Let it look. Maybe the bus comes.'],
    ],
  },
  {
    by: 'Jonas',
    ago: 9.3,
    type: 'sos',
    text: 'Three green leaves in a row on the Pink Princess. Do I cut below them or do I wait for a miracle?',
    photos: [['philodendron', 385, 'variegated']],
    plants: ['Philodendron Pink Princess'],
    likes: 5,
    remarks: [
      ['Mira', 'Cut to the last pink one. I did it a week ago and cried only a little.'],
      [
        'Priya',
        'The stem tells you: no pink stripe in it, no pink leaf above it.',
        ['Jonas', 'There is a stripe. One. I am waiting.'],
      ],
    ],
  },
  {
    by: 'Laub',
    ago: 10,
    type: 'showcase',
    text: 'Morning in the greenhouse, before the door opens. The palm gets the first sun, then the ficus, then the two of us.',
    photos: [
      ['palm', 205],
      ['ficus', 207],
      ['philodendron', 209],
      ['stringOfHearts', 210],
    ],
    plants: ['Parlour Palm', 'Ficus Audrey'],
    likes: 8,
    remarks: [
      ['Sofia', 'Can I rent the corner on the left?'],
      [
        'Mira',
        'I came for a look two months ago and left with a rubber plant in my rucksack. Be warned, everybody.',
      ],
    ],
  },
  {
    by: 'Wren',
    ago: 10.8,
    type: 'showcase',
    text: 'The palm from the empty office has a new spear. Nobody was there to see it for eleven months, so please all look now.',
    photos: [['palm', 211]],
    plants: ['Kentia Palm'],
    likes: 7,
    remarks: [
      ['Desmond', 'Looking.'],
      ['Aiko', 'Looking!'],
      ['Lotte', 'Looking from Hamburg'],
    ],
  },
  {
    by: 'Sofia',
    ago: 11.5,
    type: 'showcase',
    text: 'Dew on the begonia this morning. In my bathroom. This is either very good or very bad for the wall.',
    photos: [['begonia', 143]],
    plants: ['Polka Dot Begonia'],
    likes: 6,
    remarks: [['Priya', 'Good for the leaf, bad for the deposit.']],
  },
  {
    by: 'Mira',
    ago: 12.2,
    type: 'care_tip',
    text: 'How my swap shelf works, since somebody asks every week:\n\n1. What stands on it has roots.\n2. Take one, leave one. Leave one later if you have none yet.\n3. Put a name on it. "Green one" is a name.\n\nRight now: lemon-lime philodendron, golden pothos, five small aloes.',
    photos: [
      ['philodendron', 33],
      ['pothos', 40],
      ['aloe', 212],
    ],
    plants: ['Philodendron Lemon Lime', 'Golden Pothos', 'Aloe Vera'],
    likes: 8,
    is_pinned: true,
    remarks: [
      ['Lotte', 'I would like a "green one", please.', ['Mira', 'It is yours. It even has two leaves.']],
      [
        'Ruben',
        'Is the aloe still there? I am in Dublin in two weeks.',
        ['Mira', 'Four of five are. I keep the chubby one for you.'],
      ],
      ['Wren', 'Rule three is how my cat got her name.'],
    ],
  },
  {
    by: 'Priya',
    ago: 12.9,
    type: 'sos',
    text: 'Tiny webs under two leaves of the Frydek. I know what it is, I only want somebody to tell me that it will be fine.',
    photos: [['alocasia', 214]],
    plants: ['Alocasia Frydek'],
    likes: 4,
    remarks: [
      ['Mira', 'It will be fine. Shower, soap, shower, repeat on Sunday.'],
      [
        'Jonas',
        'It will be fine. Check its neighbours, too.',
        ['Priya', 'The neighbours have moved to the hall.'],
      ],
    ],
  },
  {
    by: 'Desmond',
    ago: 13.5,
    type: 'showcase',
    text: 'Pups on the tiger tooth. I gave it one job.',
    photos: [['aloe', 216]],
    plants: ['Aloe Tiger Tooth'],
    likes: 5,
  },
  {
    by: 'Aiko',
    ago: 14.2,
    type: 'showcase',
    text: 'Satin pothos on top of the fridge. It gets warm air from below and compliments from above.',
    photos: [['pothos', 217]],
    plants: ['Satin Pothos Exotica'],
    likes: 6,
    remarks: [
      [
        'Mira',
        'Mine lives over the kettle! We should start a kitchen club.',
        ['Aiko', 'First meeting: dishes'],
      ],
    ],
  },
  {
    by: 'Moss',
    ago: 14.9,
    type: 'care_tip',
    text: 'Terracotta drinks with your plant. Moving from plastic to clay? Water a little sooner for the first month, or soak the pot in the sink for an hour before you use it.',
    photos: [['snakePlant', 321]],
    likes: 6,
    is_saved: true,
    remarks: [
      ['Wren', 'So that is where my water went.'],
      [
        'Sofia',
        'And for ferns? Clay or plastic?',
        ['Moss', 'Plastic inside, clay outside. Ferns like to be lied to.'],
      ],
    ],
  },
  {
    by: 'Jonas',
    ago: 15.6,
    type: 'care_tip',
    text: 'White parts of a leaf can’t feed the plant. So: more light than for a green one, less fertilizer, and no praise before the leaf is fully open.',
    photos: [['ficus', 219, 'variegated']],
    plants: ['Rubber Plant Tineke'],
    likes: 7,
    remarks: [['Mira', 'No praise is the hard part.']],
  },
  {
    by: 'Lotte',
    ago: 16.3,
    type: 'sos',
    text: 'In English today, because I need all of you: my string of hearts makes long strings and no hearts. Half a metre between two of them. Too dark?',
    photos: [['stringOfHearts', 221]],
    plants: ['String of Hearts'],
    likes: 4,
    remarks: [
      ['Mira', 'Too dark. Put the pot right at the glass, the strings may hang where they like.'],
      [
        'Aiko',
        'Lay a string back on the soil and pin it down. It roots and gets full on top.',
        ['Lotte', 'With hairpins! It works!'],
      ],
    ],
  },
  {
    by: 'Wren',
    ago: 17,
    type: 'showcase',
    text: 'Four plants, three lobbies, one dentist. All of them alive, two of them in bloom.',
    photos: [
      ['anthurium', 223],
      ['snakePlant', 224],
      ['monstera', 225],
      ['orchid', 226],
    ],
    plants: ['Flamingo Flower', 'Snake Plant Laurentii', 'Monstera Deliciosa', 'Moth Orchid'],
    likes: 9,
    remarks: [
      ['Priya', 'You should get a key to the city. At least to the lobbies.'],
      ['Moss', 'If you ever need pots for them, we pay in pots.'],
    ],
  },
  {
    by: 'Sofia',
    ago: 17.7,
    type: 'showcase',
    text: 'The blue star fern unrolls one finger after the other. I said good morning and it waved.',
    photos: [
      ['fern', 228],
      ['fern', 230],
    ],
    plants: ['Blue Star Fern'],
    likes: 6,
    remarks: [['Lotte', 'Good manners!']],
  },
  {
    by: 'Laub',
    ago: 18.4,
    type: 'sos',
    text: 'Not ours, but a customer’s: a palm that is brown from the tips inwards, well watered, far from any heating. She sprays it with perfume "for the room". We would like to send her a kind answer. Suggestions?',
    likes: 6,
    remarks: [
      ['Wren', '"It prefers to smell like itself."', ['Laub', 'Sent. She laughed.']],
      ['Desmond', 'Tell her cacti love old books and silence.'],
    ],
  },
  {
    by: 'Priya',
    ago: 19.1,
    type: 'care_tip',
    text: 'Drops at the leaf tips in the morning are no illness. The plant drank more than the air would take. Water it a little less in the evening, and enjoy the show.',
    photos: [['philodendron', 220]],
    likes: 7,
    remarks: [['Jonas', 'And wipe the table underneath. I learned it the oak way.']],
  },
  {
    by: 'Aiko',
    ago: 19.8,
    type: 'showcase',
    text: 'Bunny ears, day 257: a third ear. It hears everything now.',
    photos: [['cactus', 310]],
    plants: ['Bunny Ear Cactus'],
    likes: 7,
    remarks: [['Desmond', 'Good listener, bad hugger.']],
  },
  {
    by: 'Jonas',
    ago: 20.5,
    type: 'showcase',
    text: 'The lamps here are on from breakfast to bedtime. The neighbours think it is a laboratory, the knight thinks it is Ecuador.',
    photos: [['philodendron', 340, 'variegated']],
    plants: ['Philodendron White Knight'],
    likes: 6,
  },
  {
    by: 'Moss',
    ago: 21.3,
    type: 'showcase',
    text: 'Fern delivery. The van looked like a very small forest with a driver.',
    photos: [
      ['fern', 233],
      ['palm', 235],
    ],
    plants: ['Boston Fern'],
    likes: 5,
    remarks: [['Sofia', 'I would have ridden in the back.']],
  },
  {
    by: 'Mira',
    ago: 22,
    type: 'sos',
    text: 'Grandma’s orchid has two buds and a yellow leaf at the very bottom. Do I have to worry, or is it just making room?',
    photos: [['orchid', 237]],
    plants: ['Moth Orchid'],
    likes: 5,
    remarks: [
      [
        'Moss',
        'Making room. Let the leaf come off by itself, then tell Grandma about the buds.',
        ['Mira', 'She says she always knew.'],
      ],
      ['Wren', 'One leaf a year, from the bottom up. That is just its age showing.'],
      ['Aiko', 'Don’t move it until the buds are open!'],
    ],
  },
  {
    by: 'Desmond',
    ago: 22.8,
    type: 'sos',
    text: 'Something has taken a bite out of the prickly pear. Not a beetle. It has a jaw. There are hairs in the spines and I am almost sorry for it.',
    photos: [['cactus', 315]],
    plants: ['Prickly Pear'],
    likes: 6,
    remarks: [
      [
        'Wren',
        'Is anybody in your house walking around with a sore face?',
        ['Desmond', 'The dog will not look at me.'],
      ],
    ],
  },
  {
    by: 'Sofia',
    ago: 23.5,
    type: 'sos',
    text: 'Can a prayer plant be awake at night? Mine folds up at lunch and opens at eleven. It came from the south of Italy, not from another time zone.',
    photos: [['calathea', 239]],
    plants: ['Prayer Plant Fascinator'],
    likes: 5,
    remarks: [
      [
        'Priya',
        'Is there a lamp on in the evening? It counts the light, not the hours.',
        ['Sofia', 'My reading lamp. Of course. We are both night people.'],
      ],
    ],
  },
  {
    by: 'Wren',
    ago: 24.3,
    type: 'care_tip',
    text: 'Dusty leaves? Old sock on your hand, lukewarm water, no oil, no milk, no shine from a can. Do the underside, too, that is where trouble lives.',
    photos: [['monstera', 240]],
    likes: 6,
    remarks: [['Mira', 'Team sock!']],
  },
  {
    by: 'Priya',
    ago: 25.1,
    type: 'showcase',
    text: 'Room 12 has a jungle corner now. Nobody talks there, because everybody wants to sit there.',
    photos: [
      ['begonia', 242],
      ['alocasia', 244],
      ['philodendron', 245, 'variegated'],
    ],
    plants: ['Rex Begonia', 'Alocasia Black Velvet', 'Philodendron Pink Princess'],
    likes: 8,
    remarks: [['Ruben', 'I would have passed biology.']],
  },
  {
    by: 'Aiko',
    ago: 26,
    type: 'care_tip',
    text: 'Small flat, tall plants: put the pot on a board with four wheels. It costs little, saves the floor, and on Sundays everybody gets a turn at the window.',
    photos: [['monstera', 246]],
    likes: 6,
    remarks: [['Jonas', 'My Albo now has a car and I don’t.']],
  },
  {
    by: 'Jonas',
    ago: 27,
    type: 'showcase',
    text: 'Marble Queen after the haircut. The hair is in water.',
    photos: [
      ['pothos', 247, 'variegated'],
      ['pothos', 47, 'variegated'],
    ],
    plants: ['Golden Pothos Marble Queen'],
    likes: 5,
  },
  {
    by: 'Laub',
    ago: 28.1,
    type: 'care_tip',
    text: 'Cuttings root faster with friends: put a pothos in the same glass. What it gives off helps the shy ones. We have no idea why it works so well, but the windowsill has voted.',
    photos: [['pothos', 54]],
    ad: 'Neon pothos, well rooted',
    likes: 7,
    remarks: [
      ['Lotte', 'So a pothos is a midwife.'],
      ['Desmond', 'I leave mine on the table until I forget them. Works too.'],
    ],
  },
  {
    by: 'Moss',
    ago: 29.2,
    type: 'showcase',
    text: 'Somebody swapped us a begonia for a teapot. We miss the teapot, but only at four o’clock.',
    photos: [['begonia', 249]],
    plants: ['Polka Dot Begonia'],
    likes: 6,
    remarks: [['Mira', 'What did the begonia say?', ['Moss', 'That it takes its water lukewarm.']]],
  },
]
