import { crate, hoist } from '../../drawings/events/headers'
import { drawn, emoji, type Pictures } from '../../kit/draw'

const { behind, before } = hoist(1440, 1330)

/** The harbour's hoist, which brings up one crate after the other. */
export const pictures: Pictures = {
  'loopShop/harbour': drawn(behind).detailed(1),
  'loopShop/sea': drawn(before).detailed(1),
  'loopShop/crate': drawn(crate(326, true)),
  'loopShop/crateNext': drawn(crate(290, false)),
  'loopShop/parrot': emoji('parrot', 92).shaded(2),
}
