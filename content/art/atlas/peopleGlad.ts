import type { Pictures } from '../../kit/draw'
import { headOf, type PersonName, people } from '../portraits'

const moods = ['glad', 'laugh'] as const

/** Customers whose items are on the board, or who have just got them. */
export const pictures: Pictures = Object.fromEntries(
  (Object.keys(people) as PersonName[]).flatMap(name =>
    moods.map(mood => [`merge/people/${name}_${mood}`, headOf(name, mood)]),
  ),
)
