import { ball, down, type Gradient, type Pictures, panel, stack, svg } from '../../../tools/content/draw'
import { button, ink, paper, penned, signButton, white, wood } from '../look'

const cross = 'M3.4 3.4 6.6 6.6M6.6 3.4 3.4 6.6'
const plus = 'M5 2.8V7.2M2.8 5H7.2'
const tick = 'M2.6 5.2 4.4 7 7.6 3.2'

/** A place to write in. */
const field = { fill: ['#fffdf8', '#fff6e4'] as Gradient, light: '#ecd3a5' }
const box = panel({ ...field, radius: 16, width: 56, height: 56, rim: [4, '#dcae6c'] })

/** A flower whose petals fade one after the other: turning, it seems to run round. */
const petals = Array.from({ length: 8 }, (_, index) => {
  const shape = `<ellipse cx="50" cy="22" rx="13" ry="19" fill="${down('#ffd866', '#ff9a35')}"`
  return `${shape} opacity="${0.2 + index * 0.114}" transform="rotate(${index * 45} 50 50)"/>`
})
const heart = `<circle cx="50" cy="50" r="15" fill="${ball('#a86a3a', ink)}" stroke="${white}" stroke-width="4"/>`

/** The band behind a title, which folds back on either side. */
const band = button('red')
const fold = (side: 1 | -1) => {
  const edge = (band.width / 2) * (1 + side)
  const [inner, notch, outer] = [-30, 12, 26].map(distance => edge + side * distance)
  const end = `M${inner} 22H${outer}L${notch} 62 ${outer} 102H${inner}Z`
  return `<path d="${end}" fill="${down('#e0552f', '#b93d1c')}" stroke="${white}" stroke-width="4" stroke-linejoin="round"/>`
}
const folds = svg(band.width, band.height, fold(-1), fold(1)).reaching(30)

/** What windows are made of. */
export const pictures: Pictures = {
  'ui/common/paper': panel({ radius: 44, fill: paper, rim: [7, white], edge: [10, wood], shadow: 18 }),
  'ui/common/card': panel({ radius: 26, fill: paper, rim: [5, white], edge: [6, wood], shadow: 8 }),
  'ui/common/card_orange': panel({
    radius: 34,
    fill: ['#ffc35a', '#ff9130'],
    rim: [5, white],
    edge: [8, '#c9681a'],
    shadow: 10,
  }),
  'ui/common/inset': panel({ radius: 24, fill: ['#f8e5c1', '#fbecce'], light: '#e6c993' }),
  'ui/common/editbox': panel({ radius: 22, ...field, rim: [3, '#e8c48a'] }),

  'ui/common/btn_green': button('green'),
  'ui/common/btn_orange': button('orange'),
  'ui/common/btn_red': button('red'),
  'ui/common/btn_grey': button('grey'),
  'ui/common/btn_close': signButton(68, 'red', cross),
  'ui/common/btn_plus': signButton(36, 'green', plus),

  'ui/common/ribbon': stack(band.width, band.height, folds, band).stretching(46),
  'ui/common/counter': panel({ radius: 24, height: 48, fill: ['#5b3a22d0', '#5b3a22d0'], rim: [3, white] }),
  'ui/common/badge': panel({
    radius: 17,
    height: 34,
    fill: ['#ff6f59', '#ea3f2c'],
    rim: [3, white],
    shadow: 4,
  }),
  'ui/common/toast': panel({
    radius: 36,
    height: 80,
    fill: ['#7a5030f2', '#5b3a22f2'],
    rim: [3, '#ffffff60'],
    shadow: 12,
  }),

  'ui/common/bar_track': panel({
    radius: 23,
    height: 46,
    fill: ['#4f3118', '#694527'],
    rim: [5, white],
    shadow: 8,
  }),
  'ui/common/bar_fill': panel({ radius: 18, height: 36, fill: ['#ffd069', '#ff9a35'], light: '#ffe9b0' }),

  'ui/common/checkbox_off': box,
  'ui/common/checkbox_on': stack(56, 56, box, penned(60, '#55b32e', tick, 1.6).at(0, -5)),

  'ui/common/spinner': svg(100, 100, ...petals, heart),
  'ui/common/white': svg(8, 8, `<path d="M0 0H8V8H0Z" fill="${white}"/>`).stretching(2),
}
