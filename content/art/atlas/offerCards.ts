import { giftCart } from '../../drawings/events/gifts'
import { bay } from '../../drawings/offers'
import { drawn, type Pictures } from '../../kit/draw'
import { written } from '../scenery'

/** What only the windows of offers show. The buttons that open them are in `offers`. */
export const pictures: Pictures = {
  'showLB/bgIcon/cart': drawn(giftCart()),
  'weeklyCard/title_haifeng': written('海风周卡', 52, '#ffffff', '#c4431f'),
  'weeklyCard/bg_haifeng': drawn(bay()),
}
