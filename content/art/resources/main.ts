import { across, down, glow, type Pictures, svg } from '../../../tools/content/draw'
import { white } from '../look'

const sand = '#f9e8c0'
const wetSand = '#e3c48c'

const shore = 'M-20 1404C110 1354 250 1454 400 1444S640 1354 770 1404'
const roads: [line: string, width: number][] = [
  ['M-60 770C120 720 220 800 400 770S640 700 810 740', 108],
  ['M396 770C330 920 300 1010 350 1130S430 1290 410 1430', 88],
  ['M356 1040C430 1066 500 1060 590 1030', 58],
]

/** All roads and the fountain's square, so much wider and lower: edges and shadows are drawn below the sand. */
function paved(colour: string, wider = 0, lower = 0): string {
  const lines = roads.map(([line, width]) => `<path d="${line}" stroke-width="${width + wider}"/>`).join('')
  const square = `<ellipse cx="592" cy="1026" rx="${118 + wider / 2}" ry="${62 + wider / 2}" fill="${colour}"/>`
  const group = `transform="translate(0 ${lower})" fill="none" stroke="${colour}"`
  return `<g ${group}>${lines}</g><g transform="translate(0 ${lower})">${square}</g>`
}

/** Places strewn evenly over the land, always the same. */
function strewn(count: number, draw: (x: number, y: number, index: number) => string): string {
  return Array.from({ length: count }, (_, index) => {
    return draw(((index * 0.7549 + 0.2) % 1) * 750, ((index * 0.5698 + 0.1) % 1) * 1400, index)
  }).join('')
}

const meadow = strewn(26, (x, y, index) => {
  const colour = index % 3 ? '#e6fcb8' : '#86c455'
  return `<ellipse cx="${x}" cy="${y}" rx="${110 + (index % 4) * 30}" ry="${42 + (index % 3) * 14}" fill="${glow(colour)}" opacity="0.55"/>`
})
const grass = strewn(70, (x, y) => {
  return `<path d="M${x - 9} ${y - 8}q4 3 6 8M${x} ${y - 13}v13M${x + 9} ${y - 9}q-4 3 -6 9"/>`
})
const petals = ['#ffffff', '#ffd34f', '#ff9fb8']
const flowers = strewn(36, (x, y, index) => {
  const colour = petals[index % 3]
  const bunch = index % 2 ? [0, 1] : [0, 1, 2]
  return bunch
    .map(
      n => `<circle cx="${x + 30 + n * 15}" cy="${y + 24 + ((n + index) % 2) * 11}" r="5" fill="${colour}"/>`,
    )
    .join('')
})

function board(x: number, y: number, width: number, height: number): string {
  const place = `x="${x}" y="${y}" width="${width}" height="${height}" rx="5"`
  return `<rect ${place} fill="${across('#c98d55', '#b4763f')}" stroke="#8d5a2c" stroke-opacity="0.5" stroke-width="2"/>`
}
const pier = [
  `<path d="M366 1440h88v150h-88Z" fill="#1c6f96" opacity="0.35" transform="translate(8 14)"/>`,
  ...[1470, 1566].flatMap(y => [board(358, y, 12, 40), board(450, y, 12, 40)]),
  ...Array.from({ length: 9 }, (_, index) => board(364, 1432 + index * 18, 92, 17)),
].join('')

const town = svg(
  750,
  1700,
  `<path d="M0 0H750V1700H0Z" fill="${down('#c3ea92', '#a9db74', '#8ecb63')}"/>`,
  meadow,
  `<g fill="none" stroke="#6fb545" stroke-width="3.5" stroke-linecap="round" opacity="0.6">${grass}</g>`,
  flowers,
  `<g opacity="0.25">${paved('#3f7a22', 10, 16)}</g>`,
  paved(wetSand, 2, 9),
  paved(sand),
  `<ellipse cx="592" cy="1026" rx="92" ry="46" fill="none" stroke="${wetSand}" stroke-width="5" opacity="0.7"/>`,
  `<path d="${shore}" fill="none" stroke="${sand}" stroke-width="96"/>`,
  `<path d="${shore}" fill="none" stroke="${wetSand}" stroke-width="26"/>`,
  `<path d="${shore}V1700H-20Z" fill="${down('#9be6f2', '#5cc4e4', '#46b6dd')}"/>`,
  `<path d="${shore}" fill="none" stroke="${white}" stroke-width="9" opacity="0.9"/>`,
  `<path d="${shore}" fill="none" stroke="${white}" stroke-width="6" opacity="0.45" transform="translate(0 34)"/>`,
  ...[
    'M60 1530q18 -12 36 0t36 0',
    'M560 1610q18 -12 36 0t36 0',
    'M200 1620q18 -12 36 0t36 0',
    'M620 1470q14 -10 28 0t28 0',
  ].map(
    wave =>
      `<path d="${wave}" fill="none" stroke="${white}" stroke-width="5" stroke-linecap="round" opacity="0.55"/>`,
  ),
  pier,
)

export const pictures: Pictures = {
  'main/town': town.detailed(1.2),
}
