import { entry } from '../../drawings/entries'
import { giftColours, openGift } from '../../drawings/events/gifts'
import { paper, plates } from '../../drawings/ui'
import { drawn, emoji, type Pictures, stack, svg } from '../../kit/draw'
import { down } from '../../kit/fills'
import { Paints } from '../../kit/paints'
import { white } from '../look'

// The front of the shop

const stripes = 11
const [awningWidth, awningHeight] = [690, 112]

/** Cloth in stripes over the shop's front, with a wavy edge. */
function awning(): string {
  const paints = new Paints()
  const [top, fold, inset] = [8, 78, 22]
  const widthAt = (y: number) => awningWidth - 2 * inset * (1 - y / fold)
  const x = (stripe: number, y: number) => (awningWidth - widthAt(y)) / 2 + (stripe / stripes) * widthAt(y)
  const cloth = Array.from({ length: stripes }, (_, index) => {
    const isRed = index % 2 === 0
    const [light, dark] = isRed ? ['#ff9f78', '#f0562f'] : ['#fffdf4', '#f6dfb4']
    const [left, right] = [x(index, fold), x(index + 1, fold)]
    const radius = (right - left) / 2
    const slope = `M${x(index, top)} ${top}H${x(index + 1, top)}L${right} ${fold}H${left}Z`
    const lap = `M${left} ${fold}H${right}A${radius} ${radius} 0 0 1 ${left} ${fold}Z`
    return (
      `<path d="${slope}" fill="${paints.down(light!, dark!)}"/>` +
      `<path d="${lap}" fill="${paints.down(isRed ? '#f4683f' : '#fbeccb', isRed ? '#e04a26' : '#efd29c')}"/>`
    )
  })
  const shadow = `<g filter="${paints.blur(5)}"><rect x="8" y="${fold - 10}" width="${awningWidth - 16}" height="38" rx="19" fill="#4a2410" opacity=".35"/></g>`
  const seam = `<path d="M2 ${fold}H${awningWidth - 2}" stroke="#b9391a" stroke-opacity=".35" stroke-width="3"/>`
  const bar = `<rect x="${inset - 6}" y="0" width="${awningWidth - 2 * inset + 12}" height="15" rx="7" fill="${paints.down('#ffffff', '#f3dfbd')}"/>`
  return paints.svg(awningWidth, awningHeight, shadow + cloth.join('') + seam + bar)
}

/** Rays of light on golden paper. */
function rays(width: number, height: number): string {
  const paints = new Paints()
  const beams = Array.from({ length: 12 }, (_, index) => {
    const [from, to] = [index * 30, index * 30 + 15].map(angle => {
      const radians = (angle * Math.PI) / 180
      return `${width / 2 + 700 * Math.cos(radians)} ${height * 0.55 + 700 * Math.sin(radians)}`
    })
    return `M${width / 2} ${height * 0.55}L${from}L${to}Z`
  })
  const card = `M24 0H${width - 24}Q${width} 0 ${width} 24V${height - 24}Q${width} ${height} ${width - 24} ${height}H24Q0 ${height} 0 ${height - 24}V24Q0 0 24 0Z`
  return paints.svg(
    width,
    height,
    `<g clip-path="${paints.clip(card)}"><path d="${card}" fill="${paints.down('#ffe7a6', '#ffc35c')}"/>` +
      `<path d="${beams.join('')}" fill="${paints.glow('#fff6cf', '#fff6cf00')}"/></g>`,
  )
}

/** The tiles below the goods, by the kind of goods. */
const tones = {
  gold: ['#fff3cf', '#fbd98a'],
  blue: ['#e6f6ff', '#b3dcf7'],
  pink: ['#ffe9ec', '#ffc3cd'],
  purple: ['#f3eaff', '#d3bdf6'],
  green: ['#f1fbdc', '#c9e99a'],
} as const

const tiles = Object.entries(tones).map(([name, [light, dark]]) => {
  const lip = `<rect x="1.500" y="1.500" width="143" height="111" rx="19" fill="none" stroke="${dark}" stroke-width="3"/>`
  const ground = `<rect width="146" height="114" rx="20" fill="${down(light, dark)}"/>`
  return [`shop/tile_${name}`, svg(146, 114, ground, lip)]
})

const step = (light: string, dark: string) =>
  svg(
    58,
    18,
    `<rect x="1" y="1" width="56" height="16" rx="8" fill="${down(light, dark)}" stroke="#c98a3c" stroke-opacity=".5" stroke-width="2"/>`,
  )

const coin = emoji('coin', 46)
/** The icons beside the titles of the shelves. A shelf picks one by its `shopBag`, counted from 1. */
const signs = [
  emoji('wrapped-gift', 46),
  emoji('hourglass-not-done', 44),
  coin,
  emoji('gem-stone', 44),
  emoji('high-voltage', 46),
  emoji('toolbox', 46),
  emoji('magic-wand', 44),
  emoji('dress', 46),
]

const box = openGift(giftColours[1]!)

const slip = (colour: [string, string], edge: string) =>
  drawn(paper(14, { fill: colour, rim: white, edge, depth: 4 }))

export const pictures: Pictures = {
  'shop/awning': drawn(awning()).withOverflow(16),
  'shop/front': drawn(paper(26, { fill: ['#fffbf2', '#fde9c4'], edge: '#d59a55', depth: 16 })),
  'shop/flowers': stack(
    130,
    130,
    emoji('hibiscus', 44).at(-30, -26).turned(-18),
    emoji('sunflower', 50).at(0, -34),
    emoji('tulip', 44).at(30, -26).turned(16),
    emoji('basket', 88).at(0, 18),
  ).shaded(4),
  'shop/cat': emoji('cat', 100).mirrored().shaded(4),
  'shop/parrot': emoji('parrot', 68).shaded(3),
  ...Object.fromEntries(signs.map((sign, index) => [`shop/sign_${index + 1}`, sign])),
  'shop/disc': svg(
    50,
    50,
    `<circle cx="25" cy="25" r="25" fill="${white}"/><circle cx="25" cy="25" r="21" fill="${down('#fffdf6', '#fdebc8')}"/>`,
  ),
  'shop/clock': emoji('stopwatch', 32),
  'shop/info': drawn(plates.info),
  'shop/rays': drawn(rays(560, 286)).detailed(1.5),
  ...Object.fromEntries(tiles),
  'shop/step': step('#fffdf4', '#fbe6bb'),
  'shop/step_done': step('#8fdc55', '#4fb02a'),
  'shop/slip': slip(['#ff8f6c', '#ee4a38'], '#b8321f'),
  'shop/switch': emoji('counterclockwise-arrows-button', 40),
  'shop/arrow': svg(44, 26, `<path d="M2 0H42L24 23Q22 26 20 23Z" fill="${white}"/>`),
  'shop/dot': svg(16, 16, `<circle cx="8" cy="8" r="7" fill="${white}"/>`),
  'shop/dot_on': svg(30, 16, '<rect width="30" height="14" y="1" rx="7" fill="#f5673f"/>'),

  'offer/balloon': drawn(entry('balloon')).within(230),
  'offer/box_behind': drawn(box.behind).within(560),
  'offer/box_before': drawn(box.before).within(560),
}
