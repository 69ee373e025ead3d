import { holdingHand } from '../../drawings/board'
import { drawn, type Pictures } from '../../kit/draw'
import { headOf, type PersonName, people } from '../portraits'

const names = Object.keys(people) as PersonName[]
/** People with the same skin share a picture of the hand. */
const hands = new Map(Object.values(people).map(({ skin }) => [skin, drawn(holdingHand(skin))]))

/** Customers, and their hands on the upper edge of the order card. */
export const pictures: Pictures = Object.fromEntries(
  names.flatMap(name => [
    [`merge/people/${name}`, headOf(name)],
    [`merge/people/${name}_hand`, hands.get(people[name].skin)!],
  ]),
)
