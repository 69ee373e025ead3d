import { type Pictures, stack, svg } from '../../kit/draw'
import { down } from '../../kit/fills'
import { panel } from '../../kit/panel'
import { ink, paper, penned, white, wood } from '../look'

const [width, corner, band] = [750, 46, 128]

/** A wave along the bar. */
const wave = (y: number) => {
  const swell = Array.from({ length: 13 }, () => 't60 0').join('')
  return `<path d="M-30 ${y}q30 -14 60 0${swell}" fill="none" stroke="#7a5332" stroke-width="4" opacity=".45"/>`
}
const edge = `M0 ${band + corner}Q0 ${band} ${corner} ${band}H${width - corner}Q${width} ${band} ${width} ${band + corner}`
/** The upper bar; the lower one is the same, turned round. */
const bar = svg(
  width,
  band + corner,
  `<path d="M0 0H${width}V${band + corner}${edge.slice(edge.indexOf('Q'))}" fill="none"/>`,
  `<path d="${edge}V0H0Z" fill="${down('#432812', '#5e3c20')}"/>`,
  wave(24),
  wave(62),
  wave(100),
  `<path d="${edge}" fill="none" stroke="#f6dca6" stroke-width="7"/>`,
)

/** The colours of chat bubbles. `npcTalkId` picks one, counted from 1. */
const colours: [head: string, top: string, bottom: string, light: string][] = [
  ['#c3a5f2', '#f3ecff', '#e2d3fb', '#c8b2ee'],
  ['#f2b3c4', '#fff0f3', '#fbd9e1', '#eeb6c3'],
  ['#f5c06a', '#fff7e4', '#fde7bd', '#eccb8d'],
  ['#9bd38a', '#f1fbe9', '#d8f0c8', '#b0d69a'],
  ['#8fc2ee', '#eef7ff', '#cfe6fa', '#a3c9e8'],
  ['#d9b98f', '#fffaf0', '#f8e6c8', '#e0c398'],
  ['#f39c8a', '#fff1ec', '#fcd8cc', '#eeb09e'],
]
const bubbles = colours.map(([, top, bottom, light]) =>
  panel({ radius: 24, fill: [top, bottom], rim: [4, white], edge: [5, light], shadow: 6 }),
)
const plates = colours.map(([head]) => panel({ radius: 30, fill: [white, head], rim: [5, white], shadow: 6 }))
const byNumber = (path: string, drawings: (typeof bubbles)[number][]): Pictures =>
  Object.fromEntries(drawings.map((drawing, n) => [`${path}${n + 1}`, drawing]))

/** The frame around conversations, which is loaded together with the town. */
const story: Pictures = {
  'story/bar': bar,
  'story/dusk': svg(
    16,
    256,
    `<path d="M0 0H16V256H0Z" fill="${down('#2b1a1000', '#2b1a1060', '#2b1a10ff')}"/>`,
  ).detailed(1),
  'story/skip': panel({ radius: 36, height: 74, fill: ['#8a6038', '#6b4526'], rim: [4, '#f2e2c6'] }),
  'story/forward': penned(44, white, 'M2 2.6 4.4 5 2 7.4M5.4 2.6 7.8 5 5.4 7.4', 1.5),
  'story/more': svg(
    34,
    30,
    `<path d="M5 5H29L17 24Z" fill="#ffc353" stroke="#ffc353" stroke-width="6" stroke-linejoin="round"/>`,
  ),
  'story/words': panel({ radius: 44, fill: paper, rim: [7, white], edge: [12, wood], shadow: 18 }),
  'story/name': panel({
    radius: 38,
    height: 76,
    fill: ['#ff9f7a', '#f5673f'],
    rim: [5, white],
    edge: [6, '#c4431f'],
    shadow: 8,
  }),
  'story/chosen': stack(
    48,
    48,
    panel({ radius: 24, width: 48, height: 48, fill: ['#7ed04c', '#4fae2b'], rim: [4, white], shadow: 4 }),
    penned(40, white, 'M2.6 5.2 4.4 7 7.6 3.2', 1.6),
  ),
}

/** Answers to choose from, and the phone screen of a chat. */
const storyAnswers: Pictures = {
  'story/answer': panel({ radius: 34, fill: paper, rim: [6, white], edge: [10, wood], shadow: 10 }),
  'story/share': panel({ radius: 28, fill: ['#c3eda0', '#a8e07f'] }),
  'story/screen': panel({
    radius: 50,
    fill: ['#fffaf0', '#f3e2c4'],
    rim: [14, ink],
    edge: [8, '#3f2510'],
    shadow: 22,
  }),
  ...byNumber('story/bubble', bubbles),
  ...byNumber('story/plate', plates),
}

export const groups = { story, storyAnswers }
