import { type FloorSize, towerFloor } from '../../drawings/events/tower'
import { drawn, type Pictures } from '../../kit/draw'

const sizes: FloorSize[] = ['small', 'middle', 'big']

/** The floors of the tower. Despite the names, `new` is a dirty floor and `old` one that has been swept. */
export const pictures: Pictures = Object.fromEntries(
  sizes.flatMap(size => [
    [`ui/climbTower/towerBg/house_${size}_new`, drawn(towerFloor(size, false)).detailed(1.5)],
    [`ui/climbTower/towerBg/house_${size}_old`, drawn(towerFloor(size, true)).detailed(1.5)],
  ]),
)
