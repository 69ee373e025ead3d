import { Brush, type Buildable, type Footed, type Reach, stand } from '../../kit/brush'
import { many } from '../../kit/repeat'
import { at, box, dot, ellipse, type Point, shape, stroke, turned } from '../../kit/shapes'
import { type Furniture, furniture, type LookName } from './furniture'
import { good, row } from './goods'
import { floorOf, florist, type House, inn, put, school, sweets } from './houses'
import { homeBase, neighbours, stoneBase } from './neighbours'
import { awning, cobweb, door, ivy, sign, timber, wallLamp, weeds } from './parts'
import { crack, type Draw, gold, only, plank, thing } from './things'

// The houses that players restore stage by stage. A part of a house has the form of a house itself: its closed front
// for the view from afar, its open rooms for the close view. Parts meet without a gap when each stands on its own
// place on the map, at the scale of the map.

const innEave = floorOf(2) + 4
const shopEave = floorOf(1) + 4

interface Cut {
  /** The upper and lower edge, from the foot of the house. The defaults are the edges of the house. */
  top?: number
  bottom?: number
  /** The foot of the part, from the foot of the house. */
  foot?: Point
}

function part(
  house: House,
  { top, bottom, foot: [footX, footY] = [0, 0] }: Cut,
  pieces = house.furniture,
): House {
  const [left, above] = house.foot
  const right = house.width - left
  const from = top ?? -above
  const to = bottom ?? house.height - above
  // The walls reach a little under the next part, so that no gap shows; their shadow doesn't
  const under = bottom === undefined ? 0 : 2
  const half = left - 44
  const outline = `M${-left} ${from}H${right}V${to}H${half}v${under}H${-half}v${-under}H${-left}Z`
  const foot: Point = [left + footX, footY - from]
  const cut = (drawing: Footed): Footed => {
    const brush = new Brush()
    return {
      ...brush.finish([left, -from, right, to + under], brush.cut(outline, stand(drawing, 0, 0))),
      foot,
    }
  }
  const cutBoth = ({ before, after }: Buildable): Buildable => ({ before: cut(before), after: cut(after) })
  return {
    width: house.width,
    height: to + under - from,
    foot,
    front: cutBoth(house.front),
    rooms: cutBoth(house.rooms),
    furniture: pieces
      .filter(({ at: [, y] }) => y > from && y <= to)
      .map(({ at: [x, y], ...piece }) => ({ ...piece, at: [x - footX, y - footY] })),
  }
}

/** A piece that looks different from afar and from close up. */
function both(front: Buildable, rooms: Buildable): House {
  const { width, height, foot } = front.after
  return { width, height, foot, front, rooms, furniture: [] }
}

/** A part with another picture for "before", in the same size. */
function begunWith(whole: House, draw: (brush: Brush) => string): House {
  const { width, height, foot } = whole
  const brush = new Brush(true)
  const reach: Reach = [foot[0], foot[1], width - foot[0], height - foot[1]]
  const before = brush.finish(reach, draw(brush))
  return {
    ...whole,
    front: { before, after: whole.front.after },
    rooms: { before, after: whole.rooms.after },
  }
}

const placed = (piece: Furniture, look: LookName, x = 0, y = 0): string => stand(furniture[piece](look), x, y)

// The furniture of the rooms, before and after its task

/** The foot point is on the front edge of the floor; the piece itself stands further back. */
const indoors = ([left, up, right, down]: Reach, draw: Draw, x = 0): (() => Buildable) =>
  thing([left - x, up + 24, right + x, Math.max(0, down - 24)], brush => at(x, -24, draw(brush)))

const webbed = (brush: Brush, x: number, y: number, size = 30) => only(brush.worn, () => cobweb(x, y, size))
const heap = (width: number, colour = '#b89a74') =>
  ellipse(0, 2, width * 0.62, 7, '#4a3426', 0.34) +
  shape(`M${-width / 2} 2Q${-width * 0.2} ${-width * 0.36} ${width / 2} 2Z`, colour)

const guestBed = indoors(
  [92, 190, 92, 10],
  brush =>
    brush.worn
      ? ellipse(0, 2, 76, 8, '#4a3426', 0.34) +
        turned(box(-70, -58, 12, 58, timber(brush), 4), -9, -64, 0) +
        plank(brush, -6, -12, 112, 7) +
        plank(brush, 8, -26, 104, -11) +
        box(58, -46, 11, 46, timber(brush), 4) +
        webbed(brush, -60, -52, 36)
      : placed('bed', 'sea') + placed('seaPicture', 'oak', -40, -98) + wallLamp(brush, 52, -104),
  -37,
)

const reception = indoors([84, 156, 84, 10], brush => {
  const keys = many(5, i => {
    const x = -34 + i * 17
    return stroke(`M${x} -118v12`, brush.tone('#f2b93a'), 3.4) + dot(x, -121, 4.5, brush.tone('#f2b93a'))
  })
  return (
    only(
      !brush.worn,
      () => box(-48, -136, 96, 44, timber(brush), 7) + box(-42, -130, 84, 32, '#fff3dc', 4) + keys,
    ) +
    placed('desk', 'oak') +
    (brush.worn
      ? box(-66, -84, 132, 84, '#7a6248', 8, 0.36) + heap(40) + webbed(brush, -62, -80, 36)
      : good(brush, 'bell', -26, -74, 1) + good(brush, 'tulip', 34, -72, 1))
  )
})

const hearth = indoors([78, 168, 78, 12], brush =>
  brush.worn
    ? shape('M-44 -2V-54L-30 -74L-8 -66L10 -80L34 -60L44 -30L40 -2Z', '#4a3a36') +
      many(8, i => box(-50 + ((i * 31) % 84), -12 - (i % 3) * 11, 22, 10, brush.tone('#c98e6c'), 3)) +
      at(30, 4, heap(50, '#6f625a')) +
      webbed(brush, -34, -62, 32)
    : placed('fireplace', 'oak') +
      dot(0, -142, 17, gold(brush)) +
      dot(0, -142, 12, '#fffdf6') +
      stroke('M0 -142v-7M0 -142l6 3', '#6b3f1d', 3) +
      [-34, 30].map((x, i) => stocking(x, -92, i ? '#5fb59a' : '#f2583a')).join(''),
)
const stocking = (x: number, y: number, colour: string): string =>
  shape(`M${x - 7} ${y}h14v18q10 4 8 12h-18q-5 -2 -4 -8Z`, colour) + box(x - 9, y - 4, 18, 8, '#ffffff', 4)

const kitchen = indoors([86, 206, 86, 12], brush =>
  brush.worn
    ? stroke('M-30 0V-46H-8M20 0V-70Q20 -84 34 -84', brush.tone('#8296aa'), 10) +
      dot(-8, -46, 8, brush.tone('#f2b93a')) +
      at(0, 4, heap(70)) +
      webbed(brush, -30, -46, 34)
    : placed('stove', 'sea') +
      box(-62, -150, 124, 9, timber(brush), 4) +
      row(brush, ['sweets', 'mint', 'pot', 'sweets'], 0, -149, 112, 0.62) +
      stroke('M-40 -138v10M-14 -138v8', '#8a5a3c', 3) +
      dot(-40, -120, 10, brush.ball('#ffd0b4', '#e08a5a', '#a85a34')) +
      dot(-14, -122, 8, brush.ball('#dfe8f0', '#a4b4c4', '#74869a')),
)

const couch = indoors([104, 170, 134, 12], brush =>
  brush.worn
    ? box(-34, -46, 68, 46, timber(brush), 5) +
      stroke('M-32 -30H32M-32 -14H32', brush.tone('#9a6233'), 3, 0.6) +
      at(48, 3, heap(44)) +
      webbed(brush, -32, -44, 26)
    : stroke('M82 0V-112', brush.tone('#b9763d'), 6) +
      dot(82, -118, 42, brush.glow('#ffe48a', '#ffe48a00'), 0.9) +
      shape('M62 -104L72 -136H92L102 -104Z', brush.down('#fff3c0', '#ffc86a')) +
      ellipse(82, 0, 15, 4, '#a9683a') +
      placed('sofa', 'rose') +
      box(-46, -44, 26, 24, brush.ball('#ffffff', '#ffe08a', '#f2b94a'), 8) +
      box(20, -44, 26, 24, brush.ball('#ffffff', '#8fd9b4', '#5fb59a'), 8),
)

const bookWall = indoors([84, 150, 104, 10], brush =>
  brush.worn
    ? [
        [-34, 0, 52],
        [26, 0, 46],
        [-26, -42, 40],
      ]
        .map(([x, y, size]) =>
          at(
            x!,
            y!,
            box(-size! / 2, -size! * 0.8, size!, size! * 0.8, brush.down('#e8bc84', '#c98f54'), 4) +
              stroke(`M0 ${-size! * 0.8}V0M${-size! / 2} ${-size! * 0.45}H${size! / 2}`, '#f4e6cc', 3.4),
          ),
        )
        .join('') + webbed(brush, -44, -70, 30)
    : placed('bookcase', 'oak', -30) +
      placed('bookcase', 'oak', 36) +
      stroke('M52 -2L66 -128M70 -2L82 -124M55 -26h17M58 -52h17M61 -78h17M64 -104h16', '#d99a5b', 5),
)

const piano = indoors([92, 174, 92, 12], brush =>
  brush.worn
    ? box(-56, -104, 112, 92, '#fff6e4', 6, 0.5) + at(-10, 2, heap(60)) + webbed(brush, 30, -100, 30)
    : placed('piano', 'oak') +
      shape('M-42 -112L-34 -140H-28L-20 -112Z', brush.down('#e0a468', '#a9683a')) +
      stroke('M-31 -114L-24 -134', '#ffe08a', 3) +
      good(brush, 'rose', 32, -110, 0.9),
)

const bakeCorner = indoors([96, 168, 96, 12], brush =>
  brush.worn
    ? placed('oven', 'oak') +
      box(-74, -150, 148, 150, '#3f302a', 14, 0.5) +
      at(46, 4, box(-22, -36, 44, 36, timber(brush), 4)) +
      at(-50, 4, heap(50, '#4a4038')) +
      webbed(brush, -50, -96, 40)
    : placed('oven', 'rose') +
      shape('M44 -2Q36 -34 62 -36T80 -2ZM78 -26q16 -2 14 -14', brush.ball('#ffe0c4', '#e08a5a', '#a85a34')) +
      stroke('M50 -38Q62 -58 74 -38', '#a85a34', 4),
)

const cakeCounter = indoors([112, 120, 112, 12], brush =>
  brush.worn
    ? box(-80, -56, 160, 12, timber(brush), 5) +
      [-66, 56].map(x => box(x, -46, 10, 46, timber(brush), 3)).join('') +
      ellipse(-10, -58, 52, 5, '#cbb89a') +
      webbed(brush, -58, -44, 40)
    : placed('cakes', 'rose'),
)

// Parts of the closed fronts, and what hangs on walls

/** The door of the inn. The closed front shows it from outside, the open rooms show it in the back wall. */
function innDoor(): House {
  const lamps = (brush: Brush, y: number) => wallLamp(brush, -66, y) + wallLamp(brush, 66, y)
  // In the closed front, the door is further to the right
  const outside = thing([-110, 210, 300, 14], brush =>
    at(
      199,
      0,
      door(brush, 0, 96, 134, '#3f86b8') + awning(brush, 0, -186, 156, 40, '#4fa8e0') + lamps(brush, -112),
    ),
  )
  const inside = thing([86, 200, 86, -30], brush =>
    at(0, -46, door(brush, 0, 70, 108, '#3f86b8') + at(0, 0, lamps(brush, -90), { scale: 0.84 })),
  )
  return both(outside(), inside())
}

/** The upper storey of the inn: ivy before the task; after it awnings outside, and pennants inside. */
function innWalls(): House {
  const creepers = (brush: Brush) =>
    at(
      0,
      -112,
      ivy(brush, -214, 0, 104, 130, '#ffffff') + ivy(brush, 190, 0, 96, 110) + ivy(brush, -20, 10, 90, 60),
    )
  const pennants = (brush: Brush, y: number) =>
    stroke(`M-256 ${y}Q-128 ${y + 44} 0 ${y}Q128 ${y + 44} 256 ${y}`, '#ffffff', 4) +
    many(16, i => {
      const x = -240 + i * 32
      const share = ((x + 256) % 256) / 256
      const down = y + 88 * share * (1 - share)
      return shape(`M${x - 11} ${down}h22l-11 24Z`, brush.tone(['#4fa8e0', '#ffffff', '#ff8a68'][i % 3]!))
    })
  const outside = thing([280, 310, 290, -90], brush =>
    brush.worn
      ? creepers(brush)
      : [-204, -88].map(x => awning(brush, x, -250, 92, 28, '#4fa8e0')).join('') +
        awning(brush, 156, -250, 108, 28, '#4fa8e0'),
  )
  const inside = thing([280, 310, 290, -90], brush => (brush.worn ? creepers(brush) : pennants(brush, -272)))
  return both(outside(), inside())
}

/** The front of the dessert house: plaster that falls off, or new icing along the top. */
const icing = thing([220, 230, 226, 14], brush => {
  if (brush.worn)
    return (
      shape('M-176 -168l40 -8 18 26 -22 30 -40 -6ZM96 -150l44 -6 26 30 -20 34 -44 -10Z', '#a98a72', 0.7) +
      crack(-60, -160) +
      crack(150, -70) +
      crack(-170, -70) +
      at(-150, 4, heap(60, '#c9b8a4')) +
      at(120, 6, heap(50, '#c9b8a4'))
    )
  const drips = many(13, i => {
    const long = 12 + ((i * 17) % 20)
    return shape(
      `M${-196 + i * 30} -190v${long}a15 15 0 0 0 30 0v${-long}Z`,
      brush.down('#ffffff', '#fff0f2'),
    )
  })
  const sprinkles = many(16, i =>
    turned(
      box(-190 + i * 25, -190 + (i % 3) * 4, 9, 4, ['#ff7ba6', '#ffd34f', '#6cc6ee', '#7fd07a'][i % 4]!, 2),
      (i * 47) % 90,
      -186 + i * 25,
      -188,
    ),
  )
  return drips + box(-202, -198, 404, 20, brush.down('#ffffff', '#fff0ec'), 10) + sprinkles
})

/** Draws something more onto both states of a picture. */
function adding({ before, after }: Buildable, draw: (brush: Brush) => string): Buildable {
  const add = (drawing: Footed, worn: boolean): Footed => {
    const { width, height, foot } = drawing
    const brush = new Brush(worn)
    return brush.finish(
      [foot[0], foot[1], width - foot[0], height - foot[1]],
      stand(drawing, 0, 0) + draw(brush),
    )
  }
  return { before: add(before, true), after: add(after, false) }
}

/** The roof of the flower shop; its sign is seen from close up and from afar. */
function shopRoof(): House {
  const roof = part(florist(), { bottom: shopEave, foot: [0, -170] }, [])
  const board = (brush: Brush) =>
    at(
      0,
      -48,
      sign(brush, 0, 0, 132, 50, 'tulip') +
        only(!brush.worn, () => good(brush, 'rose', -34, 15, 0.8) + good(brush, 'lilac', 34, 15, 0.8)),
    )
  return { ...roof, front: adding(roof.front, board), rooms: adding(roof.rooms, board) }
}

/** The roof of the school: the clock in its front also shows when the house is open. */
function schoolRoof(): House {
  const roof = part(school(), { bottom: innEave, foot: [0, -344] }, [
    put('store', 'oak', 2, -170, 8),
    put('plant', 'sea', 2, 170, 8),
  ])
  const clock = (brush: Brush) =>
    dot(0, -92, 44, brush.down('#ffe28a', '#d98f2c')) +
    dot(0, -92, 34, brush.ball('#ffffff', '#ffffff', '#f4e6d0')) +
    only(!brush.worn, () => stroke('M0 -92V-114M0 -92L15 -84', '#6b3f1d', 6))
  return { ...roof, rooms: adding(roof.rooms, clock) }
}

/** The ground in front of the flower shop: bricks and shards, or tiles with buckets of flowers. */
const shopTiles = thing([204, 110, 208, 56], brush => {
  const tiles = many(3 * 12, i => {
    const [column, line] = [i % 12, Math.floor(i / 12)]
    const colour = (column + line) % 2 ? '#ffffff' : '#ffc9d6'
    if (brush.worn && (i * 7) % 5 < 2) return ''
    return box(-180 + column * 30, -2 + line * 13, 28, 11, brush.tone(colour), 3)
  })
  const bucket = (x: number, colour: string) =>
    shape(`M${x - 17} -24H${x + 17}L${x + 12} 4H${x - 12}Z`, brush.across('#ffffff', colour, '#8294a8')) +
    ellipse(x, -24, 17, 4, '#5a6a7a')
  return (
    box(-186, -6, 368, 46, brush.down('#f6ead2', '#d8c39a'), 10) +
    tiles +
    (brush.worn
      ? many(12, i =>
          turned(
            box(-170 + ((i * 67) % 330), -8 - ((i * 13) % 26), 30, 14, '#c07a5a', 3),
            (i * 41) % 50,
            -150 + i * 28,
            0,
          ),
        ) +
        shape('M-40 4l8 -26h30l-6 14 10 12ZM90 8l-4 -22 22 -6 12 26Z', brush.tone('#d97a4a')) +
        weeds(360, 17)
      : row(brush, ['tulip', 'rose', 'lilac'], -132, -20, 66, 1.1) +
        bucket(-132, '#9fc8e8') +
        row(brush, ['sunflower', 'daisy'], 164, -18, 40, 1) +
        bucket(164, '#ffb3c8') +
        row(brush, ['daisy', 'rose'], -72, -18, 40, 0.96) +
        bucket(-72, '#a8dcc0'))
  )
})

/** The site of the home: burnt posts and brambles, or a clean base. */
const base = thing([340, 330, 380, 34], brush => {
  if (!brush.worn) return stoneBase(brush)
  const charred = brush.across('#7a6a62', '#4a3e3a', '#332a28')
  const posts = [
    [-250, 250],
    [-170, 150],
    [-60, 210],
    [70, 120],
    [170, 230],
    [256, 170],
  ].map(([x, high], i) =>
    turned(shape(`M${x! - 13} 0V${-high!}l8 -12 7 10 9 -14V0Z`, charred), [-5, 4, -2, 7, -3, 6][i]!, x, 0),
  )
  const wallLeft = 'M-276 0V-140L-244 -152L-220 -118L-190 -124L-172 -86L-140 -90L-120 -54L-70 -58V0Z'
  const wallRight = 'M276 0V-104L246 -118L226 -92L190 -96L160 -52L120 -58L96 -30V0Z'
  return (
    brush.shadow(16, 2, 320, 22, 0.5) +
    posts.join('') +
    turned(box(-180, -196, 250, 17, charred, 4), 9, -180, -190) +
    shape(wallLeft, brush.down('#a89a8c', '#8a7a6c')) +
    shape(wallRight, brush.down('#a89a8c', '#8a7a6c')) +
    many(14, i => box(-262 + ((i * 83) % 170), -24 - ((i * 29) % 80), 26, 11, '#d8cab4', 4, 0.5)) +
    at(0, 2, heap(230, '#6f625a')) +
    turned(box(-60, -30, 170, 15, charred, 4), -13, 0, -20) +
    ivy(brush, -214, 6, 150, 96, '#ffffff') +
    ivy(brush, 210, 6, 130, 80) +
    ivy(brush, 20, 10, 170, 44, '#ff9fb8') +
    weeds(600, 52)
  )
})

/** Pegs and a string where walls will stand. */
const pegs = (brush: Brush): string =>
  [-240, 240].map(x => box(x - 6, -54, 12, 48, timber(brush), 4)).join('') +
  stroke('M-240 -42Q0 -28 240 -42', '#ffffff', 3.4)
const swallow = (x: number, y: number, size: number): string =>
  at(
    x,
    y,
    shape('M-30 -10Q-12 -16 0 0Q12 -16 30 -10Q12 -8 5 6L10 18L0 10L-10 18L-5 6Q-12 -8 -30 -10Z', '#4a5a8a'),
    {
      scale: size,
      turn: -14,
    },
  )

// The stages

/** What stands in the inn besides the furniture that players build. */
const innFurniture = [
  put('flowerPicture', 'oak', 1, 20, 104),
  put('rug', 'sea', 1, -6, 12),
  put('rug', 'rose', 0, -40, 12),
  put('plant', 'sea', 0, -232),
  put('plant', 'rose', 0, 234),
  put('store', 'oak', 2, -90, 8),
  put('plant', 'oak', 2, 144, 8),
]
const cakeFurniture = [put('sweetShelf', 'oak', 0, 84, 116), put('store', 'rose', 1, 60, 8)]
const homeFurniture = [
  put('store', 'oak', 2, -90, 8 + homeBase),
  put('plant', 'rose', 2, 60, 8 + homeBase),
  put('flowerPicture', 'oak', 1, -44, 100 + homeBase),
  put('seaPicture', 'oak', 1, 226, 102 + homeBase),
  put('rug', 'rose', 0, 0, 8 + homeBase),
  put('breakfast', 'sea', 0, 240, 8 + homeBase),
]

/** The pupils sit behind their desks. */
const pupils: House['people'] = [
  { who: 'pupil', at: [-258, -30], counter: -52 },
  { who: 'scholar', at: [-164, -30], counter: -52 },
  { who: 'classmate', at: [-150, floorOf(1) - 20], counter: floorOf(1) - 42 },
]

const homeWalls = (): House => {
  const walls = part(
    neighbours.home(),
    { top: innEave - homeBase, bottom: -homeBase, foot: [0, -50] },
    homeFurniture,
  )
  return begunWith(walls, pegs)
}
const homeRoof = (): House => {
  const roof = part(neighbours.home(), { bottom: innEave - homeBase, foot: [0, -442] }, homeFurniture)
  return begunWith(roof, () => swallow(-60, -60, 1) + swallow(40, -96, 0.8) + swallow(96, -40, 0.7))
}

/** All stages by name: parts of houses, and what stands in their rooms. */
export const stages = {
  innHall: () => part(inn(), { top: floorOf(1) }, innFurniture),
  innRooms: () => part(inn(), { top: innEave, bottom: floorOf(1), foot: [0, -194] }, innFurniture),
  innRoof: () => part(inn(), { bottom: innEave, foot: [0, -378] }, innFurniture),
  innDoor,
  innWalls,
  guestBed,
  reception,
  shopTiles,
  shopWalls: () => part(florist(), { top: shopEave, foot: [0, -75] }),
  shopRoof,
  homeBase: base,
  homeWalls,
  homeRoof,
  hearth,
  kitchen,
  couch,
  bookWall,
  piano,
  cakeWalls: () => part(sweets(), { top: shopEave, foot: [0, -67] }, cakeFurniture),
  cakeRoof: () => part(sweets(), { bottom: shopEave, foot: [0, -190] }, cakeFurniture),
  icing,
  bakeCorner,
  cakeCounter,
  schoolRooms: () => ({ ...part(school(), { top: innEave }), people: pupils }),
  schoolRoof,
} satisfies Record<string, () => House | Buildable>
export type Stage = keyof typeof stages
