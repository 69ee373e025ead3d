import { drawn, type Pictures, svg } from '../../../tools/content/draw'
import { turningHelm } from '../../drawings/helm'
import { button, type Colour, counter, paper, plates, sunken } from '../../drawings/ui'
import { white } from '../look'

const colours: Colour[] = ['green', 'orange', 'blue', 'red', 'grey']

/** What windows are made of. */
export const pictures: Pictures = {
  'ui/common/paper': drawn(plates.window),
  'ui/common/card': drawn(plates.card),
  'ui/common/card_ready': drawn(plates.card_ready),
  'ui/common/card_locked': drawn(plates.card_locked),
  'ui/common/card_orange': drawn(paper(40, { fill: ['#ffd67c', '#ff8b29'], edge: '#c9681a', depth: 10 })),
  'ui/common/tile': drawn(plates.tile),
  'ui/common/inset': drawn(plates.field),
  'ui/common/inset_small': drawn(plates.field_small),
  'ui/common/editbox': drawn(sunken(22, { fill: ['#fffaf0', '#fffdf8'] })),

  ...Object.fromEntries(colours.map(colour => [`ui/common/btn_${colour}`, drawn(button(colour, 96))])),
  'ui/common/btn_close': drawn(plates.close),
  'ui/common/btn_back': drawn(plates.back),
  'ui/common/btn_plus': drawn(plates.plus),

  'ui/common/ribbon': drawn(plates.ribbon_short),
  'ui/common/label_green': drawn(plates.label_green),
  'ui/common/label_orange': drawn(plates.label_orange),
  'ui/common/label_blue': drawn(plates.label_blue),
  'ui/common/label_red': drawn(plates.label_red),
  'ui/common/tab': drawn(plates.tab),
  'ui/common/tab_chosen': drawn(plates.tab_chosen),
  'ui/common/counter': drawn(counter()),
  'ui/common/counter_light': drawn(counter(true)),
  'ui/common/badge': drawn(plates.badge),
  'ui/common/badge_news': drawn(plates.badge_news),
  'ui/common/toast': drawn(
    paper(34, { fill: ['#8a5c38', '#5f3d24'], rim: '#f6dcb2', edge: '#45291a', depth: 5 }),
  ),

  'ui/common/bar_track': drawn(plates.bar_track),
  'ui/common/bar_fill': drawn(plates.bar_orange),
  'ui/common/bar_green': drawn(plates.bar_green),
  'ui/common/bar_blue': drawn(plates.bar_blue),

  'ui/common/checkbox_off': drawn(plates.checkbox),
  'ui/common/checkbox_on': drawn(plates.checkbox_ticked),
  'ui/common/tick': drawn(plates.tick),
  'ui/common/lock': drawn(plates.lock),

  'ui/common/spinner': drawn(turningHelm()),
  'ui/common/white': svg(8, 8, `<path d="M0 0H8V8H0Z" fill="${white}"/>`).stretching(2),
}
