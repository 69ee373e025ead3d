import { type Brush, stand } from '../../kit/brush'
import { many, times } from '../../kit/repeat'
import {
  at,
  box,
  dot,
  edged,
  ellipse,
  type Point,
  shape,
  short,
  stroke,
  turned,
  type Way,
} from '../../kit/shapes'
import { good } from './goods'
import { inn } from './houses'
import { castShadow, cobweb, ivy, post, timber, weeds } from './parts'
import { lawn, starWay } from './sky'
import { lighthouse } from './sky-landing'
import {
  bareTree,
  blossoms,
  crack,
  crystal,
  gold,
  grove,
  lean,
  only,
  present,
  puffs,
  type Shades,
  shine,
  spread,
  star,
  thing,
} from './sky-parts'
import { things } from './things'

// The highest island. The ring opens at the very end: behind it lies the sea of home.

const violet: Shades = ['#efe4ff', '#c2a8f0', '#8e70cc']

const bridge: Way = [
  [1330, 780, 64],
  [1370, 960, 56],
  [1290, 1100, 56],
  [1180, 1200, 64],
]
const starbridge = thing(
  [220, 476, 136, 68],
  brush => {
    const pole = (x: number, turn: number) =>
      at(
        x,
        24,
        brush.shadow(3, 0, 22, 5) +
          lean(
            brush,
            turn,
            box(-10, -116, 20, 116, brush.across('#ffffff', '#e6dcf6', '#b9a6e0'), 7) +
              (brush.worn ? '' : star(brush, 0, -130, 22)),
          ),
      )
    return (
      only(!brush.worn, () => starWay(brush, [1330, 800], bridge)) +
      pole(-52, -7) +
      pole(52, 8) +
      only(brush.worn, () => weeds(140, 3))
    )
  },
  { level: 'flat' },
)

const gatevines = thing([108, 144, 108, 20], brush => {
  // A star, a wave and a moon are carved into them
  const slab = (x: number, height: number, turn: number, wave: string) => {
    const path = `M-26 0L-22 ${-height}Q0 ${-height - 18} 22 ${-height}L26 0Q0 8 -26 0Z`
    const ink = brush.worn ? '#8a86a0' : '#fff3b0'
    const carved = stroke(wave, ink, 5) + star(brush, 0, 14 - height, 9, [ink, ink, ink])
    return at(x, 0, brush.soft(shape(path, brush.across(...violet)), 4, 0.2, 0.3) + carved, { turn })
  }
  const [sea, moon] = [
    'M-12 -34q6 -7 12 0t12 0M-12 -22q6 -7 12 0t12 0',
    'M5 -46a11 11 0 1 0 6 17a9 9 0 0 1 -6 -17Z',
  ]
  return (
    brush.shadow(4, 2, 100, 12) +
    slab(-54, 86, -6, sea) +
    slab(4, 112, 1, moon) +
    slab(60, 80, 7, sea) +
    (brush.worn
      ? ivy(brush, -54, 2, 70, 100) +
        ivy(brush, 10, 2, 80, 130, '#ffffff') +
        ivy(brush, 66, 2, 60, 90) +
        weeds(200, 6)
      : ellipse(0, 4, 104, 12, brush.down('#c9f2d6', '#8fd6b8')) +
        blossoms(brush, 0, 12, 180, ['#ffffff', '#e6fff6']))
  )
})

// The ring. Players build it part by part. All drawings count from its middle, so the parts fit together.

const middle: Point = [1050, 1697]
const size = 292
/** How far below a part's place the ring touches the ground, right behind its base. */
const below = (place: Point): number => place[1] - 1341
const inRing = (place: Point, body: string): string => at(middle[0] - place[0], place[1] - middle[1], body)
const onRing = (degrees: number, reach = size): Point => {
  const turn = (degrees * Math.PI) / 180
  return [short(Math.sin(turn) * reach), short(-Math.cos(turn) * reach)]
}
const arc = (from: number, to: number, reach = size): string => {
  const long = to - from > 180 ? 1 : 0
  return `M${onRing(from, reach).join(' ')}A${reach} ${reach} 0 ${long} 1 ${onRing(to, reach).join(' ')}`
}
const flat = (path: string, paint: string, width: number, opacity = 1) =>
  `<path d="${path}" fill="none" stroke="${paint}" stroke-width="${width}" opacity="${opacity}"/>`

/** A part of the ring, from one angle to another; 0 is at the top. */
function segment(brush: Brush, from: number, to: number): string {
  const paint = brush.worn ? '#a5a3c0' : '#f3c765'
  const sockets = times(12, i => 15 + i * 30).filter(degrees => degrees > from + 4 && degrees < to - 4)
  return (
    at(0, 9, flat(arc(from, to), brush.worn ? '#5a587c' : '#a0662c', 60)) +
    flat(arc(from, to), paint, 58) +
    flat(arc(from, to, size - 10), brush.worn ? '#8f8db0' : '#dc9f45', 30, 0.55) +
    flat(arc(from, to, size + 20), '#ffffff', 8, brush.worn ? 0.3 : 0.75) +
    flat(arc(from, to, size - 24), brush.worn ? '#c9c7da' : '#fff3c0', 7, 0.9) +
    sockets.map(degrees => dot(...onRing(degrees), 17, brush.worn ? '#5f5d84' : '#a8692f')).join('')
  )
}

/** Pieces that drift in the air: the two angles, the offset, and the turn. */
type Piece = [from: number, to: number, x: number, y: number, turn: number]
const drifting = (brush: Brush, pieces: Piece[]) =>
  pieces
    .map(([from, to, x, y, turn]) => {
      const [px, py] = onRing((from + to) / 2)
      return at(x, y, turned(segment(brush, from, to), turn, px, py))
    })
    .join('')

const halfring = thing(
  [100, 424, 264, 268],
  brush =>
    inRing(
      [790, 1630],
      brush.worn
        ? drifting(brush, [
            [200, 246, 0, 0, 0],
            [254, 284, -26, -6, -10],
            [296, 322, -40, -22, -18],
            [334, 356, -14, -40, 12],
          ])
        : segment(brush, 180, 360),
    ),
  { drop: below([790, 1630]) },
)

const wholering = thing(
  [264, 396, 68, 268],
  brush =>
    inRing(
      [1310, 1630],
      brush.worn
        ? drifting(brush, [
            [24, 46, 44, -18, 24],
            [112, 160, 0, 0, 0],
          ])
        : segment(brush, 0, 180),
    ),
  { drop: below([1310, 1630]) },
)

const ringstars = thing(
  [348, 196, 348, 628],
  brush => {
    const stars = many(12, i => {
      const spot = onRing(15 + i * 30)
      if (brush.worn) return dot(...spot, 14, '#ffffff', 0.16)
      return (
        shine(brush, ...spot, 62, '#fff3a8', 0.9) +
        star(brush, ...spot, 31, ['#ffffff', '#fff0a0', '#ffc83d'])
      )
    })
    const great = only(!brush.worn, () => shine(brush, 0, -size - 34, 150) + star(brush, 0, -size - 38, 76))
    return inRing([1050, 1980], stars + great)
  },
  { drop: below([1050, 1980]) },
)

const sail = (brush: Brush, colour: string) =>
  box(-4, -206, 9, 176, post(brush), 4) +
  shape('M10 -198Q104 -110 92 -44H10Z', brush.slant('#ffffff', '#ffffff', '#e6dccb')) +
  stroke('M14 -130H70M14 -88H88', colour, 13, 0.9) +
  shape('M-8 -180Q-66 -104 -74 -44H-8Z', brush.slant('#fffdf6', '#ffe6bd')) +
  shape('M4 -206L40 -198L4 -188Z', colour) +
  shape('M-96 -34H100Q92 14 56 14H-58Q-88 12 -96 -34Z', brush.down('#ffc0a0', colour, '#b9482c')) +
  shape('M-98 -38H102L98 -22H-94Z', brush.down('#fffaf0', '#e9cfa4')) +
  stroke('M-84 8q14 9 28 0t28 0 28 0 28 0 28 0', '#ffffff', 7, 0.85)

const gull = (x: number, y: number, scale: number) =>
  at(x, y, stroke('M-26 -4Q-12 -16 0 0Q12 -16 26 -4', '#ffffff', 6), { scale })

/** The sea of home, as one sees it through the ring. */
const portal = thing(
  [268, 356, 268, 184],
  brush => {
    const reach = 264
    const hole = `M${-reach} 0a${reach} ${reach} 0 1 0 ${2 * reach} 0a${reach} ${reach} 0 1 0 ${-2 * reach} 0Z`
    if (brush.worn)
      return inRing(
        [1050, 1610],
        dot(0, 0, 240, brush.glow('#ffffff', '#ffffff00'), 0.22) +
          many(7, i =>
            dot(
              Math.round(Math.cos(i * 2.4) * 40 * Math.sqrt(i)),
              Math.round(Math.sin(i * 2.4) * 60 * Math.sqrt(i)),
              4,
              '#ffffff',
              0.6,
            ),
          ),
      )
    const waves = [
      [-130, 50],
      [60, 44],
      [-40, 92],
      [130, 100],
      [-170, 130],
      [40, 168],
      [-60, 206],
    ]
    const home =
      box(-280, -280, 560, 560, brush.down('#7fc6f5', '#bfe9fb', '#fff0cc', '#ffd9b0')) +
      dot(-86, -36, 160, brush.glow('#fff6c0', '#fff6c000')) +
      dot(-86, -36, 48, '#fffbe6') +
      at(
        84,
        -180,
        puffs(
          brush,
          [
            [-40, 0, 24],
            [0, -12, 34],
            [42, 0, 26],
            [8, 6, 26],
          ],
          ['#ffffff', '#ffffff', '#e6f0fb'],
        ),
      ) +
      at(
        -150,
        -150,
        puffs(
          brush,
          [
            [-40, 0, 24],
            [0, -12, 34],
            [42, 0, 26],
            [8, 6, 26],
          ],
          ['#ffffff', '#ffffff', '#e6f0fb'],
        ),
        { scale: 0.7 },
      ) +
      shape('M-280 14Q-200 -44 -116 -6Q-60 4 -26 18H-280Z', brush.down('#b6e58c', '#7fc266')) +
      shape('M36 20Q130 -56 280 -20V24Z', brush.down('#c4ec94', '#86c76a')) +
      stand(inn().front.after, -160, 14, 0.26) +
      at(158, 16, lighthouse(brush, ['#ffb3a0', '#f0604a', '#c4402f']), { scale: 0.42 }) +
      box(-280, 12, 560, 280, brush.down('#8fe6f2', '#5cc6ea', '#3f9fd8')) +
      shape('M-130 14H-46L10 280H-176Z', brush.down('#fff8d8b0', '#fff8d800')) +
      waves.map(([x, y]) => stroke(`M${x! - 34} ${y}q17 -11 34 0t34 0`, '#ffffff', 7, 0.8)).join('') +
      at(-122, 80, sail(brush, '#f2a53c'), { scale: 0.46 }) +
      at(134, 92, sail(brush, '#9a7fe0'), { scale: 0.4, mirrored: true }) +
      at(18, 150, sail(brush, '#ff7a5a'), { scale: 0.94 }) +
      gull(60, -96, 1.1) +
      gull(-20, -140, 0.9) +
      gull(110, -60, 0.8)
    const rim = `<g filter="${brush.blur(8)}">${flat(hole, '#fffbe0', 34, 0.65)}</g>`
    return inRing([1050, 1610], brush.cut(hole, home + rim))
  },
  { drop: below([1050, 1610]) - 0.5 },
)

const gatebase = thing(
  [336, 244, 356, 72],
  brush => {
    const stone = brush.down(...violet)
    const step = (i: number) => {
      const [half, y] = [210 + i * 46, -66 + i * 30]
      const slab = `M${-half} ${y}Q0 ${y + 32} ${half} ${y}V${y + 32}Q0 ${y + 70} ${-half} ${y + 32}Z`
      return shape(slab, stone) + stroke(`M${-half} ${y}Q0 ${y + 32} ${half} ${y}`, brush.tone('#ffe9a0'), 8)
    }
    if (brush.worn) {
      const slabs: [x: number, y: number, width: number, turn: number][] = [
        [-150, -40, 200, -6],
        [110, -34, 230, 5],
        [-40, -4, 260, 3],
        [190, 20, 170, -5],
        [-210, 26, 190, 4],
      ]
      return (
        castShadow(brush, 560, 90) +
        slabs
          .map(([x, y, width, turn]) =>
            at(
              x,
              y,
              box(-width / 2, -18, width, 36, stone, 12) +
                box(8 - width / 2, -16, width - 16, 7, '#ffffff', 3, 0.4),
              { turn },
            ),
          )
          .join('') +
        crack(-170, -50) +
        crack(130, -46) +
        crack(-20, -14) +
        at(0, 36, weeds(560, 8)) +
        ivy(brush, -262, 30, 90, 90) +
        ivy(brush, 262, 30, 80, 80, '#ffffff')
      )
    }
    const horn = (side: number) =>
      shape(
        `M${side * 150} -50Q${side * 262} -84 ${side * 256} -250Q${side * 330} -130 ${side * 268} -34Z`,
        stone,
      )
    return brush.shadow(10, 30, 360, 40, 0.5) + brush.soft(horn(-1) + horn(1), 5, 0.2, 0.3) + many(3, step)
  },
  { scale: 0.96 },
)

const crystals = thing([176, 172, 156, 52], brush => {
  const grown: [x: number, y: number, colour: string, scale: number][] = [
    [-96, -4, '#c9a4ff', 0.8],
    [86, -16, '#7fe6cf', 0.72],
    [6, -40, '#8fe3f2', 0.95],
    [-30, 18, '#b9a4ff', 0.5],
    [52, 22, '#8fe3f2', 0.48],
  ]
  return (
    brush.shadow(0, 4, 130, 18) +
    [...grown]
      .sort((a, b) => a[1] - b[1])
      .map(([x, y, colour, scale]) => at(x, y, crystal(brush, colour, scale)))
      .join('') +
    only(brush.worn, () => weeds(190, 5))
  )
})

const compass = thing(
  [112, 64, 112, 48],
  brush => {
    const needle =
      shape('M-74 18L-8 -7L10 6Z', brush.tone('#6f8ff0')) +
      shape('M74 -20L-8 -7L10 6Z', brush.down('#ff9a7a', '#f0503f'))
    return (
      ellipse(0, 8, 128, 44, '#4a3f90', 0.35) +
      ellipse(0, 0, 128, 42, brush.down('#fff0b0', '#dfa03a')) +
      ellipse(0, 0, 110, 34, brush.down('#ffffff', '#dfe6fb')) +
      shape('M0 -30L14 -4L100 0L14 5L0 31L-14 5L-100 0L-14 -4Z', brush.tone('#b9c2ea')) +
      (brush.worn
        ? turned(needle, 34, 0, 0) +
          stroke('M-60 -16l24 8 8 20 30 6M40 -20l10 14 30 6', '#5f5a78', 4, 0.6) +
          weeds(220, 3)
        : shine(brush, 50, -14, 60, '#ffd0a0', 0.8) + needle) +
      dot(0, 0, 9, gold(brush))
    )
  },
  { scale: 0.84, level: 'flat' },
)

const memories = thing(
  [136, 168, 136, 16],
  brush => {
    const board =
      brush.shadow(4, 0, 150, 16) +
      brush.soft(
        shape('M-140 0V-150Q0 -214 140 -150V0Q0 14 -140 0Z', brush.down('#ffffff', '#e6dcf8')),
        5,
        0.2,
        0.3,
      ) +
      stroke('M-146 -148Q0 -216 146 -148', gold(brush), 15)
    if (brush.worn)
      return (
        board +
        many(5, i => dot(-88 + i * 44, -100, 3, '#6f6a86')) +
        crack(-80, -130) +
        crack(50, -80) +
        ivy(brush, 116, 0, 60, 130) +
        weeds(290, 4) +
        cobweb(-134, -146, 50)
      )
    // One picture from each of the ten areas
    const seen: [paper: string, picture: () => string][] = [
      ['#8fd0f5', () => at(0, 10, sail(brush, '#ff7a5a'), { scale: 0.12 })],
      ['#ffc2d6', () => good(brush, 'daisy', 0, 12, 0.62)],
      ['#c4f0c0', () => good(brush, 'tulip', 0, 12, 0.66)],
      ['#ffe08a', () => shape('M-9 11V-2L0 -11L9 -2V11Z', '#f0604a') + box(-3, 2, 6, 9, '#fff6e2')],
      ['#ffd6cf', () => good(brush, 'cake', 0, 12, 0.6)],
      ['#cfe6ff', () => stand(things.helicopter().after, 1, 9, 0.075)],
      [
        '#ffd9ea',
        () =>
          puffs(brush, [
            [-7, 3, 6],
            [7, 3, 6],
            [0, -2, 8],
          ]),
      ],
      ['#fff0b0', () => present(brush, 0, 11, 17, 14, '#8fd9c0', '#ff7f6a')],
      ['#c6cdfa', () => star(brush, 0, 0, 11)],
      ['#d6f4ee', () => `<circle r="8" fill="#fff6c8" stroke="#e0a03a" stroke-width="4"/>`],
    ]
    const tilts = [-6, 4, -3, 6, -4, 5, -5, 3, -2, 4]
    const photos = seen.map(([paper, picture], i) => {
      const [x, y] = [-92 + (i % 5) * 46, i > 4 ? -34 : -96]
      const frame = box(-20, -24, 40, 48, '#ffffff', 4) + box(-16, -20, 32, 32, paper, 2)
      return at(x, y, box(-18, -20, 40, 48, '#6a5a9a', 4, 0.2) + frame + at(0, -4, picture()), {
        turn: tilts[i],
      })
    })
    return board + photos.join('')
  },
  { scale: 0.86 },
)

const starforge = thing([204, 476, 228, 68], brush => {
  const bricks = [
    [-84, -30],
    [-92, -80],
    [80, -34],
    [86, -84],
    [-50, -150],
    [30, -166],
  ].map(([x, y]) => box(x! - 20, y!, 40, 18, '#ffffff', 7, 0.22))
  const mouth = 'M-62 2V-60A62 58 0 0 1 62 -60V2Z'
  const anvil = shape(
    'M-46 -52H40L56 -40Q24 -34 20 -20L26 0H-26L-18 -20Q-24 -34 -46 -40Z',
    brush.down('#9aa3c8', '#5f688f'),
  )
  const flames =
    shape(
      'M-34 2Q-46 -30 -20 -56Q-14 -40 -4 -44Q-2 -70 16 -84Q40 -48 34 2Z',
      brush.down('#ffd34f', '#ff8a3c', '#f0503f'),
    ) + shape('M-16 2Q-22 -16 -6 -32Q0 -22 6 -26Q20 -12 16 2Z', '#fff3b0')
  const sparks: [x: number, y: number, size: number][] = [
    [0, -300, 26],
    [46, -350, 18],
    [-34, -372, 15],
    [14, -424, 20],
    [70, -440, 12],
  ]
  return (
    castShadow(brush, 280, 220) +
    box(-26, -262, 52, 80, brush.across('#e2d3fb', '#9a7fd4'), 8) +
    box(-32, -268, 64, 14, brush.down('#ffffff', '#b9a0e6'), 6) +
    brush.soft(
      shape('M-120 0V-80Q-120 -196 0 -196T120 -80V0Z', brush.across('#e2d3fb', '#b49be6', '#8468c4')) +
        bricks.join(''),
      6,
      0.2,
      0.3,
    ) +
    edged(
      mouth,
      brush.worn ? brush.down('#4a465e', '#6a6680') : brush.down('#6a3a6a', '#a8483a'),
      brush.tone('#f3e9ff'),
      13,
    ) +
    (brush.worn
      ? ellipse(0, -4, 50, 12, '#b4b0c0') + crack(-80, -130) + crack(64, -100) + cobweb(-56, -66, 46)
      : shine(brush, 0, -24, 90, '#ffb25a', 1) + flames) +
    at(
      160,
      6,
      brush.shadow(0, 0, 50, 8) + (brush.worn ? turned(anvil, 14) : anvil + star(brush, -4, -70, 26)),
    ) +
    (brush.worn
      ? at(
          -160,
          4,
          shape('M-36 0Q-40 -30 0 -34L34 -18L30 -2Z', brush.down('#c98a5a', '#8a5a3a')) +
            stroke('M-20 -28L-6 -4M-4 -32L10 -4', '#6a4a3a', 4, 0.6),
        ) + weeds(380, 9)
      : sparks.map(([x, y, spark]) => shine(brush, x, y, spark * 2.4) + star(brush, x, y, spark)).join(''))
  )
})

const tideshell = thing([136, 232, 148, 16], brush => {
  const ribs = many(7, i => {
    const turn = ((i * 22 - 66) * Math.PI) / 180
    const tip = (shift: number, reach: number, rise: number) =>
      `${Math.round(Math.sin(turn + shift) * reach)} ${Math.round(-22 - Math.cos(turn + shift) * rise)}`
    const rib = `M0 -14L${tip(-0.2, 128, 118)}Q${tip(0, 152, 142)} ${tip(0.2, 128, 118)}Z`
    return edged(rib, brush.down('#fff2ee', '#ffc4bd', '#f58f94'), brush.tone('#f08a90'), 4)
  })
  const hinge = shape('M-44 -6Q0 -44 44 -6Q0 14 -44 -6Z', brush.down('#ffe3dc', '#f58f94'))
  if (brush.worn)
    return (
      brush.shadow(4, 2, 110, 12) +
      `<g transform="translate(0 -4) scale(1 .5)">${ribs}</g>` +
      ivy(brush, -60, 4, 90, 40) +
      weeds(210, 3)
    )
  const wave = 'M74 -150q10 -16 22 -4M86 -182q18 -16 32 2M96 -214q24 -18 42 4'
  return (
    brush.shadow(4, 0, 90, 12) +
    brush.soft(ribs, 5, 0.18, 0.3) +
    hinge +
    shine(brush, 0, -62, 50, '#ffffff', 0.9) +
    dot(0, -62, 21, brush.ball('#ffffff', '#fdf6ff', '#cfc2ec')) +
    stroke(wave, '#ffffff', 6, 0.9)
  )
})

const homelamp = thing([84, 232, 160, 12], brush => {
  if (brush.worn)
    return (
      brush.shadow(6, 0, 28, 7) +
      turned(
        box(-6, -176, 12, 176, post(brush), 5) +
          box(-12, -172, 66, 10, timber(brush), 5) +
          stroke('M38 -164V-150q0 10 -10 8', '#6f6a80', 5),
        -5,
      ) +
      weeds(60, 4)
    )
  return shine(brush, 38, -112, 120, '#ffb08a', 0.8) + stand(things.lantern().after, 0, 0)
})

// Scenery that revives

const gatewood = thing([152, 200, 164, 44], brush =>
  brush.worn
    ? [-70, 0, 66].map((x, i) => at(x, [0, -26, 6][i]!, bareTree(brush), { scale: 0.86 })).join('') +
      weeds(190, 6)
    : grove(brush, [
        [-70, 0, 'aqua', 0.86],
        [10, -30, 'lilac', 0.82],
        [74, 6, 'aqua', 0.9],
        [-6, 30, 'aqua', 0.7],
      ]),
)

const gateflowers = thing([104, 68, 120, 24], brush => {
  const spots: Point[] = [
    [-60, -4],
    [-24, 10],
    [14, -8],
    [50, 8],
    [84, -6],
  ]
  if (brush.worn) return ellipse(0, 2, 100, 16, brush.down('#c9c6c0', '#a8a8a4'), 0.8) + weeds(160, 4)
  return spots
    .map(
      ([x, y]) =>
        shine(brush, x, y - 22, 34, '#ffffff', 0.7) + blossoms(brush, x, y, 30, ['#ffffff', '#e6fff8']),
    )
    .join('')
})

const forgeisle = thing([172, 172, 452, 124], brush => {
  const place: Point = [-760, 1500]
  if (brush.worn)
    return (
      spread(
        place,
        [
          [-790, 1500],
          [-440, 1490],
        ],
        () => at(0, 0, bareTree(brush), { scale: 0.8 }),
      ) +
      spread(
        place,
        [
          [-600, 1450],
          [-700, 1440],
        ],
        i => ellipse(0, 0, 80, 14, '#b4b0b8', 0.7) + weeds(80, i + 3),
      )
    )
  return (
    lawn(brush, place, 'forge', ['#f6f2b4', '#d6e8a4', '#a8d496']) +
    grove(brush, [
      [-70, 0, 'amber', 0.82],
      [352, 4, 'amber', 0.86],
      [300, -18, 'gold', 0.7],
    ]) +
    stand(things.bench().after, -20, 44, 0.8) +
    blossoms(brush, 190, 70, 120, ['#ffd34f', '#ff9a52', '#ffffff'])
  )
})

const gatemoss = thing(
  [544, 256, 844, 176],
  brush =>
    brush.worn
      ? many(12, i => at(-420 + ((i * 211) % 1160), -40 + ((i * 53) % 150), weeds(50, i + 1)))
      : lawn(brush, [900, 1250], 'gate', ['#dcf9ec', '#a9e2cf', '#84c9c0']),
  { level: 'meadow' },
)

/** Light that falls from the ring on all islands. */
const gatelight = thing(
  [1044, 1552, 1044, 536],
  brush => {
    const [x, y] = [0, -507]
    if (brush.worn) return dot(x, y, 520, brush.glow('#b4b4d8', '#b4b4d800'), 0.5)
    const rays = many(12, i => {
      const path = 'M-26 -300L-90 -1080H90L26 -300Z'
      return at(x, y, shape(path, brush.down('#fff6c800', '#fff6c8')), { turn: i * 30 + 15 })
    })
    return `<g opacity=".4">${rays}</g>${dot(x, y, 760, brush.glow('#fff6c8', '#fff6c800'), 0.95)}`
  },
  { level: 'behind' },
)

export const gateThings = {
  starbridge,
  gatevines,
  gatebase,
  crystals,
  halfring,
  compass,
  wholering,
  memories,
  starforge,
  ringstars,
  tideshell,
  homelamp,
  portal,
  gatewood,
  gateflowers,
  forgeisle,
  gatemoss,
  gatelight,
}
