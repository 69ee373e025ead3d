import { Paints } from '../../kit/paints'
import { block, disc, halo, oval, shape } from '../../kit/plain'
import { chance, each, steps } from '../../kit/repeat'
import { at, stroke } from '../../kit/shapes'
import { blossom, blurred, bunting, cloud, rays, sailboat, solid, sparkle, tile } from './kit'

export type FloorSize = 'small' | 'middle' | 'big'

/** The height of each floor. Its picture is 600 wide, and `floorCrest` higher than that. */
const floorHeights: Record<FloorSize, number> = { small: 204, middle: 214, big: 238 }

const floorCrest = 30

interface FloorLook {
  width: number
  wall: [string, string]
  tiles: [string, string]
  paper: [string, string]
}

const floorLooks: Record<FloorSize, FloorLook> = {
  small: {
    width: 400,
    wall: ['#e9faee', '#a9dfc4'],
    tiles: ['#ffa184', '#e4573c'],
    paper: ['#fff3cf', '#ffdf9a'],
  },
  middle: {
    width: 436,
    wall: ['#fff8e8', '#f6d9a4'],
    tiles: ['#8fd4f5', '#3f8fcf'],
    paper: ['#ffe9ea', '#ffc6cf'],
  },
  big: {
    width: 472,
    wall: ['#fff0f2', '#f7c3cf'],
    tiles: ['#c7b1fb', '#7f63d2'],
    paper: ['#e8f6ff', '#b5def8'],
  },
}

/** A ball of dust with eyes; it lives where nobody has swept. */
function dustling(paints: Paints, x: number, y: number, scale: number): string {
  const fluff = each(steps(11), index => {
    const turn = (index / 11) * 2 * Math.PI
    return disc(17 * Math.cos(turn), -18 + 15 * Math.sin(turn), 9, '#a596b4')
  })
  return at(
    x,
    y,
    oval(0, 2, 24, 5, '#5a3a4a', 0.25) +
      solid(paints, fluff + disc(0, -18, 19, '#a596b4'), { depth: 5, dark: '#4a3060' }) +
      disc(-7, -21, 6, '#fff') +
      disc(8, -21, 6, '#fff') +
      disc(-6, -20, 3, '#3a2a4a') +
      disc(7, -20, 3, '#3a2a4a') +
      stroke('M-3 -10q3 3 6 0', '#4a3060', 2.6),
    { scale },
  )
}

function cobweb(x: number, y: number, size: number, side: number): string {
  const threads =
    'M0 0L10 3M0 0L8 6M0 0L5.500 8.500M0 0L1 10M4 1.400Q4 3.600 3 3T2.200 4.300T0.500 4.200M7 2.300Q6.400 5.400 5.600 4.500T3.900 6.200T0.800 7.400'
  return (
    `<g transform="translate(${x} ${y}) scale(${(side * size) / 10} ${size / 10})">` +
    `${stroke(threads, '#ffffff', 16 / size, 0.9)}</g>`
  )
}

/** Moves in once a floor is clean. */
function sleepingCat(paints: Paints): string {
  const fur = paints.down('#ffc98a', '#f09a4a')
  const stripes = each([-8, 8, 24], x => stroke(`M${x} -52q5 9 1 18`, '#c96a24', 6, 0.6))
  return (
    oval(0, 0, 62, 7, '#5a2a10', 0.2) +
    paints.piece('M-50 0C-58 -30 -24 -54 10 -52C46 -50 64 -24 56 0Z', fur, {
      depth: 6,
      dark: '#7a3a10',
      on: stripes,
    }) +
    paints.piece('M58 -14C64 4 40 6 0 4C-10 4 -10 -8 0 -8C26 -8 40 -10 44 -18Z', fur, {
      depth: 4,
      dark: '#7a3a10',
    }) +
    paints.piece(
      'M-66 -52L-52 -42Q-40 -46 -28 -42L-15 -52L-12 -24C-12 -6 -26 0 -40 0C-54 0 -68 -6 -68 -24Z',
      fur,
      { depth: 5, dark: '#7a3a10' },
    ) +
    stroke('M-58 -21q5 5 10 0M-33 -21q5 5 10 0', '#7a3f1a', 3.4) +
    oval(-40, -15, 3.6, 2.6, '#f2708a') +
    stroke('M-45 -10q5 4 5 -2q0 6 5 2', '#7a3f1a', 2.4)
  )
}

/** One floor of the tower. The rewards stand in its window, on the sill 62 above its foot. */
export function towerFloor(size: FloorSize, swept: boolean): string {
  const paints = new Paints()
  const { width, wall, tiles, paper } = floorLooks[size]
  const height = floorHeights[size]
  const foot = height + floorCrest
  const [left, right] = [300 - width / 2, 300 + width / 2]
  const eave = floorCrest + 34
  const [windowLeft, windowRight, windowTop, sill] = [left + 74, right - 74, eave + 18, foot - 50]

  const planks = each(steps(Math.floor((foot - eave) / 24)), row =>
    stroke(`M${left} ${eave + 24 * row + 20}H${right}`, '#8a4a20', 2.4, 0.13),
  )
  const stones = each([0, 1, 2, 3, 4], row =>
    [left + 2, right - 34 + (row % 2) * 8]
      .map((x, side) => block(x, eave + 4 + row * 34, 32 - (row % 2) * 8, 26, 7, '#ffffff', side ? 0.5 : 0.7))
      .join(''),
  )
  const room =
    `M${windowLeft} ${sill}V${windowTop + 30}Q${windowLeft} ${windowTop} ${windowLeft + 30} ${windowTop}` +
    `H${windowRight - 30}Q${windowRight} ${windowTop} ${windowRight} ${windowTop + 30}V${sill}Z`
  const stripes = each(steps(12), index =>
    block(windowLeft + index * 30, windowTop - 4, 14, 200, 0, '#ffffff', 0.28),
  )
  const gloom = swept
    ? halo(paints, 300, windowTop + 40, 150, '#fffbe0', 0.9)
    : block(windowLeft, windowTop, width, 200, 0, '#8a5a50', 0.16)

  const [tone, paleTone] = [paints.down(...tiles), paints.down(tiles[0], tiles[0])]
  // The upper row of tiles lies over the lower one
  const tileRow = (top: number, depth: number, shift: number) =>
    each(steps(Math.ceil((width + 80) / 38) + 1), index => {
      const x = left - 44 + index * 38 + shift
      return tile(x, top, 38, depth, index % 3 ? tone : paleTone, tiles[1])
    })
  const scallops = tileRow(24, 24, 0) + tileRow(-4, 26, 19)
  const roof =
    `M${left + 8} 6Q${left + 10} 0 ${left + 18} 0H${right - 18}Q${right - 10} 0 ${right - 8} 6L${right + 26} ${eave - 8}` +
    `Q${right + 28} ${eave} ${right + 18} ${eave}H${left - 18}Q${left - 28} ${eave} ${left - 26} ${eave - 8}Z`

  const lamp = (x: number) =>
    (swept ? halo(paints, x, eave + 58, 46, '#ffe48a') : '') +
    stroke(`M${x} ${eave + 12}V${eave + 36}`, '#8a5a3c', 5) +
    paints.piece(
      `M${x - 13} ${eave + 38}H${x + 13}L${x + 9} ${eave + 70}H${x - 9}Z`,
      swept ? '#ffd95e' : '#dcc4a4',
      { depth: 3 },
    ) +
    solid(paints, block(x - 16, eave + 32, 32, 9, 4, '#9a623a'), { depth: 2 })
  const flowers = (x: number) =>
    solid(paints, block(x - 37, sill + 2, 74, 20, 8, paints.down('#e8a86c', '#b9703a')), {
      depth: 4,
      dark: '#5a2a10',
    }) +
    each(
      [-26, -9, 9, 26],
      (offset, index) =>
        disc(x + offset, sill + 1, 11, paints.ball('#b4e88a', '#58ad4c')) +
        blossom(
          paints,
          x + offset,
          sill - 5 - (index % 2) * 6,
          0.95,
          ['#ff9fb8', '#ffffff', '#ffd95e', '#c9b5ff'][index],
        ),
    )
  const dirt =
    cobweb(windowLeft + 5, windowTop + 7, 62, 1) +
    cobweb(windowRight - 5, windowTop + 7, 48, -1) +
    dustling(paints, left + 36, foot - 33, 0.95) +
    dustling(paints, right - 34, foot - 33, 0.72)
  const shine =
    at(300, sill - 2, sleepingCat(paints)) +
    flowers(windowLeft + 36) +
    flowers(windowRight - 36) +
    sparkle(windowLeft + 26, windowTop + 34, 15) +
    sparkle(windowRight - 26, windowTop + 50, 11) +
    sparkle(right - 8, eave + 20, 14) +
    bunting(paints, windowLeft - 4, windowTop + 2, windowRight + 4, windowTop + 2, 10, 9)

  return paints.svg(
    600,
    foot,
    paints.piece(`M${left} ${eave - 12}H${right}V${foot}H${left}Z`, paints.down(...wall), {
      depth: 7,
      dark: '#7a3a20',
      on: planks + stones,
    }) +
      block(left + 4, eave - 4, width - 8, 26, 0, paints.down('#5a2a1266', '#5a2a1200')) +
      solid(
        paints,
        `<path d="${room}" fill="#fffaf0" stroke="#fffaf0" stroke-width="18" stroke-linejoin="round"/>`,
        { depth: 4, dark: '#8a4a20' },
      ) +
      `<g clip-path="${paints.clip(room)}">${shape(room, paints.down(...paper))}${stripes}${gloom}` +
      `${blurred(paints, 5, stroke(room, '#7a3a20', 16, 0.18))}</g>` +
      lamp(left + 34) +
      lamp(right - 34) +
      solid(
        paints,
        block(
          windowLeft - 22,
          sill - 3,
          windowRight - windowLeft + 44,
          18,
          9,
          paints.down('#ffffff', '#f0d9b4'),
        ),
        { depth: 4, dark: '#8a4a20' },
      ) +
      (swept ? shine : dirt) +
      solid(paints, block(left - 10, foot - 13, width + 20, 13, 5, paints.down('#fff6e4', '#dcb98a')), {
        depth: 3,
        dark: '#8a4a20',
      }) +
      paints.piece(roof, paints.down(...tiles), {
        depth: 7,
        dark: '#4a1a3a',
        on: scallops + block(0, eave - 9, 600, 9, 0, '#ffffff', 0.35),
      }) +
      solid(paints, block(left + 2, -6, width - 4, 16, 8, '#fffaf0'), { depth: 3, dark: '#8a4a20' }),
  )
}

/** A tree beside the tower, 180 x 240; it sways about the middle of its foot. */
export function towerTree(): string {
  const paints = new Paints()
  const leaves = [
    [-44, -92, 34],
    [-30, -138, 36],
    [12, -164, 36],
    [46, -124, 38],
    [50, -86, 30],
    [2, -100, 48],
  ] as const
  const crown = each(leaves, ([x, y, radius]) =>
    disc(x, y, radius, paints.ball('#c9ee7e', '#86c94a', '#5aa53c')),
  )
  const fruit = each(
    [
      [-40, -100],
      [-14, -140],
      [26, -150],
      [44, -104],
      [4, -92],
      [-20, -74],
    ] as const,
    ([x, y]) => disc(x, y, 9, paints.ball('#ffe0c0', '#ff8f5a', '#e2553a')),
  )
  const trunk = 'M-12 0Q-7 -40 -8 -86H10Q8 -40 14 0Q0 6 -12 0Z'
  return paints.svg(
    180,
    240,
    at(
      90,
      226,
      oval(4, 0, 58, 9, '#2a5a1a', 0.3) +
        paints.piece(trunk, paints.across('#c48a58', '#8a5a38'), { depth: 4 }) +
        solid(paints, crown, { depth: 7, dark: '#1a4a10' }) +
        solid(paints, fruit, { depth: 2 }),
    ),
  )
}

/** Where the tower stands, 750 x 1624, in two layers: swept floors sink away behind the hedge in front. */
export function towerScene(): { behind: string; before: string } {
  const paints = new Paints()
  const hill = (path: string, light: string, dark: string) =>
    paints.piece(path, paints.down(light, dark), { depth: 10, dark: '#2a6a2a', shade: 0.2 })
  const cottage = (x: number, y: number, scale: number, roof: [string, string]) =>
    at(
      x,
      y,
      paints.piece('M-44 0V-52H44V0Z', paints.down('#fffaf0', '#f6dcae'), { depth: 4, dark: '#8a4a20' }) +
        paints.piece('M-58 -48L-34 -88H34L58 -48Z', paints.down(...roof), { depth: 5, dark: '#5a0a20' }) +
        block(-30, -38, 18, 20, 4, '#8fd6f2') +
        block(12, -38, 18, 20, 4, '#8fd6f2') +
        block(-9, -32, 18, 32, 8, '#c8743c'),
      { scale },
    )
  const behind = paints.svg(
    750,
    1624,
    block(0, 0, 750, 1624, 0, paints.down('#53b9f2', '#a3e0fa', '#e6f9ff', '#fff4d8')) +
      rays(375, 900, 22, '#ffffff', 0.13) +
      halo(paints, 640, 250, 260, '#fffbe0') +
      cloud(paints, 90, 470, 1.5, 0.95) +
      cloud(paints, 690, 560, 1.7, 0.95) +
      cloud(paints, 30, 800, 1.3, 0.9) +
      cloud(paints, 716, 900, 1.2, 0.9) +
      block(0, 1080, 750, 200, 0, paints.down('#66cdea', '#a8ecf2')) +
      stroke('M30 1110h70M620 1100h90M10 1160h50M660 1150h60', '#ffffff', 5, 0.6) +
      sailboat(paints, 74, 1140, 0.9) +
      sailboat(paints, 700, 1124, 0.62, ['#8fd0ff', '#3f86dc']) +
      hill('M-20 1240Q90 1150 240 1196T520 1190T780 1160V1640H-20Z', '#cdee9a', '#8fce68') +
      cottage(66, 1232, 0.9, ['#8fd4f5', '#3f8fcf']) +
      cottage(690, 1214, 0.9, ['#ffa184', '#e4573c']) +
      hill('M-20 1290Q160 1236 375 1262T780 1250V1640H-20Z', '#b4e47c', '#74bd52'),
  )
  const front = new Paints()
  const hedge = each(steps(20), index =>
    disc(index * 40 - 6, 1344 + (index % 3) * 5, 31, front.ball('#c4ee86', '#7cc653', '#4f9a3a')),
  )
  const flowers = each(steps(22), index =>
    blossom(
      front,
      14 + index * 35,
      1326 + chance(index, 3) * 22,
      0.95,
      ['#ff9fb8', '#ffffff', '#ffd95e', '#c9b5ff'][index % 4],
    ),
  )
  const before = front.svg(
    750,
    1624,
    solid(front, hedge, { depth: 5, dark: '#1a4a10' }) +
      flowers +
      front.piece('M-20 1372Q375 1350 770 1372V1640H-20Z', front.down('#ffe9bd', '#f0c888'), {
        depth: 8,
        dark: '#8a4a20',
        on: each(steps(34), index =>
          oval(
            chance(index, 1) * 750,
            1396 + chance(index, 2) * 220,
            24 + (index % 3) * 6,
            11,
            index % 2 ? '#ffffff' : '#d9a45d',
            0.28,
          ),
        ),
      }),
  )
  return { behind, before }
}
