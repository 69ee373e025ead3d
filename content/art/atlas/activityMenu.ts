import { entry } from '../../drawings/entries'
import { festivals } from '../../festivals/all'
import { quietCard } from '../../festivals/kit/card'
import { waysTo } from '../../festivals/kit/pictures'
import { drawn, type Pictures } from '../../kit/draw'
import { tableOf } from '../../kit/rows'

const cards: [name: string, card: () => string][] = [
  ['act_mulu_0', quietCard],
  ...festivals.map(({ act, look }): [string, () => string] => [act.actImg, look.card]),
]

/** The cards in the menu of activities, and the icons that lead there and to each festival. */
export const pictures: Pictures = {
  ...tableOf(cards.map(([name, card]) => [`activityMenu/${name}`, drawn(card()).detailed(1.5)])),
  ...Object.assign({}, ...festivals.map(waysTo)),
  'entry/activities': drawn(entry('activities')),
}
