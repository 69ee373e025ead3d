import { slab } from '../kit/outlines'
import { Paints } from '../kit/paints'
import { times } from '../kit/repeat'
import { at, stroke } from '../kit/shapes'
import { type Plate, plate } from './ui'

// The windows of offers: the weekly card is an airmail letter, the growth fund a garden in which money grows,
// and the point shop hangs under a beam with wind chimes.

const white = '#ffffff'
const dusk = '#4a2410'

const disc = (x: number, y: number, radius: number, fill: string, more = '') =>
  `<circle cx="${x}" cy="${y}" r="${radius}" fill="${fill}" ${more}/>`
const shape = (path: string, fill: string, more = '') => `<path d="${path}" fill="${fill}" ${more}/>`

/** By the middle of its foot; 120 wide. */
function cloud(paints: Paints, x: number, y: number, scale = 1): string {
  const puffs = [
    [-36, -20, 22],
    [36, -18, 20],
    [10, -36, 32],
    [-14, -26, 26],
  ] as const
  const light = paints.ball('#ffffff', '#f7fbff', '#cfe0f4')
  const body = puffs.map(([cx, cy, radius]) => disc(cx, cy, radius, light)).join('')
  return at(x, y, body + shape(slab(-58, -26, 116, 26, 13), paints.down('#ffffff', '#dfeaf8')), { scale })
}

/** A star with this many points. */
function burst(points: number, outer: number, inner: number): string {
  const corners = times(2 * points, index => {
    const angle = (Math.PI * index) / points
    const radius = index % 2 ? inner : outer
    return `${(radius * Math.sin(angle)).toFixed(1)} ${(-radius * Math.cos(angle)).toFixed(1)}`
  })
  return `M${corners.join('L')}Z`
}

// ---------- the weekly card ----------

const letterEdge = 18

/** Paper with the striped border of an airmail letter. */
export function airmail(width = 664, height = 1328): Plate {
  const paints = new Paints()
  const outline = slab(0, 0, width, height, 46)
  const stripes = times(Math.ceil((width + height) / 68), index => {
    const from = index * 68 - 20
    return `<path d="M${from} 0h34L${from + 34 - height} ${height}h-34Z" fill="${index % 2 ? '#3f9fe8' : '#f5673f'}"/>`
  }).join('')
  const inside = slab(letterEdge, letterEdge, width - 2 * letterEdge, height - 2 * letterEdge, 30)
  const body = [
    `<g filter="${paints.blur(9)}" opacity=".35">${shape(outline, dusk, 'transform="translate(0 18)"')}</g>`,
    shape(outline, '#d9a45d', 'transform="translate(0 11)"'),
    `<g clip-path="${paints.clip(outline)}">${shape(outline, white)}${stripes}</g>`,
    shape(inside, paints.down('#fff1d2', '#fbe3b8')),
  ]
  return plate(paints, width, height, body, 40)
}

/** The bay in the morning, for the upper part of the letter: 628 x 390. */
export function bay(): string {
  const paints = new Paints()
  const [width, height] = [628, 390]
  const sky = `M0 ${height}V30Q0 0 30 0H${width - 30}Q${width} 0 ${width} 30V${height}Z`
  const beach = `M0 302Q70 262 150 276Q250 292 340 330Q480 372 ${width} 318V${height}H0Z`
  const beam = (to: number) =>
    shape(`M97 97L${to} 86V136L97 122Z`, '#fff2a8', `opacity=".75" filter="${paints.blur(1.5)}"`)
  const tower = [
    beam(26),
    beam(168),
    paints.piece('M82 132H112L118 206H76Z', '#fff8ef', {
      depth: 3,
      dark: '#7a3a30',
      on: shape('M70 148H124V164H70ZM70 182H124V198H70Z', '#ee5a3c'),
    }),
    shape('M90 206V194a7 7 0 0 1 14 0v12Z', '#7a4426'),
    shape(slab(78, 124, 38, 9, 4), '#8a3020'),
    shape(slab(86, 100, 22, 25, 4), paints.down('#fffbd8', '#ffd76a')),
    shape('M82 101L97 82L112 101Z', paints.down('#ff8a66', '#d94a30')),
  ].join('')
  const boat = [
    shape('M297 146V206H322Q312 172 297 146Z', paints.across('#ffe39a', '#f7b344')),
    shape('M292 152V206H272Q280 176 292 152Z', paints.across('#fff8e8', '#ffd991')),
    stroke('M295 142V212', '#8a5a34', 3),
    paints.piece('M262 212H340Q336 228 322 228H278Q266 228 262 212Z', paints.down('#ff7d58', '#d14326'), {
      depth: 3,
    }),
    stroke('M256 232Q300 238 346 231', white, 3, 0.8),
  ].join('')
  const body = [
    shape(`M0 0H${width}V220H0Z`, paints.down('#78c7f2', '#d9f2f6')),
    disc(420, 118, 150, paints.glow(['#fff6bc', 0], ['#fff6bc88', 0.4], ['#fff6bc00', 1])),
    disc(420, 118, 38, '#fff8cf'),
    cloud(paints, 124, 118, 0.95),
    cloud(paints, 560, 96, 0.8),
    shape('M0 206Q90 166 236 206Z', paints.down('#a4d873', '#6fb54c')),
    shape(`M470 206Q560 180 ${width} 196V212H470Z`, paints.down('#a4d873', '#6fb54c')),
    shape(`M0 204H${width}V${height}H0Z`, paints.down('#76dbe9', '#45b3dc', '#379fd2')),
    tower,
    boat,
    stroke('M248 244q14 -9 28 0t28 0M330 276q14 -9 28 0t28 0M520 268q12 -8 24 0t24 0', white, 3.5, 0.75),
    shape(beach, white, 'opacity=".9" transform="translate(0 -7)"'),
    shape(beach, paints.down('#fbe6bd', '#fff1d2')),
  ]
  return paints.svg(width, height, `<g clip-path="${paints.clip(sky)}">${body.join('')}</g>`)
}

/** A stamp with a view, in front of which the reward of a day stands. There is room for a word below. */
export function postage(
  width: number,
  height: number,
  [light, middle, deep]: string[],
  isToday = false,
): Plate {
  const paints = new Paints()
  const tooth = 13
  const along = (count: number, x: number, y: number, dx: number, dy: number) =>
    times(count, n => disc(x + dx * n, y + dy * n, 4, '#000000')).join('')
  const [across, down] = [Math.round(width / tooth), Math.round(height / tooth)]
  const [dx, dy] = [width / across, height / down]
  const holes = [
    along(across + 1, 0, 0, dx, 0),
    along(across + 1, 0, height, dx, 0),
    along(down + 1, 0, 0, 0, dy),
    along(down + 1, width, 0, 0, dy),
  ].join('')
  const mask = `holes-${width}-${height}`
  const box = `M0 0H${width}V${height}H0Z`
  const view = slab(12, 12, width - 24, height - 88, 10)
  const foot = height - 76
  const wave = (top: number, rise: number) =>
    `M0 ${top}Q${width * 0.25} ${top - rise} ${width / 2} ${top}T${width} ${top - 8}V${foot}H0Z`
  const paper = isToday ? paints.down('#fff4c4', '#ffe08a') : '#fffdf6'
  const body = [
    `<mask id="${mask}">${shape(box, white)}${holes}</mask>`,
    `<g filter="${paints.blur(4)}" opacity=".28">${shape(box, dusk, 'transform="translate(0 5)"')}</g>`,
    `<g mask="url(#${mask})">${shape(box, paper)}</g>`,
    `<g clip-path="${paints.clip(view)}">`,
    shape(view, light!),
    shape(wave(foot - 62, 26), middle!),
    shape(wave(foot - 34, -20), deep!),
    '</g>',
  ]
  return plate(paints, width, height, body, 16)
}

/** Lies over the stamp of a day whose reward was claimed, 120 x 120. */
export function claimMark(): string {
  const paints = new Paints()
  const blue = '#2f8dbd'
  const circle = (radius: number, width: number) =>
    `<circle cx="60" cy="60" r="${radius}" fill="#ffffffcc" stroke="${blue}" stroke-width="${width}"/>`
  const boat =
    shape('M58 30V66H36Q44 46 58 30ZM63 36Q78 48 82 66H63Z', blue) +
    shape('M32 71H88Q82 84 70 84H50Q38 84 32 71Z', blue)
  return paints.svg(
    120,
    120,
    circle(55, 4) + circle(46, 2.5) + boat + stroke('M38 93q7 -5 14 0t14 0t14 0', blue, 3.5),
  )
}

/** Beams that turn behind something to draw attention to it, 250 x 250. */
export function beams(): string {
  const paints = new Paints()
  const light = paints.glow(['#ffffff', 0], ['#ffffffaa', 0.5], ['#ffffff00', 1])
  return paints.svg(250, 250, at(125, 125, shape(burst(10, 125, 30), light)))
}

// ---------- the growth fund ----------

/** A garden for the top of the window: 626 x 306. The gardener stands on the right. */
export function garden(): Plate {
  const paints = new Paints()
  const [width, height] = [626, 306]
  const frame = slab(0, 0, width, height, 28)
  const crown = [
    [84, 116, 62],
    [238, 112, 64],
    [118, 62, 60],
    [204, 58, 64],
    [160, 130, 62],
    [160, 36, 52],
  ] as const
  const leaves = paints.ball('#bdea7c', '#7cc648', '#4d9f35')
  const coin = (x: number, y: number, size: number) =>
    at(
      x,
      y,
      stroke('M0 -42V-24', '#5a8a34', 4) +
        paints.piece(burst(30, 25, 25), paints.ball('#fff0a0', '#ffc33f', '#ee9320'), {
          depth: 4,
          dark: '#8a3a00',
        }) +
        shape(burst(5, 14, 7), '#fff6c8', 'stroke="#fff6c8" stroke-width="4" stroke-linejoin="round"'),
      { scale: size },
    )
  const gem = (x: number, y: number, size: number) =>
    at(
      x,
      y,
      stroke('M0 -36V-14', '#5a8a34', 4) +
        paints.piece('M-14 -16H14L24 -3L0 22L-24 -3Z', paints.slant('#b8ecff', '#4db6f0', '#2a84d6'), {
          depth: 3,
        }) +
        stroke('M-10 -3L0 20L10 -3M-22 -3H22', '#e6f9ff', 2.4, 0.8),
      { scale: size },
    )
  const bush = (x: number, y: number, size: number, petal: string) =>
    at(
      x,
      y,
      [-46, -16, 16, 46].map((dx, n) => disc(dx, n % 3 ? -34 : -18, 32, leaves)).join('') +
        times(9, n => disc(-56 + n * 14, -24 - ((n * 17) % 30), 6.5, petal)).join(''),
      { scale: size },
    )
  const body = [
    shape(frame, '#d9a45d', 'transform="translate(0 8)"'),
    shape(frame, white),
    `<g clip-path="${paints.clip(slab(5, 5, width - 10, height - 10, 24))}">`,
    shape(`M0 0H${width}V${height}H0Z`, paints.down('#7fcdf5', '#d8f3f4')),
    cloud(paints, 30, 100, 1.1),
    cloud(paints, 560, 116, 1.4),
    shape(`M0 190Q200 130 ${width} 214V${height}H0Z`, paints.down('#c5ea88', '#9ad564')),
    shape(`M0 236Q300 176 ${width} 246V${height}H0Z`, paints.down('#addf72', '#7fc44d')),
    `<ellipse cx="180" cy="262" rx="116" ry="15" fill="#3f7a24" opacity=".35" filter="${paints.blur(5)}"/>`,
    paints.piece(
      'M146 150H182Q180 216 198 262H130Q148 216 146 150Z',
      paints.across('#c98a56', '#9a5d34', '#7a4426'),
    ),
    `<g filter="${paints.volume({ depth: 9, dark: '#2a6a20', shade: 0.4, shine: 0.5 })}">`,
    crown.map(([x, y, radius]) => disc(x, y, radius, leaves)).join(''),
    '</g>',
    coin(80, 126, 0.92),
    coin(174, 54, 1),
    coin(148, 156, 0.84),
    coin(248, 132, 0.92),
    coin(206, 96, 0.7),
    gem(124, 90, 0.9),
    gem(212, 154, 0.86),
    bush(40, 292, 0.9, '#ff9fc0'),
    bush(316, 296, 0.86, '#ffffff'),
    bush(600, 300, 0.9, '#ffc94a'),
    '</g>',
  ]
  return plate(paints, width, height, body, 20)
}

/** A badge that praises the offer, 150 x 150. The text is added on top. */
export function sticker(): string {
  const paints = new Paints()
  const star = burst(20, 70, 60)
  return paints.svg(
    150,
    150,
    at(
      75,
      75,
      `<g filter="${paints.blur(4)}" opacity=".35">${shape(star, dusk, 'transform="translate(0 7)"')}</g>` +
        shape(star, white, 'stroke="#ffffff" stroke-width="7" stroke-linejoin="round"') +
        shape(burst(20, 66, 57), paints.ball('#ffa283', '#f7603c', '#dc4020')),
    ),
  )
}

/** The tile below a level of the growth fund, 84 x 84. */
export function rung(colours: [light: string, middle: string, deep: string]): string {
  const paints = new Paints()
  return paints.svg(
    84,
    84,
    `<g filter="${paints.blur(3)}" opacity=".35">${disc(42, 47, 36, dusk)}</g>` +
      disc(42, 40, 38, white) +
      disc(42, 40, 33, paints.ball(...colours)) +
      `<ellipse cx="42" cy="22" rx="21" ry="10" fill="#ffffff" opacity=".4"/>`,
  )
}

// ---------- the point shop ----------

const glass = [
  ['#dcefff', '#8fc4f2'],
  ['#ffe3ee', '#f7a9c6'],
  ['#e2f9d4', '#a4db86'],
  ['#ece2ff', '#b79df0'],
] as const

/** A stall's beam with flowers and four wind chimes: 750 x 400. What stands below it hides its posts' feet. */
export function chimes(): string {
  const paints = new Paints()
  const post = (x: number) =>
    paints.piece(slab(x, 18, 34, 440, 8), paints.across('#f4bd7c', '#d9924e', '#b06a30'), {
      depth: 4,
      dark: '#5a2a10',
    })
  const flower = (x: number, y: number, petal: string, turn: number) =>
    at(
      x,
      y,
      times(5, n => `<ellipse cy="-8" rx="6" ry="7.4" fill="${petal}" transform="rotate(${72 * n})"/>`).join(
        '',
      ) + disc(0, 0, 4.6, '#ffc23d'),
      { turn },
    )
  const leaf = paints.slant('#b4e477', '#5fae3c')
  const vine = times(34, n => {
    const [x, y] = [n * 23 - 4, 28 + 13 * Math.sin(n * 1.9)]
    return at(x, y, shape('M-17 0Q0 -17 17 0Q0 14 -17 0Z', leaf), { turn: (n * 67) % 150 })
  }).join('')
  const petals = ['#ffffff', '#ffa6bf', '#b9a2f5', '#ffffff', '#ffb7cc']
  const blossoms = times(15, n =>
    flower(26 + n * 50, 32 + 10 * Math.cos(n * 2.3), petals[n % 5]!, n * 31),
  ).join('')
  const chime = (x: number, length: number, tone: number) => {
    const [light, deep] = glass[tone]!
    return at(
      x,
      46,
      stroke(`M0 0V${length}`, '#fff6e2', 2.5) +
        at(
          0,
          length,
          paints.piece('M-40 56Q-42 -2 0 -2T40 56Q0 66 -40 56Z', paints.ball(white, light, deep), {
            depth: 5,
            dark: '#4a4a8a',
            shade: 0.25,
          }) +
            flower(12, 38, white, 10) +
            stroke('M0 62V88', '#fff6e2', 2.5) +
            shape(slab(-14, 86, 28, 68, 4), paints.down(white, light, deep)),
        ),
    )
  }
  return paints.svg(
    750,
    400,
    post(50) +
      post(666) +
      paints.piece('M-20 10H770V52H-20Z', paints.down('#f6c486', '#d48c48'), { depth: 5, dark: '#5a2a10' }) +
      chime(127, 10, 0) +
      chime(215, 66, 1) +
      chime(532, 66, 2) +
      chime(623, 10, 3) +
      vine +
      blossoms,
  )
}
