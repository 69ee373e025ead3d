import {
  type Drawing,
  down,
  emoji,
  type Gradient,
  type Pictures,
  panel,
  stack,
  svg,
} from '../../../tools/content/draw'
import { penned, white } from '../look'

/** A switch that lies on one side. The game writes its state on the other. */
function slider(fill: Gradient, edge: string, side: 1 | -1): Drawing {
  const track = panel({
    radius: 30,
    width: 136,
    height: 60,
    fill,
    rim: [4, white],
    edge: [4, edge],
    shadow: 6,
  })
  const disc = `<circle cx="24" cy="24" r="22" fill="${down('#ffffff', '#ffedcc')}"/>`
  return stack(
    136,
    60,
    track,
    svg(48, 48, disc)
      .shaded(3, edge, 0.7)
      .at(side * 38, 0),
  )
}

/** What a speech bubble ends in, below its edge. */
const tail = (lower: number, look: string) =>
  `<path d="M10 ${lower}H44L14 ${34 + lower}Z" stroke-linejoin="round" ${look}/>`
const tailOfBubble = svg(
  60,
  50,
  tail(6, 'fill="#d9a45d" stroke="#d9a45d" stroke-width="10"'),
  tail(0, `fill="#fdebcb" stroke="${white}" stroke-width="10"`),
  tail(-6, 'fill="#fdebcb"'),
)
const disc = (...colours: Gradient) =>
  svg(
    52,
    52,
    `<circle cx="26" cy="26" r="22" fill="${down(...colours)}" stroke="${white}" stroke-width="4"/>`,
  )

/** What the dialogs of settings, advice and mail show beside paper and buttons. */
export const pictures: Pictures = {
  'dialogs/switch_on': slider(['#7cc94b', '#9ae65f'], '#3c8a1f', 1),
  'dialogs/switch_off': slider(['#cdbb9c', '#e4d6bd'], '#a8926d', -1),
  'dialogs/music': emoji('musical-notes', 72).shaded(2),
  'dialogs/sound': emoji('speaker-high-volume', 72).shaded(2),
  'dialogs/reset': emoji('counterclockwise-arrows-button', 84).shaded(2),
  'dialogs/redeem': emoji('wrapped-gift', 84).shaded(2),
  'dialogs/service': emoji('headphone', 84).shaded(2),
  'dialogs/feedback': emoji('love-letter', 84).shaded(2),
  'dialogs/letter': emoji('envelope', 84).shaded(2),
  'dialogs/gift': emoji('wrapped-gift', 52).glowing(white, 2),
  'dialogs/taken': stack(52, 52, disc('#9ae65f', '#57b92f'), penned(52, white, 'M3.2 5.1 4.5 6.5 7 3.8')),
  'dialogs/present': emoji('wrapped-gift', 140).shaded(3),
  'dialogs/mailbox': emoji('open-mailbox-with-lowered-flag', 150).shaded(3),
  'dialogs/rating': stack(
    300,
    180,
    emoji('star', 88).turned(-14).at(-88, 24),
    emoji('star', 88).turned(14).at(88, 24),
    emoji('glowing-star', 140).at(0, -6),
  ).shaded(3),
  'dialogs/desktop': stack(
    200,
    190,
    emoji('mobile-phone', 180),
    emoji('house-with-garden', 74).glowing('#ffffff', 4).at(0, -6),
  ).shaded(3),
  'dialogs/tail_left': tailOfBubble,
  'dialogs/tail_right': tailOfBubble.mirrored(),
  'dialogs/speaker1': emoji('woman-light', 170).shaded(3),
  'dialogs/speaker2': emoji('old-woman-light', 170).shaded(3),
  'dialogs/club': stack(
    520,
    400,
    panel({ width: 520, height: 400, radius: 36, fill: ['#bfe9ff', '#c9ec9c'], rim: [5, white] }),
    emoji('deciduous-tree', 130).at(-180, -66),
    emoji('house-with-garden', 180).at(0, -88),
    emoji('deciduous-tree', 130).at(180, -66),
    emoji('man-farmer-light', 164).at(-162, 90),
    emoji('woman-cook-light', 164).at(162, 90),
    emoji('girl-light', 164).at(0, 98),
    emoji('speech-balloon', 64).at(-84, 20),
    emoji('red-heart', 40).at(84, 20),
  ),
}
