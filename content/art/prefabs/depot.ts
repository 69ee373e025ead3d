import { cabinet } from '../../drawings/cabinet'
import { paper, sunken } from '../../drawings/ui'
import { drawn, type Pictures } from '../../kit/draw'
import { penned } from '../look'

/** The cabinet behind the slots of the warehouse, and the slots that are still locked. */
export const pictures: Pictures = {
  'depot/cabinet': drawn(cabinet()),
  'depot/slot_shut': drawn(
    paper(20, { depth: 4, size: [110, 110], fill: ['#dcb681', '#d1a56c'], rim: '#e9cda0', edge: '#8a5426' }),
  ),
  /** The frame for a friend's portrait. */
  'depot/seat': drawn(sunken(44)),
  'depot/more': penned(44, '#d9b078', 'M5 1.6V8.4M1.6 5H8.4', 2.4),
}
