import { looksOf } from '../../../src/map/people/who'
import type { WalkerName } from '../../drawings/town/walkers/people'
import { figureOf } from '../../townspeople'

/** Everybody who walks about in the town, except for the heroine. */
export const figures = Object.fromEntries(
  Object.values(looksOf).map(({ prefab, drawing, size }) => [
    drawing,
    figureOf(drawing as WalkerName, { front: `${prefab}1`, back: `${prefab}2` }, size),
  ]),
)
