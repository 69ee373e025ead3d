import { entry } from '../../drawings/entries'
import { activityCards } from '../../drawings/events'
import { drawn, type Pictures } from '../../kit/draw'
import { activityIcons } from '../festival'

/** The menu of activities and the ways to them. */
export const pictures: Pictures = {
  ...Object.fromEntries(
    Object.entries(activityCards).map(([name, card]) => [
      `activityMenu/${name}`,
      drawn(card()).detailed(1.5),
    ]),
  ),
  ...activityIcons,
  'entry/activities': drawn(entry('activities')),
}
