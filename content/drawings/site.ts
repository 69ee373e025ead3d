import { Brush } from '../kit/brush'
import { type Drawing, svg } from '../kit/draw'
import { glow } from '../kit/fills'
import { dice, many } from '../kit/repeat'
import { dot } from '../kit/shapes'

const [width, height] = [220, 190]

/** A ball of dust, warm and soft as whipped cream. Several of them hide a building site. */
export function dust(seed: number): string {
  const brush = new Brush()
  const roll = dice(seed)
  const lobes = many(9, n => {
    const way = (2 * Math.PI * (n + 0.4 * roll())) / 9
    return dot(110 + 62 * Math.cos(way), 95 + 46 * Math.sin(way), 34 + 11 * roll(), '#fff3dc')
  })
  const body = lobes + dot(110, 92, 62, '#fff8ea')
  return brush.svg(width, height, brush.soft(body, 9, 0.2, 0.5))
}

/** Light that bursts out of the dust. */
export const flash = (): Drawing =>
  svg(400, 400, dot(200, 200, 200, glow('#ffe9a0')), dot(200, 200, 110, glow('#ffffff')))
