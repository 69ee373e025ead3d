import { entry } from '../../drawings/entries'
import { gift, giftColours } from '../../drawings/events/gifts'
import { seasons } from '../../events/passes'
import { drawn, emoji, type Pictures, stack } from '../../kit/draw'

/** The button of a season pass bears the sign of its month, since two passes can run side by side. */
const passSigns: Pictures = Object.fromEntries(
  seasons.flatMap(({ icon }, n) => {
    const pass = drawn(entry('pass'))
    const sign = emoji(icon, 52).shaded(3, '#2b1030', 0.3)
    const picture = stack(pass.width, pass.height, pass, sign.at(22, 20))
    return ['ui/MLA/entranceIcon', 'ui/mergeItem/MLA'].map(folder => [`${folder}/pass${n + 1}`, picture])
  }),
)

/** The icons of offers, on the map and in their windows. */
export const pictures: Pictures = {
  'entry/fund': drawn(entry('fund')),
  'entry/gift': drawn(entry('gift')),
  'entry/levelGift': drawn(entry('levelGift')),
  'entry/levelGift1': drawn(entry('levelGiftGreen')),
  'entry/levelGift2': drawn(entry('levelGiftPurple')),
  'entry/pointShop': drawn(entry('pointShop')),
  'entry/shareGift': drawn(gift(giftColours[5]!)).within(104),
  ...passSigns,
  'entry/sevenDays': drawn(entry('sevenDays')),
  'entry/tower': drawn(entry('tower')),
  'ui/rank/enter': drawn(entry('ranking')),
  'showLB/icon/balloon': drawn(entry('balloon')),
  'loopShopIcon/pedlar': drawn(entry('loopShop')),
  'weeklyCard/enter_haifeng': drawn(entry('weeklyCard')),
}
