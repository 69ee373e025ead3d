import { turningHelm } from '../../drawings/helm'
import { button, type Colour, counter, type Plate, paper, plates, ribbon, sunken } from '../../drawings/ui'
import { drawn, type Pictures, svg } from '../../kit/draw'
import { white } from '../look'

const colours: Colour[] = ['green', 'orange', 'blue', 'red', 'grey']

/** Boards have no fine lines: 1.75 pixels a unit keep them crisp, and take a quarter less memory than 2. */
const plate = (source: Plate) => drawn(source).detailed(1.75)

/** The part that the town and the loading screens need. */
const uiTown: Pictures = {
  'ui/common/card': plate(plates.card),
  'ui/common/btn_plus': drawn(plates.plus),
  'ui/common/label_blue': plate(plates.label_blue),
  'ui/common/counter': plate(counter()),
  'ui/common/toast': plate(
    paper(34, { fill: ['#8a5c38', '#5f3d24'], rim: '#f6dcb2', edge: '#45291a', depth: 5 }),
  ),
  'ui/common/spinner': drawn(turningHelm()),
}

/** What windows are made of. */
const ui: Pictures = {
  'ui/common/paper': plate(plates.window),
  'ui/common/card_ready': plate(plates.card_ready),
  'ui/common/card_locked': plate(plates.card_locked),
  'ui/common/card_orange': plate(paper(40, { fill: ['#ffd67c', '#ff8b29'], edge: '#c9681a', depth: 10 })),
  'ui/common/tile': plate(plates.tile),
  'ui/common/inset': plate(plates.field),
  'ui/common/inset_small': plate(plates.field_small),
  'ui/common/editbox': plate(sunken(22, { fill: ['#fffaf0', '#fffdf8'] })),

  ...Object.fromEntries(colours.map(colour => [`ui/common/btn_${colour}`, plate(button(colour, 96))])),
  'ui/common/btn_close': drawn(plates.close),
  'ui/common/btn_back': drawn(plates.back),

  'ui/common/ribbon': plate(ribbon(160)),
  'ui/common/label_green': plate(plates.label_green),
  'ui/common/label_orange': plate(plates.label_orange),
  'ui/common/label_red': plate(plates.label_red),
  'ui/common/tab': plate(plates.tab),
  'ui/common/tab_chosen': plate(plates.tab_chosen),
  'ui/common/counter_light': plate(counter(true)),
  'ui/common/badge': plate(plates.badge),
  'ui/common/badge_news': drawn(plates.badge_news),

  'ui/common/bar_track': plate(plates.bar_track),
  'ui/common/bar_fill': plate(plates.bar_orange),
  'ui/common/bar_green': plate(plates.bar_green),
  'ui/common/bar_blue': plate(plates.bar_blue),

  'ui/common/checkbox_off': drawn(plates.checkbox),
  'ui/common/checkbox_on': drawn(plates.checkbox_ticked),
  'ui/common/tick': drawn(plates.tick),
  'ui/common/lock': drawn(plates.lock),

  'ui/common/white': svg(8, 8, `<path d="M0 0H8V8H0Z" fill="${white}"/>`).stretching(2).detailed(1.75),
}

/** In two groups, so that the town doesn't wait for what only windows show. */
export const groups = { uiTown, ui }
