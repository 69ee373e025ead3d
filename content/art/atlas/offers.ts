import { entry } from '../../drawings/entries'
import { gift, giftColours } from '../../drawings/events/gifts'
import { drawn, type Pictures } from '../../kit/draw'

/** What stands for the offers, on the map and in their windows. */
export const pictures: Pictures = {
  'entry/fund': drawn(entry('fund')),
  'entry/gift': drawn(entry('gift')),
  'entry/levelGift': drawn(entry('levelGift')),
  'entry/pointShop': drawn(entry('pointShop')),
  'entry/shareGift': drawn(gift(giftColours[5]!)).within(104),
  'ui/MLA/entranceIcon/pass': drawn(entry('pass')),
  'entry/sevenDays': drawn(entry('sevenDays')),
  'entry/tower': drawn(entry('tower')),
  'ui/rank/enter': drawn(entry('ranking')),
  'showLB/icon/balloon': drawn(entry('balloon')),
  'loopShopIcon/pedlar': drawn(entry('loopShop')),
  'weeklyCard/enter_haifeng': drawn(entry('weeklyCard')),
}
