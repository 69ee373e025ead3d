import { porthole, twinkle } from '../../drawings/porthole'
import { drawn, type Pictures } from '../../kit/draw'

/** Before and after, in the window of a building task. */
export const pictures: Pictures = {
  'building/before': drawn(porthole(236, true)),
  'building/after': drawn(porthole(364, false)),
  'building/twinkle': drawn(twinkle()),
}
