import { Brush, stand, withMoving } from '../../kit/brush'
import { lighter } from '../../kit/colours'
import { many } from '../../kit/repeat'
import { at, box, dot, edged, ellipse, type Point, shape, short, stroke, turned } from '../../kit/shapes'
import { animals } from './animals'
import { awning, castShadow, cobweb, door, ivy, post, roundWindow, timber, weeds } from './parts'
import { floatingSteps, hangingBridge, lawn } from './sky'
import {
  blossoms,
  crack,
  gold,
  lean,
  marble,
  only,
  puffs,
  type Shades,
  shine,
  skyTree,
  spread,
  starLamp,
  thing,
  tower,
} from './sky-parts'
import { things } from './things'

// The landing place: four small islands low in the clouds, tied together with ropes.

const fresh: Shades = ['#f0fbc0', '#cdf0ae', '#a8dca8']
const orange: Shades = ['#ffc08a', '#ff9550', '#d9702f']
const blue: Shades = ['#a8dcf8', '#4f9fe2', '#2a66ae']

export const flag = (brush: Brush, x: number, y: number, colour: string, scale = 1): string =>
  at(
    x,
    y,
    stroke('M0 0V-62', brush.tone('#a9683a'), 6) +
      only(!brush.worn, () =>
        shape('M3 -60Q26 -68 50 -50Q26 -40 3 -30Z', brush.down(lighter(colour), colour)),
      ),
    { scale },
  )

const ring: Point[] = [
  [-1090, -1800],
  [-870, -1890],
  [-560, -1900],
  [-330, -1880],
  [-320, -1545],
  [-820, -1485],
]
const skylamps = thing(
  [52, 492, 824, 108],
  brush =>
    spread(
      [-1090, -1800],
      ring,
      i => starLamp(brush, i % 2 ? 9 : -8) + only(brush.worn, () => weeds(40, i + 2)),
    ),
  // The lamps at the back stand behind the pad and the pavilion
  { drop: -240 },
)

const skyrope = thing([140, 144, 84, 68], brush => {
  const pole = (x: number, y: number, colour: string) =>
    at(
      x,
      y,
      brush.shadow(3, 0, 24, 6) +
        flag(brush, 0, -66, colour, 0.8) +
        lean(
          brush,
          x > 0 ? 12 : -9,
          box(-12, -76, 24, 78, post(brush), 8) +
            only(!brush.worn, () => stroke('M-15 -46Q0 -36 15 -46M-15 -34Q0 -24 15 -34', '#fff3dc', 9)),
        ),
    )
  const rope = brush.worn
    ? stroke('M-34 -30Q-70 10 -60 44M-60 44l-8 12M-60 44l2 14M-60 44l9 10', '#cdbfa8', 8)
    : stroke('M-30 -40Q-90 -10 -128 52M-30 -36Q8 4 40 -58', '#e3c08c', 12) +
      `<g stroke-dasharray="5 9">${stroke('M-30 -40Q-90 -10 -128 52M-30 -36Q8 4 40 -58', '#b98a54', 10, 0.6)}</g>`
  return pole(40, -20, '#5fb8ee') + rope + pole(-30, 15, '#ff9a52') + only(brush.worn, () => weeds(110, 4))
})

const stairs: Point[] = [
  [-390, -1480],
  [-430, -1290],
  [-410, -1010],
  [-330, -760],
]
const skystairs = thing([156, 556, 236, 240], brush => floatingSteps(brush, [-430, -1290], stairs), {
  level: 'flat',
})

const stairlights = thing([224, 188, 112, 180], brush =>
  spread(
    [-390, -1010],
    [
      [-330, -1000],
      [-560, -1170],
    ],
    i => ellipse(0, 4, 34, 12, brush.tone('#c3b2e4')) + starLamp(brush, i ? 14 : -10),
  ),
)

const airtower = thing(
  [108, 444, 108, 20],
  brush => {
    const glass = brush.worn ? brush.down('#6a6880', '#8f8ca4') : brush.down('#d6f6ff', '#7fcdf0', '#4fa6d8')
    const nest = () =>
      ellipse(30, -392, 34, 12, '#a8906a') +
      stroke('M0 -396q30 12 60 0M4 -388q26 12 52 0', '#7f6a4a', 4) +
      ellipse(20, -402, 8, 10, '#f4f0e4') +
      ellipse(38, -402, 8, 10, '#e4e8f0')
    return (
      brush.shadow(10, 0, 110, 18) +
      tower(brush, { foot: 56, top: 40, height: 250 }, orange, [
        [0.28, 0.48],
        [0.68, 0.86],
      ]) +
      door(brush, 0, 46, 66, '#3f8fcb') +
      shape('M-92 -262L-74 -240H74L92 -262Q0 -276 -92 -262Z', brush.down('#ffffff', '#d9d0ee')) +
      edged('M-100 -264L-86 -350H86L100 -264Q0 -244 -100 -264Z', glass, brush.tone('#ffffff'), 9) +
      stroke('M-52 -258L-46 -350M0 -254V-350M52 -258L46 -350', brush.tone('#ffffff'), 8) +
      only(!brush.worn, () => shape('M-84 -340L-68 -340L-88 -280Z', '#ffffff', 0.55)) +
      shape('M-112 -350Q0 -420 112 -350Q0 -330 -112 -350Z', brush.across(...orange)) +
      (brush.worn
        ? nest() + crack(-20, -200) + crack(14, -110) + weeds(130, 3)
        : stroke('M0 -384V-440', '#e9e2f6', 8) +
          shine(brush, 0, -444, 46, '#ff8a70', 0.6) +
          dot(0, -444, 13, brush.ball('#ffd0c0', '#f5503f', '#b9281f')))
    )
  },
  { scale: 0.9 },
)

const windsock = thing([36, 228, 140, 8], brush => {
  const sock = many(4, i => {
    const [left, right] = [6 + i * 32, 38 + i * 32]
    const path = `M${left} ${-206 + i * 5}L${right} ${-200 + i * 5}V${-160 - i * 3}L${left} ${-152 - i * 3}Z`
    return shape(path, i % 2 ? brush.down('#ffffff', '#ece4f6') : brush.down('#ffb47a', '#f5803a'))
  })
  return (
    brush.shadow(2, 0, 26, 6) +
    lean(
      brush,
      7,
      box(-6, -210, 12, 210, marble(brush), 5) +
        dot(0, -212, 10, gold(brush)) +
        only(!brush.worn, () => ellipse(6, -179, 8, 27, '#c9602a') + sock),
    ) +
    only(brush.worn, () => weeds(50, 2))
  )
})

const wrench = (brush: Brush) =>
  stroke('M0 0L34 -34', brush.tone('#c9d6e6'), 10) +
  stroke('M30 -46q-4 14 8 18q12 2 14 -8', brush.tone('#c9d6e6'), 8)

const hangar = thing(
  [156, 212, 188, 20],
  brush => {
    const hull = 'M-170 0V-90Q-170 -236 0 -236T170 -90V0Z'
    const mouth = 'M-118 0V-76Q-118 -172 0 -172T118 -76V0Z'
    if (brush.worn) {
      const rib = (size: number) =>
        stroke(
          `M${-170 * size} 0V${-90 * size}Q${-170 * size} ${-236 * size} 0 ${-236 * size}T${170 * size} ${-90 * size}V0`,
          brush.tone('#9fc4dc'),
          13,
        )
      const sheet =
        'M-176 -60Q-170 -226 -20 -240Q60 -236 84 -196L60 -150L86 -120L40 -132L20 -90L-24 -120L-60 -70L-96 -96L-130 -30Z'
      return (
        castShadow(brush, 330, 200) +
        shape(hull, '#5f5a78', 0.3) +
        rib(0.8) +
        rib(1) +
        shape(sheet, brush.down('#dfe9f2', '#9fb4c8')) +
        stroke('M-120 -190Q-60 -150 -70 -96M-20 -234Q-10 -180 16 -104', '#7f8ca4', 4, 0.5) +
        ivy(brush, 140, 2, 80, 130, '#ffffff') +
        weeds(330, 5)
      )
    }
    const ribs = [-120, -60, 0, 60, 120].map(x => `M${x} ${-236 + Math.abs(x) * 0.42}V0`).join('')
    return (
      castShadow(brush, 330, 240) +
      brush.soft(
        shape(hull, brush.across('#c4ebff', '#7cc4f0', '#4a94cf')) + stroke(ribs, '#3a7fb8', 5, 0.25),
        6,
      ) +
      stroke('M-172 0V-90Q-172 -238 0 -238T172 -90V0', brush.down('#ffffff', '#dbe9f6'), 18) +
      edged(mouth, brush.down('#3f5f92', '#2d4570'), '#ffb06a', 10) +
      ellipse(0, -8, 106, 12, '#ffe6a8', 0.6) +
      shine(brush, 0, -120, 70, '#ffe9a8', 0.5) +
      at(-14, -92, wrench(brush), { scale: 0.9 }) +
      // Tool box and bunk
      box(-88, -40, 54, 32, brush.down('#ff8a78', '#d8382f'), 5) +
      stroke('M-74 -40v-10h26v10', '#f4e6dc', 5) +
      box(12, -34, 92, 14, brush.down('#fff6e6', '#e6d0ea'), 6) +
      box(14, -42, 30, 14, '#ffffff', 7) +
      box(46, -40, 56, 16, brush.down('#8fd0f5', '#4f9fd8'), 6) +
      box(14, -22, 8, 18, '#c98747') +
      box(94, -22, 8, 18, '#c98747') +
      box(-62, -232, 124, 46, brush.down('#fffaf0', '#ffe3bd'), 18) +
      stand(things.helicopter().after, 2, -192, 0.19)
    )
  },
  { scale: 0.84 },
)

const skymail = thing(
  [116, 128, 116, 12],
  brush => {
    const postbox = things.postbox()
    if (brush.worn) return stand(postbox.before, 0, 0) + weeds(90, 8)
    const wing = (side: number) =>
      `<g transform="scale(${side} 1)">${
        shape(
          'M26 -92Q70 -150 122 -128Q120 -108 104 -104Q108 -90 90 -88Q90 -74 28 -66Z',
          brush.down('#ffffff', '#dfe6fb'),
        ) + stroke('M44 -88Q80 -104 104 -104M42 -78Q70 -90 90 -88', '#bcc6ea', 5)
      }</g>`
    return wing(1) + wing(-1) + stand(postbox.after, 0, 0)
  },
  { scale: 0.92 },
)

const seat = (brush: Brush, width: number) =>
  box(-width / 2, -58, width, 10, timber(brush), 5) +
  box(-width / 2, -32, width, 12, timber(brush), 5) +
  box(-width / 2 + 10, -22, 8, 22, post(brush), 2) +
  box(width / 2 - 18, -22, 8, 22, post(brush), 2)

const waitroom = thing(
  [132, 220, 132, 24],
  brush => {
    const pole = (x: number, high: number) => box(x - 8, -high, 16, high - 2, marble(brush), 6)
    const floor = brush.shadow(6, 0, 150, 20) + ellipse(0, -4, 136, 24, brush.down('#ffffff', '#dccff0'))
    if (brush.worn)
      return (
        floor +
        pole(-96, 158) +
        pole(96, 96) +
        turned(pole(0, 126), 7) +
        turned(box(-60, -14, 120, 11, timber(brush), 4), -5) +
        weeds(260, 7) +
        cobweb(-88, -150, 40)
      )
    const cat = animals.cat.poses
    const [pose] = Object.values(cat)
    return (
      floor +
      pole(-96, 160) +
      pole(96, 160) +
      at(0, -8, seat(brush, 120)) +
      stand(pose!(), 34, -38, 0.9) +
      shape(
        'M-146 -148Q-62 -188 0 -240Q62 -188 146 -148Q0 -120 -146 -148Z',
        brush.across('#9fdcff', '#5fb4ee', '#3a86c8'),
      ) +
      stroke('M-144 -148Q0 -120 144 -148', '#ffffff', 11) +
      dot(0, -241, 12, gold(brush)) +
      dot(0, -108, 25, '#ff9a52') +
      dot(0, -108, 19, '#ffffff') +
      stroke('M0 -108V-120M0 -108H9', '#5a4a8a', 4)
    )
  },
  { scale: 0.84 },
)

const cloudbus = thing(
  [156, 164, 160, 64],
  brush => {
    const panes = [-104, -52, 0, 52].map(x => {
      const glass = brush.worn ? brush.down('#6f6c84', '#9a97ac') : brush.down('#7fd0f5', '#d6f6ff')
      return edged(`M${x} -122h42v48h-42Z`, glass, brush.tone('#fff6e2'), 7)
    })
    const coach =
      brush.soft(
        shape(
          'M-128 -20V-112Q-128 -140 -100 -140H96Q122 -140 128 -108L134 -20Z',
          brush.down('#ffc78a', '#ff9a4e', '#ea7a30'),
        ),
        5,
      ) +
      box(-128, -54, 262, 14, brush.tone('#fff3dc')) +
      panes.join('') +
      edged('M104 -122H110Q120 -120 122 -76H104Z', brush.tone('#c7f0fb'), brush.tone('#fff6e2'), 6) +
      stroke('M-124 -138Q0 -164 114 -138', brush.tone('#fff3dc'), 12)
    if (brush.worn)
      return (
        brush.shadow(0, 6, 150, 18) +
        turned(coach, -4) +
        puffs(
          brush,
          [
            [-70, -142, 16],
            [-46, -148, 20],
            [-20, -148, 15],
            [60, -150, 14],
          ],
          ['#d6e0a0', '#a9b46e', '#7d8a54'],
        ) +
        crack(60, -50) +
        weeds(270, 6) +
        cobweb(-100, -120, 30)
      )
    return (
      brush.shadow(0, 30, 160, 18) +
      puffs(brush, [
        [-110, 0, 40],
        [-60, 10, 46],
        [0, 14, 48],
        [62, 10, 46],
        [112, 0, 38],
      ]) +
      coach +
      shine(brush, 126, -34, 40, '#fff3a8') +
      dot(126, -34, 9, '#fff9d0') +
      puffs(brush, [
        [-128, -14, 30],
        [-84, -4, 34],
        [-30, 2, 36],
        [28, 2, 36],
        [82, -4, 34],
        [130, -14, 28],
      ])
    )
  },
  { scale: 0.95 },
)

const bowl = (brush: Brush, x: number, y: number, scale = 1) =>
  at(
    x,
    y,
    stroke('M-9 -34q-6 -9 0 -17M8 -34q-6 -9 0 -17', '#ffffff', 4, 0.8) +
      ellipse(0, -20, 21, 7, '#ffe3a0') +
      stroke('M-12 -21q6 -5 12 0t12 0', '#e8a53a', 3) +
      shape('M-22 -20Q-18 0 -8 0H8Q18 0 22 -20Q0 -10 -22 -20Z', brush.down('#ff9a86', '#d8382f')),
    { scale },
  )

const noodles = thing(
  [116, 180, 116, 24],
  brush => {
    const poles = box(-112, -200, 12, 200, post(brush), 4) + box(100, -200, 12, 200, post(brush), 4)
    const counter =
      shape('M-118 -80H118L110 2H-110Z', brush.down('#f4c48c', '#c98747')) +
      box(-126, -92, 252, 18, brush.down('#ffe2b8', '#d3925a'), 9)
    const stool = (x: number) =>
      at(
        x,
        20,
        brush.shadow(2, 0, 20, 5) +
          stroke('M-10 0L-6 -32M10 0L6 -32', '#a9683a', 6) +
          box(-18, -40, 36, 11, brush.down('#8fd0f5', '#3f8fcb'), 5),
      )
    const pot =
      ellipse(-40, -92, 30, 8, brush.tone('#8f9ab0')) +
      shape('M-72 -122H-8L-14 -90H-66Z', brush.across('#dfe6f0', '#a4b0c4', '#7f8ca4'))
    if (brush.worn)
      return (
        brush.shadow(10, 0, 140, 18) +
        turned(poles + counter + pot + awning(brush, 0, -214, 270, 62, '#6fb4e4'), -4) +
        weeds(240, 4) +
        cobweb(-96, -160, 44)
      )
    const cloths = many(
      5,
      i =>
        box(-96 + i * 39, -160, 36, 42, brush.down('#5fb4ea', '#2f7fc4'), 4) +
        dot(-78 + i * 39, -140, 7, '#ffffff', 0.9),
    )
    return (
      brush.shadow(10, 0, 140, 18) +
      box(-104, -170, 208, 92, '#6b3f1d', 0, 0.18) +
      poles +
      pot +
      stroke('M-52 -130q-8 -12 0 -24M-30 -130q-8 -12 0 -24', '#ffffff', 6, 0.8) +
      counter +
      bowl(brush, 20, -90) +
      bowl(brush, 74, -90) +
      cloths +
      awning(brush, 0, -222, 274, 66, '#4fa8e0') +
      stool(-66) +
      stool(0) +
      stool(66)
    )
  },
  { scale: 0.76 },
)

export function balloon(
  brush: Brush,
  x: number,
  y: number,
  [stripe, base]: [string, string],
  scale = 1,
): string {
  const hull =
    'M0 -250C-92 -250 -110 -170 -88 -120C-72 -84 -40 -58 -26 -40H26C40 -58 72 -84 88 -120C110 -170 92 -250 0 -250Z'
  const gores = 'M-70 -40Q-110 -160 -40 -250H-10Q-50 -150 -16 -40ZM70 -40Q110 -160 40 -250H10Q50 -150 16 -40Z'
  return at(
    x,
    y,
    shape(hull, base) +
      brush.cut(hull, shape(gores, stripe)) +
      shape(hull, brush.ball('#ffffffa0', '#ffffff00', '#7a2a5a48')) +
      stroke('M-24 -40L-17 -6M24 -40L17 -6', '#8a5a3c', 3) +
      box(-20, -8, 40, 28, brush.down('#e6b079', '#a9683a'), 7),
    { scale },
  )
}

const balloonport = thing([152, 312, 172, 36], brush => {
  const jetty = (turn: number) =>
    turned(
      many(9, i => box(-104 + i * 23, -6, 21, 34, brush.tone(i % 2 ? '#dfa56c' : '#eebd88'), 4)),
      turn,
    )
  if (brush.worn)
    return (
      brush.shadow(0, 2, 130, 16) +
      jetty(2) +
      shape('M-110 0Q-90 -60 -20 -44Q40 -80 90 -30Q120 -10 110 4Z', brush.down('#ff9a7a', '#ffe08a')) +
      stroke('M-80 -6Q-50 -30 -20 -40M10 -2Q30 -40 60 -46', brush.tone('#c96a4a'), 4, 0.5) +
      turned(box(-20, -26, 46, 34, brush.down('#e6b079', '#a9683a'), 8), 14) +
      weeds(230, 9)
    )
  const tied = (x: number, y: number, to: number) => stroke(`M${x} ${y}L${to} 6`, '#fff3dc', 4)
  return (
    brush.shadow(0, 8, 130, 18) +
    jetty(0) +
    tied(-58, -66, -84) +
    balloon(brush, -58, -76, ['#5fb8ee', '#ffffff'], 0.92) +
    tied(62, -20, 88) +
    balloon(brush, 60, -28, ['#ff9a52', '#fff3c0'], 1.08) +
    box(-94, -24, 12, 34, post(brush), 5) +
    box(84, -24, 12, 34, post(brush), 5)
  )
})

const whalebell = thing(
  [112, 168, 96, 16],
  brush => {
    const bell =
      shape(
        'M-46 -62Q-30 -70 -30 -112Q-28 -152 0 -152T30 -112Q30 -70 46 -62Q0 -46 -46 -62Z',
        brush.across('#fff3b0', '#f6c244', '#c98a22'),
      ) + dot(0, -52, 11, brush.tone('#b9762a'))
    const frame =
      [-66, 66].map(x => box(x - 9, -170, 18, 170, post(brush), 7)).join('') +
      stroke('M-96 -166Q0 -206 96 -166', brush.down('#7fc8f0', '#3f86c8'), 26)
    return (
      brush.shadow(4, 0, 90, 14) +
      lean(brush, -7, frame) +
      (brush.worn
        ? at(4, -40, at(0, 96, bell), { turn: 76, scale: 0.9 }) + ivy(brush, -70, 0, 40, 120) + weeds(170, 6)
        : stroke('M0 -176V-150', '#a9683a', 8) +
          bell +
          stroke(
            'M-62 -110q-10 14 0 28M62 -110q10 14 0 28M-78 -118q-14 22 0 44M78 -118q14 22 0 44',
            '#fff3c0',
            5,
            0.9,
          ))
    )
  },
  { scale: 0.82 },
)

export function lighthouse(brush: Brush, colours: Shades): string {
  const light = brush.worn ? brush.down('#7a788e', '#9a98aa') : brush.down('#fffbe0', '#ffd75e')
  return (
    ellipse(0, 0, 108, 22, brush.down('#ffffff', '#d3c6ea')) +
    tower(brush, { foot: 84, top: 54, height: 360 }, colours, [
      [0.18, 0.38],
      [0.58, 0.78],
    ]) +
    door(brush, 0, 46, 58, colours[1]) +
    roundWindow(brush, 0, -170, 17) +
    shape('M-76 -362H76L64 -344H-64Z', brush.across(...colours)) +
    edged('M-40 -430H40V-362H-40Z', light, brush.tone('#ffffff'), 9) +
    stroke('M0 -430V-362', brush.tone('#ffffff'), 7) +
    shape('M-62 -424Q0 -500 62 -424Q0 -410 -62 -424Z', brush.across(...colours)) +
    dot(0, -468, 10, gold(brush))
  )
}

const lightTower = thing(
  [144, 520, 564, 28],
  brush =>
    brush.shadow(10, 2, 130, 20) +
    lighthouse(brush, blue) +
    shine(brush, 0, -396, 150, '#fff3a8', 0.5) +
    only(
      brush.worn,
      () =>
        stroke('M-20 -368q10 -14 24 -6M4 -372q10 -10 20 0', '#f4f0f8', 7) +
        crack(-40, -240) +
        crack(30, -110) +
        ivy(brush, -70, 4, 50, 150) +
        weeds(200, 5),
    ),
  { scale: 0.95 },
)
const skybeacon = withMoving(lightTower, () => {
  const brush = new Brush()
  const beam = shape('M0 -14L540 90V-34L0 12Z', brush.across('#fff6b8', '#fff6b800'), 0.8)
  return [{ how: 'blinks', drawing: brush.finish([4, 40, 550, 96], beam), at: [30, -376] }]
})

// Scenery that revives

const padgarden = thing(
  [592, 180, 712, 492],
  brush =>
    brush.worn
      ? many(14, i => at(-520 + i * 86, 60 + ((i * 97) % 300), weeds(46, i + 1)))
      : lawn(brush, [-760, -1490], 'pad', fresh) +
        stand(skyTree('lilac', 4), 190, -4, 0.84) +
        [
          [-420, 250],
          [-300, 330],
          [420, 300],
          [520, 200],
          [60, 420],
          [330, 70],
        ]
          .map(([x, y], i) =>
            blossoms(brush, x!, y!, 90, i % 2 ? ['#ff9a52', '#ffffff'] : ['#ffd34f', '#ff9a52']),
          )
          .join(''),
  { level: 'meadow' },
)

/** The bridge, and the island at its far end, which turns green with it. */
const ropebridge = thing(
  [664, 296, 152, 180],
  brush => {
    const place: Point = [-1370, -1430]
    const ends: [Point, Point] = [
      [-1400, -1270],
      [-1230, -1580],
    ]
    return only(!brush.worn, () => lawn(brush, place, 'tower', fresh)) + hangingBridge(brush, place, ends, 30)
  },
  { level: 'flat' },
)

const busbridge = thing(
  [120, 72, 20, 72],
  brush =>
    hangingBridge(
      brush,
      [0, -1700],
      [
        [-110, -1700],
        [10, -1735],
      ],
      12,
    ),
  { level: 'flat' },
)

const toolcart = thing([100, 104, 104, 48], brush => {
  const wheel = (x: number) => dot(x, -12, 13, brush.tone('#5f5a78')) + dot(x, -12, 5, brush.tone('#d6dcea'))
  const cart =
    box(-44, -62, 88, 42, brush.down('#ff8a78', '#d8382f'), 6) +
    stroke('M-40 -48H40M-40 -34H40', brush.tone('#a82a20'), 3, 0.6) +
    box(-48, -68, 96, 10, brush.down('#ffffff', '#d6dcea'), 4) +
    stroke('M46 -62l22 -22', brush.tone('#c9d6e6'), 7) +
    wheel(-28) +
    wheel(28)
  return (
    brush.shadow(4, 0, 62, 9) +
    (brush.worn
      ? at(10, -6, cart, { turn: 78, scale: 0.9 }) + weeds(120, 3)
      : cart +
        at(-16, -70, wrench(brush), { scale: 0.6 }) +
        box(66, -34, 28, 34, brush.across('#ffd98a', '#f2a93a', '#c97f1c'), 5) +
        stroke('M74 -34v-8h12v8', '#8a6a3a', 4) +
        dot(-76, -20, 20, '#5f5a78') +
        dot(-76, -20, 9, '#d6dcea'))
  )
})

const skyflags = thing([260, 128, 328, 8], brush => {
  const colours = ['#ff9a52', '#5fb8ee', '#ffd34f', '#ff9fb8', '#8fd9b4', '#b79cf0']
  const spots: Point[] = [
    [-800, -1910],
    [-700, -1922],
    [-600, -1930],
    [-500, -1926],
    [-400, -1912],
    [-300, -1890],
  ]
  return spread([-560, -1930], spots, i => lean(brush, i % 2 ? 10 : -7, flag(brush, 0, 0, colours[i]!, 1.25)))
})

const noodletables = thing([92, 156, 96, 12], brush => {
  const table = (x: number) =>
    brush.worn
      ? at(
          x,
          0,
          box(-20, -28, 40, 28, brush.down('#e6c49a', '#b98a58'), 4) +
            stroke('M-20 -15H20', '#8a7a6a', 3, 0.5),
        )
      : at(
          x,
          0,
          brush.shadow(2, 0, 40, 7) +
            box(-24, -20, 9, 20, post(brush)) +
            box(15, -20, 9, 20, post(brush)) +
            box(-34, -28, 68, 11, timber(brush), 5) +
            bowl(brush, 0, -28, 0.7),
        )
  return (
    table(-54) +
    table(52) +
    only(!brush.worn, () => at(0, -4, starLamp(brush), { scale: 0.86 })) +
    only(brush.worn, () => weeds(150, 2))
  )
})

const gulls = thing([112, 4, 452, 204], brush => {
  const place: Point = [1130, -1440]
  // The barrel and the gulls are on the near side of the rock
  const rock = (body: string) => at(-34, 96, body, { scale: 0.86 })
  if (brush.worn) return rock(stand(things.barrel().before, -6, 0, 0.5) + weeds(90, 3))
  const [sitting, other] = Object.values(animals.gull.poses)
  return (
    lawn(brush, place, 'beacon', fresh) +
    rock(
      blossoms(brush, -10, 16, 130, ['#ff9fd0', '#ffd6ea']) +
        brush.shadow(0, 0, 60, 8) +
        seat(brush, 96) +
        stand(sitting!(), -22, -58) +
        stand((other ?? sitting)!(), 62, -4),
    )
  )
})

const whale = thing(
  [300, 216, 276, 204],
  brush => {
    const mist = puffs(
      brush,
      [
        [-190, 76, 56],
        [-110, 92, 62],
        [-20, 98, 66],
        [80, 94, 62],
        [170, 78, 56],
      ],
      ['#ffffff', '#fff2f6', '#f2c6e2'],
    )
    if (brush.worn) return mist
    const back =
      'M-196 70Q-214 -70 -70 -88Q70 -96 126 6Q140 22 150 -20Q110 -50 118 -86Q150 -84 164 -58Q188 -90 216 -80Q216 -42 178 -26Q184 60 110 96H-130Q-180 96 -196 70Z'
    return (
      brush.soft(shape(back, brush.ball('#bfe6ff', '#5fb4f2', '#2f78cc')), 9, 0.22, 0.4) +
      shape('M-198 40Q-90 66 60 34Q40 96 -40 100H-130Q-186 92 -198 40Z', brush.down('#ffffff', '#d6ecff')) +
      stroke('M-150 62q30 8 60 4M-140 78q30 8 70 2', '#a8cdf0', 5, 0.8) +
      dot(-134, 10, 10, '#2f3a6a') +
      dot(-137, 6, 3.6, '#ffffff') +
      ellipse(-112, 28, 16, 9, '#ff9fc0', 0.6) +
      stroke('M-80 -94Q-80 -124 -80 -132Q-84 -158 -108 -146M-80 -130Q-76 -160 -52 -146', '#d6f0ff', 9) +
      dot(-118, -126, 7, '#d6f0ff') +
      dot(-42, -126, 7, '#d6f0ff') +
      dot(-80, -168, 6, '#ffffff') +
      mist
    )
  },
  { level: 'behind', scale: 1.2 },
)

const lowgreen = thing(
  [384, 96, 564, 236],
  brush =>
    brush.worn
      ? many(9, i => at(-260 + i * 84, ((i * 71) % 130) + 14, weeds(46, i + 3)))
      : lawn(brush, [300, -1660], 'bus', fresh) +
        [
          [-200, 60],
          [60, 170],
          [300, 150],
          [420, 60],
        ]
          .map(([x, y]) => blossoms(brush, x!, y!, 90, ['#ff9a52', '#ffffff', '#ffd34f']))
          .join(''),
  { level: 'meadow' },
)

/** The pad with the helicopter, which stands there from the first day. */
const landing = thing(
  [292, 196, 304, 152],
  brush => {
    const oval = (rx: number, paint: string, width: number) =>
      `<ellipse rx="${rx}" ry="${short(rx * 0.41)}" fill="none" stroke="${paint}" stroke-width="${width}"/>`
    const lights = many(12, i => {
      const turn = ((i + 0.5) * Math.PI) / 6
      const [x, y] = [short(Math.cos(turn) * 272), short(Math.sin(turn) * 112)]
      return (
        dot(x, y, 15, brush.glow('#ffe9a0', '#ffe9a000')) +
        dot(x, y, 6.5, brush.ball('#fffbe0', '#ffb04a', '#e8762c'))
      )
    })
    return (
      ellipse(8, 26, 292, 122, '#4f6a5a', 0.28) +
      ellipse(0, 14, 285, 117, '#a99cae') +
      ellipse(0, 0, 285, 117, brush.down('#f8f3f6', '#d6cad6')) +
      oval(248, '#ffb03a', 15) +
      `<g stroke-dasharray="46 24">${oval(196, '#ffffff', 9)}</g>` +
      lights +
      stand(things.helicopter().after, 6, 62, 1.3)
    )
  },
  { drop: 62 },
)

export const landingThings = {
  skylamps,
  skyrope,
  skystairs,
  airtower,
  windsock,
  hangar,
  skymail,
  waitroom,
  cloudbus,
  noodles,
  balloonport,
  whalebell,
  skybeacon,
  padgarden,
  stairlights,
  ropebridge,
  toolcart,
  skyflags,
  busbridge,
  noodletables,
  gulls,
  whale,
  lowgreen,
  landing,
}
