import { type Drawing, emoji, type Pictures, stack, svg } from '../../../tools/content/draw'
import { white } from '../look'

const size = 110
/** Points to the upper right. */
const hand = (width: number): Drawing => emoji('backhand-index-pointing-up-light', width).turned(28)
const ripple = (radius: number, opacity: number) =>
  `<circle cx="63" cy="13" r="${radius}" fill="none" stroke="${white}" stroke-width="5" opacity="${opacity}"/>`

/** The hand that shows new players where to tap. */
export const pictures: Pictures = {
  'guide/hand': stack(size, size, hand(100).shaded(4)),
  'guide/hand_tap': stack(
    size,
    size,
    svg(size, size, ripple(14, 0.95), ripple(24, 0.6)).reaching(20),
    hand(92).shaded(1),
  ),
  'guide/ring': svg(
    80,
    80,
    `<circle cx="40" cy="40" r="34" fill="none" stroke="${white}" stroke-width="6" opacity="0.95"/>`,
  ),
}
