import { type Drawing, down, glow, letter, type Pictures, stack, svg } from '../../../tools/content/draw'
import { white } from '../look'

const sand = '#f7e3b5'

const sky = svg(
  750,
  1700,
  `<path d="M0 0H750V1700H0Z" fill="${down('#7fcff2', '#a5dff4', '#d3f0ee', '#fdf6dc', '#fdf6dc')}"/>`,
  `<ellipse cx="90" cy="150" rx="420" ry="230" fill="${glow(white)}" opacity="0.55"/>`,
  `<ellipse cx="640" cy="420" rx="420" ry="260" fill="${glow(white)}" opacity="0.5"/>`,
  `<ellipse cx="330" cy="800" rx="520" ry="230" fill="${glow('#fff4cf')}" opacity="0.8"/>`,
)

/** All below a line, in two greens, with light along the top. */
function hill(line: string, top: string, bottom: string): string {
  const light = `<path d="${line}" fill="none" stroke="#fdffd2" stroke-opacity="0.5" stroke-width="8"/>`
  return `<path d="${line}V840H0Z" fill="${down(top, bottom)}"/>${light}`
}

function beach(line: string): string {
  const foam = `<path d="${line}" fill="none" stroke="${white}" stroke-opacity="0.7" stroke-width="62"/>`
  return `${foam}<path d="${line}" fill="none" stroke="${sand}" stroke-width="46"/>`
}

function grass(x: number, y: number): string {
  const blades = `M${x - 10} ${y - 9}q5 3 7 9M${x} ${y - 15}v15M${x + 10} ${y - 10}q-5 3 -7 10`
  return `<path d="${blades}" stroke="#5fae3d" stroke-opacity="0.55" stroke-width="4" stroke-linecap="round" fill="none"/>`
}

function ripple(x: number, y: number, length: number): string {
  return `<path d="M${x} ${y}h${length}" stroke="${white}" stroke-opacity="0.6" stroke-width="4" stroke-linecap="round"/>`
}

const leftShore = 'M-40 284C130 190 330 200 480 360'
const rightShore = 'M330 420C460 230 600 140 790 152'
const hills = svg(
  750,
  840,
  `<path d="M0 92H750V460H0Z" fill="${down('#bdeaf2', '#7fd6ea', '#46b6dd')}"/>`,
  `<path d="M20 93C60 40 120 48 160 66S240 70 262 93Z" fill="${down('#a9dcb5', '#93d2c6')}"/>`,
  ripple(330, 130, 60) +
    ripple(440, 162, 80) +
    ripple(320, 196, 46) +
    ripple(60, 136, 70) +
    ripple(560, 118, 40),
  beach(leftShore),
  beach(rightShore),
  hill(`${leftShore}L750 700`, '#c6ec92', '#8fce60'),
  hill(`M0 700L${rightShore.slice(1)}`, '#b8e582', '#7dc552'),
  `<path d="M528 296C536 350 440 360 404 460H560C566 390 604 350 580 296Z" fill="${down('#fbeccb', sand)}"/>`,
  hill('M-10 476C180 376 520 352 760 436', '#98d567', '#6ab843'),
  ...[
    grass(70, 330),
    grass(330, 340),
    grass(690, 300),
    grass(300, 470),
    grass(560, 440),
    grass(60, 560),
    grass(690, 560),
  ],
)

const letters = stack(
  500,
  500,
  letter('澜', 186).at(-94, -130).turned(-5),
  letter('屿', 186).at(98, -140).turned(5),
  letter('小', 186).at(-92, 54).turned(4),
  letter('镇', 186).at(100, 54).turned(-4),
)
const wave = 'M70 418q30 -34 60 0t60 0t60 0t60 0t60 0t60 0'

/** The letters and the wave below them, drawn with a broad pen. */
function outline(colour: string, width: number): Drawing {
  const pen = `fill="${colour}" stroke="${colour}" stroke-linejoin="round" stroke-linecap="round"`
  const line = `<path d="${wave}" fill="none" stroke-width="${width + 8}"/>`
  return svg(500, 500, `<g ${pen} stroke-width="${width}">${letters.svg}${line}</g>`)
}

const title = stack(
  500,
  500,
  outline('#7c3c12', 36).at(0, 10),
  outline('#b9601f', 36),
  svg(500, 500, `<path d="${wave}" fill="none" stroke="#4fc3e8" stroke-width="16" stroke-linecap="round"/>`),
  svg(
    500,
    500,
    `<path d="${wave}" fill="none" stroke="#c9f3ff" stroke-width="5" stroke-linecap="round"/>`,
  ).at(0, -4),
  svg(500, 500, `<g fill="${down(white, white, '#ffe6b8')}">${letters.svg}</g>`),
).shaded(10, '#2a6d8c', 0.35)

export const pictures: Pictures = {
  'loading/sky': sky.detailed(1),
  'loading/hills': hills.detailed(1.2),
  'loading/title': title.detailed(1.5),
}
