import { entry } from '../../drawings/entries'
import { heroine, moves } from '../../drawings/heroine'
import { houses } from '../../drawings/town/houses'
import { plates, toggle } from '../../drawings/ui'
import { drawn, emoji, type Pictures, stack, svg } from '../../kit/draw'
import { panel } from '../../kit/panel'
import { white } from '../look'
import { headOf, type PersonName } from '../portraits'

/** The tail of a speech bubble, below its edge. */
const tail = (lower: number, look: string) =>
  `<path d="M10 ${lower}H44L14 ${34 + lower}Z" stroke-linejoin="round" ${look}/>`
const tailOfBubble = svg(
  60,
  50,
  tail(6, 'fill="#d9a45d" stroke="#d9a45d" stroke-width="10"'),
  tail(0, `fill="#fdebcb" stroke="${white}" stroke-width="10"`),
  tail(-6, 'fill="#fdebcb"'),
)

const house = (name: keyof typeof houses, size: number) => {
  const built = houses[name]()
  return drawn(built.front.after).within(size)
}
const neighbour = (name: PersonName, x: number) => headOf(name, 'glad', 170).at(x, 115)

/** What the dialogs of settings, feedback and mail show besides paper and buttons. */
export const pictures: Pictures = {
  'dialogs/switch_on': drawn(toggle(true)),
  'dialogs/switch_off': drawn(toggle(false)),
  'dialogs/letter': drawn(entry('mail')).within(92),
  'dialogs/gift': drawn(entry('gift')).within(56),
  'dialogs/taken': drawn(plates.tick),
  'dialogs/present': drawn(entry('gift')).within(150),
  'dialogs/mailbox': emoji('open-mailbox-with-lowered-flag', 150).shaded(3),
  'dialogs/rating': stack(
    300,
    180,
    emoji('star', 88).turned(-14).at(-88, 24),
    emoji('star', 88).turned(14).at(88, 24),
    emoji('glowing-star', 140).at(0, -6),
  ).shaded(3),
  'dialogs/desktop': stack(200, 190, emoji('mobile-phone', 180), house('redCottage', 66).at(0, -6)).shaded(3),
  'dialogs/tail_left': tailOfBubble,
  'dialogs/tail_right': tailOfBubble.mirrored(),
  'dialogs/speaker1': headOf('heroine', 'glad', 190),
  'dialogs/speaker2': headOf('grandma', 'laugh', 190),
  'dialogs/club': stack(
    520,
    400,
    panel({ width: 520, height: 400, radius: 36, fill: ['#a9e2ff', '#c9ec9c'], rim: [6, white] }),
    house('yellowCottage', 190).at(-130, -70),
    house('roseCottage', 190).at(130, -70),
    neighbour('baker', -160),
    neighbour('girl', 160),
    drawn(heroine({ mood: 'laugh', openHand: true }, moves.greet(0)))
      .within(500, 260)
      .at(0, 60),
  ),
}
