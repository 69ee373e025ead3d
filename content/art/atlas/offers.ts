import { down, drawn, emoji, type Pictures, stack, svg } from '../../../tools/content/draw'
import { entry } from '../../drawings/entries'
import { written } from '../scenery'

/** The beach in the morning. */
const shore = svg(
  640,
  360,
  `<path d="M0 0H640V190H0Z" fill="${down('#8fd6f2', '#e6f7ec')}"/>`,
  `<path d="M0 170H640V360H0Z" fill="${down('#4fb6dc', '#a8e3e6')}"/>`,
  `<path d="M0 300Q320 230 640 290V360H0Z" fill="${down('#fdebc8', '#f3cf93')}"/>`,
)

/** What stands for the offers, on the map and in their windows. */
export const pictures: Pictures = {
  'showLB/icon/balloon': drawn(entry('balloon')),
  'loopShopIcon/pedlar': drawn(entry('loopShop')),
  'weeklyCard/enter_haifeng': drawn(entry('weeklyCard')),
  'weeklyCard/title_haifeng': stack(300, 80, written('海风周卡', 60, '#f5673f')),
  'weeklyCard/bg_haifeng': stack(
    640,
    360,
    shore,
    emoji('sailboat', 110).at(20, -20),
    emoji('palm-tree', 170).at(-220, 50),
    emoji('beach-with-umbrella', 130).at(210, 90),
  ),
}
