import type { Tables } from '../../src/framework/tables/Tables'
import { festivalRows } from '../festivals'
import { boardOf, box, crate, empty, free, gift, web } from '../items/board'

/** The skewer stall. Its guide counts on the cart, the pot and the cobwebs between them. */
const stall = [
  [box(30305), gift(31002), gift(30201), crate(30204), gift(5301), gift(31002), box(30305)],
  [crate(30204), box(30304), gift(31001), box(30303), gift(31001), crate(30304), box(30204)],
  [gift(5801), crate(30303), box(30202), web(30301), crate(30302), box(30203), gift(21401)],
  [box(30203), box(30202), crate(30302), free(30103), web(30301), box(30202), crate(30303)],
  [gift(31001), crate(30302), empty, empty, web(30302), crate(30303), gift(31001)],
  [box(30204), gift(30102), empty, free(30401), empty, box(30303), crate(30204)],
  [crate(30303), box(30202), crate(30302), empty, box(30302), crate(30202), box(30304)],
  [gift(5201), crate(30304), box(30203), gift(30102), crate(30203), box(30304), gift(5201)],
  [gift(31002), box(30305), crate(30204), box(30204), crate(30204), box(30305), gift(31002)],
]

export const rows: Tables['actefaultItem'] = {
  ...boardOf(101, stall),
  ...festivalRows('actefaultItem'),
}
