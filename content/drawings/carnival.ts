import { Paints } from '../kit/paints'
import { times } from '../kit/repeat'
import { at, stroke } from '../kit/shapes'
import { CANVAS, heroine, moves } from './heroine'

// The fair of a player's first week: tents and a wheel on the beach, and the heroine with balloons.

const round = (x: number, y: number, radius: number, fill: string, more = '') =>
  `<circle cx="${x}" cy="${y}" r="${radius}" fill="${fill}" ${more}/>`
const shape = (path: string, fill: string, more = '') => `<path d="${path}" fill="${fill}" ${more}/>`

/** A striped tent by the middle of its foot, 150 wide. */
function tent(paints: Paints, colour: [light: string, dark: string]): string {
  const [white, stripe] = [paints.down('#ffffff', '#ece4dc'), paints.down(...colour)]
  const roof = times(6, n => {
    const [from, to] = [-75 + n * 25, -50 + n * 25]
    return shape(`M0 -150L${from} -72Q${(from + to) / 2} -58 ${to} -72Z`, n % 2 ? white : stripe)
  })
  const walls = times(6, n =>
    shape(`M${-66 + n * 22} -70H${-44 + n * 22}V0H${-66 + n * 22}Z`, n % 2 ? stripe : white),
  )
  return [
    `<ellipse cx="0" cy="1" rx="84" ry="8" fill="#6b4a22" opacity=".25"/>`,
    ...walls,
    shape('M-17 0V-34Q0 -54 17 -34V0Z', '#7a2f2a'),
    ...roof,
    stroke('M0 -150V-182', '#b5712f', 3.4),
    shape('M0 -182L32 -172L0 -162Z', '#ffc93c'),
  ].join('')
}

/** By the middle of its foot, 130 wide. */
function wheel(paints: Paints): string {
  const cabin = paints.piece('M-9 -8H9V7Q0 12 -9 7Z', paints.down('#a58ae8', '#7457c8'), { depth: 2 })
  const around = times(10, n => (n * Math.PI) / 5)
  return [
    stroke('M-34 0L0 -78L34 0', '#6b4bb0', 6),
    ...around.map(angle =>
      stroke(`M0 -78L${54 * Math.sin(angle)} ${-78 - 54 * Math.cos(angle)}`, '#8d74d8', 2.4),
    ),
    `<circle cx="0" cy="-78" r="54" fill="none" stroke="#7457c8" stroke-width="5"/>`,
    ...around.map(angle => at(54 * Math.sin(angle), -78 - 54 * Math.cos(angle), cabin)),
    round(0, -78, 10, paints.ball('#ffe9a0', '#ffb63c')),
  ].join('')
}

/** The beach with the fair, 750 x 560, for the upper end of the screen. */
export function fair(): string {
  const paints = new Paints()
  const [width, height] = [750, 560]
  const rays = times(9, n =>
    shape(`M110 40L${-200 + n * 150} 620H${-130 + n * 150}Z`, '#ffffff', 'opacity=".1"'),
  )
  const flags = ['#ff8a5c', '#ffd34f', '#69c36d', '#5fb6f0', '#b48bea']
  const bunting = times(19, n => {
    const share = (n + 0.5) / 19
    const x = share * width
    const y = 96 - 26 * Math.sin(share * 2 * Math.PI) + 10
    return shape(`M${x - 15} ${y}H${x + 15}L${x} ${y + 34}Z`, flags[n % flags.length]!)
  })
  const line = `M0 106${times(20, n => {
    const share = (n + 1) / 20
    return `L${share * width} ${106 - 26 * Math.sin(share * 2 * Math.PI)}`
  }).join('')}`
  return paints.svg(
    width,
    height,
    [
      shape(`M0 0H${width}V${height}H0Z`, paints.down('#43b2f2', '#8fd6fb', '#d8f2fd')),
      `<circle cx="110" cy="40" r="170" fill="${paints.glow('#fff6c8', '#fff6c800')}"/>`,
      ...rays,
      shape(`M0 330H${width}V440H0Z`, paints.down('#6fd0ee', '#46b9e2')),
      ...times(7, n =>
        stroke(`M${40 + n * 110} ${352 + (n % 3) * 16}h${34 + (n % 2) * 20}`, '#ffffff', 3, 0.6),
      ),
      shape(`M0 404Q190 380 380 398T${width} 392V${height}H0Z`, paints.down('#ffe7b8', '#f9d596')),
      at(70, 424, tent(paints, ['#ff8d76', '#ea5540'])),
      at(300, 412, wheel(paints)),
      at(424, 420, tent(paints, ['#7cc4f4', '#3f93dd']), { scale: 0.9 }),
      stroke(line, '#ffffff', 3),
      ...bunting,
    ].join(''),
  )
}

/** The heroine with three balloons, 360 x 560. */
export function balloonGirl(): string {
  const paints = new Paints()
  const hand = [80, 230]
  const balloon = (x: number, y: number, radius: number, light: string, dark: string) =>
    [
      stroke(
        `M${x} ${y + radius * 1.2}Q${(x + hand[0]!) / 2 + 14} 200 ${hand[0]} ${hand[1]}`,
        '#ffffff',
        2.6,
      ),
      `<ellipse cx="${x}" cy="${y}" rx="${radius}" ry="${radius * 1.14}" fill="${paints.ball('#ffffff', light, dark)}"/>`,
      shape(`M${x} ${y + radius * 1.1}l-6 9h12Z`, dark),
    ].join('')
  const girl = heroine({ mood: 'laugh', openHand: true }, moves.greet(0), false)
  return paints.svg(
    360,
    560,
    [
      balloon(40, 92, 40, '#ff8f8a', '#e2403f'),
      balloon(112, 54, 44, '#ffdf73', '#f2a31c'),
      balloon(184, 92, 36, '#7cc7f7', '#2f84d2'),
      `<g transform="translate(${54 + CANVAS.width * 0.62} 56) scale(-.62 .62)">${girl}</g>`,
    ].join(''),
  )
}

/** The sign for points of the first week; grey at gifts that aren't reached yet. */
export function blossom(isReached = true): string {
  const paints = new Paints()
  const tones: [string, string, string] = isReached
    ? ['#ffc2d8', '#f8749f', '#e0447a']
    : ['#d9d0c6', '#b3a697', '#8f8272']
  const petal = 'M0 -6C-24 -22 -22 -50 -7 -52L0 -45L7 -52C22 -50 24 -22 0 -6Z'
  const petals = times(5, n =>
    at(60, 62, paints.piece(petal, paints.down(...tones), { depth: 3 }), { turn: n * 72 }),
  )
  const stamens = times(5, n =>
    at(60, 62, round(0, -16, 3, '#fff3c4') + stroke('M0 0V-14', '#fff3c4', 2), { turn: n * 72 + 36 }),
  )
  return paints.svg(120, 120, [...petals, ...stamens, round(60, 62, 6, '#fff3c4')].join(''))
}
