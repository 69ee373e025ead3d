import { holdingHand } from '../../drawings/board'
import { drawn, type Pictures } from '../../kit/draw'
import { headOf, type PersonName, people } from '../portraits'

const names = Object.keys(people) as PersonName[]
/** One for each skin. */
const hands = new Map(Object.values(people).map(({ skin }) => [skin, drawn(holdingHand(skin))]))

/** Those who ask for things, and their hands on the edge of the card that they look over. */
export const pictures: Pictures = Object.fromEntries(
  names.flatMap(name => [
    [`merge/people/${name}`, headOf(name)],
    [`merge/people/${name}_hand`, hands.get(people[name].skin)!],
  ]),
)
