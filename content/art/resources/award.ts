import { type Drawing, type Pictures, stack, svg } from '../../kit/draw'
import { glow } from '../../kit/fills'
import { headline } from '../headline'

/** Light by the quality of what stands in it: none, green, blue, purple, orange, red. */
const lights = ['#ffd98a', '#a6ee6a', '#7fd0ff', '#cf9bff', '#ffb238', '#ff8a76']

/** Beams around the middle, which grow wider and fade towards their ends. */
function beams(size: number, count: number, colour: string): Drawing {
  const middle = size / 2
  const width = Math.PI / count / 2
  const corner = (angle: number) =>
    `${middle + middle * Math.sin(angle)} ${middle - middle * Math.cos(angle)}`
  const path = Array.from({ length: count }, (_, index) => {
    const angle = (index * 2 * Math.PI) / count
    return `M${middle} ${middle}L${corner(angle - width)}L${corner(angle + width)}Z`
  }).join('')
  // The points at its edges make the gradient's box span the whole picture.
  const round = `<path d="${path}M0 ${middle}h0M${size} ${middle}h0M${middle} 0v0M${middle} ${size}v0" fill="${glow(colour)}"/>`
  return svg(size, size, round)
}

const shine = (size: number, colour: string) =>
  svg(size, size, `<circle cx="${size / 2}" cy="${size / 2}" r="${size / 2}" fill="${glow(colour)}"/>`)

/** The window that shows received rewards. */
export const pictures: Pictures = {
  'ui/award/title': headline('获得奖励').detailed(1.5),
  'ui/award/rays': stack(1400, 1400, shine(1100, '#ffb347'), beams(1400, 14, '#ffe2a0').faded(0.75)).detailed(
    0.22,
  ),
  ...Object.fromEntries(
    lights.flatMap((colour, quality) => [
      // Soft light needs few pixels.
      [`ui/award/light_${quality}`, shine(130, colour).detailed(0.7)],
      [`ui/award/star_${quality}`, beams(130, 10, colour).detailed(1.2)],
    ]),
  ),
}
