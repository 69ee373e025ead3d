import { cloud, type Depth, farIsland, gust, keeper, sky, sun } from '../../drawings/flight'
import { moves } from '../../drawings/heroine-moves'
import { onFeet, standing } from '../../drawings/standing'
import { drawn, type Pictures, svg } from '../../kit/draw'

const depths: Depth[] = ['far', 'middle', 'near']
const person = (figure: string) => drawn(onFeet(figure)).scaled(0.27).detailed(1.7)

/** The flight from the town to the islands above it, and the arrival there. */
export const pictures: Pictures = {
  'map/flight/sky': drawn(sky()).detailed(0.25),
  'map/flight/sun': drawn(sun()).detailed(0.5),
  'map/flight/island': drawn(farIsland()).detailed(1),
  'map/flight/gust': drawn(gust()).detailed(0.5),
  'map/flight/haze': svg(16, 16, '<rect width="16" height="16" fill="#fffaf4"/>'),
  ...Object.fromEntries(
    depths.flatMap(depth =>
      [0, 1, 2].map(form => [`map/flight/${depth}${form}`, drawn(cloud(depth, form)).detailed(0.6)]),
    ),
  ),
  'map/flight/sailor': person(standing('sailor', moves.idle(0))),
  ...Object.fromEntries(
    [0, 1, 2, 3].map(step => [
      `map/flight/keeper${step}`,
      drawn(keeper(step / 4))
        .scaled(0.4)
        .detailed(1.2)
        .inSheetsOf('the keeper'),
    ]),
  ),
}
