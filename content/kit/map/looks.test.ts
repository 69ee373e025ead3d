import { expect, test } from 'vitest'
import { isLike, outfitOf } from '../../drawings/town/walkers/residents'
import { assignLooks, type Inhabitant } from './looks'

test('nobody is dressed like a neighbour or somebody who walks past', () => {
  const people: Inhabitant[] = [
    { who: 'florist', at: [0, 100] },
    { who: 'florist', at: [300, 100] },
    { who: 'pupil', at: [150, -100] },
    { who: 'classmate', at: [200, -100] },
  ]
  const walkers = ['teacher', 'girl']
  const routes = walkers.map(who => ({
    who,
    about: 'along them all',
    points: [
      [-900, 0],
      [900, 0],
    ] as [number, number][],
  }))
  const outfits = [
    ...assignLooks(people, routes).map((look, index) => outfitOf(people[index]!.who, look)),
    ...walkers.map(who => ({ head: who, clothes: who })),
  ]
  const pairs = outfits.flatMap((one, index) => outfits.slice(index + 1).map(other => [one, other] as const))
  expect(pairs.filter(([one, other]) => isLike(one, other))).toEqual([])
})
