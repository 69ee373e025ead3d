import { chimes } from '../../drawings/offers'
import { bust } from '../../drawings/people'
import { drawn, type Pictures } from '../../kit/draw'
import { panel } from '../../kit/panel'
import { people } from '../portraits'

/** The point shop: the shopkeeper stands below this beam. */
export const pictures: Pictures = {
  'pointShop/beam': drawn(chimes()),
  'pointShop/cover': panel({ radius: 28, fill: ['#6b4a35d8', '#4a2410d8'] }),
  'pointShop/painter': drawn(bust(people.painter, 'laugh')).scaled(0.62),
}
