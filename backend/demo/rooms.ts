/*
 * Turns dice rolls into SVG markup for plant pots, small household objects and the backgrounds
 * they stand in front of. Pots and objects are drawn around their own foot, with negative y going
 * up, while a background fills a 960 by 1200 picture and reports the height at which a foot
 * belongs. Colours come from shared lists of three tones in the order light, base, shadow. No
 * state is kept here: the `dice` passed in supplies the variation, so the order of draws within a
 * function is part of the result.
 */
import type { Tones } from './leaves.ts'
import { at, type Dice, repeat, svg } from './paper.ts'

/** What stands on something: its foot is at 0,0. */
export interface Thing {
  drawing: string
  width: number
}

/**
 * Order within a row matters, since callers unpack it by position: light for the lit left side,
 * base for the body, shadow for handles and decoration.
 */
const glazes: Tones[] = [
  ['#E7AE8C', '#D49170', '#AC6D4F'],
  ['#DECBBB', '#CEB7A5', '#A08874'],
  ['#FFFFFF', '#F1ECE6', '#D3CAC0'],
  ['#6A6E76', '#4F535B', '#35383F'],
  ['#F3D36B', '#E4B93F', '#B98F25'],
  ['#F3CBC6', '#E3ACA8', '#BC7F80'],
  ['#9DBFDC', '#6E9BC0', '#466F93'],
  ['#B9CDBF', '#93AE9C', '#647F6E'],
]

/**
 * Pot shapes around x = 0 with the opening at y = 0 and the bottom at `h`; `w` is half the nominal
 * width. The keys must match the forms that `pot` picks.
 */
const outlines = {
  tapered: (w: number, h: number) =>
    svg`M${-w} 0H${w}L${w * 0.78} ${h - 12}Q${w * 0.76} ${h} ${w * 0.64} ${h}H${-w * 0.64}Q${-w * 0.76} ${h} ${-w * 0.78} ${h - 12}Z`,
  // The rounded corners have a fixed size of 22, so `w` and `h` must both stay above that.
  straight: (w: number, h: number) =>
    svg`M${-w} 0H${w}V${h - 22}Q${w} ${h} ${w - 22} ${h}H${22 - w}Q${-w} ${h} ${-w} ${h - 22}Z`,
  // The control points at 1.36 and 1.16 times `w` are not reached. The side bulges to about 1.14
  // times `w`, which the 2.3 in the width of `pot` still covers.
  belly: (w: number, h: number) =>
    svg`M${-w * 0.84} 0H${w * 0.84}C${w * 1.36} ${h * 0.34} ${w * 1.16} ${h} ${w * 0.6} ${h}H${-w * 0.6}C${-w * 1.16} ${h} ${-w * 1.36} ${h * 0.34} ${-w * 0.84} 0Z`,
  bowl: (w: number, h: number) =>
    svg`M${-w * 1.1} 0H${w * 1.1}C${w * 1.1} ${h * 0.6} ${w * 0.7} ${h} ${w * 0.44} ${h}H${-w * 0.44}C${-w * 0.7} ${h} ${-w * 1.1} ${h * 0.6} ${-w * 1.1} 0Z`,
}

/**
 * A zigzag from -180 to 180 whose peaks lie `rise` above `y`. `step` should divide 360: with 40
 * there are nine teeth, each 20 right and up, then 20 right and down.
 */
const wave = (y: number, step: number, rise: number) =>
  svg`M-180 ${y}` + repeat(360 / step, () => svg`l${step / 2} ${-rise}l${step / 2} ${rise}`)

/**
 * Patterns are drawn wider than a pot and rely on the clip path in `pot` to cut them to shape. The
 * repeated empty entry gives plain pots more weight. In the dots, `index` 10 is column 1 of row 1,
 * so x is -136 + 34 + 17 = -85 and y is 0.56 of the height.
 */
const decorations: ((colour: string, height: number) => string)[] = [
  () => '',
  () => '',
  (colour, h) =>
    svg`<path d="M-180 ${h * 0.52}Q-90 ${h * 0.42} 0 ${h * 0.54}T180 ${h * 0.5}V${h}H-180Z" fill="${colour}"/>`,
  (colour, h) =>
    svg`<path d="M-180 ${h * 0.4}H180M-180 ${h * 0.55}H180M-180 ${h * 0.7}H180" stroke="${colour}" stroke-width="9"/>`,
  (colour, h) =>
    svg`<path d="${wave(h * 0.5, 40, 22)}${wave(h * 0.68, 40, 22)}" fill="none" stroke="${colour}" stroke-width="8" stroke-linejoin="round"/>`,
  (colour, h) =>
    repeat(
      27,
      index =>
        svg`<circle cx="${-136 + (index % 9) * 34 + (Math.floor(index / 9) % 2) * 17}" cy="${h * (0.36 + Math.floor(index / 9) * 0.2)}" r="6" fill="${colour}"/>`,
    ),
  (colour, h) =>
    repeat(
      9,
      index =>
        svg`<path d="M${-160 + index * 40} ${h}V${h * 0.6}a20 20 0 0 1 40 0V${h}" fill="none" stroke="${colour}" stroke-width="7"/>`,
    ),
  (colour, h) =>
    repeat(
      15,
      index =>
        svg`<path d="M${-154 + index * 22} 30V${h}" stroke="${colour}" stroke-width="5" opacity=".6"/>`,
    ),
]

/** A pot whose opening fits the plants. Each one in a picture needs an id of its own. */
export function pot(dice: Dice, id = 'pot'): Thing & { height: number } {
  const [light, base, shadow] = dice.pick(glazes)
  // Listing `tapered` twice gives it two of the five places.
  const form = dice.pick(['tapered', 'tapered', 'straight', 'belly', 'bowl'] as const)
  const half = dice.between(104, 122)
  const height = form === 'bowl' ? dice.between(130, 150) : dice.between(160, 205)
  const decoration = dice.pick(decorations)(dice.pick([shadow, '#FFF8F0']), height)
  // The rim sticks out 8 beyond the pot on both sides and above the opening, so it is painted
  // outside the clipped group. For other forms it is an empty string, which also drops the shadow
  // band beneath it.
  const rim =
    form === 'tapered'
      ? svg`<rect x="${-half - 8}" y="-8" width="${half * 2 + 16}" height="40" rx="9" fill="${base}"/><path d="M${-half} -8H${-half * 0.4}V32H${-half}Q${-half - 8} 32 ${-half - 8} 23V1Q${-half - 8} -8 ${-half} -8Z" fill="${light}"/>`
      : ''
  // The chance is rolled for straight pots alone, so other forms use one draw fewer.
  const stand = form === 'straight' && dice.chance(0.4)
  const foot = stand ? 74 : 0
  // The legs reach from the ground to 0.45 of the pot's height above its bottom. With a height of
  // 180 and a foot of 74 they run from y = -155 to 0.
  const legs = stand
    ? svg`<path d="M${-half - 10} ${-height * 0.45 - foot}V0M${half + 10} ${-height * 0.45 - foot}V0" stroke="#A97B57" stroke-width="15" stroke-linecap="round"/><path d="M${-half - 10} ${-foot + 4}H${half + 10}" stroke="#8C6244" stroke-width="13"/>`
    : ''
  // The outline hangs down from its opening, so it is moved up by `height + foot` to bring the
  // lowest point to 0. The returned height is therefore where the opening lies above the ground,
  // stand included: 180 + 74 = 254.
  return {
    width: half * 2.3,
    height: height + foot,
    drawing: svg`${legs}<g transform="translate(0 ${-height - foot})"><clipPath id="${id}"><path d="${outlines[form](half, height)}"/></clipPath><g clip-path="url(#${id})"><path d="M-200-10H200V${height}H-200Z" fill="${base}"/><path d="M-200-10H${-half * 0.4}L${-half * 0.3} ${height}H-200Z" fill="${light}"/>${decoration}<path d="M${half * 0.62}-10H200V${height}H${half * 0.42}Q${half * 0.66} ${height * 0.6} ${half * 0.62}-10Z" fill="#232323" opacity=".1"/>${rim && svg`<path d="M-200 30H200V44H-200Z" fill="#232323" opacity=".12"/>`}</g>${rim}</g>`,
  }
}

const covers = ['#D98E6A', '#5B8DBB', '#F0C742', '#71B798', '#E3ACA8', '#4F535B', '#F1ECE6', '#8C6A9B']

/**
 * Position matters here, because `twoThings` pairs entries that are three places apart.
 */
const things: ((dice: Dice) => Thing)[] = [
  // A mug
  dice => {
    const [light, base] = dice.pick(glazes)
    return {
      width: 130,
      drawing: svg`<path d="M44-78C86-84 86-24 40-28" fill="none" stroke="${base}" stroke-width="12"/><path d="M-50-96H50V-18Q50 0 32 0H-32Q-50 0-50-18Z" fill="${base}"/><path d="M-50-96H-16V0H-32Q-50 0-50-18Z" fill="${light}"/>`,
    }
  },
  // Books, lying
  dice => {
    // Rounding makes three books likelier than two or four: 2.5 to 3.5 becomes 3, while 2 and 4
    // get half a unit each.
    const count = Math.round(dice.between(2, 4))
    return {
      width: 230,
      drawing: repeat(count, index => {
        const width = dice.between(170, 220)
        const x = dice.between(-12, 12) - width / 2
        // Books are stacked 34 apart but are 33 high, which leaves a thin gap. The colour is
        // derived from the width instead of another roll, and its index runs far past the eight
        // covers, so `at` must accept that.
        return svg`<rect x="${x}" y="${-34 * (index + 1)}" width="${width}" height="33" rx="5" fill="${at(covers, index * 3 + Math.round(width))}"/><path d="M${x + 26} ${-34 * (index + 1)}v33M${x + 38} ${-34 * (index + 1)}v33" stroke="#FFF8F0" stroke-width="4" opacity=".6"/>`
      }),
    }
  },
  // A candle in a glass
  () => ({
    width: 90,
    drawing:
      '<path d="M0-92V-104" stroke="#42352B" stroke-width="4"/><path d="M0-138C14-122 12-104 0-102C-12-104-14-122 0-138Z" fill="#F0C742"/><rect x="-34" y="-84" width="68" height="80" rx="8" fill="#FFF1E7"/><rect x="-40" y="-98" width="80" height="98" rx="12" fill="#92D7FF" opacity=".35"/>',
  }),
  // A watering can
  dice => {
    const [light, base, shadow] = dice.pick(glazes)
    // Handle and spout come first so that the body hides where they join.
    return {
      width: 260,
      drawing: svg`<path d="M50-112C116-136 122-30 60-22" fill="none" stroke="${shadow}" stroke-width="13"/><path d="M-46-84L-104-166L-122-152L-52-20Z" fill="${shadow}"/><path d="M-58-120H58L66 0H-66Z" fill="${base}"/><path d="M-58-120H-20L-26 0H-66Z" fill="${light}"/><path d="M-134-146L-92-176" stroke="${base}" stroke-width="16" stroke-linecap="round"/>`,
    }
  },
  // A spray bottle
  () => ({
    width: 110,
    drawing:
      '<path d="M-16-146H16V-122Q44-112 44-88V-14Q44 0 30 0H-30Q-44 0-44-14V-88Q-44-112-16-122Z" fill="#92D7FF" opacity=".75"/><path d="M-44-78Q-20-86 0-78T44-78V-14Q44 0 30 0H-30Q-44 0-44-14Z" fill="#37ABDC" opacity=".7"/><path d="M-48-190H14Q34-190 34-166V-146H-38Q-48-146-48-158Z" fill="#F1ECE6"/><path d="M-26-146Q-24-126-38-116" fill="none" stroke="#D3CAC0" stroke-width="10" stroke-linecap="round"/>',
  }),
  // A framed picture that leans on the wall
  dice => {
    // `ground` is a colour here, unlike the height of that name in `Room`.
    const [ground, sun, hill] = dice.pick([
      ['#F6E3D3', '#D98E6A', '#71B798'],
      ['#DCE8EE', '#F0C742', '#5B8DBB'],
      ['#F3D9DE', '#D84E4E', '#42352B'],
    ])
    return {
      width: 200,
      drawing: svg`<rect x="-96" y="-250" width="192" height="250" rx="5" fill="#A97B57"/><rect x="-82" y="-236" width="164" height="222" fill="#FFFDF9"/><path d="M-60-214H60V-36H-60Z" fill="${ground}"/><circle cx="14" cy="-150" r="32" fill="${sun}"/><path d="M-60-92Q-20-124 14-92T60-96V-36H-60Z" fill="${hill}"/>`,
    }
  },
  // A vase with dry grass
  dice => {
    const [light, base] = dice.pick(glazes)
    // The stems start at y = -130, below the top of the neck at -150, and are painted first so
    // that the vase covers their ends.
    return {
      width: 150,
      drawing: svg`<path d="M0-130Q-6-230-52-300M0-130Q4-240 6-330M0-130Q10-220 58-290" fill="none" stroke="#C9A77C" stroke-width="5"/><path d="M-52-300q-26-22-20-58q30 18 20 58M6-322q-20-30-4-62q22 28 4 62M58-290q-2-40 30-56q4 38-30 56" fill="#DDBF95"/><path d="M-14-150H14V-116C62-90 54 0 26 0H-26C-54 0-62-90-14-116Z" fill="${base}"/><path d="M-14-150H-2V-116C-30-90-30-20-14 0H-26C-54 0-62-90-14-116Z" fill="${light}"/>`,
    }
  },
  // A lamp
  dice => {
    const [light, base] = dice.pick(glazes)
    // The width fits the lampshade, which spans 180. The glow is far wider, up to 460, and spills
    // over whatever was painted before it.
    return {
      width: 190,
      drawing: svg`<circle cy="-250" r="230" fill="#FFE7A8" opacity=".16"/><circle cy="-250" r="150" fill="#FFE7A8" opacity=".2"/><path d="M0-190V-20" stroke="#A97B57" stroke-width="12"/><ellipse cy="-10" rx="52" ry="12" fill="#A97B57"/><path d="M-52-330H52L90-186H-90Z" fill="${base}"/><path d="M-52-330H-8L-24-186H-90Z" fill="${light}"/>`,
    }
  },
]

/** Two different small things. */
export function twoThings(dice: Dice) {
  const first = Math.floor(dice.between(0, things.length))
  // The second index can pass the end, such as 6 + 3 = 9 with eight entries, so `at` must accept
  // it. Check the offset of 3 when the list changes length, since it is what keeps the two apart.
  return [at(things, first)(dice), at(things, first + 3)(dice)]
}

/** A place to photograph plants: what is behind them, where they stand, and how strongly they throw a shadow on the wall. */
export interface Room {
  back: string
  /** Height of the foot of a pot in the picture. */
  ground: number
  /**
   * Zero on the windowsill, where the view lies behind the plants instead of a wall; 0.1 or 0.12
   * in the other rooms.
   */
  shade: number
}

/**
 * The middle tone must stay a hex colour with a leading `#`, because `wall` compares it as text to
 * tell dark walls from light ones.
 */
const walls: Tones[] = [
  ['#F8EEE4', '#F1E2D4', '#DFCBB9'],
  ['#F7DDD3', '#F0CDC1', '#D9AC9D'],
  ['#D5E3EA', '#C3D6E0', '#9FB8C6'],
  ['#EAE3F1', '#DCD2E8', '#BBAED0'],
  ['#F6E3B4', '#EFD596', '#D5B56B'],
  ['#F3F3EF', '#E8E8E2', '#CFCFC6'],
  ['#57706A', '#475E58', '#364944'],
  ['#56627A', '#465168', '#343D50'],
  ['#E0A98C', '#D39778', '#B47857'],
  ['#DDE6D5', '#CEDAC4', '#AEBFA1'],
]

const woods: Tones[] = [
  ['#D9B38C', '#C79C72', '#9C7450'],
  ['#F2EAE0', '#E2D6C8', '#BFAF9D'],
  ['#8F6B50', '#75543D', '#553B2A'],
  ['#E8C9A6', '#D9B58D', '#B08B63'],
]

/**
 * Each pattern is laid over the plain wall colour. The arch and the circle are single large
 * shapes, while the drops form ten rows of seven with every second row shifted by 70.
 */
const wallpapers: ((tones: Tones) => string)[] = [
  () => '',
  () => '',
  ([, , shadow]) =>
    svg`<path d="M0 620H960V1200H0Z" fill="${shadow}"/><path d="M0 612H960V626H0Z" fill="#FFFFFF" opacity=".5"/>`,
  ([, , shadow]) => svg`<path d="M190 1200V470a290 290 0 0 1 580 0V1200Z" fill="${shadow}"/>`,
  ([, , shadow]) => svg`<circle cx="560" cy="430" r="300" fill="${shadow}"/>`,
  ([light]) =>
    svg`<path d="${repeat(12, index => svg`M${index * 80 + 20} 0V1200`)}" stroke="${light}" stroke-width="36"/>`,
  ([, , shadow]) =>
    repeat(
      70,
      index =>
        svg`<path d="M${(index % 7) * 140 + (Math.floor(index / 7) % 2) * 70 + 20} ${Math.floor(index / 7) * 110 + 40}q26-30 0-56q-26 26 0 56" fill="${shadow}" opacity=".5"/>`,
    ),
  ([light]) =>
    svg`<path d="${repeat(9, index => svg`M${index * 120} 0V1200`)}${repeat(20, index => svg`M0 ${index * 60}H960`)}" stroke="${light}" stroke-width="6"/>`,
  ([light, , shadow]) =>
    svg`<path d="M70 90H450V1200H70ZM520 90H900V1200H520Z" fill="none" stroke="${shadow}" stroke-width="8"/><path d="M82 102H438V1200H82ZM532 102H888V1200H532Z" fill="none" stroke="${light}" stroke-width="5"/>`,
]

/** Sun that falls on the wall through a window, in panes or through blinds. */
const sunlight = (dice: Dice, isDark: boolean) => {
  const x = dice.between(60, 420)
  const y = dice.between(60, 200)
  const slant = dice.pick([-16, 16])
  // Panes form two columns and three rows with gaps of 20: `index` 3 starts at x = 190, y = 200.
  // The blinds are eleven slats of 30, placed 52 apart.
  const panes = dice.chance(0.7)
    ? repeat(6, index => svg`M${(index % 2) * 190} ${Math.floor(index / 2) * 200}h170v180h-170Z`)
    : repeat(11, index => svg`M0 ${index * 52}h380v30h-380Z`)
  return svg`<path transform="translate(${x} ${y})skewY(${slant})" d="${panes}" fill="#FFF6D8" opacity="${isDark ? 0.14 : 0.42}"/>`
}

function wall(dice: Dice) {
  const tones = dice.pick(walls)
  // The text comparison looks at the red part alone: '#475E58' sorts before '#80' and counts as
  // dark, '#D39778' does not. Sunlight is rolled before the wallpaper is picked, yet painted over
  // it.
  const light = dice.chance(0.6) ? sunlight(dice, tones[1] < '#80') : ''
  return svg`<path d="M0 0H960V1200H0Z" fill="${tones[1]}"/>${dice.pick(wallpapers)(tones)}${light}`
}

const rooms = {
  table: (dice: Dice): Room => {
    const [light, base, shadow] = dice.pick(woods)
    const edge = dice.between(940, 990)
    // The wall covers the full picture and the table is painted over its lower part. An edge at
    // 950 puts the foot at 1034, between the two lines at 994 and 1054, with the darker front
    // starting at 1118.
    return {
      back: svg`${wall(dice)}<path d="M0 ${edge}H960V1200H0Z" fill="${light}"/><path d="M0 ${edge + 44}H960M0 ${edge + 104}H960" stroke="${base}" stroke-width="4"/><path d="M0 ${edge + 168}H960V1200H0Z" fill="${shadow}"/>`,
      ground: edge + 84,
      shade: 0.1,
    }
  },
  shelf: (dice: Dice): Room => {
    const [light, base, shadow] = dice.pick(woods)
    const top = dice.between(800, 860)
    // The foot sits 8 below the upper edge, inside the light strip of 12, so that pots seem to
    // stand on the board and not on its rim.
    return {
      back: svg`${wall(dice)}<path d="M0 ${top + 30}H960V${top + 62}H0Z" fill="#232323" opacity=".1"/><path d="M170 ${top + 20}V${top + 110}M790 ${top + 20}V${top + 110}" stroke="${shadow}" stroke-width="16" stroke-linecap="round"/><path d="M0 ${top}H960V${top + 32}H0Z" fill="${base}"/><path d="M0 ${top}H960V${top + 12}H0Z" fill="${light}"/>`,
      ground: top + 8,
      shade: 0.12,
    }
  },
  hanging: (dice: Dice): Room => ({ back: wall(dice), ground: 740, shade: 0.1 }),
  windowsill: (dice: Dice): Room => {
    const [, base] = dice.pick(walls)
    const [sky, far, near] = dice.pick([
      ['#CFE8F5', '#A9CFC6', '#7FAE9A'],
      ['#F9D9C4', '#E3ACA8', '#A77C8E'],
      ['#DDE3E6', '#BCC8CC', '#97A7AC'],
      ['#3C4A6B', '#2E3A57', '#232D45'],
      ['#BFE0F2', '#96C1A8', '#568C74'],
    ])
    // Night is recognised by this exact sky colour, so a change to it in the list above has to be
    // made here too.
    const night = sky === '#3C4A6B'
    const sill = dice.between(960, 1000)
    // The town is built even if the hills are shown later, so its eight rolls are used either way.
    // Buildings are 104 wide and 120 apart.
    const town = repeat(8, index => {
      const height = dice.between(150, 360)
      // Four windows in two rows. The lower row ends 34 + 60 + 28 = 122 below the roof, which fits
      // the lowest building of 150.
      return svg`<path d="M${index * 120} ${sill}V${sill - height}h104V${sill}Z" fill="${index % 2 ? far : near}"/>${repeat(4, window => svg`<path d="M${index * 120 + 24 + (window % 2) * 36} ${sill - height + 34 + Math.floor(window / 2) * 60}h20v28h-20Z" fill="${night ? '#F0C742' : '#FFFFFF'}" opacity="${night ? 0.9 : 0.35}"/>`)}`
    })
    const hills = svg`<path d="M0 ${sill - 220}Q200 ${sill - 380} 430 ${sill - 230}T960 ${sill - 300}V${sill}H0Z" fill="${far}"/><path d="M0 ${sill - 90}Q260 ${sill - 230} 560 ${sill - 110}T960 ${sill - 160}V${sill}H0Z" fill="${near}"/>`
    const curtain = dice.pick(covers)
    // The hem reaches 30 below the top of the sill, which is painted later and hides it.
    const drape = (x: number) =>
      svg`<path d="M${x} 0H${x + 170}Q${x + 150} 500 ${x + 160} ${sill + 30}H${x}Z" fill="${curtain}"/><path d="M${x + 40} 0V${sill + 30}M${x + 86} 0Q${x + 80} 500 ${x + 84} ${sill + 30}M${x + 130} 0Q${x + 118} 500 ${x + 124} ${sill + 30}" stroke="#232323" stroke-width="10" opacity=".1" fill="none"/>`
    // These are functions, so markup is made just for the chosen one. The right curtain is the
    // left one mirrored by x to 960 - x: its edge at -20 lands at 980.
    const curtains = dice.pick([
      () => '',
      () => drape(-20),
      () => svg`<g transform="translate(960)scale(-1 1)">${drape(-20)}</g>`,
      () => drape(-40) + svg`<g transform="translate(960)scale(-1 1)">${drape(-40)}</g>`,
    ])
    // Order makes the depth: sky, sun or moon, landscape, window frame, curtains, then the sill
    // over the lower ends of them all.
    return {
      back: svg`<path d="M0 0H960V1200H0Z" fill="${sky}"/><circle cx="${dice.between(200, 760)}" cy="${dice.between(140, 300)}" r="${night ? 46 : 70}" fill="#FFF6D8" opacity=".85"/>${dice.chance(0.5) ? town : hills}<path d="M34 0V${sill}M926 0V${sill}M480 0V${sill}" stroke="#FFFDF9" stroke-width="44"/><path d="M0 ${dice.between(300, 380)}H960" stroke="#FFFDF9" stroke-width="26"/><path d="M502 0V${sill}M56 0V${sill}" stroke="#232323" stroke-width="6" opacity=".1"/>${curtains()}<path d="M0 ${sill}H960V1200H0Z" fill="${base}"/><path d="M0 ${sill}H960V${sill + 96}H0Z" fill="#FFFDF9"/><path d="M0 ${sill + 70}H960V${sill + 96}H0Z" fill="#E2D6C8"/><path d="M0 ${sill + 96}H960V${sill + 116}H0Z" fill="#232323" opacity=".1"/>`,
      ground: sill + 48,
      shade: 0,
    }
  },
  floor: (dice: Dice): Room => {
    const [, base, shadow] = dice.pick(woods)
    const rug = dice.pick(covers)
    const background = wall(dice)
    // The foot at 1080 falls within the rug, which spans 1008 to 1176, so pots stand on it when it
    // is rolled. Its colour is picked either way.
    return {
      back: svg`${background}<path d="M0 870H960V930H0Z" fill="#FFFDF9"/><path d="M0 920H960V930H0Z" fill="#232323" opacity=".12"/><path d="M0 930H960V1200H0Z" fill="${base}"/><path d="M0 990H960M0 1070H960M240 930V990M700 930V990M90 990V1070M520 990V1070M860 990V1070M320 1070V1200M760 1070V1200" stroke="${shadow}" stroke-width="4" opacity=".6"/>${dice.chance(0.6) ? svg`<ellipse cx="480" cy="1092" rx="430" ry="84" fill="${rug}"/><ellipse cx="480" cy="1088" rx="380" ry="66" fill="none" stroke="#FFF8F0" stroke-width="8" opacity=".6"/>` : ''}`,
      ground: 1080,
      shade: 0.1,
    }
  },
}

/**
 * Derived from the keys of `rooms`, so a room added there becomes a valid kind without a second
 * list.
 */
export type RoomKind = keyof typeof rooms
export const roomFor = (kind: RoomKind, dice: Dice) => rooms[kind](dice)
