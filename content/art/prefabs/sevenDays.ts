import { balloonGirl, blossom, fair } from '../../drawings/carnival'
import { gift, giftColours } from '../../drawings/events/gifts'
import { tab } from '../../drawings/ui'
import { drawn, type Pictures } from '../../kit/draw'
import { headline } from '../headline'

/** The fair of the first week. */
export const pictures: Pictures = {
  'sevenDays/fair': drawn(fair()).detailed(1.5),
  'sevenDays/girl': drawn(balloonGirl()),
  'sevenDays/title': headline('七日嘉年华', 76),
  'sevenDays/day': drawn(tab(true, ['#fff6cf', '#fde7a6'])),
  'sevenDays/blossom': drawn(blossom()),
  'sevenDays/blossom_far': drawn(blossom(false)),
  ...Object.fromEntries(
    [0, 1, 2].map(n => [`sevenDays/gift${n + 1}`, drawn(gift(giftColours[n]!)).within(96)]),
  ),
}
