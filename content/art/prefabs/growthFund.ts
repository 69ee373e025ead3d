import { garden, rung, sticker } from '../../drawings/offers'
import { bust } from '../../drawings/people'
import { drawn, type Pictures } from '../../kit/draw'
import { people } from '../portraits'

/** The gardener's fund, and the rungs of its ladder. */
export const pictures: Pictures = {
  'growthFund/garden': drawn(garden()),
  'growthFund/gardener': drawn(bust(people.gardener, 'laugh')).scaled(0.72),
  'growthFund/sticker': drawn(sticker()),
  'growthFund/reached': drawn(rung(['#ffb094', '#fb7a52', '#e0502e'])),
  'growthFund/reachedSpecial': drawn(rung(['#ffe79a', '#ffc340', '#ee9a20'])),
  'growthFund/ahead': drawn(rung(['#d9e2f2', '#b3c1dc', '#93a4c6'])),
}
