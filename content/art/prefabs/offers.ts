import { plates } from '../../drawings/ui'
import { drawn, emoji, type Pictures } from '../../kit/draw'

/** Small signs that the windows of offers share. */
export const pictures: Pictures = {
  'offers/info': drawn(plates.info),
  'offers/lock': drawn(plates.lock).within(52),
  'offers/lockOpen': drawn(plates.lock_open).within(52),
  'offers/tick': drawn(plates.tick).within(40),
  'offers/time': emoji('stopwatch', 44),
}
