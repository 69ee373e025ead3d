import { fingertip, hand, ripple } from '../../drawings/board'
import { busts } from '../../drawings/busts/all'
import { headshot } from '../../drawings/people'
import { type Drawing, drawn, emoji, type Pictures, stack, svg } from '../../kit/draw'
import { white } from '../look'

const size = 110
/** Where the finger touches in each of these pictures. */
const tip = { x: 63, y: 13 }

/** The drawing of the hand reaches out of the box, below and to the right. */
function pointing(scale: number, ...below: Drawing[]): Drawing {
  const whole = drawn(hand()).scaled(scale)
  const [x, y] = [tip.x - fingertip.x * scale, tip.y - fingertip.y * scale]
  return svg(size, size, ...below.map(part => part.svg), whole.at(x, y).svg).withOverflow(60)
}
const rings = drawn(ripple())

/** Who speaks in the guides, by the names that their steps use. */
const speakers = {
  mama: headshot(busts.grandma, 'glad'),
  normal: headshot(busts.heroine, 'glad'),
  doubt: headshot(busts.heroine, 'surprised'),
  yule: headshot(busts.singer, 'glad'),
  guchangfeng: headshot(busts.sailor, 'glad'),
}

/** Who shows new players what to do. */
const guide: Pictures = {
  ...Object.fromEntries(Object.entries(speakers).map(([name, head]) => [`guide/${name}`, drawn(head)])),
  'guide/maomi': emoji('cat-face', 130).shaded(3),
  'guide/hand_tap': pointing(0.73, rings.at(tip.x - rings.width / 2, tip.y - rings.height / 2)),
  'guide/ring': stack(
    80,
    80,
    svg(
      80,
      80,
      `<circle cx="40" cy="40" r="34" fill="none" stroke="${white}" stroke-width="6" opacity="0.95"/>`,
    ),
  ),
}

/** The hand has a group of its own, since the town needs it before anybody speaks. */
export const groups: Record<string, Pictures> = { hand: { 'guide/hand': pointing(0.8) }, guide }
