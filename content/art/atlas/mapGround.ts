import { across, Drawing, down, glow, type Pictures, svg } from '../../../tools/content/draw'
import { standing, white } from '../look'

/** The land that the town stands on. It is square, and comes in four tiles. */
const side = 2800
const tile = side / 2

const sand = '#f9e8c0'
const wetSand = '#e3c48c'
const shore =
  'M-40 2400C200 2330 420 2370 700 2350S980 2400 1090 2390 1400 2330 1640 2390 1820 2560 2060 2560 2240 2430 2420 2350 2700 2330 2840 2290'
const brook =
  'M1330 -40C1240 160 1390 330 1290 560S1140 820 1180 1060 1010 1420 1080 1720 1130 2140 1090 2420'

const roads: [line: string, width: number][] = [
  // Along the sea, over the brook and up to the dessert house
  ['M-60 2130C200 2080 420 2160 720 2120S1180 2030 1420 2050 1900 2010 2080 1940 2500 1960 2860 1880', 112],
  // To the cherry pavilion
  ['M900 2110C960 1900 820 1700 860 1500S760 1240 640 1180 560 1060 600 1000', 84],
  // To the little home and on to the hill
  ['M1560 2040C1660 1820 1880 1700 1860 1440S1960 1200 2140 1150 2420 980 2440 700', 92],
  // To the brook, from both sides: the bridge is still to be built
  ['M1080 880C940 900 820 1040 640 1040', 64],
  ['M1270 885C1380 920 1480 1150 1860 1200', 64],
  ['M640 2130C680 2220 700 2280 700 2380', 84],
]
const squares = [
  { x: 1640, y: 2060, rx: 190, ry: 96 },
  { x: 2440, y: 600, rx: 190, ry: 110 },
  { x: 2300, y: 1990, rx: 330, ry: 130 },
]

/** All roads and squares, so much wider and lower: edges and shadows are drawn below the sand. */
function paved(colour: string, wider = 0, lower = 0): string {
  const lines = roads.map(([line, width]) => `<path d="${line}" stroke-width="${width + wider}"/>`).join('')
  const rounds = squares.map(({ x, y, rx, ry }) => {
    return `<ellipse cx="${x}" cy="${y}" rx="${rx + wider / 2}" ry="${ry + wider / 2}" fill="${colour}" stroke="none"/>`
  })
  return `<g transform="translate(0 ${lower})" fill="none" stroke="${colour}" stroke-linecap="round">${lines}${rounds.join('')}</g>`
}

/** Places strewn evenly over the land, always the same. */
function strewn(count: number, draw: (x: number, y: number, index: number) => string): string {
  return Array.from({ length: count }, (_, index) => {
    return draw(((index * 0.7549 + 0.2) % 1) * side, ((index * 0.5698 + 0.1) % 1) * 2400, index)
  }).join('')
}

const meadow = strewn(80, (x, y, index) => {
  const colour = index % 3 ? '#e6fcb8' : '#86c455'
  return `<ellipse cx="${x}" cy="${y}" rx="${150 + (index % 4) * 50}" ry="${60 + (index % 3) * 24}" fill="${glow(colour)}" opacity="0.5"/>`
})
const grass = strewn(260, (x, y) => {
  return `<path d="M${x - 11} ${y - 9}q5 3 7 9M${x} ${y - 15}v15M${x + 11} ${y - 10}q-5 3 -7 10"/>`
})
const petals = ['#ffffff', '#ffd34f', '#ff9fb8']
const flowers = strewn(130, (x, y, index) =>
  (index % 2 ? [0, 1] : [0, 1, 2])
    .map(
      n =>
        `<circle cx="${x + 30 + n * 17}" cy="${y + 24 + ((n + index) % 2) * 12}" r="6" fill="${petals[index % 3]}"/>`,
    )
    .join(''),
)

/** A round rise of the ground, lit from the top left. */
function hill(x: number, y: number, rx: number, ry: number): string {
  const place = `cx="${x}" rx="${rx}" ry="${ry}"`
  return [
    `<ellipse ${place} cy="${y + 34}" fill="#4f8a2c" opacity="0.28"/>`,
    `<ellipse ${place} cy="${y + 16}" fill="#86c058"/>`,
    `<ellipse ${place} cy="${y}" fill="${down('#d2f29c', '#b4e07c', '#a3d56d')}"/>`,
  ].join('')
}

function plank(x: number, y: number, width: number, height: number): string {
  const place = `x="${x}" y="${y}" width="${width}" height="${height}" rx="6"`
  return `<rect ${place} fill="${across('#cf9760', '#b4763f')}" stroke="#8d5a2c" stroke-opacity="0.5" stroke-width="2.5"/>`
}
const pier = [
  `<path d="M648 2350h108v330h-108Z" fill="#1c6f96" opacity="0.35" transform="translate(12 20)"/>`,
  ...[2420, 2540, 2660].flatMap(y => [plank(636, y, 16, 56), plank(752, y, 16, 56)]),
  ...Array.from({ length: 15 }, (_, index) => plank(644, 2350 + index * 22, 116, 20)),
].join('')

/** Where the road along the sea crosses the brook. */
const stones = [
  `<path d="M985 2010Q1100 1962 1215 2006V2140Q1100 2100 985 2146Z" fill="${down('#efe6d6', '#cbbba2')}"/>`,
  `<path d="M985 2024Q1100 1978 1215 2020V2124Q1100 2086 985 2130Z" fill="${sand}"/>`,
  `<path d="M985 2010Q1100 1962 1215 2006M985 2146Q1100 2100 1215 2140" fill="none" stroke="#fffaf0" stroke-width="12" stroke-linecap="round"/>`,
].join('')

const ripple = (x: number, y: number) =>
  `<path d="M${x} ${y}q20 -13 40 0t40 0" fill="none" stroke="${white}" stroke-width="6" stroke-linecap="round" opacity="0.5"/>`
const ripples = [
  [80, 2560],
  [330, 2480],
  [470, 2690],
  [900, 2560],
  [1180, 2690],
  [1380, 2500],
  [1700, 2680],
  [2120, 2700],
  [2380, 2530],
  [2620, 2640],
  [2540, 2440],
].map(([x, y]) => ripple(x!, y!))

/** What grows there whatever is built: an icon, its size and the middle of its foot. */
const plants: [icon: string, size: number, x: number, y: number][] = [
  ['evergreen-tree', 190, 90, 190],
  ['deciduous-tree', 220, 250, 260],
  ['evergreen-tree', 170, 400, 170],
  ['evergreen-tree', 200, 1130, 210],
  ['deciduous-tree', 210, 990, 300],
  ['deciduous-tree', 230, 60, 780],
  ['evergreen-tree', 180, 1030, 1330],
  ['deciduous-tree', 220, 110, 1560],
  ['evergreen-tree', 190, 1480, 250],
  ['deciduous-tree', 230, 1620, 330],
  ['evergreen-tree', 210, 1780, 200],
  ['deciduous-tree', 200, 2010, 290],
  ['evergreen-tree', 190, 2730, 300],
  ['evergreen-tree', 170, 2610, 230],
  ['deciduous-tree', 230, 2730, 1180],
  ['evergreen-tree', 200, 2600, 1120],
  ['deciduous-tree', 210, 1300, 1420],
  ['evergreen-tree', 180, 2080, 1480],
  ['palm-tree', 230, 90, 2350],
  ['palm-tree', 210, 2740, 2290],
  ['palm-tree', 200, 1290, 2350],
  ['rock', 100, 1460, 640],
  ['rock', 90, 930, 1720],
  ['mushroom', 70, 330, 1500],
  ['mushroom', 64, 1610, 1330],
  ['rock', 110, 2240, 2420],
]

const land = svg(
  side,
  side,
  `<path d="M0 0H${side}V${side}H0Z" fill="${down('#c3ea92', '#a9db74', '#8ecb63')}"/>`,
  meadow,
  `<g fill="none" stroke="#6fb545" stroke-width="4" stroke-linecap="round" opacity="0.6">${grass}</g>`,
  flowers,
  hill(560, 620, 500, 330),
  hill(2440, 560, 330, 210),
  `<g fill="none" stroke-linecap="round">`,
  `<path d="${brook}" stroke="#4f8a2c" stroke-width="112" opacity="0.25" transform="translate(0 14)"/>`,
  `<path d="${brook}" stroke="${wetSand}" stroke-width="106"/>`,
  `<path d="${brook}" stroke="#58bfe2" stroke-width="84"/>`,
  `<path d="${brook}" stroke="#86d9ee" stroke-width="52"/>`,
  `<path d="${brook}" stroke="${white}" stroke-width="6" stroke-dasharray="46 190" opacity="0.7" transform="translate(10 0)"/>`,
  '</g>',
  `<g opacity="0.22">${paved('#3f7a22', 12, 20)}</g>`,
  paved(wetSand, 2, 11),
  paved(sand),
  `<path d="${shore}" fill="none" stroke="${sand}" stroke-width="120"/>`,
  `<path d="${shore}" fill="none" stroke="${wetSand}" stroke-width="34"/>`,
  `<path d="${shore}V2840H-40Z" fill="${down('#9be6f2', '#5cc4e4', '#3fabd6')}"/>`,
  `<path d="${shore}" fill="none" stroke="${white}" stroke-width="11" opacity="0.9"/>`,
  `<path d="${shore}" fill="none" stroke="${white}" stroke-width="7" opacity="0.45" transform="translate(0 44)"/>`,
  // The brook's mouth
  `<path d="M1052 2290H1133Q1134 2380 1164 2412H1020Q1050 2380 1052 2290Z" fill="#93e2f0"/>`,
  ...ripples,
  stones,
  pier,
  ...plants.map(([icon, size, x, y]) => standing(icon, size, 0.5).at(x - size / 2, y - size * 0.94).svg),
)

const part = (column: number, row: number) =>
  new Drawing(tile, tile, land.at(-tile * column, -tile * row).svg).detailed(0.9)

export const pictures: Pictures = {
  'map/ground_0': part(0, 0),
  'map/ground_1': part(1, 0),
  'map/ground_2': part(0, 1),
  'map/ground_3': part(1, 1),
}
