import type { Pictures } from '../../kit/draw'
import { headOf, type PersonName, people } from '../portraits'

const moods = ['glad', 'laugh'] as const

/** Those who see on the board what they asked for, and who get it. */
export const pictures: Pictures = Object.fromEntries(
  (Object.keys(people) as PersonName[]).flatMap(name =>
    moods.map(mood => [`merge/people/${name}_${mood}`, headOf(name, mood)]),
  ),
)
