import { cream, greens, type Leaf, leaf, leaves, looks, type Paint, paintOf, type Tones } from './leaves.ts'
import { along, at, type Curve, type Dice, from, pathOf, repeat, svg } from './paper.ts'

export type PlantKind = keyof typeof plants

/** A plant whose soil is at 0,0: what grows behind the rim of its pot and what hangs before it. */
export interface Plant {
  behind: string
  before?: string
}

const line = (path: string, colour: string, width: number) =>
  svg`<path d="${path}" fill="none" stroke="${colour}" stroke-width="${width}" stroke-linecap="round"/>`

interface Bush {
  count: number
  height: number
  /** How far the outermost stems lean, in degrees. */
  spread: number
  length: number
  stem: number
  /** How much further than its stem a leaf leans. */
  droop: number
}

/** Leaves on stems of their own, the tall ones in the middle and behind. */
function bush(dice: Dice, shape: Leaf, paint: Paint, tones: Tones, look: Bush) {
  return repeat(look.count, index => {
    const outward = index / Math.max(1, look.count - 1)
    const side = index % 2 ? 1 : -1
    const inFront = outward > 0.72 && dice.chance(0.6)
    const lean = side * (inFront ? dice.between(8, 34) : 5 + outward * look.spread) + dice.between(-6, 6)
    const reach = look.height * (inFront ? 0.34 : 1 - outward * 0.42) * dice.between(0.92, 1.06)
    const [x, y] = from(side * 12, 0, lean, reach)
    const deep = outward < 0.4
    const stem: Curve = [
      [side * dice.between(4, 26), 10],
      [side * 14, -reach * 0.4],
      from(x, y, lean + side * 24, -reach * 0.3),
      [x, y],
    ]
    const length = look.length * (1 - (deep ? 0.12 : 0)) * dice.between(0.86, 1.1)
    return (
      line(pathOf(stem), tones[deep ? 2 : 1], look.stem) +
      leaf(
        shape,
        {
          x,
          y,
          angle: lean + side * look.droop * dice.between(0.7, 1.25),
          length,
          turn: side * dice.between(0, 0.55),
          deep,
        },
        paint,
      )
    )
  })
}

/** A feathered leaf along a curve: fern and palm. */
function frond(
  curve: Curve,
  tones: Tones,
  {
    pairs,
    length,
    width,
    sweep,
    hang = 0,
  }: { pairs: number; length: number; width: number; sweep: number; hang?: number },
) {
  const side = (sign: number) =>
    repeat(pairs, index => {
      const t = 0.1 + (index / pairs) * 0.9
      const { x, y, angle } = along(curve, t)
      const size = length * Math.sin(Math.PI * (0.18 + 0.78 * t)) ** 0.8
      const direction = angle + sign * sweep * (1 - t * 0.35)
      const [tipX, tipY] = from(x, y, direction, size)
      const [outX, outY] = from(x, y, direction + sign * width, size * 0.55)
      const [inX, inY] = from(x, y, direction - sign * width, size * 0.55)
      return svg`M${x} ${y}Q${outX} ${outY} ${tipX} ${tipY + hang * size}Q${inX} ${inY} ${x} ${y}Z`
    })
  const leansRight = along(curve, 0.7).angle > 0
  return `<path d="${side(leansRight ? 1 : -1)}" fill="${tones[1]}"/><path d="${side(leansRight ? -1 : 1)}" fill="${tones[0]}"/>${line(pathOf(curve), tones[2], 4)}`
}

/** An arching curve from the soil. */
const arch = (side: number, reach: number, height: number, fall: number): Curve => [
  [side * 8, 8],
  [side * reach * 0.12, -height * 0.7],
  [side * reach * 0.5, -height * 1.12],
  [side * reach, -height + fall],
]

const deeper = ([, base, shadow]: Tones): Tones => [base, shadow, shadow]

/** Stems that hang over the rim of the pot. */
function trailing(dice: Dice, count: number, length: number, draw: (vine: Curve, side: number) => string) {
  return repeat(count, index => {
    const share = count === 1 ? 0.5 : index / (count - 1)
    const side = share < 0.5 ? -1 : 1
    const edge = (share - 0.5) * 230
    const down = length * dice.between(0.45, 1)
    return draw(
      [
        [edge * 0.7, -12],
        [edge * 1.1, -46],
        [edge * 1.25 + side * 8, down * 0.35],
        [edge * 1.1 + dice.between(-26, 26), down],
      ],
      side,
    )
  })
}

const sword = (lean: number, length: number, width: number, bend: number) => {
  const [tipX, tipY] = from(0, 0, lean, length)
  const [midX, midY] = from(0, 0, lean - bend, length * 0.5)
  const across = from(0, 0, lean + 90, width)
  return {
    whole: svg`M${-across[0] * 0.6} ${-across[1] * 0.6 + 10}Q${midX - across[0]} ${midY - across[1]} ${tipX} ${tipY}Q${midX + across[0]} ${midY + across[1]} ${across[0] * 0.6} ${across[1] * 0.6 + 10}Z`,
    left: svg`M${-across[0] * 0.6} ${-across[1] * 0.6 + 10}Q${midX - across[0]} ${midY - across[1]} ${tipX} ${tipY}Q${midX} ${midY} 0 10Z`,
  }
}

const flower = (x: number, y: number, size: number, angle: number, [light, base, shadow]: Tones) =>
  svg`<g transform="translate(${x} ${y})rotate(${angle})scale(${size / 100})"><path d="M0 0C-22-20-20-56 0-62C20-56 22-20 0 0ZM0 0C-10 28-34 44-46 36C-46 18-26 0 0 0ZM0 0C10 28 34 44 46 36C46 18 26 0 0 0Z" fill="${base}"/><path d="M0 2C-30 14-64-4-62-28C-46-48-12-36 0 2Z" fill="${light}"/><path d="M0 2C30 14 64-4 62-28C46-48 12-36 0 2Z" fill="${light}"/><path d="M0 20C-12 16-14 2 0-6C14 2 12 16 0 20Z" fill="${shadow}"/><circle cy="2" r="5" fill="#F0C742"/></g>`

const petals: Tones[] = [
  ['#F8FFFF', '#FFF1E7', '#E07A9B'],
  ['#FFCDE2', '#F2A7C6', '#C4477A'],
  ['#E1BFFE', '#C49BEA', '#7B55B5'],
  ['#FBE7A6', '#F0C742', '#D84E4E'],
]

const plants = {
  monstera: (dice: Dice, variegated: boolean): Plant => {
    const tones = dice.pick(looks.monstera.tones)
    const look = {
      count: dice.between(6, 10),
      height: dice.between(350, 430),
      spread: 58,
      length: dice.between(190, 230),
      stem: 9,
      droop: 42,
    }
    return { behind: bush(dice, leaves.monstera, paintOf(dice, tones, variegated), tones, look) }
  },
  philodendron: (dice: Dice, variegated: boolean): Plant => {
    const tones = dice.pick(looks.philodendron.tones)
    const look = {
      count: dice.between(11, 15),
      height: dice.between(300, 400),
      spread: 66,
      length: dice.between(130, 160),
      stem: 7,
      droop: 40,
    }
    return { behind: bush(dice, leaves.heart, paintOf(dice, tones, variegated), tones, look) }
  },
  alocasia: (dice: Dice, variegated: boolean): Plant => {
    const tones = dice.pick(looks.alocasia.tones)
    const look = {
      count: dice.between(4, 7),
      height: dice.between(330, 400),
      spread: 42,
      length: dice.between(190, 230),
      stem: 9,
      droop: 26,
    }
    return { behind: bush(dice, leaves.arrow, paintOf(dice, tones, variegated), tones, look) }
  },
  ficus: (dice: Dice, variegated: boolean): Plant => {
    const tones = dice.pick(looks.ficus.tones)
    const paint = paintOf(dice, tones, variegated)
    const height = dice.between(400, 500)
    const trunk: Curve = [
      [0, 10],
      [dice.between(-20, 20), -height * 0.3],
      [dice.between(-24, 24), -height * 0.7],
      [0, -height],
    ]
    const count = Math.round(dice.between(8, 11))
    const crown = repeat(count, index => {
      const t = 0.22 + (0.78 * index) / count
      const { x, y } = along(trunk, t)
      const side = index % 2 ? 1 : -1
      return leaf(
        leaves.oval,
        {
          x,
          y,
          angle: side * (104 - t * 62) + dice.between(-14, 14),
          length: dice.between(165, 200) * (1.08 - t * 0.3),
          turn: side * dice.between(0, 0.4),
          deep: index % 4 < 2 && t < 0.8,
        },
        paint,
      )
    })
    const top = leaf(leaves.oval, { x: 0, y: -height + 6, angle: dice.between(-8, 8), length: 120 }, paint)
    return { behind: line(pathOf(trunk), '#8A6B57', 13) + crown + top }
  },
  calathea: (dice: Dice, variegated: boolean): Plant => {
    const tones = dice.pick(looks.calathea.tones)
    const look = {
      count: dice.between(11, 15),
      height: dice.between(240, 310),
      spread: 64,
      length: dice.between(160, 190),
      stem: 6,
      droop: 16,
    }
    const undersides = repeat(4, index => {
      const side = index % 2 ? 1 : -1
      const lean = side * dice.between(12, 52)
      const [x, y] = from(0, 0, lean, dice.between(150, 230))
      return leaf(
        { half: leaves.painted.half },
        { x, y, angle: lean + side * 6, length: 160, turn: side * 0.5, deep: true },
        () => ({ tones: greens.plum }),
      )
    })
    return { behind: undersides + bush(dice, leaves.painted, paintOf(dice, tones, variegated), tones, look) }
  },
  pothos: (dice: Dice, variegated: boolean): Plant => {
    const tones = dice.pick(looks.pothos.tones)
    const paint = paintOf(dice, tones, variegated)
    const look = {
      count: dice.between(9, 12),
      height: dice.between(130, 170),
      spread: 72,
      length: dice.between(92, 112),
      stem: 5,
      droop: 42,
    }
    const vines = trailing(dice, Math.round(dice.between(4, 6)), dice.between(330, 500), (vine, side) => {
      const count = Math.max(3, Math.round((vine[3][1] + 60) / 62))
      return (
        line(pathOf(vine), tones[2], 5) +
        repeat(count, index => {
          const { x, y } = along(vine, 0.2 + (0.8 * index) / (count - 1))
          const out = index % 2 ? side : -side
          return leaf(
            leaves.heart,
            {
              x,
              y,
              angle: 180 - out * dice.between(28, 66),
              length: dice.between(72, 98) * (1.05 - (0.35 * index) / count),
              turn: out * dice.between(-0.3, 0.4),
            },
            paint,
          )
        })
      )
    })
    return { behind: bush(dice, leaves.heart, paint, tones, look), before: vines }
  },
  cactus: (dice: Dice): Plant => {
    const tones = dice.pick([greens.sage, greens.forest, greens.blue])
    const bloom = dice.pick(petals)
    const body = (x: number, bottom: number, width: number, height: number) => {
      const ribs = Math.max(3, Math.round(width / 26))
      const top = bottom - height
      const round = width / 2
      const rib = (share: number) =>
        svg`M${x + share * width * 0.36} ${bottom}V${top + round}Q${x + share * width * 0.34} ${top + round * 0.4} ${x + share * width * 0.12} ${top + 5}`
      const spines = repeat(ribs, index => {
        const share = ribs === 1 ? 0 : (index / (ribs - 1)) * 2 - 1
        return repeat(
          (height - round * 0.6) / 34,
          step => svg`M${x + share * width * 0.36 - 6} ${bottom - 16 - step * 34}l6 5l6-5`,
        )
      })
      return (
        svg`<path d="M${x - round} ${bottom}V${top + round}A${round} ${round} 0 0 1 ${x + round} ${top + round}V${bottom}Z" fill="${tones[1]}"/>` +
        svg`<path d="M${x - round} ${bottom}V${top + round}A${round} ${round} 0 0 1 ${x} ${top}Q${x - round * 0.5} ${top + round * 0.4} ${x - round * 0.42} ${top + round}V${bottom}Z" fill="${tones[0]}"/>` +
        line(
          repeat(ribs, index => rib((index / (ribs - 1)) * 2 - 1)),
          tones[2],
          4,
        ) +
        line(spines, '#FFF1E7', 3)
      )
    }
    const blossom = (x: number, y: number, size: number) =>
      repeat(
        5,
        index =>
          svg`<path transform="translate(${x} ${y})rotate(${index * 36 - 72})scale(${size / 100})" d="M0 0C-26-30-18-74 0-90C18-74 26-30 0 0Z" fill="${at(bloom, index)}"/>`,
      )
    const form = dice.pick(['column', 'ball', 'pads'])
    if (form === 'ball') {
      const width = dice.between(200, 250)
      return {
        behind:
          body(0, 24, width, width * 0.95) +
          blossom(0, 30 - width * 0.95, 62) +
          blossom(-34, 38 - width * 0.95, 42),
      }
    }
    if (form === 'column') {
      const height = dice.between(320, 430)
      const arm = (side: number, at: number, rise: number) =>
        line(
          svg`M0 ${-at}H${side * 72}Q${side * 102} ${-at} ${side * 102} ${-at - 32}`,
          tones[side < 0 ? 1 : 2],
          52,
        ) + body(side * 102, -at - 28, 54, rise)
      return {
        behind:
          arm(-1, dice.between(110, 150), dice.between(90, 140)) +
          arm(1, dice.between(170, 220), dice.between(70, 120)) +
          body(0, 20, 108, height) +
          (dice.chance(0.6) ? blossom(0, 26 - height, 58) : ''),
      }
    }
    const pad = (x: number, y: number, angle: number, size: number) =>
      svg`<g transform="translate(${x} ${y})rotate(${angle})scale(${size / 100})"><path d="M0 2C-34-6-46-92 0-100C46-92 34-6 0 2Z" fill="${tones[1]}"/><path d="M0 2C-34-6-46-92 0-100C-18-80-20-24 0 2Z" fill="${tones[0]}"/><path d="M-14-30h.1M10-24h.1M-20-56h.1M2-50h.1M20-54h.1M-10-78h.1M12-80h.1" stroke="#FFF1E7" stroke-width="4.500" stroke-linecap="round"/></g>`
    return {
      behind:
        pad(-46, -170, -34, 150) +
        pad(52, -150, 40, 165) +
        pad(0, 16, 0, 230) +
        pad(-10, -196, 6, 170) +
        pad(92, -268, 14, 110) +
        pad(-116, -278, -10, 100) +
        blossom(-132, -374, 44) +
        blossom(8, -362, 50),
    }
  },
  succulent: (dice: Dice): Plant => {
    const tones = dice.pick<Tones>([greens.blue, greens.sage, ['#F3C6C9', '#D9A0AE', '#A9728A'], greens.lime])
    const size = dice.between(190, 230)
    const scale = 'M0 0C34-20 42-66 20-86Q8-94 0-106Z'
    const row = (count: number, spread: number, length: number, lift: number, deep: boolean) =>
      repeat(count, index => {
        // From the rim to the middle, so that each leaf lies on its outer neighbour.
        const order = Math.floor(index / 2)
        const share = 1 - (2 * order) / (count - 1)
        const angle = (index % 2 ? 1 : -1) * share * spread
        return leaf(
          { half: scale },
          { x: angle * 0.5, y: -lift, angle, length, deep, turn: (angle / 90) * 0.4 },
          () => ({ tones }),
        )
      })
    return {
      behind:
        row(9, 96, size, 16, true) +
        row(9, 82, size * 0.86, 14, false) +
        row(7, 62, size * 0.68, 12, true) +
        row(5, 40, size * 0.52, 10, false) +
        row(3, 16, size * 0.38, 8, false),
    }
  },
  orchid: (dice: Dice): Plant => {
    const colours = dice.pick(petals)
    const tones = greens.forest
    const stem = (side: number, height: number) => {
      const curve: Curve = [
        [side * 10, 10],
        [side * -30, -height * 0.7],
        [side * 40, -height * 1.15],
        [side * dice.between(190, 230), -height * 0.72],
      ]
      const blossoms = repeat(6, index => {
        const { x, y } = along(curve, 0.5 + index * 0.082)
        return flower(
          x + (index % 2 ? 14 : -14),
          y + (index % 2 ? 30 : -14),
          92 - index * 5,
          dice.between(-14, 14),
          colours,
        )
      })
      const buds = repeat(2, index => {
        const { x, y } = along(curve, 0.97 + index * 0.05)
        return svg`<ellipse cx="${x}" cy="${y + 8}" rx="${11 - index * 3}" ry="${14 - index * 3}" fill="${colours[1]}"/>`
      })
      return line(pathOf(curve), greens.lime[1], 6) + buds + blossoms
    }
    const strap = (lean: number, length: number, deep: boolean) =>
      leaf(
        { half: 'M0 0C22-10 32-70 14-92Q8-99 0-100Z' },
        { x: lean * 0.2, y: 0, angle: lean, length, deep, turn: (lean / 90) * 0.3 },
        () => ({ tones }),
      )
    const side = dice.chance(0.5) ? 1 : -1
    return {
      behind:
        (dice.chance(0.5) ? stem(-side, dice.between(330, 380)) : '') +
        stem(side, dice.between(440, 500)) +
        strap(-44, 170, true) +
        strap(40, 180, true) +
        strap(-76, 210, false) +
        strap(74, 200, false) +
        strap(8, 130, false),
    }
  },
  fern: (dice: Dice): Plant => {
    const tones = dice.pick([greens.sage, greens.lime, greens.forest])
    const count = Math.round(dice.between(13, 17))
    const fronds = (share: number) => {
      const side = Math.round(share * count) % 2 ? 1 : -1
      const reach = 60 + share * 250 * dice.between(0.88, 1.1)
      return arch(side, reach, dice.between(330, 390) * (1 - share * 0.55), share * 120)
    }
    return {
      behind: repeat(count, index =>
        frond(fronds(index / count), index < count * 0.4 ? deeper(tones) : tones, {
          pairs: 17,
          length: 58,
          width: 15,
          sweep: 72,
        }),
      ),
    }
  },
  palm: (dice: Dice): Plant => {
    const tones = dice.pick([greens.sage, greens.forest, greens.olive])
    const count = Math.round(dice.between(7, 10))
    return {
      behind: repeat(count, index => {
        const share = index / (count - 1)
        const curve = arch(
          index % 2 ? 1 : -1,
          40 + share * 230 * dice.between(0.9, 1.1),
          dice.between(450, 510) * (1 - share * 0.38),
          share * 90,
        )
        return frond(curve, index < count * 0.4 ? deeper(tones) : tones, {
          pairs: 12,
          length: 150,
          width: 7,
          sweep: 52,
          hang: 0.16,
        })
      }),
    }
  },
  snakePlant: (dice: Dice, variegated: boolean): Plant => {
    const tones = dice.pick([greens.forest, greens.sage])
    const edge = variegated ? cream[1] : dice.pick(['#E8D181', tones[0]])
    const count = Math.round(dice.between(7, 10))
    return {
      behind: repeat(count, index => {
        const share = index / (count - 1)
        const side = index % 2 ? 1 : -1
        const lean = side * (2 + share * 17) + dice.between(-3, 3)
        const length = dice.between(380, 470) * (1 - share * 0.42)
        const outer = sword(lean, length, 50, side * 3)
        const inner = sword(lean, length * 0.97, 36, side * 3)
        const bands = repeat((length * 0.76) / 40, step => {
          const [x, y] = from(0, 0, lean - side * 1.5, 40 + step * 40)
          const wide = 15 * Math.sin(Math.PI * Math.min(0.94, 0.3 + ((step * 40) / length) * 0.66))
          return svg`M${x - wide} ${y}l${wide * 0.6}-7l${wide * 0.5} 8l${wide * 0.8}-7`
        })
        return svg`<g transform="translate(${side * share * 46} 0)"><path d="${outer.whole}" fill="${edge}"/><path d="${inner.whole}" fill="${tones[index < count / 3 ? 2 : 1]}"/><path d="${inner.left}" fill="${tones[index < count / 3 ? 1 : 0]}"/>${line(bands, tones[2], 5)}</g>`
      }),
    }
  },
  aloe: (dice: Dice): Plant => {
    const tones = dice.pick([greens.sage, greens.blue])
    const count = 11
    return {
      behind: repeat(count, index => {
        const share = index / (count - 1)
        const side = index % 2 ? 1 : -1
        const lean = side * (4 + share * 62)
        const length = dice.between(330, 370) * (1 - share * 0.3)
        const { whole, left } = sword(lean, length, 40, side * -9)
        const spots = repeat(5, step => {
          const [x, y] = from(0, 0, lean + side * 5, length * (0.2 + step * 0.12))
          return svg`M${x + (step % 2 ? 7 : -8)} ${y}v.1`
        })
        const deep = share < 0.4 ? 1 : 0
        return `<path d="${whole}" fill="${tones[1 + deep]}"/><path d="${left}" fill="${tones[deep]}"/>${line(spots, '#F8FFFF', 6)}`
      }),
    }
  },
  stringOfHearts: (dice: Dice, variegated: boolean): Plant => {
    const tones = dice.pick([greens.sage, greens.forest, greens.olive])
    const paint = paintOf(dice, tones, variegated)
    const small = { half: leaves.heart.half }
    const strings = trailing(dice, 8, dice.between(430, 560), vine => {
      const count = Math.max(3, Math.round((vine[3][1] + 40) / 58))
      return (
        line(pathOf(vine), '#8B5F6C', 2.5) +
        repeat(count, index => {
          const { x, y } = along(vine, 0.12 + (0.88 * index) / (count - 1))
          const length = dice.between(32, 42)
          return (
            leaf(small, { x: x - 2, y, angle: -dice.between(118, 150), length }, paint) +
            leaf(small, { x: x + 2, y, angle: dice.between(118, 150), length }, paint)
          )
        })
      )
    })
    const look = { count: 16, height: 50, spread: 80, length: 46, stem: 3, droop: 30 }
    return { behind: bush(dice, small, paint, tones, look), before: strings }
  },
  begonia: (dice: Dice): Plant => {
    const tones = dice.pick(looks.begonia.tones)
    const canes = repeat(3, index => {
      const side = index - 1
      const height = dice.between(380, 460) * (side ? 0.8 : 1)
      const cane: Curve = [
        [side * 22, 10],
        [side * 30, -height * 0.4],
        [side * 70, -height * 0.7],
        [side * 120 + dice.between(-12, 12), -height],
      ]
      const crown = repeat(4, step => {
        const { x, y } = along(cane, 0.4 + step * 0.2)
        const out = step % 2 ? 1 : -1
        return leaf(
          leaves.wing,
          {
            x,
            y,
            angle: out * dice.between(84, 128),
            length: dice.between(140, 165) * (1.05 - step * 0.08),
            turn: out * 0.45,
            deep: step < 2,
          },
          () => ({ tones: step === 1 ? greens.plum : tones }),
        )
      })
      return line(pathOf(cane), '#8A6B57', 8) + crown
    })
    const x = dice.between(-60, 60)
    const blossoms = repeat(
      7,
      index =>
        svg`<circle cx="${x + Math.sin(index * 2.4) * 10 * Math.sqrt(index * 3)}" cy="${-250 + Math.cos(index * 2.4) * 9 * Math.sqrt(index * 3)}" r="13" fill="${index % 2 ? '#FFCDE2' : '#F2A7C6'}"/>`,
    )
    return {
      behind:
        canes + (dice.chance(0.5) ? line(svg`M0-170Q${x} -200 ${x} -250`, '#D88FA8', 4) + blossoms : ''),
    }
  },
  pilea: (dice: Dice): Plant => {
    const tones = dice.pick([greens.sage, greens.forest, greens.lime])
    const look = {
      count: dice.between(17, 23),
      height: dice.between(270, 330),
      spread: 78,
      length: dice.between(88, 106),
      stem: 4,
      droop: 20,
    }
    return { behind: bush(dice, leaves.round, () => ({ tones }), tones, look) }
  },
  anthurium: (dice: Dice): Plant => {
    const tones = dice.pick(looks.anthurium.tones)
    const [light, base, shadow] = dice.pick<Tones>([
      ['#E8736F', '#D84E4E', '#A83A3E'],
      ['#FFCDE2', '#F2A7C6', '#C4477A'],
      cream,
    ])
    const look = {
      count: dice.between(9, 12),
      height: dice.between(240, 300),
      spread: 66,
      length: dice.between(140, 165),
      stem: 6,
      droop: 36,
    }
    const blossoms = repeat(dice.between(2, 4), index => {
      const lean = at([-7, 15, -27, 32], index)
      const [x, y] = from(0, 0, lean, dice.between(390, 430) - index * 30)
      return (
        line(svg`M0 0Q${x * 0.2} ${y * 0.6} ${x} ${y}`, tones[1], 6) +
        leaf({ half: leaves.heart.half }, { x, y, angle: lean + (lean < 0 ? -38 : 38), length: 116 }, () => ({
          tones: [light, base, shadow],
        })) +
        line(svg`M${x} ${y - 4}l${lean < 0 ? -12 : 12}-44`, '#F0C742', 11)
      )
    })
    return { behind: blossoms + bush(dice, leaves.heart, () => ({ tones }), tones, look) }
  },
}

export const plantKinds = Object.keys(plants) as PlantKind[]

export const grow = (kind: PlantKind, dice: Dice, variegated: boolean): Plant =>
  plants[kind](dice, variegated)
