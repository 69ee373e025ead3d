import { gift, giftColours } from '../../drawings/events/gifts'
import { noticeBoard } from '../../drawings/events/headers'
import { drawn, emoji, type Pictures, svg } from '../../kit/draw'
import { ball } from '../../kit/fills'

const pin = (...colours: [string, string]) =>
  svg(34, 34, `<circle cx="17" cy="16" r="14" fill="${ball('#ffffff', ...colours)}"/>`).shaded(2)

/** The menu of activities, and the dialogs that lead into one. */
export const pictures: Pictures = {
  'activities/board': drawn(noticeBoard(1420)).stretching(40, 150, 40, 60).detailed(1.4),
  'activities/pin_0': pin('#ff8f78', '#d9402c'),
  'activities/pin_1': pin('#ffe08a', '#f0a020'),
  'activities/pin_2': pin('#b4e88a', '#4fa03c'),
  'activities/pin_3': pin('#8fd8f7', '#3580c8'),
  'activities/veil': svg(
    650,
    214,
    '<rect width="650" height="214" rx="30" fill="#c9d6ec" opacity="0.45"/>',
  ).detailed(1),
  'activities/gift': drawn(gift(giftColours[2]!)).within(124),
  'activities/clock': emoji('alarm-clock', 34),
  'activities/limited': emoji('hourglass-done', 40),
  'activities/lasting': emoji('castle', 40),
  'activities/piece': emoji('puzzle-piece', 64).shaded(2),
  'activities/prize': emoji('trophy', 60).shaded(2),
}
