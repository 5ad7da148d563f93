// Writes the animations with too many moving parts to write by hand: node tools/animations.ts
import { writeFileSync } from 'node:fs'

const green = { light: '#96C1A8', base: '#71B798', shadow: '#568C74' }
const yellow = { light: '#E8D181', base: '#F0C742', shadow: '#DEBD4E' }
const blue = { light: '#92D7FF', base: '#37ABDC', shadow: '#6CA2CB' }
const purple = { light: '#E1BFFE', base: '#9F90FD' }
const red = { base: '#D84E4E', shadow: '#C24949' }
const brown = { light: '#DECBBB', base: '#CEB7A5' }
const grey = { light: '#E1DFE2', base: '#C4C3C5' }
const pink = { light: '#FFF1E7', base: '#FFCDE2' }

/** Right halves, tip up, stem at 0,0. */
const halves = {
  leaf: 'M0 0C36-16 40-64 0-96Z',
  alocasia: 'M0 0L16 24C46 16 44-44 0-96Z',
  monstera: 'M0 0C14 12 46 10 54-10L22-16 58-24C58-40 54-50 48-58L18-44 40-68C30-82 14-94 0-100Z',
  petal: 'M0 0C12-8 40-44 27-68C21-77 7-79 0-73Z',
}

function save(name: string, attributes: string, style: string, drawing: string) {
  writeFileSync(
    `assets/animations/${name}.svg`,
    `<svg xmlns="http://www.w3.org/2000/svg" ${attributes}>\n${style && `<style>${style}\n</style>\n`}${drawing}\n</svg>\n`,
  )
}

function confetti() {
  const pieces = [
    ['leaf', green.light, green.base],
    ['petal', pink.base, pink.light],
    ['leaf', yellow.base, yellow.shadow],
    ['monstera', green.base, green.shadow],
    ['petal', purple.light, purple.base],
    ['leaf', blue.light, blue.base],
    ['petal', yellow.light, yellow.base],
    ['alocasia', green.light, green.shadow],
    ['petal', red.base, red.shadow],
    ['leaf', green.base, green.shadow],
    ['petal', blue.base, blue.shadow],
    ['leaf', purple.base, purple.light],
    ['petal', yellow.base, yellow.shadow],
  ] as const
  // Multiples of these fractions spread evenly, without rows or clusters.
  const spread = (index: number, fraction: number, range: number) =>
    Math.round(((index * fraction) % 1) * range)
  const drawn = Array.from({ length: 75 }, (_, index) => {
    const x = spread(index + 0.5, 0.7549, 390)
    const y = spread(index + 0.5, 0.5698, 844)
    const size = (8 + spread(index * index, 0.291, 6)) / 10
    const angle = spread(index, 0.382, 360)
    return `<g transform="translate(${x} 0)" style="--confetti-y:${y};--confetti-size:${size}"><g><g><g><use href="#confetti-${index % pieces.length}" transform="rotate(${angle})"/></g></g></g></g>`
  })
  const shapes = (['leaf', 'petal', 'alocasia', 'monstera'] as const).map(
    shape =>
      `<g id="confetti-${shape}" transform="scale(.4)translate(0 ${shape === 'petal' ? 40 : 48})"><path d="${halves[shape]}"/><path fill="currentColor" transform="scale(-1 1)" d="${halves[shape]}"/></g>`,
  )
  const coloured = pieces.map(
    ([shape, right, left], index) =>
      `<use id="confetti-${index}" href="#confetti-${shape}" fill="${right}" color="${left}"/>`,
  )
  save(
    'Confetti',
    'viewBox="0 0 390 844" preserveAspectRatio="xMidYMid slice"',
    `
/* Without motion the pieces hang at --confetti-y. In motion the lower ones start first, and the large ones, which are near, fall faster. */
.confetti-pieces > g { --confetti-time: calc(2650ms - var(--confetti-size) * 850ms) }
.confetti-pieces > g > g { transform: translateY(calc(var(--confetti-y) * 1px)) }
.confetti-pieces > g > g > g > g { scale: var(--confetti-size) }
@media (prefers-reduced-motion: no-preference) {
.confetti-pieces > g > g { animation: confetti-fall var(--confetti-time) cubic-bezier(.2, .35, .6, .8) calc((1 - var(--confetti-y) / 844) * (3s - var(--confetti-time))) both }
.confetti-pieces > g > g > g { animation: confetti-swing .9s cubic-bezier(.42, 0, .58, 1) calc(var(--confetti-y) * -2.3ms) 6 alternate; transform-origin: 0 -80px }
.confetti-pieces > g > g > g > g { animation: confetti-turn .75s cubic-bezier(.42, 0, .58, 1) calc(var(--confetti-y) * -13ms) 20 alternate }
}
@keyframes confetti-fall { from { transform: translateY(-50px) } to { transform: translateY(900px) } }
@keyframes confetti-swing { from { transform: rotate(-28deg) } to { transform: rotate(28deg) } }
@keyframes confetti-turn { from { transform: rotate(-30deg) scaleX(1) } to { transform: rotate(30deg) scaleX(-1) } }`,
    `<defs>
${[...shapes, ...coloured].join('\n')}
</defs>
<g class="confetti-pieces">
${drawn.join('\n')}
</g>`,
  )
}

function growingPlant() {
  // From the back to the front: where the stem ends, seen from the soil, how the leaf is held, and when it grows.
  const leaves = [
    { x: -7, y: -72, angle: -6, size: 0.72, right: green.base, left: green.light, turn: 0 },
    { x: -42, y: -12, angle: -108, size: 0.52, right: green.base, left: green.shadow, turn: 3 },
    { x: 44, y: -16, angle: 104, size: 0.54, right: green.shadow, left: green.base, turn: 4 },
    { x: 42, y: -54, angle: 54, size: 0.66, right: green.base, left: green.light, turn: 2 },
    { x: -48, y: -43, angle: -62, size: 0.68, right: green.light, left: green.base, turn: 1 },
  ]
  const styles = leaves.map(({ angle, turn }, index) => {
    const start = 2 + turn * 7
    const end = 90 - turn * 1.5
    const upright = `rotate(${Math.round(angle * -0.4)}deg)`
    return `.plant-1-sway-${index} { --plant-1-delay: ${(-0.35 * turn - 0.4).toFixed(2)}s }
.plant-1-grow-${index} { animation-name: plant-1-grow-${index} }
.plant-1-unfold-${index} { animation-name: plant-1-unfold-${index} }
@keyframes plant-1-grow-${index} {
0%, ${start}%, ${end + 8}%, 100% { transform: ${upright} scale(0) }
${start + 12}% { transform: rotate(${Math.round(angle * 0.08)}deg) scale(1.06) }
${start + 17}% { transform: rotate(${Math.round(angle * -0.03)}deg) scale(.98) }
${start + 22}%, ${end}% { transform: rotate(0) scale(1) }
}
@keyframes plant-1-unfold-${index} {
0%, ${start + 5}%, ${end + 5}%, 100% { transform: scale(.2, .7) }
${start + 16}% { transform: scale(1.1, 1.04) }
${start + 21}% { transform: scale(.97, .99) }
${start + 26}%, ${end - 3}% { transform: scale(1) }
}`
  })
  const drawn = leaves.map(
    ({ x, y, angle, size, right, left }, index) =>
      `<g class="plant-1-sway plant-1-sway-${index}"><g class="plant-1-grow plant-1-grow-${index}">
<path fill="none" stroke="${green.shadow}" stroke-width="6" stroke-linecap="round" d="M0 6Q${Math.round(x * 0.2)} ${Math.round(y * 0.8)} ${x} ${y}"/>
<g transform="translate(${x} ${y})"><g class="plant-1-nod"><g transform="rotate(${angle})scale(${size})"><g class="plant-1-grow plant-1-unfold-${index}"><use href="#plant-1-right" fill="${right}"/><use href="#plant-1-left" fill="${left}"/><use href="#plant-1-veins"/></g></g></g></g>
</g></g>`,
  )
  save(
    'plant_1',
    'viewBox="0 0 240 240"',
    `
@media (prefers-reduced-motion: no-preference) {
.plant-1-grow { animation: 5s cubic-bezier(.42, 0, .58, 1) infinite }
.plant-1-sway { animation: plant-1-sway 1.25s cubic-bezier(.42, 0, .58, 1) var(--plant-1-delay) infinite alternate }
.plant-1-nod { animation: plant-1-nod 1.25s cubic-bezier(.42, 0, .58, 1) calc(var(--plant-1-delay) + .2s) infinite alternate }
}
@keyframes plant-1-sway { from { transform: rotate(-1.8deg) } to { transform: rotate(1.8deg) } }
@keyframes plant-1-nod { from { transform: rotate(4deg) } to { transform: rotate(-4deg) } }
${styles.join('\n')}`,
    `<defs>
<path id="plant-1-right" d="${halves.alocasia}"/>
<path id="plant-1-left" transform="scale(-1 1)" d="${halves.alocasia}"/>
<path id="plant-1-veins" fill="none" stroke="#F8FFFF" stroke-width="3" stroke-linecap="round" stroke-linejoin="round" d="M0 0V-80M18 12L0-8L-18 12M28-36L0-24L-28-36M18-62L0-50L-18-62"/>
</defs>
<ellipse cx="120" cy="222" rx="64" ry="8" fill="#232323" opacity=".1"/>
<g transform="translate(120 158)">
${drawn.join('\n')}
</g>
<path fill="${brown.base}" d="M76 160H164L154 212Q152 222 142 222H98Q88 222 86 212Z"/>
<path fill="${brown.light}" d="M76 160H106L110 222H98Q88 222 86 212Z"/>
<path fill="#232323" opacity=".12" d="M78 170H162L160 180H80Z"/>
<rect x="70" y="154" width="100" height="18" rx="6" fill="${brown.base}"/>
<path fill="${brown.light}" d="M76 154H106V172H76Q70 172 70 166V160Q70 154 76 154Z"/>`,
  )
}

/** The three ways to show a collection, each on a phone in colour and, for those not chosen, in greys. */
function phones(isSelected: boolean) {
  const [frame, screen, line] = isSelected
    ? [green.shadow, pink.light, brown.base]
    : [grey.base, grey.light, grey.base]
  const grounds = isSelected ? [yellow.light, blue.light, pink.base, brown.light] : [grey.base]
  const [left, right] = isSelected ? [green.base, green.shadow] : [grey.light, grey.light]
  const gap = isSelected ? 0 : 2
  // Sizes and heights that make the three leaves look equally large and centred.
  const plants = [
    { half: halves.monstera, size: 0.92, middle: 45 },
    { half: halves.leaf, size: 1.1, middle: 48 },
    { half: halves.alocasia, size: 0.88, middle: 36 },
  ]

  function card(index: number, x: number, y: number, width: number, height: number, leafSize: number) {
    const { half, size, middle } = plants[index % plants.length]!
    const scale = Number((leafSize * size).toFixed(2))
    return `<rect x="${x}" y="${y}" width="${width}" height="${height}" rx="12" fill="${grounds[(index * 3) % grounds.length]}"/>
<g transform="translate(${x + width / 2} ${y + height / 2})scale(${scale})translate(0 ${middle})"><path transform="translate(${gap})" fill="${right}" d="${half}"/><path transform="translate(${-gap})scale(-1 1)" fill="${left}" d="${half}"/></g>`
  }

  /** A name and its variety. */
  const lines = (index: number, x: number, y: number, width: number) => {
    const [name, variety] = [
      [0.9, 0.6],
      [0.7, 0.8],
      [1, 0.5],
    ][index % 3]!.map(part => Math.round(part * width))
    return `<path stroke="${line}" stroke-width="8" stroke-linecap="round" d="M${x} ${y}h${name}M${x} ${y + 17}h${variety}"/>`
  }
  const withPhoto = (index: number) => {
    const y = index * 76
    return card(index, 8, y, 68, 68, 0.56) + lines(index, 90, y + 25, 54)
  }

  function savePhone(view: string, items: string[]) {
    // The lowest item lands first, and the last one just in time for 0.8 s in all.
    const delay = (index: number) => (((items.length - 1 - index) / (items.length - 1)) * 0.3).toFixed(2)
    const drawn = isSelected
      ? items.map(
          (item, index) => `<g class="phone-view-item" style="animation-delay:${delay(index)}s">${item}</g>`,
        )
      : items
    const style = `
@media (prefers-reduced-motion: no-preference) {
.phone-view-item { animation: phone-view-item .5s cubic-bezier(.42, 0, .58, 1) backwards }
}
@keyframes phone-view-item {
from { transform: translateY(-340px) }
60% { transform: translateY(8px) }
82% { transform: translateY(-3px) }
to { transform: translateY(0) }
}`
    save(
      `${view}_${isSelected ? 'selected' : 'unselected'}_iphone`,
      'viewBox="0 0 240 360"',
      isSelected ? style : '',
      `<rect x="32" y="10" width="176" height="380" rx="30" fill="${frame}"/>
<rect x="42" y="20" width="156" height="380" rx="20" fill="${screen}"/>
<rect x="96" y="29" width="48" height="9" rx="4.5" fill="${frame}"/>
<svg x="42" y="48" width="156" height="312">
${drawn.join('\n')}
</svg>`,
    )
  }

  const times = <Item>(count: number, item: (index: number) => Item) =>
    Array.from({ length: count }, (_, index) => item(index))
  savePhone(
    'grid',
    times(8, index => card(index, 8 + (index % 2) * 74, Math.floor(index / 2) * 84, 66, 76, 0.56)),
  )
  savePhone('list', times(5, withPhoto))
  savePhone(
    'sample_grid',
    times(7, index => lines(index, 14, index * 46 + 8, 110)),
  )
}

confetti()
growingPlant()
phones(true)
phones(false)
