import { farIsland } from '../../drawings/flight'
import { houses } from '../../drawings/town/houses'
import { things } from '../../drawings/town/things'
import { drawn, type Pictures, stack, svg } from '../../kit/draw'
import { ball, down, glow } from '../../kit/fills'
import { white } from '../look'

const [width, height] = [1080, 870]

/** Puffs strewn over an ellipse, so dense that nothing shows through. The lower ones lie in front. */
const puffs = Array.from({ length: 30 }, (_, index) => {
  const distance = Math.sqrt((index + 0.5) / 30)
  const angle = index * 2.39996
  return {
    x: width / 2 + 400 * distance * Math.cos(angle),
    y: height / 2 - 10 + 290 * distance * Math.sin(angle),
    radius: 104 + ((index * 5) % 4) * 9,
  }
}).sort((a, b) => a.y - b.y)

const disc = (x: number, y: number, radius: number, fill: string) =>
  `<circle cx="${x.toFixed(1)}" cy="${y.toFixed(1)}" r="${radius}" fill="${fill}"/>`

const cloud = stack(
  width,
  height,
  svg(width, height, ...puffs.map(({ x, y, radius }) => disc(x, y + 12, radius, '#9fd0ee'))),
  svg(
    width,
    height,
    ...puffs.flatMap(({ x, y, radius }) => [
      disc(x, y, radius, '#d3ebfa'),
      disc(x - 4, y - 8, radius - 9, ball(white, white, '#e6f5fd')),
    ]),
  ),
  svg(
    width,
    height,
    `<ellipse cx="${width / 2}" cy="${height / 2}" rx="430" ry="330" fill="${glow(white)}"/>`,
  ),
)

/** The lighthouse and the sailboat share the sea below them. */
const [wide, high] = [300, 190]
const sea = svg(
  wide,
  high,
  `<ellipse cx="150" cy="150" rx="142" ry="34" fill="${down('#8fe0f0', '#46b6dd')}"/>`,
  `<path d="M58 156h34M208 150h40M120 172h30" stroke="${white}" stroke-opacity="0.8" stroke-width="5" stroke-linecap="round"/>`,
)
const lighthouse = drawn(houses.lighthouse().front.after).within(160)
const sailboat = drawn(things.sailboat().after).within(110)

/** The transition between two screens. */
export const pictures: Pictures = {
  'crossing/cloud': cloud.detailed(0.8),
  'crossing/winter': drawn(farIsland()).within(wide, high),
  'crossing/island': stack(wide, high, sea, lighthouse.at(-56, -16), sailboat.at(70, 4)),
}
