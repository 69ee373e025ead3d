import { entry } from '../../drawings/entries'
import { type Drawing, drawn, type Pictures, stack, svg } from '../../kit/draw'
import { panel } from '../../kit/panel'
import { ink, paper, penned, white, wood } from '../look'
import { meadow, written } from '../scenery'

const slot = panel({
  radius: 22,
  width: 132,
  height: 132,
  fill: ['#fff7e4', '#f6dfb4'],
  rim: [5, white],
  shadow: 6,
})
/** The middles of the slots. The first slot holds the gift that the sender has chosen. */
const columns = [103, 250, 395]
const rows = [175, 320]
const slots = rows.flatMap(y => columns.map(x => slot.at(x - 66, y - 66)))

const title: Drawing = stack(
  360,
  64,
  panel({ radius: 30, width: 360, height: 60, fill: paper, rim: [4, wood], shadow: 6 }),
  written('送你一份礼物', 36, ink),
)

const board = svg(500, 400, ...[meadow(500, 400), ...slots].map(part => part.svg))

const taken = stack(
  132,
  132,
  panel({ radius: 22, width: 124, height: 124, fill: ['#ffffffd0', '#ffe9c4d0'] }),
  penned(84, '#57b92f', 'M2 5.4 4.2 7.6 8.2 2.8', 1.7).shaded(2),
)

/** The picture with which players share the gifts that are left. */
export const pictures: Pictures = {
  'platform/share/shareBg': svg(
    500,
    400,
    board.svg,
    title.at(70, 22).svg,
    drawn(entry('gift')).at(columns[0]! - 55, rows[0]! - 55).svg,
  ).detailed(1),
  'platform/share/shareSelect': taken.detailed(1),
}
