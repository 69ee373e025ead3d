import { levelBadge, levelRing } from '../../drawings/helm'
import { drawn, emoji, type Pictures } from '../../kit/draw'
import { portraitOf } from '../portraits'

/** The bar across the top of the screen, and the signs of what it counts. */
export const pictures: Pictures = {
  'ui/common/icon_coin': emoji('coin', 60).shaded(2),
  'ui/common/icon_diamond': emoji('gem-stone', 60).shaded(2),
  'ui/common/icon_energy': emoji('high-voltage', 60).shaded(2),

  /** The default portrait. */
  'top/portrait': portraitOf('heroine', 'glad', 80),
  'top/level': drawn(levelBadge()),
  'top/experience': drawn(levelRing()),
  'top/star': emoji('star', 40),
}
